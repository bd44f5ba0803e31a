/*
 * Tests which of two clips a title shows once its object is switched on: first the intro, then the
 * loop, unless a clip is playing already. The fixture adds the controller to an inactive title,
 * and each test activates it when its own preparations are done.
 */
#include "playsets/glimmet/GlimmetTitleController.h"

#include "tests/mesh/AnimatorFixture.h"

using namespace Engine;
using namespace KippoMesh;

namespace {

struct GlimmetTitleControllerTest : KippoMesh::Testing::AnimatorFixture {
  // Comes first, since the members below are built in order and hang on it.
  SceneObject& title = SceneObject::Create("Title");
  MeshAnimator& intro = MakeAnimator("Intro", &MakeAnimation(10, 10), &title);
  MeshAnimator& loop = MakeAnimator("Loop", &MakeAnimation(10, 10), &title);
  MeshAnimatorMultiplexer& mux = title.AddComponent<MeshAnimatorMultiplexer>();

  GlimmetTitleControllerTest() {
    loop.SetLoop(true);
    title.SetActive(false);
    title.AddComponent<GlimmetTitleController>().SetClips(&intro, &loop);
  }
};

TEST_F(GlimmetTitleControllerTest, GoesFromTheIntroToTheLoopOnce) {
  title.SetActive(true);
  EXPECT_EQ(mux.GetAnimator(), &intro);
  for (int frame = 0; frame < 200; ++frame) world.RunFrame(1.0 / 60);
  EXPECT_EQ(mux.GetAnimator(), &loop);
  EXPECT_TRUE(loop.IsPlaying());
  loop.Stop();
  EXPECT_FALSE(loop.IsPlaying());
}

TEST_F(GlimmetTitleControllerTest, LeavesAClipThatIsPlayingAlone) {
  mux.Play(&loop);
  title.SetActive(true);
  EXPECT_EQ(mux.GetAnimator(), &loop);
}

}  // namespace
