#pragma once

#include <map>
#include <tuple>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/physics/Collision.h"
#include "engine/physics/simulation/Box2D.h"

namespace Engine {

class SceneObject;

// The contact listener: keeps which pairs of colliders touch, and tells their observers. Box2D's own contacts
// come and go with every piece of a shape and every fixture that is made anew, so the pairs of one step are
// compared with those of the last.
class ContactListener final : public b2ContactListener {
 public:
  bool IsEmpty() const { return m_Pairs.empty(); }
  // After the step, while the bodies still have their velocities from before it.
  void Collect(b2World& world);
  void Tell();
  // Ends the collider's pairs: at once, or when the observers that are being told are done.
  void End(const Collider& collider);

 private:
  enum class News { Began, Lasts, Ended };
  struct Side {
    Ref<Collider> Shape;
    // The object of its body, if that is another.
    Ref<SceneObject> Owner;
  };
  struct Pair {
    Side Sides[2];
    bool IsOverlap = false;
    // Both as the first side sees them.
    Vector2 RelativeVelocity;
    std::vector<ContactPoint> Contacts;
    // Whether they touched during this step, and still do after it.
    bool HasTouched = false, IsTouching = false;
    bool HasBegun = false, IsOver = false;
  };

  // Catches what touches and parts again within one step.
  void BeginContact(b2Contact* contact) override;
  void Note(b2Contact& contact, bool isAfterStep);
  static bool IsInPlay(const Pair& pair);
  static void Tell(Pair& pair, News news);
  static void Tell(SceneObject& object, const Collision& collision, bool isOverlap, News news);
  void TellEnds();

  // By the numbers of the colliders, so that the order of telling is the same in every run.
  std::map<std::tuple<uint64_t, uint64_t, bool>, Pair> m_Pairs;
  bool m_IsTelling = false, m_HasEnds = false;
};

}  // namespace Engine
