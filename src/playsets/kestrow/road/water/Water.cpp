/*
 * Shapes a strip of water under a curve and moves its surface as a row of damped springs.
 * RegenerateMeshes builds the strip and its trigger; OnStart reads the vertices back and lays
 * m_Points over them, the state that the rest shares. A physics step changes the velocities first
 * and then the heights, and a frame bends the top vertices to a spline through the points. Bodies
 * are pushed by OnOverlapLasts and push back through Stir and AddImpact, which change velocities
 * and leave the moving to the next step.
 */
#include "playsets/kestrow/road/water/Water.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/physics/RigidBody.h"
#include "playsets/kestrow/common/core/SceneController.h"
#include "playsets/kestrow/road/creatures/Passing.h"
#include "playsets/kestrow/road/meshes/Road.h"
#include "playsets/kestrow/road/meshes/StripBuilder.h"
#include "playsets/kestrow/road/water/IBuoyant.h"

using namespace Engine;

namespace Kestrow::Terrain {

namespace {

// The Catmull-Rom spline between the middle two of four evenly spaced heights.
float CatmullRom(float y0, float y1, float y2, float y3, float t) {
  // The slopes at the two middle heights, each half the rise between its neighbours. They let the
  // curve overshoot: heights 0, 1, 1, 0 give 1.125 at t = 0.5.
  float start = (y2 - y0) / 2, end = (y3 - y1) / 2;
  return y1 + t * (start + t * (3 * (y2 - y1) - 2 * start - end + t * (2 * (y1 - y2) + start + end)));
}

}  // namespace

// Range, DepthAtCenter and RoadOffsetY shape the meshes, so a change to them needs
// RegenerateMeshes. WaterResolutionScale and SplashTemplates are read once, in OnStart, and the
// spring values at each step.
void Water::Declare(ClassBuilder& c) {
  c.Field("RoadResolutionScale", &Water::m_RoadResolutionScale);
  c.Field("WaterResolutionScale", &Water::m_WaterResolutionScale);
  c.Field("Range", &Water::m_Range);
  c.Field("DepthAtCenter", &Water::m_DepthAtCenter);
  c.Field("RoadOffsetY", &Water::m_RoadOffsetY);
  c.Field("Damping", &Water::m_Damping);
  c.Field("BounceUp", &Water::m_BounceUp);
  c.Field("BounceDown", &Water::m_BounceDown);
  c.Field("SurfaceBounce", &Water::m_SurfaceBounce);
  c.Field("GravityScale", &Water::m_GravityScale);
  c.Field("VerticalVelocityMax", &Water::m_VerticalVelocityMax);
  c.Field("ImpactStrength", &Water::m_ImpactStrength);
  c.Field("CollisionIntervalMin", &Water::m_CollisionIntervalMin);
  c.Field("CollisionDamping", &Water::m_CollisionDamping);
  c.Field("CollisionSplashMinV", &Water::m_CollisionSplashMinV);
  c.Field("SplashTemplates", &Water::m_SplashTemplates);
}

float Water::GetResolution() const {
  const SceneObject* parent = GetSceneObject().GetParent();
  const Road* road = parent ? parent->GetComponentInChildren<Road>() : nullptr;
  return (road ? road->GetResolution() : 10) * static_cast<float>(m_RoadResolutionScale);
}

std::vector<GeneratedMesh> Water::GenerateMeshes(int maxVerts) const {
  const TileCurve* curve = GetComponentInParents<TileCurve>();
  if (!curve) return {};
  // With the curve at -2 in the middle and a depth of 0.5 the level is -1.5. A bed point at -1.8
  // gets a pair, top first; one at -1.2 is left out, which ends the water at the shore.
  float level = curve->PointAt((m_Range.X + m_Range.Y) / 2).Y + m_DepthAtCenter;
  StripBuilder strip(GetName(), maxVerts);
  for (auto points = curve->GetPointsEnumerator(GetResolution(), m_Range); points.MoveNext();)
    if (Vector2 bed = points.GetCurrent() + Vector2(0, m_RoadOffsetY); bed.Y <= level)
      strip.Add({bed.X, level}, bed);
  return strip.Finish();
}

void Water::RegenerateMeshes(int maxVerts) {
  GeneratedMeshBuilder::RegenerateMeshes(maxVerts);
  std::optional<Bounds> box;
  for (const MeshRenderer* renderer : GetComponentsInChildren<MeshRenderer>())
    if (const Mesh* mesh = renderer->GetMesh()) {
      if (!box) box = mesh->GetBounds();
      box->Encapsulate(mesh->GetBounds());
    }
  if (!box) return;
  auto& trigger = GetSceneObject().GetOrAddComponent<BoxCollider>();
  trigger.SetTrigger(true);
  trigger.SetOffset(box->Center.XY());
  trigger.SetSize(box->Size().XY());
}

void Water::OnStart() {
  constexpr int SplashPoolSize = 50;
  for (MeshRenderer* renderer : GetComponentsInChildren<MeshRenderer>())
    if (const Mesh* mesh = renderer->GetMesh(); mesh && mesh->IsDrawable()) {
      m_Bands.push_back({renderer, mesh->GetPositions(), mesh->GetIndices()});
      // Copies of a tile share their meshes, and would all wave together.
      renderer->GetOwnMesh();
    }
  const TileCurve* curve = GetComponentInParents<TileCurve>();
  // Without a curve m_Points stays empty, which AddImpact, CurrentWaterLevel and OnOverlapLasts
  // check for.
  if (m_Bands.empty() || !curve) return SetEnabled(false);
  LaySurface(*curve);
  if (auto* scene = GetComponentInParents<Core::SceneController>(); scene && !m_SplashTemplates.empty())
    m_SplashPool = PitStop::Wash::CreatePool(m_SplashTemplates, SplashPoolSize, scene->GetSceneObject());
}

void Water::LaySurface(const TileCurve& curve) {
  m_WaterLevel = m_Bands.front().Vertices.front().Y;
  float left = m_Bands.front().Vertices.front().X, right = m_Bands.back().Vertices.back().X;
  // A pond 8 units wide with 20 pairs for each unit and a scale of 0.25 gets 40 gaps, and so 43
  // points 0.2 apart, one of them beyond each end. At least one gap avoids a division by zero and
  // leaves the four points that the spline needs.
  int gaps =
      std::max(1, static_cast<int>(std::ceil((right - left) * GetResolution() * m_WaterResolutionScale)));
  for (int i = -1; i <= gaps + 1; ++i) {
    float x = LerpUnclamped(left, right, static_cast<float>(i) / static_cast<float>(gaps));
    float bed = curve.PointAt(InverseLerp(curve.GetAnchorA().X, curve.GetAnchorB().X, x)).Y + m_RoadOffsetY;
    // Over a hump there is no room to move, rather than less than none.
    m_Points.push_back({.Position = {x, m_WaterLevel},
                        .LastY = m_WaterLevel,
                        .BedDepth = std::max(m_WaterLevel - bed, 0.0f)});
  }
}

bool Water::IsVisible() const {
  return std::ranges::any_of(m_Bands,
                             [](const Band& band) { return band.Renderer && band.Renderer->IsVisible(); });
}

void Water::OnFixedStep() {
  if (!IsVisible()) return;
  Accelerate(Time::GetFixedStep());
  Move(Time::GetFixedStep());
}

void Water::Accelerate(float step) {
  float gravity = m_GravityScale * Engine::Physics::GetRules2D().Gravity.Y;
  for (size_t i = 1; i + 1 < m_Points.size(); ++i) {
    SurfacePoint& point = m_Points[i];
    float y = point.Position.Y, height = y - m_WaterLevel, before = point.Velocity;
    // With a scaled gravity of -3.75, a point 0.2 above the line is pulled by -3.75 - 0.2 = -3.95
    // at a BounceDown of 1, and one 0.2 below it by 0.2 x 5 = 1 at a BounceUp of 5. Below the line
    // gravity does not count.
    float pull = height >= 0 ? gravity - height * m_BounceDown : -height * m_BounceUp;
    // Heights do not change in this loop, so the order of the points has no effect on the pulls.
    // Even points pull on even ones, and odd on odd.
    if (i >= 2) pull += m_SurfaceBounce * (m_Points[i - 2].Position.Y - y);
    if (i + 2 < m_Points.size()) pull += m_SurfaceBounce * (m_Points[i + 2].Position.Y - y);
    point.Velocity = ClampVelocity(before * (1 - m_Damping * step) + pull * step);
    if (before > 0 && point.Velocity < 0 && height > m_ImpactStrength) Splash(point.Position);
  }
}

void Water::Move(float step) {
  for (size_t i = 1; i + 1 < m_Points.size(); ++i) {
    SurfacePoint& point = m_Points[i];
    point.LastY = point.Position.Y;
    float y = point.LastY + point.Velocity * step;
    // A depth of 0.6 lets the point sink by 0.3 and rise by 0.6. Past a limit the velocity towards
    // it is dropped, or the point would stick there until the pull had used it up.
    float lowest = m_WaterLevel - point.BedDepth / 2, highest = m_WaterLevel + point.BedDepth;
    if (y < lowest) point.Velocity = std::max(point.Velocity, 0.0f);
    if (y > highest) point.Velocity = std::min(point.Velocity, 0.0f);
    point.Position.Y = std::clamp(y, lowest, highest);
  }
}

void Water::OnFrame() {
  if (!IsVisible()) return;
  // Between its last two physics steps, as the bodies that float on it are drawn.
  const float factor = PoseInterpolation::GetFactor();
  auto at = [&](size_t i) {
    const SurfacePoint& point = m_Points[i];
    return Vector2(point.Position.X, Lerp(point.LastY, point.Position.Y, factor));
  };
  // Carries on from vertex to vertex and from band to band, which needs them in order from left to
  // right. It stops at the third point from the end, since the spline reads from j - 1 to j + 2.
  size_t j = 1;
  for (Band& band : m_Bands) {
    // Those between lie on the bed.
    for (size_t i = 0; i < band.Vertices.size(); i += 2) {
      Vector3& top = band.Vertices[i];
      while (j + 3 < m_Points.size() && top.X > at(j + 1).X) ++j;
      top.Y = CatmullRom(at(j - 1).Y, at(j).Y, at(j + 1).Y, at(j + 2).Y,
                         InverseLerp(at(j).X, at(j + 1).X, top.X));
    }
    if (band.Renderer) band.Renderer->GetOwnMesh().Assign(band.Vertices, {}, {}, band.Triangles);
  }
}

float Water::CurrentWaterLevel(float x) const {
  if (m_Points.empty()) return m_WaterLevel;
  // A place left of the pond falls in the first gap; one to the right finds no match and takes the
  // last point, so both neighbours exist.
  auto next = std::find_if(m_Points.begin() + 1, m_Points.end() - 1,
                           [x](const SurfacePoint& point) { return point.Position.X >= x; });
  Vector2 left = std::prev(next)->Position, right = next->Position;
  return Lerp(left.Y, right.Y, InverseLerp(left.X, right.X, x));
}

void Water::AddImpact(Vector2 position, float width, Vector2 velocity) {
  if (m_Points.empty()) return;
  float x = GetTransform().PointFromScene(position).X, push = m_ImpactStrength * velocity.Y;
  // However narrow it is, it meets a point.
  float reach = std::max(width, m_Points[1].Position.X - m_Points[0].Position.X + 0.001f) / 2;
  for (size_t i = 1; i + 1 < m_Points.size(); ++i) {
    SurfacePoint& point = m_Points[i];
    if (std::abs(point.Position.X - x) > reach) continue;
    point.Velocity = ClampVelocity(point.Velocity + push);
    if (push >= m_CollisionSplashMinV) Splash(point.Position, velocity);
  }
}

void Water::OnOverlapLasts(Collider& other) {
  RigidBody* body = other.GetBody();
  if (m_Points.empty() || !body || body->GetBodyType() != BodyType::Dynamic) return;
  // The change of its velocity in the next step.
  Vector2 change = body->GetVelocity() * -m_CollisionDamping;
  const auto* buoyant = other.GetComponent<Physics::IBuoyant>();
  if (buoyant) {
    float x = GetTransform().PointFromScene(body->GetCenterOfMass()).X;
    change.Y += buoyant->GetAreaUnder(GetTransform().PointToScene({x, CurrentWaterLevel(x)}).Y) *
                buoyant->GetBuoyancy();
  }
  // Mass and step cancel out, so the change is the same whatever the body weighs. At a velocity of
  // (2, -4) a damping of 0.05 asks for (-0.1, 0.2), which for a mass of 3 and a step of 0.02 is a
  // force of (-15, 30).
  body->ApplyForce(change * body->GetMass() / Time::GetFixedStep());
  if (Time::GetTime() - m_LastCollisionTime >= m_CollisionIntervalMin)
    Stir(other, buoyant ? buoyant->GetBuoyancy() : 0);
}

void Water::Stir(const Collider& collider, float buoyancy) {
  constexpr float ChurningSpin = 180, SlowestImpact = 0.5f;
  const RigidBody& body = *collider.GetBody();
  float heaviness = Clamp01(1 - buoyancy), halfWidth = collider.GetBounds().Extents.X;
  if (std::abs(body.GetAngularVelocity()) > ChurningSpin) {
    // The floor of 0.05 lets even a body of buoyancy 1 stir the water when it spins. A positive
    // spin lifts the surface on the right and presses it down on the left.
    float strength = body.GetAngularVelocity() * DegreesToRadians * std::max(heaviness, 0.05f);
    AddImpact(body.GetPosition() + Vector2(halfWidth, 0), 0, strength);
    AddImpact(body.GetPosition() - Vector2(halfWidth, 0), 0, -strength);
  } else if (body.GetVelocity().Length() > SlowestImpact) {
    AddImpact(body.GetPosition(), 2 * halfWidth, body.GetVelocity() * heaviness);
    m_LastCollisionTime = Time::GetTime();
  }
}

void Water::Splash(Vector2 point, Vector2 velocity) {
  constexpr int SplashThreshold = 26;
  if (m_AudioSet && !m_AudioSet->IsPlaying("Splash") && Driving::Interactive::HasVehiclePassed(0.9f))
    m_AudioSet->Play("Splash");
  // Each call adds at least 1, so an object is due after 3 calls at the soonest and 26 at the
  // latest. The count starts again even when there is no pool to spawn from.
  m_SplashAccumulator += Random::Range(1, 10);
  if (m_SplashAccumulator < SplashThreshold) return;
  m_SplashAccumulator = 0;
  SceneObject* splash = m_SplashPool ? m_SplashPool->Spawn(GetTransform().PointToScene(point)) : nullptr;
  if (auto* body = splash ? splash->GetComponent<RigidBody>() : nullptr) body->SetVelocity(velocity);
}

}  // namespace Kestrow::Terrain

ENGINE_CLASS(Kestrow::Terrain::Water)
