#pragma once

#include <functional>
#include <vector>

#include "drawing/IDrawingTool.h"
#include "engine/core/Event.h"
#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"
#include "touch/ISingleTouchObserver.h"

namespace Engine {
class Camera;
}

namespace KippoDrawing {

// When a DrawingController renders.
enum class DrawingControllerRenderMode {
  // After each camera that has drawn; the screen shows it a frame later.
  AfterSceneRender = 0,
  LateFrame = 1,
  // Only when its owner calls Render.
  Manual = 2
};

// Lets the child draw: while it is enabled, it takes every touch that it is offered and hands it to a tool.
// The DrawingSurface and the IDrawingTool are on its own object or below.
class DrawingController : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The first finger starts to draw.
  Engine::Event<DrawingController&> DrawingBegan;
  // A touch is over and none is drawing, also if that one never drew.
  Engine::Event<DrawingController&> DrawingEnded;
  // Asked before a touch starts to draw, and again in each frame while it says no. Without it all may.
  std::function<bool(KippoTouch::Touch&)> IsAllowedToDrawWithTouch;

  // How it is registered with the TouchDispatcher.
  int GetPriority() const { return m_Priority; }
  bool GetSwallowTouches() const { return m_SwallowTouches; }
  DrawingControllerRenderMode GetRenderMode() const { return m_RenderMode; }
  DrawingSurface* GetSurface();
  IDrawingTool* GetTool();
  void SetTool(IDrawingTool* tool) { m_Tool = tool; }
  // Those that are drawing, in the order in which they started.
  const std::vector<KippoTouch::TouchRef>& GetTouches() const { return m_Touches; }

  // Has the tool put what is new on the surface.
  void Render();

  void OnEnable() override;
  // Ends all strokes.
  void OnDisable() override;
  void OnLateFrame() override;

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch& touch) override;
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch& touch) override;

 private:
  bool CanDraw() { return GetSurface() && GetTool(); }
  bool IsDrawing(const KippoTouch::Touch& touch) const;
  void OnAfterCamera(Engine::Camera&) { Render(); }

  int m_Priority = 0;
  DrawingControllerRenderMode m_RenderMode = DrawingControllerRenderMode::AfterSceneRender;
  bool m_SwallowTouches = true;
  Engine::InChildren<DrawingSurface> m_Surface{this};
  Engine::InChildren<IDrawingTool> m_Tool{this};
  std::vector<KippoTouch::TouchRef> m_Touches;
};

}  // namespace KippoDrawing

template <>
struct Engine::EnumNames<KippoDrawing::DrawingControllerRenderMode> {
  using Mode = KippoDrawing::DrawingControllerRenderMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {
      {"AfterSceneRender", Mode::AfterSceneRender}, {"LateFrame", Mode::LateFrame}, {"Manual", Mode::Manual}};
};
