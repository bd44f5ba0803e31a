#pragma once

#include "engine/physics/joints/HingeJoint.h"
#include "playsets/kestrow/common/physics/RigidbodyDrag2D.h"

namespace Engine {
class AudioSource;
}
namespace KippoAudio {
class AudioSet;
}

namespace Kestrow::Packing {

class Suitcase;

// A lid on a hinge at its left end. The motor opens it when Tazzle has come in; after that a finger pulls it,
// and a tap swings it the other way. The hinge's upper limit must be 0, and its motor's speed the one that
// closes. The audio source on its object is the click of falling shut.
class SuitcaseLid final : public Physics::RigidbodyDrag2D,
                          public virtual Physics::IRigidbodyDragLimitTouchPosition2D,
                          public virtual Physics::IRigidbodyDragLimitOffsetFromCenterOfMass2D {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // From 0, which is shut, counter-clockwise up to 360.
  float GetRotation() const;
  bool IsFullyClosed() const;
  bool IsFullyOpen() const;
  // It leans over the opening, so that nothing gets in or out.
  bool IsPartiallyClosed() const;
  // It takes no touch before.
  bool IsFirstOpenComplete() const { return m_FirstOpenComplete; }

  // By the motor, unless it is closing or shut.
  void Close();

  Engine::Vector3 LimitTouchPosition(RigidbodyDrag2D& drag, Engine::Vector3 touchPosition) override;
  Engine::Vector2 LimitOffsetFromCenterOfMass(RigidbodyDrag2D&, Engine::Vector2) override { return {}; }

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchEnded(KippoTouch::Touch& touch) override;

  void OnCreate() override;
  void OnStart() override;
  void OnFixedStep() override;

 private:
  enum class Swing { None, Opening, Closing };

  Engine::FrameTask OpenWhenTazzleIsIn();
  Swing GetSwing() const;
  void StartSwing(Swing swing);
  void Tapped();

  // How far from the hinge the finger pulls at most.
  float m_MaxPullDistance = 2;

  Engine::InParents<Suitcase> m_Suitcase{this};
  Engine::OnSelf<Engine::HingeJoint> m_HingeJoint{this};
  Engine::OnSelf<Engine::RigidBody> m_Rigidbody{this};
  Engine::OnSelf<Engine::AudioSource> m_Click{this};
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};

  Engine::HingeMotor m_BaseMotor;
  float m_LidThickness = 0;
  bool m_FirstOpenComplete = false;
  // What the motor was doing when the finger stopped it.
  Swing m_InterruptedSwing = Swing::None;
  // A latch: gravity presses a shut lid past its limit again and again, and only the first time clicks.
  bool m_HasClicked = true;
};

}  // namespace Kestrow::Packing
