/*
 * Checks that a sound meant as a preview stays silent in the running app and is removed.
 */
#include "audio/AudioPreview.h"

#include "engine/sound/AudioSource.h"
#include "tests/audio/AudioFixture.h"

using namespace Engine;
using namespace KippoAudio;

namespace {

using AudioPreviewTest = KippoAudio::Testing::AudioFixture;

TEST_F(AudioPreviewTest, NothingOfAPreviewIsHeard) {
  SceneObject& object = SceneObject::Create("Preview");
  object.SetActive(false);
  Ref<AudioSource> source = &object.AddComponent<AudioSource>();
  source->SetClip(&longClip);
  source->SetPlayOnEnable(true);
  object.AddComponent<AudioPreview>();
  // A source set to play on enable would start here; a frame later it is destroyed, which empties
  // the Ref.
  object.SetActive(true);
  EXPECT_FALSE(source->IsPlaying());
  RunFrames(1);
  EXPECT_FALSE(source);
}

}  // namespace
