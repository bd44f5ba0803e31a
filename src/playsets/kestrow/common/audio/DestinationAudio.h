#pragma once

#include "playsets/kestrow/common/audio/SceneAudio.h"

namespace Kestrow::Audio {

// The music of the arrival. It plays only when code starts it.
class DestinationAudio final : public SceneAudio {
 public:
  void OnStart() override {}
};

}  // namespace Kestrow::Audio
