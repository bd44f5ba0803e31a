/*
 * Keeps the Box2D fixtures of one collider in line with its shape, layer, placement and body.
 * Update() finds the body, which is the owner's or else a static one of its own, works out where
 * the shape lies in that body's space, and makes the fixtures anew only if something that matters
 * has changed. AddFixtures() then turns the shape into circles, chains or convex polygons, after
 * dropping what Box2D could not take.
 */
#include "engine/physics/simulation/SimulatedCollider.h"

#include "engine/physics/Collider.h"
#include "engine/physics/ColliderShape.h"
#include "engine/physics/PhysicsRules.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/simulation/ConvexPieces.h"
#include "engine/physics/simulation/Simulation.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

// Less is too small for Box2D.
constexpr float MinSide = 1.5f * b2_linearSlop, MinArea = 1e-5f;

bool AreClose(Vector2 a, Vector2 b) { return Vector2::Distance(a, b) < MinSide; }

bool AreAlike(const Affine2D& a, const Affine2D& b) {
  return (a.X - b.X).LengthSquared() + (a.Y - b.Y).LengthSquared() + (a.Origin - b.Origin).LengthSquared() <
         1e-8f;
}

// From local values alone: far along the road, the way over the scene would round too much off.
Affine2D GetPlacementBelow(const SceneObject& object, const SceneObject& top) {
  // The top object's own scale is left out here, as the body's GetScaling() brings it in. The top
  // must be the object itself or one of its ancestors, or the climb finds no end.
  if (&object == &top) return {};
  const Transform& t = object.GetTransform();
  return GetPlacementBelow(*object.GetParent(), top) *
         Affine2D::Of(Matrix4::Placement(t.GetLocalPosition(), t.GetLocalRotation(), t.GetLocalScale()));
}

}  // namespace

SimulatedCollider::~SimulatedCollider() { RemoveFixtures(); }

RigidBody* SimulatedCollider::GetOwner() const { return m_Owner.Get(); }

void SimulatedCollider::Update(Simulation& simulation) {
  const SceneObject& object = m_Collider.GetSceneObject();
  const Transform& transform = object.GetTransform();
  // m_Body reads as none once the body is destroyed, and its fixtures have gone with it.
  m_IsStale |= !m_Body || m_Layer != object.GetLayer() || m_ShapeVersion != m_Collider.m_Version;
  if (!m_IsStale && m_TransformVersion == transform.GetVersion()) return;
  m_TransformVersion = transform.GetVersion();

  Ref<RigidBody> owner = m_Collider.GetBody();
  // The contact listener knows pairs by these numbers and notes their owners only once. A new
  // number on a change of body makes the old pairs end and new ones begin.
  if (m_Number == 0 || owner != m_Owner) m_Number = simulation.TakeNumber();
  m_Owner = owner;
  if (owner) {
    // This destroys the static body with its fixtures. RemoveFixtures() then finds no body and
    // merely forgets the pointers.
    m_OwnBody.reset();
  } else {
    if (!m_OwnBody) m_OwnBody.emplace(simulation.GetWorld(), b2_staticBody);
    m_OwnBody->SyncFrom(transform);
  }
  SimulatedBody* body = owner ? simulation.Prepare(*owner) : &*m_OwnBody;
  Affine2D placement =
      body->GetScaling() * GetPlacementBelow(object, owner ? owner->GetSceneObject() : object);
  // A move of the whole body ends here, since the placement within it is the same. Only a change
  // of scale or of the place below the body needs new fixtures.
  if (!m_IsStale && m_Body == body && AreAlike(placement, m_Placement)) return;

  // Must come before m_Body is replaced, as the fixtures have to be destroyed on the body that
  // holds them.
  RemoveFixtures();
  m_Body = body;
  m_Placement = placement;
  m_Layer = object.GetLayer();
  m_ShapeVersion = m_Collider.m_Version;
  // Cleared even if no fixture comes of it, so a shape that cannot be used is not tried again
  // until something changes.
  m_IsStale = false;
  AddFixtures();
}

void SimulatedCollider::RemoveFixtures() {
  if (SimulatedBody* body = m_Body.Get()) {
    for (b2Fixture* fixture : m_Fixtures) body->Get().DestroyFixture(fixture);
    body->OnFixturesChanged();
  }
  m_Fixtures.clear();
}

