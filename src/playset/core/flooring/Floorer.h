#pragma once

#include "playset/collections/RefSet.h"
#include "playset/core/flooring/IFloorable.h"

namespace KippoPlayset::Flooring {

// Lands the things that a driver moves on one floor, with a sound. What no finger has touched lands softly.
class Floorer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  IFloor* GetFloor() const { return m_Floor.Get(); }
  // Call it after each step of an item. Null, and what stands on a floor already, are left alone.
  void ApplyFloorer(IFloorable* item);

 private:
  Engine::Ref<IFloor> m_Floor;
  // Audio objects: for a landing, and for the first step in the air of an item that it had landed.
  Engine::Ref<Engine::SceneObject> m_AttachAudio, m_DetachAudio;
  Utils::Collections::RefSet<Floorable> m_FlooredItems;
};

}  // namespace KippoPlayset::Flooring
