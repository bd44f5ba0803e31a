#pragma once

#include <array>

#include "engine/core/Fields.h"
#include "playsets/kestrow/common/core/SceneController.h"
#include "playsets/kestrow/road/trip/ISavedTripObserver.h"

namespace Kestrow {
class VehicleMultiplexer;
}

namespace Kestrow::Audio {
class SceneAudio;
}

namespace Kestrow::Driving {

class CameraController;
class DriverController;
class HintController;
class Passenger;
class SuitcaseController;
class VehicleController;

enum class DrivingState {
  Unknown = 0,
  // The trunk is open, and the child puts driver and suitcase in.
  GettingIn = 1,
  PreparingToDrive = 2,
  Driving = 3,
  // A pit stop sets this one, and the destination all that follow.
  StoppingAtPitstop = 4,
  StoppingAtDestination = 5,
  StoppedAtDestination = 6,
  GettingOut = 7,
  MeetingFriend = 8,
  Postcard = 9
};

// The controller of the driving scene. It holds the phase of the drive, and is the hub through which the
// parts of the scene find each other.
class DrivingController final : public Core::SceneController, public virtual Terrain::ISavedTripObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  DrivingState GetState() const { return m_State; }
  // Opens and shuts the trunk, and starts and stops the music.
  void SetState(DrivingState state);

  CameraController& GetCamera() const;
  // These may be null.
  VehicleController* GetVehicle() const;
  DriverController* GetDriver() const;
  SuitcaseController* GetSuitcase() const;
  std::array<Passenger*, 2> GetPassengers() const;

  // Goes on driving after a pit stop, with all aboard and without the hint.
  void OnRestoreSavedTrip(Terrain::TripBuilder&) override;

  bool IsReady() override { return m_IsReady; }
  float GetFixedDeltaTime() const override;
  void OnCharacterDidChange(Core::IStory& story) override;
  void OnLocationDidChange(Core::IStory& story) override;
  void OnVehicleDidChange(Core::IStory& story) override;
  void OnStart() override;
  void OnFrame() override { CheckPassengers(); }

 private:
  void CheckPassengers();
  Engine::FrameTask StartAsync();
  // Turns the hint off once the child has driven, or has dragged the vehicle enough.
  Engine::FrameTask TurnOffHints();

  Engine::InChildren<CameraController> m_Camera{this};
  Engine::InChildren<DriverController> m_Driver{this};
  Engine::InChildren<SuitcaseController> m_Suitcase{this};
  Engine::InChildren<HintController, Engine::WithInactive> m_Hint{this};
  Engine::InChildren<VehicleMultiplexer> m_VehicleMultiplexer{this};
  // What is heard while the passengers get in, until the vehicle's tune begins. Optional.
  Engine::Ref<Audio::SceneAudio> m_Outdoors;
  DrivingState m_State = DrivingState::Unknown;
  bool m_IsReady = false;
};

}  // namespace Kestrow::Driving

template <>
struct Engine::EnumNames<Kestrow::Driving::DrivingState> {
  using E = Kestrow::Driving::DrivingState;
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"Unknown", E::Unknown},
      {"GettingIn", E::GettingIn},
      {"PreparingToDrive", E::PreparingToDrive},
      {"Driving", E::Driving},
      {"StoppingAtPitstop", E::StoppingAtPitstop},
      {"StoppingAtDestination", E::StoppingAtDestination},
      {"StoppedAtDestination", E::StoppedAtDestination},
      {"GettingOut", E::GettingOut},
      {"MeetingFriend", E::MeetingFriend},
      {"Postcard", E::Postcard},
  };
};
