/*
 * Passes touches from the dispatcher to a drawing tool and decides when the tool renders to its
 * surface. A touch joins the list of drawing touches once it is allowed and both surface and tool
 * exist; from then on its moves and its end reach the tool. The list also drives the events, which
 * mark its change from empty to one touch and back to empty.
 */
#include "drawing/DrawingController.h"

#include <algorithm>

#include "drawing/DrawingSurface.h"
#include "engine/drawing/DrawingSystem.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using namespace KippoTouch;

namespace KippoDrawing {

void DrawingController::Declare(ClassBuilder& c) {
  c.Field("Priority", &DrawingController::m_Priority);
  c.Field("RenderMode", &DrawingController::m_RenderMode);
  c.Field("SwallowTouches", &DrawingController::m_SwallowTouches);
  c.Method("Render", &DrawingController::Render);
}

DrawingSurface* DrawingController::GetSurface() { return m_Surface.Get(); }

IDrawingTool* DrawingController::GetTool() { return m_Tool.Get(); }

void DrawingController::Render() {
  if (CanDraw()) m_Tool->OnRender(*m_Surface);
}

void DrawingController::OnEnable() {
  RegisterWith(TouchDispatcher::GetInstance(), m_Priority, m_SwallowTouches);
  if (m_RenderMode == DrawingControllerRenderMode::AfterSceneRender)
    DrawingSystem::Get().AfterCamera.Add<&DrawingController::OnAfterCamera>(*this);
}

void DrawingController::OnDisable() {
  // Works on a copy, since OnTouchEnded erases from m_Touches during the loop.
  for (const TouchRef& touch : std::vector(m_Touches))
    if (touch) OnTouchEnded(*touch);
  DrawingSystem::Get().AfterCamera.Remove<&DrawingController::OnAfterCamera>(*this);
}

void DrawingController::OnLateFrame() {
  if (m_RenderMode == DrawingControllerRenderMode::LateFrame) Render();
}

// ---- Touches ----

bool DrawingController::IsDrawing(const Touch& touch) const {
  return std::ranges::any_of(m_Touches, [&](const TouchRef& drawing) { return drawing == &touch; });
}

bool DrawingController::OnTouchBegan(Touch& touch) {
  // A move of a touch that is not drawing yet counts as its start, so both cases share one path.
  // The touch is claimed even if it may not draw yet, so that it can still start later.
  OnTouchMoved(touch);
  return true;
}

void DrawingController::OnTouchMoved(Touch& touch) {
  if (IsDrawing(touch)) {
    if (CanDraw()) m_Tool->OnTouchMoved(*m_Surface, touch);
    return;
  }
  if ((IsAllowedToDrawWithTouch && !IsAllowedToDrawWithTouch(touch)) || !CanDraw()) return;
  // A dispatcher that is cleared drops its touches without a word.
  std::erase(m_Touches, nullptr);
  // Added before the event, so that listeners find it in GetTouches and OnDisable can end it. A
  // leftover null would make the size 2 and suppress the event.
  m_Touches.push_back(&touch);
  if (m_Touches.size() == 1) DrawingBegan.Raise(*this);
  // A listener may have switched the drawing off.
  if (IsDrawing(touch) && CanDraw()) m_Tool->OnTouchBegan(*m_Surface, touch);
}

void DrawingController::OnTouchEnded(Touch& touch) {
  if (IsDrawing(touch) && CanDraw()) m_Tool->OnTouchEnded(*m_Surface, touch);
  // Removed even when the tool could not be told. With two fingers down, lifting the first raises
  // nothing and lifting the second raises DrawingEnded.
  std::erase(m_Touches, &touch);
  if (m_Touches.empty()) DrawingEnded.Raise(*this);
}

void DrawingController::OnTouchCancelled(Touch& touch) { OnTouchEnded(touch); }

}  // namespace KippoDrawing

ENGINE_CLASS(KippoDrawing::DrawingController)
