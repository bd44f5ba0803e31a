#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/pitstop/scene/PitStopTool.h"

namespace Engine {
class AudioClip;
class AudioSource;
class Renderer;
}  // namespace Engine
namespace KippoMesh {
class MeshAnimator;
}

namespace Kestrow::PitStop::Fuel {

class FuelHose;
class FuelPump;
class FuelSceneController;

// The nozzle of one fuel, and the state machine of the fuel station. A finger anywhere on the screen carries
// it, and near the tank it snaps in; a tap on it or on the tank sends it there by itself. The next touch
// takes it out, and let go it flies home. There it ends the scene, if the vehicle has had enough.
//
// It rests at its parent's origin, below a FuelPump. Its sounds are "PickUp", "InsertNozzle" and "TankFull".
class FuelNozzle final : public PitStopTool, public virtual IFuelType {
 public:
  enum class State {
    Unknown,
    WaitingOnPump,
    Dragging,
    // On its way into the tank.
    FuelStart,
    Fueling,
    // Still in the tank, which is full, or whose filling a touch has stopped.
    FuelFinished,
    ReturningToPump,
    Exiting
  };

  static void Declare(Engine::ClassBuilder& c);

  FuelType GetFuelType() const override { return m_FuelType; }
  State GetCurrentState() const { return m_CurrentState; }
  void SetState(State state);
  // Of this filling.
  float GetFuelValue() const { return m_FuelValue; }
  bool IsFuelFull() const;
  void TouchedTank(KippoTouch::Touch& touch);

  void OnEnable() override;
  void OnFrame() override;

 private:
  void EnterState();
  bool IsTimeToExit() const;
  float GetStateTime() const;
  void UpdateDragging();
  void EndDrag();
  void UpdateFuelStart();
  void UpdateFueling();
  void UpdateReturning();

  void SetUpTouchArea(KippoTouch::TouchArea& area) const override;
  void ReturnHome() override { SetState(State::ReturningToPump); }
  bool CanBePickedUp() const override { return m_CurrentState != State::Dragging; }
  void OnPickedUp() override { PlaySound("PickUp"); }
  void OnMeshAnimatorJump(KippoMesh::MeshAnimator& animator);
  void PlayPumpingLoop(bool play);
  void PlaySound(std::string_view name);
  bool IsAnimating() const;

  Engine::Vector2 GetPosition() const;
  Engine::Vector3 GetTip() const;
  // Where it is with its tip in the tank.
  Engine::Vector2 GetPositionInTank() const;
  bool IsTankInRange(float distance) const;
  bool IsAt(Engine::Vector2 position, float angle) const;

  FuelType m_FuelType = FuelType::Gas;
  // Where the hose hangs, and where that is in each frame of the nozzle's animation, if it moves.
  Engine::Ref<Engine::SceneObject> m_HoseAttach;
  std::vector<Engine::Vector3> m_HoseAttachPositions;
  // The tip.
  Engine::Ref<Engine::SceneObject> m_OutputOffset;
  float m_FuelingAngle = 0;
  Engine::AssetHandle<Engine::AudioClip> m_SoundLoopPumping;

  Engine::InParents<FuelSceneController> m_Scene{this};
  Engine::InParents<FuelPump> m_FuelPump{this};
  Engine::Ref<FuelHose> m_FuelHose;
  Engine::OnSelf<Engine::AudioSource> m_Loop{this};
  Engine::InChildren<Engine::Renderer> m_Renderer{this};
  // It may have none. Forward on the way into the tank, and back when the fuel stops.
  Engine::InChildren<KippoMesh::MeshAnimator> m_MeshAnimator{this};

  State m_CurrentState = State::Unknown, m_PreviousState = State::Unknown;
  float m_CurrentStateStartTime = 0;
  // Just taken out of the tank, it must not snap back at once.
  bool m_DoNotSnapToTank = false;
  float m_FuelValue = 0, m_MaxFuelValue = 0;
};

}  // namespace Kestrow::PitStop::Fuel

template <>
struct Engine::EnumNames<Kestrow::PitStop::Fuel::FuelNozzle::State> {
  using E = Kestrow::PitStop::Fuel::FuelNozzle::State;
  static constexpr std::pair<std::string_view, E> Values[] = {{"Unknown", E::Unknown},
                                                              {"WaitingOnPump", E::WaitingOnPump},
                                                              {"Dragging", E::Dragging},
                                                              {"FuelStart", E::FuelStart},
                                                              {"Fueling", E::Fueling},
                                                              {"FuelFinished", E::FuelFinished},
                                                              {"ReturningToPump", E::ReturningToPump},
                                                              {"Exiting", E::Exiting}};
};
