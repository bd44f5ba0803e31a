/*
 * Loads a composite animation by its resource name and checks that its two parts, a mesh animation
 * and an audio animation, are found through the identifiers in its fields. An atlas is loaded
 * beside it on its own.
 */
#include "mesh/animations/CompositeAnimation.h"

#include "engine/assets/Resources.h"
#include "mesh/animations/MeshAnimationAtlas.h"
#include "tests/content/ContentFixture.h"

namespace {

using CompositeAnimationTest = ContentFixture;

TEST_F(CompositeAnimationTest, LoadsWithItsPictureAndItsSounds) {
  Add(*builtIn, "KippoMesh.MeshAnimation", Guid('1'), "picture.yaml", "picture", "{}");
  Add(*builtIn, "KippoAudio.AudioAnimation", Guid('2'), "sounds.yaml", "sounds", "{}");
  // Its fields hold the identifiers of the two assets added above, not their names or paths.
  Add(*builtIn, "KippoAnimation.CompositeAnimation", Guid('3'), "hop.yaml", "hop",
      Json(Json::Members{{"MeshAnimation", Guid('1')}, {"AudioAnimation", Guid('2')}}).ToText());
  Add(*builtIn, "KippoMesh.MeshAnimationAtlas", Guid('4'), "atlas.yaml", "atlas", "{}");
  const auto* hop = Engine::Resources::Load<KippoAnimation::CompositeAnimation>("hop");
  // Stops the test here if a part is null, as the next lines dereference both.
  ASSERT_TRUE(hop && hop->GetMeshAnimation() && hop->GetAudioAnimation());
  EXPECT_EQ(hop->GetMeshAnimation()->GetIdentifier(), Guid('1'));
  EXPECT_EQ(hop->GetAudioAnimation()->GetIdentifier(), Guid('2'));
  EXPECT_TRUE(Engine::Resources::Load<KippoMesh::MeshAnimationAtlas>("atlas"));
  EXPECT_THAT(problems, testing::IsEmpty());
}

}  // namespace
