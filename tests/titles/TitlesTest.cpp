/*
 * Tests the title's components on real files of content/: a fox whose animation starts one of
 * three sound tracks, and a gradient that turns its colours into pixels. The fox is played and
 * stopped through its MeshAnimator, while the tests watch what the MeshAudioAnimator on the same
 * object chose and which players sound.
 */
#include <set>

#include "audio/AudioPlayer.h"
#include "mesh/MeshAnimator.h"
#include "tests/support/SceneFixture.h"
#include "titles/Gradient.h"
#include "titles/MeshAudioAnimator.h"

namespace Branding {
namespace {

struct TitlesTest : Engine::Testing::SceneFixture {
  KippoMesh::MeshAnimator& BuildFox() {
    Build(R"(
      Components:
        KippoMesh.MeshAnimationSource: {Animation: pictures/titles/fox-hit.svg}
        KippoMesh.MeshAnimator:
        Fennow.MeshAudio.MeshAudioAnimator:
          StopAudioWithAnimation: true
          AudioAnimations: [templates/titles/tracks/fox-one.yaml, templates/titles/tracks/fox-up.yaml,
                            templates/titles/tracks/fox-down.yaml])");
    return Get<KippoMesh::MeshAnimator>();
  }
  auto CountSounds() const {
    return std::ranges::count_if(At().GetComponentsInChildren<KippoAudio::AudioPlayer>(),
                                 &KippoAudio::AudioPlayer::IsPlaying);
  }
};

TEST_F(TitlesTest, EachTrackComesOnceARoundAndNeverTwiceInARow) {
  KippoMesh::MeshAnimator& fox = BuildFox();
  const void* last = nullptr;
  for (int round = 0; round < 8; round++) {
    std::set<const void*> tracks;
    for (int play = 0; play < 3; play++) {
      fox.Play(0);
      // last outlives the round, so the first track of a round is also compared with the final one
      // of the round before.
      EXPECT_NE(Get<::Fennow::MeshAudio::MeshAudioAnimator>().GetAnimation(), last);
      tracks.insert(last = Get<::Fennow::MeshAudio::MeshAudioAnimator>().GetAnimation());
      fox.Stop();
    }
    // Three plays of three tracks fill the set only if none came twice.
    EXPECT_EQ(tracks.size(), 3u);
  }
}

TEST_F(TitlesTest, SoundsOnlyWhileTheAnimationPlays) {
  KippoMesh::MeshAnimator& fox = BuildFox();
  fox.Play(0);
  EXPECT_EQ(CountSounds(), 1);
  fox.Stop();
  // A jump to a frame of the stopped animation must not start a sound.
  fox.Jump(15);
  EXPECT_EQ(CountSounds(), 0);
  RunFrames(2);
  EXPECT_THAT(At().GetComponentsInChildren<KippoAudio::AudioPlayer>(), testing::IsEmpty()) << "not pooled";
}

TEST_F(TitlesTest, TheRampHasAColumnForEachGradient) {
  Build(R"(
    Picture: pictures/titles/sky.svg
    Components:
      Branding.Fennow.Gradient:
        GradientColors: [[[0, "#ff0000"], [1, "#00ff00"]], [[0, "#0000ff"], [1, "#ffffff"]]])");
  RunFrames();
  auto& gradient = Get<Fennow::Gradient>();
  const std::vector<Engine::Color32>& pixels = gradient.GetColorRamp()->GetPixels();
  ASSERT_EQ(pixels.size(), 256u);
  // The two gradients lie side by side, so 256 pixels are 128 rows of 2. Pixel 254 is 127 * 2 + 0,
  // the first gradient's end.
  EXPECT_EQ(pixels[0], Engine::Color32(255, 0, 0));
  EXPECT_EQ(pixels[1], Engine::Color32(0, 0, 255));
  EXPECT_EQ(pixels[254], Engine::Color32(0, 255, 0));
  gradient.SetProgress(1.5f);
  EXPECT_EQ(gradient.GetProgress(), 1);
}

}  // namespace
}  // namespace Branding
