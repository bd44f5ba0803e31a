/*
 * Feeds touches to lines, one for each touch identifier, and draws what the lines add into the
 * surface's texture. Touch calls change just the lines, except that a new stroke first flushes the
 * rest of the old one into the shared geometry. OnRender gathers the triangles of all lines there,
 * copies them to one mesh, draws it and empties the geometry, so that the next call starts with
 * new pieces alone.
 */
#include "drawing/LineDrawingTool.h"

#include <stdexcept>

#include "drawing/DrawingSurface.h"
#include "engine/assets/AssetStore.h"
#include "engine/core/Format.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/textures/ActiveTarget.h"

using namespace Engine;
using namespace KippoTouch;

namespace KippoDrawing {

void LineDrawingTool::Declare(ClassBuilder& c) {
  c.Field("Color", &LineDrawingTool::m_Color);
  c.Field("Material", &LineDrawingTool::m_Material);
  c.Field("Options", &LineDrawingTool::m_Options);
}

// OnRender made this mesh for the tool, so it goes with it.
void LineDrawingTool::OnDestroy() { Destroy(m_Mesh.Get()); }

// ---- Lines ----

Vector2 LineDrawingTool::GetLastRenderedPoint(const Touch& touch) {
  const Line* line = FindLine(touch.GetIdentifier());
  return line ? line->GetLastRenderedPoint() : Vector2();
}

Line* LineDrawingTool::FindLine(int key) {
  auto found = m_Lines.find(key);
  return found == m_Lines.end() ? nullptr : &found->second;
}

Line& LineDrawingTool::CreateLine(int key) {
  if (FindLine(key)) throw std::invalid_argument(Format("There is a line {0} already.", key));
  return m_Lines[key];
}

void LineDrawingTool::SetLine(int key, std::optional<Line> line) {
  if (line)
    m_Lines[key] = std::move(*line);
  else
    m_Lines.erase(key);
}

// ---- Touches ----

bool LineDrawingTool::OnTouchBegan(DrawingSurface& surface, Touch& touch) {
  if (!surface.GetCamera()) return false;
  Line& line = FindOrCreateLine(touch.GetIdentifier());
  // The stroke that the line was before may still wait for a render.
  line.OnRender(m_Geometry, m_Options);
  line.OnTouchBegan(surface, m_Color, touch, m_Options);
  return true;
}

void LineDrawingTool::OnTouchMoved(DrawingSurface& surface, Touch& touch) {
  // The line needs the camera to place the touch, and the surface may have lost it since the
  // stroke began.
  if (Line* line = FindLine(touch.GetIdentifier()); line && surface.GetCamera())
    line->OnTouchMoved(surface, m_Color, touch, m_Options);
}

void LineDrawingTool::OnTouchEnded(DrawingSurface& surface, Touch& touch) {
  if (Line* line = FindLine(touch.GetIdentifier()); line && surface.GetCamera())
    line->OnTouchEnded(surface, m_Color, touch, m_Options);
}

void LineDrawingTool::OnTouchCancelled(DrawingSurface& surface, Touch& touch) {
  // A cancelled stroke stays on the drawing and gets its round end like a finished one.
  OnTouchEnded(surface, touch);
}

// ---- Drawing ----

void LineDrawingTool::OnRender(DrawingSurface& surface) {
  // Returning here leaves the points in the lines, and what the geometry holds already, for a
  // later call.
  if (!surface.GetRenderTexture() || !surface.GetCamera()) return;
  for (auto& [key, line] : m_Lines) line.OnRender(m_Geometry, m_Options);
  if (m_Geometry.Triangles.empty()) return;
  if (!m_Mesh) m_Mesh = &AssetStore::Get().Create<Mesh>("Strokes");
  m_Geometry.CopyToMesh(*m_Mesh);
  m_Geometry.Reset();
  surface.Invoke(
      [&] { ActiveTarget::DrawMesh(*m_Mesh, GetMaterial(), GetMeshMatrix(surface), GetProjectionMatrix()); });
}

Matrix4 LineDrawingTool::GetMeshMatrix(const DrawingSurface& surface) {
  Vector2 view = surface.GetCamera()->GetSceneRect().Size();
  // In a view 8 units wide, x runs from -4 to 4: a scale of 1/8 and a shift of 0.5 make that 0 to
  // 1.
  return Matrix4::Placement({0.5f, 0.5f, 0}, {}, {1 / view.X, 1 / view.Y, 0});
}

Matrix4 LineDrawingTool::GetProjectionMatrix() { return Matrix4::Orthographic(0, 1, 0, 1, -1, 1); }

}  // namespace KippoDrawing

ENGINE_CLASS(KippoDrawing::LineDrawingTool)
