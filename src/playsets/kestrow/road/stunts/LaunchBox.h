#pragma once

#include "audio/AudioSet.h"
#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"

namespace Kestrow::Terrain {

// Marks the body whose spring joints throw the vehicle.
class LaunchBoxPlatform final : public Engine::Component {};

// A platform in the road on slack springs. They stiffen for a moment when a vehicle is on it.
class LaunchBox final : public Engine::Component {
 public:
  LaunchBoxPlatform* GetPlatform() const { return m_Platform.Get(); }
  // It is heard only where it is seen.
  void Launch();

 private:
  void SetFrequency(float frequency);
  Engine::FrameTask Unlaunch();

  Engine::InChildren<LaunchBoxPlatform> m_Platform{this};
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
};

// Launches the box above it when the body of a vehicle enters its trigger.
class LaunchBoxTrigger final : public Engine::Component, public virtual Engine::IOverlapObserver {
 public:
  void OnOverlapBegan(Engine::Collider& other) override;

 private:
  Engine::InParents<LaunchBox> m_LaunchBox{this};
};

}  // namespace Kestrow::Terrain
