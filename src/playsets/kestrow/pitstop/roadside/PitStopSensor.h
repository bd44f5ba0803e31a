#pragma once

#include "content/scenes/SceneReference.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/driving/scene/CameraController.h"
#include "touch/Touch.h"

namespace KippoTouch {
class TouchArea;
class TouchAreaObserver;
}  // namespace KippoTouch
namespace KippoUtils {
class PulseScaleBehaviour;
}

namespace Kestrow::PitStop {

// The way into a pit stop: a trigger on the road, with the pictures to tap below it. It slows down a vehicle
// that is let go inside. Once that has come to rest, it pulses, and a tap saves the trip and fades to the
// stop's scene.
//
// A vehicle that is inside from the start has just come back from there. For that one it stays dormant until
// it has left.
class PitStopSensor final : public Engine::Component,
                            public virtual Engine::IOverlapObserver,
                            public virtual Driving::IPitStop {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Vector3 GetZoomInPosition() const override;
  // Where the vehicle's origin must be, for it to stand on the exit point.
  Engine::Vector2 GetReturnPosition(Driving::VehicleController& vehicle) const;
  // False while it is dormant, or when the navigator refuses: then nothing is saved, and the drive goes on.
  bool GoToNextScene(Engine::Vector2 returnPosition);

  void OnEnable() override;
  void OnDisable() override;
  void OnOverlapLasts(Engine::Collider& other) override;
  void OnOverlapEnded(Engine::Collider& other) override;

 private:
  // Both are added if the scene has none.
  KippoTouch::TouchArea& GetTouchArea();
  KippoUtils::PulseScaleBehaviour& GetBounce();

  void BounceEnabled(bool isEnabled);
  void BecomeIdle();
  Engine::FrameTask InitTouchAreaAsync();
  void OnTouchDown(KippoTouch::TouchArea&, KippoTouch::Touch& touch);
  void OnTouchUp(KippoTouch::TouchArea& area, KippoTouch::Touch& touch);
  void OnTouchCancelled(KippoTouch::TouchArea&, KippoTouch::Touch& touch);

  KippoCore::Scenes::SceneReference m_NextScene;
  float m_MaxActivationSpeed = 2;
  // Also without a vehicle at rest inside.
  bool m_AlwaysTouchable = false;
  // In its own space.
  Engine::Vector2 m_ZoomInOffset;
  // In the scene's space, to a point on the road's surface inside the trigger.
  Engine::Vector2 m_ExitOffset;
  // What pulses, unless something below has a pulse of its own. Without one, its own object.
  Engine::Ref<Engine::SceneObject> m_ScaleRoot;

  Engine::OnSelf<KippoTouch::TouchArea> m_TouchArea{this};
  Engine::OnSelfOrAdded<KippoTouch::TouchAreaObserver> m_TouchAreaObserver{this};
  Engine::Ref<KippoUtils::PulseScaleBehaviour> m_Bounce;
  KippoTouch::TouchRef m_Touch;
  bool m_DisabledUntilExit = false, m_IsGoingToNextScene = false;
  // By the physics clock, which a long frame of loading does not move on before the first contact.
  float m_SpawnTime = 0;
};

}  // namespace Kestrow::PitStop
