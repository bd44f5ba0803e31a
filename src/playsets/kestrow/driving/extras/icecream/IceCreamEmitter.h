#pragma once

#include "audio/AudioSet.h"
#include "playsets/kestrow/driving/extras/icecream/IceCream.h"
#include "playsets/kestrow/driving/extras/icecream/IceCreamDroplet.h"

namespace Kestrow::Driving {
class VehicleController;
}

namespace Kestrow::Driving::IceCreamTruck {

// Throws a few scoops off the back of the truck whenever it lurches forward. Each splashes into six droplets
// where it lands. Both come from pools below it; an audio set there plays "Spawn".
class IceCreamEmitter final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnLateFrame() override;

 private:
  void SpawnIceCream();
  void OnIceCreamCollide(IceCream& scoop);
  void AddDropletNear(Engine::Vector3 point, Engine::Color color);

  Engine::InParents<VehicleController> m_Vehicle{this};
  Engine::InChildren<IceCreamPool, Engine::WithInactive> m_IceCreamPool{this};
  Engine::InChildren<IceCreamDropletPool, Engine::WithInactive> m_DropletPool{this};
  Engine::InChildren<KippoAudio::AudioSet> m_Audio{this};
  // Upper bounds of whole numbers are exclusive.
  int m_MinSpawnCount = 1, m_MaxSpawnCount = 5;
  int m_MinFramesBetweenSpawns = 5, m_MaxFramesBetweenSpawns = 10;
  // The gain of speed within one frame that counts as a lurch: under a dragging finger, and otherwise.
  float m_SpawnThresholdDrag = 2.4f, m_SpawnThreshold = 0.15f;
  // In units a frame.
  float m_MinDropletVelocity = 0.02f, m_MaxDropletVelocity = 0.04f;

  int m_IceCreamToSpawn = 0, m_FramesBeforeSpawn = 0;
  // Of the truck, in the last frame.
  Engine::Vector2 m_Velocity;
};

}  // namespace Kestrow::Driving::IceCreamTruck
