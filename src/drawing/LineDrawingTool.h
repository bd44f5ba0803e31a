#pragma once

#include <map>
#include <optional>

#include "drawing/IDrawingTool.h"
#include "drawing/Line.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace KippoDrawing {

// A brush: each finger leaves a smooth stroke with round ends and soft edges, and a tap a dot. Only what is
// new is drawn; the surface keeps the rest. While the surface has no render texture, the strokes wait.
class LineDrawingTool final : public Engine::Component, public virtual IDrawingTool {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Strokes that are under way go on in the new colour.
  Engine::Color GetColor() const { return m_Color; }
  void SetColor(Engine::Color color) { m_Color = color; }
  // Draws the strokes' triangles, which carry their colours. Without one they show just these.
  Engine::Material* GetMaterial() const { return m_Material.Get(); }
  void SetMaterial(Engine::AssetHandle<Engine::Material> material) { m_Material = material; }

  // How far the touch's stroke is drawn; 0, 0 when it has none.
  Engine::Vector2 GetLastRenderedPoint(const KippoTouch::Touch& touch);

  // Lines go by the identifier of their touch, and serve the next touch that has it as well.
  Line* FindLine(int key);
  // Throws when the key is in use.
  Line& CreateLine(int key);
  Line& FindOrCreateLine(int key) { return m_Lines[key]; }
  // None removes it.
  void SetLine(int key, std::optional<Line> line);
  void RemoveLine(int key) { SetLine(key, std::nullopt); }

  // From the view of the surface's camera, which it must have, to 0..1; and from there to the whole texture.
  static Engine::Matrix4 GetMeshMatrix(const DrawingSurface& surface);
  static Engine::Matrix4 GetProjectionMatrix();

  void OnDestroy() override;

  // A surface without a camera is left alone.
  void OnRender(DrawingSurface& surface) override;
  bool OnTouchBegan(DrawingSurface& surface, KippoTouch::Touch& touch) override;
  void OnTouchMoved(DrawingSurface& surface, KippoTouch::Touch& touch) override;
  void OnTouchEnded(DrawingSurface& surface, KippoTouch::Touch& touch) override;
  void OnTouchCancelled(DrawingSurface& surface, KippoTouch::Touch& touch) override;

 private:
  Engine::Color m_Color{0, 0, 0};
  Engine::AssetHandle<Engine::Material> m_Material;
  LineOptions m_Options;
  std::map<int, Line> m_Lines;
  LineGeometry m_Geometry;
  Engine::AssetHandle<Engine::Mesh> m_Mesh;
};

}  // namespace KippoDrawing
