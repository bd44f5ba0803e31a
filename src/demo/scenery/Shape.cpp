/*
 * Builds a coloured mesh for an ellipse or a box with round corners. Both go through the same
 * outline, which Draw fills with a fan of triangles around the middle. Creation and each change of
 * colour build the whole mesh again.
 */
#include "demo/scenery/Shape.h"

#include "engine/core/Fields.h"
#include "engine/drawing/MeshRenderer.h"

using namespace Engine;

template <>
struct Engine::EnumNames<Demo::ShapeKind> {
  static constexpr std::pair<std::string_view, Demo::ShapeKind> Values[] = {
      {"Ellipse", Demo::ShapeKind::Ellipse}, {"Box", Demo::ShapeKind::Box}};
};

namespace Demo {

void Shape::Declare(ClassBuilder& c) {
  c.Field("Kind", &Shape::m_Kind);
  c.Field("Size", &Shape::m_Size);
  c.Field("Radius", &Shape::m_Radius);
  c.Field("Color", &Shape::m_Color);
}

void Shape::SetColor(Color color) {
  m_Color = color;
  Draw();
}

void Shape::OnCreate() { Draw(); }

void Shape::Draw() {
  // Both are a frame of four points, each with a quarter of an ellipse around it.
  Vector2 round = m_Kind == ShapeKind::Ellipse ? m_Size / 2 : Vector2(m_Radius, m_Radius);
  // A box of 4 by 2 with a radius of 0.5 gets a frame of 1.5 by 0.5. For an ellipse the frame is
  // zero, so its four quarters meet.
  Vector2 frame = m_Size / 2 - round;
  constexpr int steps = 16;
  // Point 0 is the middle, which all triangles share.
  std::vector<Vector3> positions{{}};
  for (int corner = 0; corner < 4; ++corner)
    for (int step = 0; step <= steps; ++step) {
      // Corner 1 at step 8 gives 1.5 quarters, which is 135 degrees.
      float angle = (static_cast<float>(corner) + static_cast<float>(step) / steps) * 90 * DegreesToRadians;
      Vector2 side{corner == 0 || corner == 3 ? 1.0f : -1.0f, corner < 2 ? 1.0f : -1.0f};
      positions.push_back(frame * side + round * Vector2(std::cos(angle), std::sin(angle)));
    }
  // Of the 69 points, 68 lie on the outline. The last triangle goes back to point 1 and closes it.
  std::vector<uint32_t> indices;
  auto count = static_cast<uint32_t>(positions.size());
  // Clockwise, as seen by the camera.
  for (uint32_t i = 1; i < count; ++i) indices.insert(indices.end(), {0, i + 1 < count ? i + 1 : 1, i});

  MeshRenderer* renderer = GetComponent<MeshRenderer>();
  Mesh& mesh = (renderer ? *renderer : GetSceneObject().AddComponent<MeshRenderer>()).GetOwnMesh();
  mesh.Clear();
  mesh.SetColors(std::vector<Color32>(count, m_Color));
  mesh.SetPositions(std::move(positions));
  mesh.SetIndices(std::move(indices));
}

}  // namespace Demo

ENGINE_CLASS(Demo::Shape)
