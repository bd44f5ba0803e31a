#pragma once

#include "engine/scene/Component.h"

namespace KippoAudio {

enum class AudioSessionRecordPermission { Unknown = 0, Yes = 1, No = 2 };

// What some devices want to be told before an app may play or record. This one wants nothing, and there is no
// microphone.
class AudioSessionUtil final : public Engine::Component {
 public:
  static void ConfigureAudioSession() {}
  static void BeginMicrophoneRecording() {}
  static void EndMicrophoneRecording() {}
  static bool HasMicrophoneAccess() { return false; }
};

}  // namespace KippoAudio
