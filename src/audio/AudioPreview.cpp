#include "audio/AudioPreview.h"

namespace KippoAudio {

void AudioPreview::OnCreate() {
  // Destruction takes until the end of the frame.
  GetSceneObject().SetActive(false);
  Destroy(&GetSceneObject());
}

}  // namespace KippoAudio

ENGINE_CLASS(KippoAudio::AudioPreview)
