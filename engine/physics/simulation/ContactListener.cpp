/*
 * Gathers Box2D's contacts into one entry for each pair of colliders and turns them into began,
 * lasts and ended calls on the components of both sides. BeginContact() notes solid contacts
 * during the step, Collect() notes what touches after it, and Tell() then compares this with what
 * the pairs remember. Entries leave the map only in TellEnds(). While observers run, m_IsTelling
 * keeps nested calls from removing entries, so these only mark pairs as over for the running call
 * to pick up.
 */
#include "engine/physics/simulation/ContactListener.h"

#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/physics/simulation/SimulatedCollider.h"

namespace Engine {
namespace {

bool IsOverlap(const b2Contact& contact) {
  return contact.GetFixtureA()->IsSensor() || contact.GetFixtureB()->IsSensor();
}

bool IsTouching(const b2Contact& contact) {
  if (!IsOverlap(contact)) return contact.IsTouching();
  // Box2D's own answer is a step old, and is not renewed for bodies that sleep.
  const b2Fixture *a = contact.GetFixtureA(), *b = contact.GetFixtureB();
  return b2TestOverlap(a->GetShape(), contact.GetChildIndexA(), b->GetShape(), contact.GetChildIndexB(),
                       a->GetBody()->GetTransform(), b->GetBody()->GetTransform());
}

// A collider without a body of its own or above it counts as standing still.
Vector2 GetVelocity(const SimulatedCollider& collider) {
  return collider.GetOwner() ? collider.GetOwner()->GetVelocity() : Vector2();
}

}  // namespace

void ContactListener::BeginContact(b2Contact* contact) {
  // Overlaps are left to Collect(), so a sensor counts only if it is still overlapped after the
  // step.
  if (!IsOverlap(*contact)) Note(*contact, false);
}

void ContactListener::Collect(b2World& world) {
  // Box2D's list also holds pairs whose bounding boxes merely overlap, so each one has to be
  // tested.
  for (b2Contact* contact = world.GetContactList(); contact; contact = contact->GetNext())
    if (IsTouching(*contact)) Note(*contact, true);
}

void ContactListener::Note(b2Contact& contact, bool isAfterStep) {
  const SimulatedCollider* sides[] = {&SimulatedCollider::Of(*contact.GetFixtureA()),
                                      &SimulatedCollider::Of(*contact.GetFixtureB())};
  // Box2D may name the two fixtures in either order. Sorted by number, colliders 7 and 3 always
  // share the key that starts with 3, 7.
  bool isSwapped = sides[0]->GetNumber() > sides[1]->GetNumber();
  if (isSwapped) std::swap(sides[0], sides[1]);
  auto [entry, isNew] =
      m_Pairs.try_emplace({sides[0]->GetNumber(), sides[1]->GetNumber(), IsOverlap(contact)});
  Pair& pair = entry->second;
  // The sides are filled in once, when the pair is new. An owner is noted only if it is another
  // object than the collider's, or that object would be told twice.
  for (int i = 0; isNew && i < 2; ++i) {
    Collider& collider = sides[i]->GetCollider();
    const RigidBody* owner = sides[i]->GetOwner();
    pair.Sides[i].Shape = &collider;
    if (owner && &owner->GetSceneObject() != &collider.GetSceneObject())
      pair.Sides[i].Owner = &owner->GetSceneObject();
  }
  // Points add up over all the fixtures of a pair, but start afresh at the first note of a step
  // and again at the first one after it. What BeginContact() saw thus gives way to the final
  // points, and remains only if the two have parted again.
  if (!pair.HasTouched || (isAfterStep && !pair.IsTouching)) pair.Contacts.clear();
  pair.HasTouched = true;
  pair.IsTouching = isAfterStep;
  pair.IsOverlap = IsOverlap(contact);
  if (pair.IsOverlap) return;

  pair.RelativeVelocity = GetVelocity(*sides[0]) - GetVelocity(*sides[1]);
  b2WorldManifold manifold;
  // With the sign chosen below, the normal points towards sides[0] whether or not the sides were
  // swapped, which matches the order of the relative velocity.
  contact.GetWorldManifold(&manifold);
  // Box2D's normal points from A to B.
  for (int i = 0; i < contact.GetManifold()->pointCount; ++i)
    pair.Contacts.push_back(
        {FromBox2D(manifold.points[i]), FromBox2D(isSwapped ? manifold.normal : -manifold.normal)});
}

bool ContactListener::IsInPlay(const Pair& pair) {
  return !pair.IsOver && std::ranges::all_of(pair.Sides, [](const Side& side) {
    return side.Shape && side.Shape->IsActiveAndEnabled() && !side.Shape->IsBeingDestroyed();
  });
}

void ContactListener::Tell() {
  m_IsTelling = true;
  for (auto& [key, pair] : m_Pairs) {
    pair.IsTouching = false;
    // A pair that no one noted since the last Tell() has parted. The flag is cleared in the same
    // go, ready for the next step.
    if (!std::exchange(pair.HasTouched, false)) pair.IsOver = m_HasEnds = true;
    // IsInPlay() comes first, so a pair with a disabled collider does not count as begun and can
    // still begin later. It is asked again below because an observer of the beginning may have
    // ended the pair. A new pair hears both calls in the same step.
    if (IsInPlay(pair) && !std::exchange(pair.HasBegun, true)) Tell(pair, News::Began);
    if (IsInPlay(pair)) Tell(pair, News::Lasts);
  }
  m_IsTelling = false;
  // Ends come last: a wheel that rolls from one tile to the next is never without a road.
  TellEnds();
}

void ContactListener::End(const Collider& collider) {
  for (auto& [key, pair] : m_Pairs)
    if (pair.Sides[0].Shape == &collider || pair.Sides[1].Shape == &collider) pair.IsOver = m_HasEnds = true;
  TellEnds();
}

void ContactListener::TellEnds() {
  // An outer Tell() or TellEnds() is walking the map. It will see m_HasEnds and finish the work.
  if (m_IsTelling) return;
  m_IsTelling = true;
  // Observers may end further pairs.
  while (std::exchange(m_HasEnds, false))
    for (auto entry = m_Pairs.begin(); entry != m_Pairs.end();) {
      // The iterator moves on before its entry is taken out, as extracting makes iterators to that
      // entry useless.
      if (!(entry++)->second.IsOver) continue;
      Pair pair = std::move(m_Pairs.extract(std::prev(entry)).mapped());
      pair.Contacts.clear();
      // Whoever was not told of a beginning is not told of an end, and neither is anyone once one
      // of the colliders is gone.
      if (pair.HasBegun && pair.Sides[0].Shape && pair.Sides[1].Shape) Tell(pair, News::Ended);
    }
  m_IsTelling = false;
}

void ContactListener::Tell(Pair& pair, News news) {
  for (int i = 0; i < 2; ++i) {
    const Side& side = pair.Sides[i];
    Collision collision{*side.Shape, *pair.Sides[1 - i].Shape, pair.RelativeVelocity, pair.Contacts};
    Tell(side.Shape->GetSceneObject(), collision, pair.IsOverlap, news);
    if (side.Owner) Tell(*side.Owner, collision, pair.IsOverlap, news);
    // Turned round for the other side, and after that back again.
    pair.RelativeVelocity = -pair.RelativeVelocity;
    for (ContactPoint& contact : pair.Contacts) contact.Normal = -contact.Normal;
  }
}

void ContactListener::Tell(SceneObject& object, const Collision& collision, bool isOverlap, News news) {
  // Both tables are indexed by News and must keep its order.
  static constexpr std::array Collisions{&ICollisionObserver::OnCollisionBegan,
                                         &ICollisionObserver::OnCollisionLasts,
                                         &ICollisionObserver::OnCollisionEnded};
  static constexpr std::array Overlaps{&IOverlapObserver::OnOverlapBegan, &IOverlapObserver::OnOverlapLasts,
                                       &IOverlapObserver::OnOverlapEnded};
  World& world = World::Current();
  // By index, as observers may add components.
  for (size_t i = 0; i < object.GetComponentList().size() && !world.HasQuit(); ++i) {
    Component& component = *object.GetComponentList()[i];
    auto* overlaps = isOverlap ? Cast<IOverlapObserver>(&component) : nullptr;
    auto* collisions = isOverlap ? nullptr : Cast<ICollisionObserver>(&component);
    if ((!overlaps && !collisions) || component.IsBeingDestroyed()) continue;
    // An end is told to disabled components too, so that they can undo what they did at the
    // beginning.
    if (news != News::Ended && !component.IsActiveAndEnabled()) continue;
    World::Running running(world, &component);
    // An exception that got out would leave m_IsTelling set, and no end would be told from then
    // on.
    try {
      if (overlaps)
        (overlaps->*Overlaps[static_cast<size_t>(news)])(collision.Other);
      else
        (collisions->*Collisions[static_cast<size_t>(news)])(collision);
    } catch (...) {
      Log::CurrentException(&component);
    }
  }
}

}  // namespace Engine
