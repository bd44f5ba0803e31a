#pragma once

#include "content/scenes/SceneReference.h"
#include "engine/assets/AssetHandle.h"
#include "engine/core/Fields.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"
#include "touch/ISingleTouchObserver.h"

namespace Engine {
class AudioSource;
}
namespace KippoAudio {
class AudioSet;
}
namespace Kestrow::Audio {
class DestinationAudio;
}
namespace Kestrow::Driving {
class AutoPilot;
class DriverController;
class DrivingController;
}  // namespace Kestrow::Driving

namespace Kestrow::Destination {

// The end of the journey: a state machine that runs once, when a vehicle's body comes into the trigger on its
// object. It leads the driving scene through its last phases, and then leaves it.
//
// The vehicle parks 0.75 before its point, and must be able to get there: parking has no time limit. See
// templates/kestrow/arrival/destination.yaml.
class DestinationController final : public Engine::Component,
                                    public virtual Engine::IOverlapObserver,
                                    public virtual KippoTouch::ISingleTouchObserver {
 public:
  enum class State {
    Unknown = 0,
    // The vehicle was here when the scene began: it has to leave and come again.
    Disabled = 1,
    Waiting = 2,
    Park = 3,
    Parked = 4,
    Honk = 5,
    JumpOut = 6,
    Greeting = 7,
    Photo = 8,
    // The postcard is shown. A touch cuts that short.
    WaitForExit = 9,
    Navigate = 10,
    Navigating = 11
  };

  // In front of the camera.
  static constexpr float PHOTO_DISTANCE_Z = 2.1f, FLASH_DISTANCE_Z = 2;

  static void Declare(Engine::ClassBuilder& c);

  State GetCurrentState() const { return m_CurrentState; }
  void SetState(State state);

  void OnEnable() override;
  void OnStart() override;
  void OnFrame() override;

  void OnOverlapLasts(Engine::Collider& other) override;
  void OnOverlapEnded(Engine::Collider& other) override;

  bool OnTouchBegan(KippoTouch::Touch&) override;
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch&) override {}
  void OnTouchCancelled(KippoTouch::Touch&) override {}

 private:
  void SpawnCharacters();
  void Park();
  void JumpOut();
  void OnArrivedAtDestination();
  void Greet();
  // Flashes, and while the screen is white lays the postcard below its edge.
  Engine::FrameTask SpawnPhotos();
  // To the screen, whose shape may change.
  void FitPhoto();
  // In the camera's space.
  void MovePhotoTowards(Engine::Vector2 target, float smoothTime);
  void Navigate();
  void OnSceneWillTransitionOut();

  KippoCore::Scenes::SceneReference m_NextScene;
  Engine::Ref<Engine::SceneObject> m_CharactersLocation;
  // The first mesh renderer of the photo is its card, which is fitted to the view.
  Engine::AssetHandle<Engine::SceneObject> m_CharactersTemplate, m_PhotosTemplate;

  Engine::InParents<Driving::DrivingController> m_DrivingSceneController{this};
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  // Heard as the postcard comes.
  Engine::OnSelf<Engine::AudioSource> m_Fanfare{this};
  Engine::InScenes<Audio::DestinationAudio> m_Audio{this};

  State m_CurrentState = State::Unknown;
  float m_CurrentStateStartTime = 0;
  Engine::Ref<Driving::AutoPilot> m_AutoPilot;
  // While it jumps out.
  Engine::Ref<Driving::DriverController> m_Driver;
  Engine::Ref<Engine::SceneObject> m_SpawnedCharacters;
  Engine::Ref<Engine::Transform> m_SpawnedPhoto;
  Engine::Vector2 m_PhotoOffscreenPosition, m_PhotoVelocity;
};

}  // namespace Kestrow::Destination

template <>
struct Engine::EnumNames<Kestrow::Destination::DestinationController::State> {
  using E = Kestrow::Destination::DestinationController::State;
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"Unknown", E::Unknown},   {"Disabled", E::Disabled},
      {"Waiting", E::Waiting},   {"Park", E::Park},
      {"Parked", E::Parked},     {"Honk", E::Honk},
      {"JumpOut", E::JumpOut},   {"Greeting", E::Greeting},
      {"Photo", E::Photo},       {"WaitForExit", E::WaitForExit},
      {"Navigate", E::Navigate}, {"Navigating", E::Navigating}};
};
