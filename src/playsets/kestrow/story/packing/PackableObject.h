#pragma once

#include "playsets/kestrow/common/physics/RigidbodyDrag2D.h"
#include "playsets/kestrow/story/packing/PackableObjectType.h"

namespace Engine {
class Renderer;
}
namespace KippoAudio {
class AudioSet;
}

namespace Kestrow::Packing {

class Suitcase;

// A thing to pack: templates/kestrow/packing/item.yaml. It is a state machine: tapped, or let go at the
// open suitcase, it flies onto the pile, where only the top one shows and can be taken out again. Let go
// elsewhere it falls, and is destroyed out of view.
//
// With both a normal and a folded look it folds on its way in; any other shrinks if it is too wide.
class PackableObject : public Physics::RigidbodyDrag2D {
 public:
  enum class State {
    Unknown = 0,
    Waiting,
    Dragging,
    Dropped,
    // Is left at once for Fold.
    BeginPacking,
    // In flight to the pile.
    Fold,
    TopOfSuitcase,
    MoveDownInSuitcase,
    // Under the pile, with its object switched off.
    Hide
  };

  static void Declare(Engine::ClassBuilder& c);

  PackableObjectType GetObjectType() const { return m_ObjectType; }
  State GetCurrentState() const { return m_CurrentState; }
  // It may end in another state: what is dropped stays on its line, or is packed over the suitcase.
  virtual void SetState(State state);
  bool IsOutOfSuitcase() const { return m_CurrentState >= State::Waiting && m_CurrentState <= State::Fold; }
  // It hangs on the line.
  virtual bool IsAttached() const { return false; }

  // Where it rests as the top of the pile, peeping over the rim.
  Engine::Vector2 GetTopOfSuitcase() const;
  float GetHalfHeight() const;

  // For the suitcase: another has landed on it, or that one was taken out.
  void MoveDown();
  void MoveUp() { SetState(State::TopOfSuitcase); }
  // For the suitcase, when the lid comes down: they end a flight, and a slide in the pile, at once.
  void InstantPack();
  void InstantMoveDown();

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch& touch) override;

  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override;

 protected:
  bool CanFold() const { return m_NormalVisuals && m_FoldedVisuals; }
  // The look that shows, or its own when it cannot fold.
  Engine::Transform& GetScalingTransform() const;
  // The touch is a tap, and the lid stands open.
  bool IsPackedBy(const KippoTouch::Touch& touch);

 private:
  Suitcase& GetSuitcase() const;
  Engine::Vector2 GetPosition() const;
  Engine::Vector2 GetTopOfContents() const;
  Engine::Vector2 GetSecondPosition() const;
  bool IsAt(Engine::Vector2 position) const;
  bool IsInHotspot() const;

  void EnterState();
  void BeginFlight();
  void Fly();
  void RemoveFromTopOfSuitcase();
  void UpdateScaling();
  void ShowLook(bool isFolded);
  void ToggleFolded();
  void Play(std::string_view sound);

  void SetInFrontOfSuitcase() { SetDepthFromSuitcase(-0.5f); }
  void SetBehindSuitcase() { SetDepthFromSuitcase(0.5f); }
  void SetDepthFromSuitcase(float depth);
  void MoveInstant(Engine::Vector2 position);
  // Also upright, and at the size that it is easing to.
  void RestAt(Engine::Vector2 position);
  void MoveTowardsLinear(Engine::Vector2 position);
  void RotateUpright();

  PackableObjectType m_ObjectType = PackableObjectType::Unknown;
  Engine::Ref<Engine::SceneObject> m_NormalVisuals, m_FoldedVisuals;
  // How far it peeps over the rim.
  float m_Clearance = 0.25f;

  Engine::OnSelf<Engine::RigidBody> m_Rigidbody{this};
  // Of the look that shows.
  Engine::InChildren<Engine::Renderer> m_Renderer{this};
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  mutable Engine::Ref<Suitcase> m_Suitcase;

  State m_CurrentState = State::Unknown;
  float m_CurrentStateStartTime = 0;
  Engine::Vector3 m_InitialScale, m_TargetScale, m_ScaleVelocity;
  Engine::Vector2 m_KinematicVelocity;
  float m_KinematicAngularVelocity = 0;
};

}  // namespace Kestrow::Packing

template <>
struct Engine::EnumNames<Kestrow::Packing::PackableObject::State> {
  using E = Kestrow::Packing::PackableObject::State;
  static constexpr std::pair<std::string_view, E> Values[] = {{"Unknown", E::Unknown},
                                                              {"Waiting", E::Waiting},
                                                              {"Dragging", E::Dragging},
                                                              {"Dropped", E::Dropped},
                                                              {"BeginPacking", E::BeginPacking},
                                                              {"Fold", E::Fold},
                                                              {"TopOfSuitcase", E::TopOfSuitcase},
                                                              {"MoveDownInSuitcase", E::MoveDownInSuitcase},
                                                              {"Hide", E::Hide}};
};