void SimulatedCollider::AddFixtures() {
  // A scale of 0 along an axis flattens the shape to nothing solid.
  if (!m_Placement.HasInverse()) return;
  ColliderShape shape;
  m_Collider.GetShape(m_Placement, shape);
  std::vector<Vector2>& points = shape.Points;
  if (!std::ranges::all_of(points, IsFinite) || !std::isfinite(shape.Radius)) return;
  // Box2D's chains and the cutting into pieces both need neighbouring points that differ. A
  // polygon also closes on itself, so its last points are checked against the first below.
  points.erase(std::unique(points.begin(), points.end(), AreClose), points.end());
  if (shape.Kind == ColliderShape::Form::Chain) {
    AddChain(points);
  } else if (shape.Kind == ColliderShape::Form::Polygon) {
    while (points.size() > 1 && AreClose(points.front(), points.back())) points.pop_back();
    for (const auto& piece : CutIntoConvexPieces(points, b2_maxPolygonVertices)) AddPolygon(piece);
  } else if (shape.Radius > 0) {
    b2CircleShape circle;
    // Relies on GetShape() having put the centre first in the points.
    circle.m_p = ToBox2D(points[0]);
    circle.m_radius = shape.Radius;
    AddFixture(circle);
  }
  m_Body->OnFixturesChanged();
  // Bodies that sleep would not notice a new or changed solid shape. A trigger pushes nothing, so
  // it lets them sleep.
  if (!m_Collider.IsTrigger()) m_Body->Disturb();
}

void SimulatedCollider::AddPolygon(const std::vector<Vector2>& corners) {
  if (GetSignedArea(corners) < MinArea) return;
  // Filled in by hand, as Set() would weld corners and abort over what is left of a sliver.
  b2PolygonShape polygon;
  polygon.m_count = static_cast<int32>(corners.size());
  for (size_t i = 0; i < corners.size(); ++i) {
    // The pieces run counter-clockwise, so turning a side to its right gives the outward normal: a
    // bottom side along (1, 0) gets (0, -1).
    Vector2 side = (corners[(i + 1) % corners.size()] - corners[i]).Normalized();
    polygon.m_vertices[i] = ToBox2D(corners[i]);
    polygon.m_normals[i] = {side.Y, -side.X};
  }
  b2MassData mass;
  polygon.ComputeMass(&mass, 1);
  polygon.m_centroid = mass.center;
  AddFixture(polygon);
}

void SimulatedCollider::AddChain(const std::vector<Vector2>& points) {
  if (points.size() < 2) return;
  // A chain is solid on its right hand, an edge collider on its left.
  std::vector<b2Vec2> chain;
  std::transform(points.rbegin(), points.rend(), std::back_inserter(chain), ToBox2D);
  // Ghost points straight ahead of both ends keep wheels from catching at the seam to the next one.
  size_t last = chain.size() - 1;
  b2ChainShape shape;
  // Example: a chain from (4, 0) to (2, 0) gets ghosts at (6, 0) and (0, 0).
  shape.CreateChain(chain.data(), static_cast<int32>(chain.size()), 2 * chain[0] - chain[1],
                    2 * chain[last] - chain[last - 1]);
  AddFixture(shape);
}

void SimulatedCollider::AddFixture(const b2Shape& shape) {
  const PhysicsMaterial* material = m_Collider.m_Material.Get();
  b2FixtureDef definition;
  // Box2D clones the shape in CreateFixture(), so one on the caller's stack will do.
  definition.shape = &shape;
  definition.isSensor = m_Collider.IsTrigger();
  // Box2D mixes friction as the root of a product, which a single negative value would turn into a
  // NaN.
  definition.friction = std::max(material ? material->GetFriction() : PhysicsMaterial::DefaultFriction, 0.0f);
  definition.restitution = material ? material->GetBounciness() : 0;
  definition.restitutionThreshold = Physics::GetRules2D().VelocityThreshold;
  // Leads from a fixture back to this object, which therefore must not move in memory while it has
  // fixtures.
  definition.userData.pointer = reinterpret_cast<uintptr_t>(this);
  m_Fixtures.push_back(m_Body->Get().CreateFixture(&definition));
}

}  // namespace Engine
