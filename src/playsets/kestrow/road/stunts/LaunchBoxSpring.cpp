/*
 * Creates five dots and five bars once, then lays them out in each frame between its own place and
 * a point fixed to the platform. Without a platform, m_Platform stays empty and no pieces are made
 * or moved.
 */
#include "playsets/kestrow/road/stunts/LaunchBoxSpring.h"

#include "engine/drawing/Disc.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quad.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/Directions.h"
#include "playsets/kestrow/road/stunts/LaunchBox.h"

using namespace Engine;

namespace Kestrow::Terrain {

namespace {

constexpr float WireSize = 0.1f, CoilRadius = 0.1f;

}  // namespace

void LaunchBoxSpring::Declare(ClassBuilder& c) { c.Field("Material", &LaunchBoxSpring::m_Material); }

void LaunchBoxSpring::OnStart() {
  LaunchBoxPlatform* platform = m_LaunchBox->GetPlatform();
  if (!platform) return;
  m_Platform = &platform->GetTransform();
  // Kept in the platform's own space, so that the point can follow the platform when it moves or
  // turns.
  m_PlatformAnchor = m_Platform->PointFromScene(GetTransform().GetPosition());
  auto addPiece = [&](const char* name, Mesh& mesh) {
    SceneObject& piece = SceneObject::Create(name, &GetSceneObject());
    MeshRenderer& renderer = piece.AddComponent<MeshRenderer>();
    renderer.SetMesh(&mesh);
    renderer.SetMaterial(m_Material);
    piece.GetTransform().SetLocalScale(Vector2(WireSize, WireSize));
    return &piece.GetTransform();
  };
  for (Segment& segment : m_Segments) segment = {addPiece("Circle", GetDot()), addPiece("Line", GetQuad())};
  // Places the new pieces at once instead of leaving them unplaced until the next frame.
  OnFrame();
}

void LaunchBoxSpring::OnFrame() {
  if (!m_Platform) return;
  Vector3 base = GetTransform().GetPosition();
  Vector3 top = PoseInterpolation::GetPosition(*m_Platform) + m_Platform->VectorToScene(m_PlatformAnchor);
  auto getJoint = [&](size_t index) {
    // One past the last segment is the end of the last bar, which meets the platform's point
    // without a sideways shift.
    if (index == m_Segments.size()) return top;
    // With five segments, the joints lie at 0, 0.2, 0.4, 0.6 and 0.8 of the height, in turn left
    // and right of the base.
    float share = static_cast<float>(index) / static_cast<float>(m_Segments.size());
    return base + Vector3(index % 2 ? CoilRadius : -CoilRadius, (top.Y - base.Y) * share);
  };
  for (size_t i = 0; i < m_Segments.size(); ++i) {
    Vector3 joint = getJoint(i);
    Vector2 bar = (getJoint(i + 1) - joint).XY();
    m_Segments[i].Circle->SetPosition(joint);
    Transform& line = *m_Segments[i].Line;
    // The bar is set by its middle, half way to the next joint, and then stretched to the full
    // distance.
    line.SetPosition(joint + bar / 2);
    line.SetAngle(GetDegrees(bar));
    line.SetLocalScale(Vector2(bar.Length(), WireSize));
  }
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::LaunchBoxSpring)
