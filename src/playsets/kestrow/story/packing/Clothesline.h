#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Lookup.h"

namespace Engine {
class DistanceJoint;
class Polyline;
class RigidBody;
}  // namespace Engine
namespace KippoAudio {
class AudioSet;
}

namespace Kestrow::Packing {

class Clothespin;
class Clothing;
class PackableObject;

// Offers the things to pack, without end: clothing in the slots of a rope, and one accessory beside it.
// templates/kestrow/packing/clothesline.yaml.
//
// The rope is a chain of point masses, each tied to the body on its left, and the polyline below shows it. A
// hanging piece takes the place of the masses that it covers. Leave a mass free between two slots.
class Clothesline final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // How far a finger must pull a piece before it comes off.
  float GetDetachDistance() const { return m_DetachDistance; }
  int GetSlotCount() const { return static_cast<int>(m_Slots.size()); }
  // Null while the slot is empty.
  Clothing* GetClothing(int slot) const;
  PackableObject* GetActiveAccessory() const { return m_ActiveAccessory.Get(); }

  // Hangs up the next piece; a slot that there is not means the first empty one. Null when none is free.
  Clothing* AddClothing(int slot);
  // The pegs fly off, the rope closes, and the slot is refilled later. Does nothing unless the piece hangs.
  void DetachClothing(Clothing& piece);
  // Its kind may hang again after those that are waiting.
  void RecycleClothing(const Clothing& piece);

  void OnStart() override;
  void OnLateFrame() override;

 private:
  struct Slot {
    Engine::Ref<Clothing> Piece;
    // The links of the rope that it hangs between.
    int Left = 0, Right = 0;
  };

  void CreateLine();
  // Link 0 is the left post, the last one the right post. All but the first have a joint.
  Engine::RigidBody& GetLink(int link) const;
  Engine::DistanceJoint& GetJoint(int link) const;
  void AttachClothespin(Clothing& piece, Engine::Vector2 offset);
  Clothing& GetNextClothingToSpawn();
  bool IsKindHanging(const Clothing& piece) const;
  Engine::FrameTask ReplaceClothing(int slot);
  Engine::FrameTask OfferAccessories();

  // The posts. The right one has a distance joint, as long as a step of the rope.
  Engine::Ref<Engine::RigidBody> m_EndLeft, m_EndRight;
  // One for each slot; only x counts.
  std::vector<Engine::Ref<Engine::Transform>> m_BaseClothingLocations;
  // A body with a distance joint.
  Engine::AssetHandle<Engine::RigidBody> m_SamplePointMass;
  int m_BaseMassCount = 9;
  std::vector<Engine::AssetHandle<Clothing>> m_AllClothing;
  float m_DetachDistance = 1;
  Engine::AssetHandle<Clothespin> m_SampleClothespin;
  std::vector<Engine::AssetHandle<PackableObject>> m_AllAccessories;
  Engine::Ref<Engine::SceneObject> m_AccessoryPosition;
  // In seconds.
  float m_ClothingRespawnDelay = 1.5f, m_AccessoryRespawnDelay = 1.5f;

  Engine::InChildren<Engine::Polyline> m_Ribbon{this};
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};

  std::vector<Engine::Ref<Engine::RigidBody>> m_Links;
  // Where the taut rope began, and how far apart its links were.
  float m_LeftX = 0, m_Step = 1;
  std::vector<Slot> m_Slots;
  // The queue of templates to hang next.
  std::vector<Engine::Ref<Clothing>> m_ClothingSpawnList;
  Engine::Ref<PackableObject> m_ActiveAccessory;
};

}  // namespace Kestrow::Packing
