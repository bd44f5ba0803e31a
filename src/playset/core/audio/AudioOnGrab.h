#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/grabbing/Grabbable.h"

namespace KippoPlayset::Audio {

// Answers a finger with a sound, when it takes hold of the Grabbable on its object or above.
class AudioOnGrab final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnGrab();

  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::InParents<Core::Grabbable> m_Grabbable{this};
};

}  // namespace KippoPlayset::Audio
