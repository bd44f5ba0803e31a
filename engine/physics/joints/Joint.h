#pragma once

#include <optional>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

class b2Body;
class b2DistanceJoint;
class b2Joint;
struct b2JointDef;

namespace Engine {

class RigidBody;
class SimulatedBody;
class Simulation;
template <class T>
class PresenceList;

struct JointLimits {
  static void Declare(ClassBuilder& c);
  float Lower = 0, Upper = 0;
};

// Ties the body on its own object to another one, or without one to the scene. The two do not collide. It
// rests while either is off or gone, and all of it may be changed at any time.
class Joint : public Component {
 public:
  static void Declare(ClassBuilder& c);

  RigidBody* GetConnectedBody() const;
  void SetConnectedBody(RigidBody* body);
  // In its own object's space.
  Vector2 GetAnchor() const { return m_Anchor; }
  void SetAnchor(Vector2 anchor) { m_Anchor = anchor; }
  // In the connected body's space. Unless it is set, it is where the own anchor lies when they are first
  // joined; without a connected body, anew each time the joint is switched on.
  Vector2 GetConnectedAnchor() const;
  void SetConnectedAnchor(Vector2 anchor) { m_ConnectedAnchor = anchor; }

 protected:
  // For lengths without a limit.
  static constexpr float Endless = 1e6f;
  // One end as Box2D knows it.
  struct End {
    b2Body* Body;
    Vector2 Anchor;
  };

  void OnPresenceChanged(bool isPresent) override;
  // Makes the Box2D joints with Add. That happens anew whenever an end changes.
  virtual void Join(const End& own, const End& connected) = 0;
  // Passes on what may change without that; before every step.
  virtual void Tune() {}
  // Drops all that was taken from the placement of the bodies.
  virtual void Forget();

  b2Joint& Add(b2JointDef& definition, const End& a, const End& b);
  // A rod, or a spring that TuneSpring makes stiff.
  b2DistanceJoint& AddLink(const End& a, const End& b, float length, bool isSpring);
  static void TuneSpring(b2DistanceJoint& spring, float frequency, float damping);
  // Removes the Box2D joints until the next step.
  void Release();

 private:
  friend class PresenceList<Joint>;
  friend class Simulation;

  void Update(Simulation& simulation);

  Ref<RigidBody> m_ConnectedBody;
  Vector2 m_Anchor;
  std::optional<Vector2> m_ConnectedAnchor, m_FoundAnchor;

  // The Box2D joints go with either of the bodies.
  std::vector<b2Joint*> m_Joints;
  Ref<SimulatedBody> m_Bodies[2];
  Vector2 m_Anchors[2];
  size_t m_ListIndex = 0;
};

}  // namespace Engine
