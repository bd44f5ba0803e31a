/*
 * Checks the data of mesh animations: measures, lookup of pictures, version, bundle path and
 * collections. Two further tests cover the notice that a source sends to its object when its
 * animation changes, and object layers in a mask. Assets are made in the store of the fixture's
 * world, and most tests then only set values and read them back.
 */
#include "mesh/animations/MeshAnimation.h"

#include <gmock/gmock.h>

#include "engine/assets/AssetStore.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "mesh/LayerMaskExtensions.h"
#include "mesh/MeshAnimationSource.h"
#include "mesh/animations/MeshAnimationCollection.h"

using namespace Engine;
using namespace KippoMesh;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct MeshAnimationTest : testing::Test {
  World world;

  static Mesh* MakeMesh() { return &AssetStore::Get().Create<Mesh>(); }
  static MeshAnimation& Make(std::string name = {}) { return AssetStore::Get().Create<MeshAnimation>(name); }
};

TEST_F(MeshAnimationTest, KnowsItsMeasures) {
  MeshAnimation& animation = Make();
  animation.SetFrames(std::vector<MeshAnimationFrame>(24));
  animation.SetFramesPerSecond(12);
  animation.SetPixelsPerMeter(100);
  // 24 frames at 12 a second last 2 seconds, and 100 pixels to a metre make a pixel 0.01 metres.
  EXPECT_FLOAT_EQ(animation.GetDuration(), 2);
  EXPECT_FLOAT_EQ(animation.GetMetersPerPixel(), 0.01f);
}

TEST_F(MeshAnimationTest, AnswersNullForPicturesThatItDoesNotHave) {
  Mesh *body = MakeMesh(), *hat = MakeMesh();
  MeshAnimation& animation = Make();
  // The frames differ in their number of meshes, so layer 1 exists in frame 1 but not in frame 0.
  animation.SetFrames({{{}, {body}}, {{}, {body, hat}}});
  EXPECT_EQ(MeshAnimation::GetMesh(&animation, 1, 1), hat);
  for (auto [frame, layer] : {std::pair(-1, 0), {2, 0}, {0, 1}, {1, -1}, {1, 2}})
    EXPECT_EQ(animation.GetMesh(frame, layer), nullptr) << frame << ", " << layer;
  EXPECT_EQ(MeshAnimation::GetMesh(nullptr, 0, 0), nullptr);
}

TEST_F(MeshAnimationTest, OtherPicturesClearTheVersion) {
  MeshAnimation& animation = Make();
  std::vector<MeshAnimationFrame> frames{{{}, {MakeMesh()}}};
  std::vector<MeshAnimationLayer> layers{{{MakeMesh()}}};
  animation.SetFrames(frames);
  animation.SetLayers(layers);
  animation.SetVersion("1");
  // Equal frames and layers are no change, so the version outlives being given the same pictures
  // again.
  animation.SetFrames(frames);
  animation.SetLayers(layers);
  EXPECT_EQ(animation.GetVersion(), "1");
  // A new mesh is another picture, even though it is as empty as the one before.
  animation.SetFrames({{{}, {MakeMesh()}}});
  EXPECT_EQ(animation.GetVersion(), "");
  animation.SetVersion("2");
  animation.SetLayers({});
  EXPECT_EQ(animation.GetVersion(), "");
}

TEST_F(MeshAnimationTest, TheBundlePathIsSetOnceAtMost) {
  MeshAnimation &written = Make(), &read = Make();
  written.SetAssetBundlePath("park");
  // Reading locks the path just as writing does, so both animations refuse the second path below.
  EXPECT_EQ(read.GetAssetBundlePath(), "");
  for (MeshAnimation* animation : {&written, &read}) {
    try {
      animation->SetAssetBundlePath("town");
      // Reached only if the setter did not throw.
      FAIL();
    } catch (const std::logic_error& error) {
      EXPECT_STREQ(error.what(), "AssetBundlePath is locked.");
    }
  }
  EXPECT_EQ(written.GetAssetBundlePath(), "park");
}

TEST_F(MeshAnimationTest, ACollectionHoldsEachAnimationOnce) {
  MeshAnimation &sun = Make("Sun"), &moon = Make("Moon"), &otherSun = Make("Sun");
  MeshAnimationCollection& collection = AssetStore::Get().Create<MeshAnimationCollection>();
  // The null and the second mention of the first sun drop out. The other sun is a different
  // animation and stays in the list, but the dictionary keeps only the first of each name.
  collection.SetAnimations({&sun, nullptr, &moon, &sun, &otherSun});
  EXPECT_THAT(collection.GetAnimations(), ElementsAre(&sun, &moon, &otherSun));
  EXPECT_THAT(collection.GetDictionary(), ElementsAre(Pair("Moon", &moon), Pair("Sun", &sun)));
  EXPECT_TRUE(collection.Contains(&otherSun));
  // Replaces the old animations in both the list and the dictionary instead of adding to them.
  collection.SetAnimations({&moon});
  EXPECT_THAT(collection.GetDictionary(), ElementsAre(Pair("Moon", &moon)));
  EXPECT_FALSE(collection.Contains(&sun));
  EXPECT_FALSE(collection.Contains(nullptr));
}

// Fetches the animation from the source on its own object when it is notified, so Shown stays
// empty until the first notice.
class Animator : public Component, public virtual IMeshAnimatorSourceObserver {
 public:
  void OnMeshAnimatorSourceChanged() override { Shown = GetComponent<IMeshAnimatorSource>()->GetAnimation(); }
  Ref<MeshAnimation> Shown;
};

TEST_F(MeshAnimationTest, ANewAnimationOfTheSourceReachesTheAnimatorAtOnce) {
  SceneObject& object = SceneObject::Create("Sun");
  MeshAnimationSource& source = object.AddComponent<MeshAnimationSource>();
  source.SetAnimation(&Make());
  Animator& animator = object.AddComponent<Animator>();
  // Setting the animation that is already there sends no notice.
  source.SetAnimation(source.GetAnimation());
  EXPECT_FALSE(animator.Shown);
  MeshAnimation& animation = Make();
  source.SetAnimation(&animation);
  EXPECT_EQ(animator.Shown.Get(), &animation);
}

TEST_F(MeshAnimationTest, TheLastObjectLayerIsPartOfAMaskToo) {
  using namespace Internal::LayerMaskExtensions;
  SceneObject& object = SceneObject::Create("Sun");
  // 31 is the highest layer number, the edge of the mask; its neighbour 30 must not match it.
  object.SetLayer(31);
  EXPECT_TRUE(Contains(LayerMask::All(), &object));
  EXPECT_TRUE(Contains(LayerMask::Of(31), &object.GetTransform()));
  EXPECT_FALSE(Contains(LayerMask::Of(30), &object));
  // The cast gives the null a type, as Contains takes objects and transforms alike.
  EXPECT_FALSE(Contains(LayerMask::All(), static_cast<SceneObject*>(nullptr)));
}

}  // namespace
