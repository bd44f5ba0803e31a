/*
 * Checks when an animator's frames start their sounds, by counting the audio players below the
 * animator's object. No world frame runs in between, so the counts add up.
 */
#include "mesh/MeshAnimatorAudioObserver.h"

#include "tests/audio/AudioFixture.h"
#include "tests/mesh/AnimatorFixture.h"

using namespace Engine;
using namespace KippoMesh;
using namespace KippoMesh::Testing;

namespace {

TEST_F(AnimatorFixture, EveryFrameThatIsPlayedStartsItsSounds) {
  AudioClip& clip = KippoAudio::Testing::AudioFixture::MakeClip(600);
  MeshAnimation& animation = MakeAnimation(3, 10);
  std::vector<MeshAnimationFrame> frames = animation.GetFrames();
  frames[0].AudioClips = {&clip};
  // Three more players, 4 in all with the one of frame 0: the null is skipped, and a repeated clip
  // counts each time.
  frames[1].AudioClips = {&clip, nullptr, &clip, &clip};
  animation.SetFrames(frames);
  MeshAnimator& drum = MakeAnimator("Drum", &animation);
  drum.GetSceneObject().AddComponent<Audio::MeshAnimatorAudioObserver>();
  auto countPlayers = [&] {
    return drum.GetSceneObject().GetComponentsInChildren<KippoAudio::AudioPlayer>().size();
  };
  drum.Jump(1);
  drum.Jump(0);
  EXPECT_EQ(countPlayers(), 0u) << "silent while it does not play";
  drum.Play();
  EXPECT_EQ(countPlayers(), 1u) << "the frame that it starts with";
  drum.Jump(1);
  EXPECT_EQ(countPlayers(), 4u);
  // Frame 2 has no clips, and stopping takes no player away.
  drum.Jump(2);
  drum.Stop();
  EXPECT_EQ(countPlayers(), 4u);
}

}  // namespace
