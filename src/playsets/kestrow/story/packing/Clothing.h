#pragma once

#include "playsets/kestrow/story/packing/PackableObject.h"

namespace Engine {
class DistanceJoint;
}

namespace Kestrow::Packing {

class Clothesline;

// A thing to pack that hangs on the clothesline above it, as a link of its rope. It comes off when it is
// pulled far enough, or tapped while the suitcase stands open.
class Clothing final : public PackableObject {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Where the pegs hold it, in its own space.
  Engine::Vector2 GetAnchorOffsetLeft() const { return m_AnchorOffsetLeft; }
  Engine::Vector2 GetAnchorOffsetRight() const { return m_AnchorOffsetRight; }
  // From its left anchor to the rope on its left.
  Engine::DistanceJoint& GetJoint() const;

  bool IsAttached() const override;
  void SetState(State state) override;
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnStart() override;
  void OnFixedStep() override;

 private:
  bool IsPulledOff(const KippoTouch::Touch& touch);

  Engine::Vector2 m_AnchorOffsetLeft, m_AnchorOffsetRight;
  Engine::InParents<Clothesline> m_Clothesline{this};
  Engine::OnSelf<Engine::DistanceJoint> m_Joint{this};
};

}  // namespace Kestrow::Packing
