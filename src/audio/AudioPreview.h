#pragma once

#include "engine/scene/Component.h"

namespace KippoAudio {

// Marks an object that only serves those who edit the scene: in the app it goes before its first frame.
class AudioPreview final : public Engine::Component {
 public:
  void OnCreate() override;
};

}  // namespace KippoAudio
