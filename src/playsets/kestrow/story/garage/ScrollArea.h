#pragma once

#include <array>

#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "touch/ISingleTouchObserver.h"
#include "touch/Touch.h"

namespace Engine {
class Camera;
class KeyframeAnimator;
}  // namespace Engine
namespace KippoApp::Toys {
class Sower;
}
namespace KippoAudio {
class AudioSet;
}

namespace Kestrow::Garage {

class SceneController;
class ScrollAreaContent;
class ScrollAreaSlider;
class VehicleController;

// The carousel of the garage: an endless row of vehicles that one finger drags sideways, and that settles
// with one of them in the middle. A tap on that one chooses it; a tap on a neighbour brings it one place
// nearer. It takes every touch of the screen that nobody else does.
//
// Its object stands in the middle of the opening, above the slider, the content and the sound "Swipe". The
// vehicles' axles, whose names begin with "Axle", run on upright rails of the slider: they go along sideways,
// and bounce by themselves. A page is the place of one vehicle, counted along the slider.
class ScrollArea final : public Engine::Component, public virtual KippoTouch::ISingleTouchObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Off at first.
  void SetTouchEnabled(bool isEnabled);

  // The one that is nearest to the middle.
  VehicleController& GetCurrentVehicle() { return GetNearestVehicle(GetTransform().GetPosition()); }
  // Ends the coasting there, and nobody gets dizzy.
  void StopAt(const VehicleController& vehicle);

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch& touch) override;
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch& touch) override;

  void OnEnable() override;
  void OnStart() override;
  void OnFixedStep() override;
  void OnLateFrame() override;

 private:
  Engine::Bounds GetGarageBounds() const;
  Engine::Camera& GetCamera();
  Engine::Vector3 ScreenToWorldPoint(Engine::Vector2 point);
  // Sideways in the scene, between two points of the screen.
  float GetWay(Engine::Vector2 from, Engine::Vector2 to);
  VehicleController& GetNearestVehicle(Engine::Vector3 position);
  // The one under the finger, or null.
  VehicleController* GetVehicle(const KippoTouch::Touch& touch);
  bool IsTap(const KippoTouch::Touch& touch);
  bool IsGarage(const KippoTouch::Touch& touch);
  // In scene units a physics step.
  float GetSpeed() const;

  // Of a point of the scene.
  int GetSliderPage(Engine::Vector3 position);
  void SlideToPage(int page);
  float GetWayLeft();
  void Coast(const KippoTouch::Touch& touch);
  void PlaySwipeAudio();
  void EndHint();

  void InitSlider();
  void InitContent();
  void InitVehicle(VehicleController& vehicle, Engine::Vector3 position);
  void WrapContent();
  void WrapVehicle(VehicleController& vehicle, float distance);

  Engine::FrameTask TazzleDizzyAsync();
  void TazzleLook();

  // Else the main camera.
  Engine::Ref<Engine::Camera> m_Camera;
  // Else on one at random.
  bool m_AlwaysStartOnFirstVehicle = true;
  // Answers the taps beside the vehicles. Optional.
  Engine::Ref<KippoApp::Toys::Sower> m_Sower;
  // Shows how to swipe. It is switched on when the row takes touches, and plays "Go" at the first swipe or
  // the choice. Optional.
  Engine::Ref<Engine::KeyframeAnimator> m_Hint;
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  Engine::InChildren<ScrollAreaContent> m_Content{this};
  Engine::InChildren<ScrollAreaSlider> m_Slider{this};
  Engine::InParents<SceneController> m_Scene{this};

  bool m_TouchEnabled = false;
  KippoTouch::TouchRef m_Touch;
  // Where the finger was as of the last physics step.
  Engine::Vector2 m_LastStepTouch;
  // For the speed: how far it has gone sideways since that step, and in each of the steps before.
  float m_TouchAccumulatedDelta = 0;
  std::array<float, 6> m_TouchDeltas{};
  Engine::TaskHandle m_DizzyTask;
};

}  // namespace Kestrow::Garage
