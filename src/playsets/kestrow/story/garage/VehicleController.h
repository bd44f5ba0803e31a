#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/common/core/StoryTypes.h"
#include "playsets/kestrow/common/helpers/SquishScaleBehaviour.h"

namespace KippoAudio {
class AudioSet;
}
namespace KippoTouch {
class Touch;
}

namespace Kestrow::Garage {

class SceneController;

// A vehicle of the garage's row, with the sounds "Horn", "Idle" and "Land". The nearer it stands to the
// middle, the louder it idles and lands. The body of its chassis is on its own object.
class VehicleController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  VehicleType GetVehicleType() const { return m_VehicleType; }
  // Around its pictures, in the scene.
  Engine::Bounds GetBounds() const;

  // It honks, and hops away from the touch, which may be null.
  void OnTap(const KippoTouch::Touch* touch);
  void OnWheelContact(const Engine::Collision& collision);
  // Its squash and stretch, which stands on its wheels: GetSquish().Trigger().
  SquishScaleBehaviour& GetSquish();

  void OnFrame() override;

 private:
  float GetDistanceFromCenterOfGarage();

  VehicleType m_VehicleType = VehicleType::Unknown;
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  Engine::InParents<SceneController> m_Scene{this};
  // Lazy: most vehicles never come to the middle.
  KippoAudio::AudioPlayerRef m_IdlePlayer;
  // Lazy.
  Engine::Ref<SquishScaleBehaviour> m_Squish;
};

// Tells the vehicle above it when the wheel on its object meets something.
class VehicleWheel final : public Engine::Component, public virtual Engine::ICollisionObserver {
 public:
  void OnCollisionBegan(const Engine::Collision& collision) override { m_Vehicle->OnWheelContact(collision); }

 private:
  Engine::InParents<VehicleController> m_Vehicle{this};
};

}  // namespace Kestrow::Garage
