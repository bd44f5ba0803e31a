/*
 * Follows shared bundles from opening to closing. Open finds or creates the reference for a name,
 * the frames of the world move its loading on, and the users are counted by Retain and Release or
 * by the loader's requests. When the last user goes, the bundle is closed and the name is free for
 * a new reference. Other tests swap the function that creates adaptors, or drive adaptors directly
 * without any reference.
 */
#include "content/bundles/AssetBundleReference.h"

#include "content/bundles/AssetBundleLoader.h"
#include "content/bundles/adaptors/LowDiskSpaceAssetBundleAdaptor.h"
#include "content/bundles/adaptors/StreamingAssetsAdaptor.h"
#include "engine/assets/TextAsset.h"
#include "tests/content/ContentFixture.h"

using namespace Engine;
using namespace KippoCore::AssetBundles;
using testing::Contains;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

namespace {

struct AssetBundleReferenceTest : ContentFixture {
  using Pointer = AssetBundleReference::Pointer;

  // Only park gets a file. The map lists lost as well, so that opening it gets as far as an
  // adaptor and then fails on the missing file. The base class has already made this folder the
  // shipped one, where both are looked for.
  AssetBundleReferenceTest() {
    AssetArchive archive;
    archive.AddFile("note", "hello");
    archive.AddAsset({Guid('a'), "note.txt", "note", "Engine.TextAsset", {}, "note", {}, {}});
    EXPECT_EQ(archive.Save(folder / "park"), "");
    AddText("AssetBundleMap", R"({"assetBundles": [{"name": "park", "adaptorType": 1},
                                                  {"name": "lost", "adaptorType": 1}]})");
  }
  static Pointer Open(const std::string& name) { return AssetBundleReference::FindOrCreateReference(name); }
  void Finish(const Pointer& reference) {
    RunUntil([&] { return reference->IsDone(); });
  }
};

TEST_F(AssetBundleReferenceTest, UsersShareABundleUntilTheLastOneLetsGo) {
  Pointer reference = Open("park");
  reference->Retain();
  EXPECT_EQ(Open("park"), reference);
  // The request is a second user of the same reference, next to the Retain above.
  auto request = AssetBundleLoader::LoadAsync("park");
  EXPECT_FALSE(request->IsDone());
  Finish(reference);
  EXPECT_EQ(reference->GetProgress(), 1);
  ASSERT_TRUE(reference->GetAssetBundle());
  EXPECT_EQ(request->GetAssetBundle(), reference->GetAssetBundle());
  // Does not keep the bundle alive: it turns empty below as soon as the last user lets go.
  Ref<AssetBundle> bundle = reference->GetAssetBundle();
  AssetHandle<Asset> note = bundle->Load("note.txt", ClassInfo::Of<TextAsset>());

  // Runs three frames: the counter is seen as 3, 2 and 1 before it is 0. A bundle in use has to
  // survive them.
  RunUntil([frames = 3]() mutable { return frames-- == 0; });
  reference->Release();
  EXPECT_TRUE(bundle);
  request->Dispose();
  // A repeated Dispose must not count as another user leaving, so the closing is logged once.
  request->Dispose();
  EXPECT_FALSE(bundle);
  EXPECT_THAT(problems, ElementsAre("AssetBundleReference.Dispose(): park"));
  // An asset that was already loaded stays usable after its bundle is closed.
  EXPECT_EQ(Cast<TextAsset>(note.Get())->GetText(), "hello");

  EXPECT_EQ(AssetBundleReference::FindReference("park"), nullptr);
  Pointer next = Open("park");
  EXPECT_NE(next, reference);
  // One Release more than there were Retains. It goes to the closed reference and must not touch
  // the new one of the same name.
  reference->Release();
  Finish(next);
  EXPECT_EQ(next->GetError(), "");
}

// Nobody calls Retain here, so the bundle is closed as soon as loading ends. That is no failure:
// the error stays empty although there is no bundle.
TEST_F(AssetBundleReferenceTest, AnUnusedBundleIsClosedWhenItIsOpen) {
  Pointer reference = Open("park");
  EXPECT_GT(RunUntil([&] { return reference->IsDone(); }), 1);
  EXPECT_EQ(reference->GetError(), "");
  EXPECT_EQ(reference->GetAssetBundle(), nullptr);
  EXPECT_THAT(problems, ElementsAre("AssetBundleReference.Dispose(): park"));
}

TEST_F(AssetBundleReferenceTest, AnUnusedBundleThatOpensAtOnceLivesUntilTheNextFrame) {
  AssetBundleReference::SetCreateAdaptor([&](const std::string& name) {
    // With true as the last argument the adaptor is done without a single frame. The reference
    // still stays findable until the next frame, which leaves the caller time to call Retain.
    return std::make_shared<StreamingAssetsAdaptor>(name, StreamingAssetsAdaptorOptions{folder}, true);
  });
  Pointer reference = Open("park");
  EXPECT_TRUE(reference->IsDone());
  EXPECT_EQ(AssetBundleReference::FindReference("park"), reference);
  world.RunFrame(0.02);
  EXPECT_EQ(AssetBundleReference::FindReference("park"), nullptr);
}

TEST_F(AssetBundleReferenceTest, AFailureStaysAsLongAsSomebodyHoldsIt) {
  std::string path = folder / "lost";
  Pointer reference = Open("lost");
  reference->Retain();
  Finish(reference);
  EXPECT_EQ(reference->GetError(), "Could not load asset bundle from file: " + path);
  // A progress of -1 marks a failure. While the failed reference is held, opening the name again
  // returns it and starts no second attempt.
  EXPECT_EQ(reference->GetProgress(), -1);
  EXPECT_EQ(Open("lost"), reference);
  world.RunFrame(0.02);
  reference->Release();
  EXPECT_EQ(AssetBundleReference::FindReference("lost"), nullptr);
}

TEST_F(AssetBundleReferenceTest, ABundleThatNobodyCanFetchFailsAtOnce) {
  Pointer unknown = Open("moon");
  EXPECT_TRUE(unknown->IsDone());
  EXPECT_EQ(unknown->GetError(), "Could not create adaptor for asset bundle: moon");
  EXPECT_EQ(unknown->GetProgress(), -1);
  EXPECT_THAT(problems, ElementsAre("[AssetBundleMap] No information found for asset bundle moon."));

  AssetBundleReference::SetCreateAdaptor([](const std::string&) -> std::shared_ptr<IAssetBundleAdaptor> {
    // An exception from the creating function ends as the error of the reference and does not
    // reach the caller. Only an empty name throws.
    throw std::runtime_error("no settings");
  });
  EXPECT_EQ(Open("sun")->GetError(), "Could not create adaptor for asset bundle: sun");
  EXPECT_THROW(Open(""), std::invalid_argument);
}

TEST_F(AssetBundleReferenceTest, ABundleCanBeGivenUpWhileItOpens) {
  Pointer reference = Open("park");
  world.RunFrame(0.02);
  EXPECT_FALSE(reference->IsDone());
  reference->Dispose();
  EXPECT_TRUE(reference->IsDone());
  // The first loading was given up halfway, so this starts a second one for the same file. Its
  // bundle must reach only the new reference.
  Pointer next = Open("park");
  next->Retain();
  Finish(next);
  EXPECT_TRUE(next->GetAssetBundle());
  EXPECT_EQ(reference->GetAssetBundle(), nullptr);
}

TEST_F(AssetBundleReferenceTest, NothingOpensWhileTheAppQuits) {
  auto open = AssetBundleLoader::LoadAsync("park");
  world.Quit();
  // There is no file for lost, yet the error stays empty: once the app quits, a request is done at
  // once without trying to open anything.
  auto late = AssetBundleLoader::LoadAsync("lost");
  EXPECT_TRUE(late->IsDone());
  EXPECT_EQ(late->GetError(), "");
  EXPECT_EQ(late->GetAssetBundle(), nullptr);
}

TEST_F(AssetBundleReferenceTest, ADamagedBundleGivesAnError) {
  // Cuts the archive in half, so the file exists but cannot be read as a bundle. The error then
  // ends with its path.
  std::filesystem::resize_file(folder / "park", std::filesystem::file_size(folder / "park") / 2);
  auto request = AssetBundleLoader::LoadAsync("park");
  RunUntil([&] { return request->IsDone(); });
  EXPECT_THAT(request->GetError(), EndsWith("/park"));
  EXPECT_EQ(request->GetAssetBundle(), nullptr);
}

TEST_F(AssetBundleReferenceTest, AFullDiskEndsAGuardedFetch) {
  bool isLow = false;
  // The function reads isLow by reference, so the disk can fill up in the middle of the test.
  LowDiskSpaceAssetBundleAdaptor::SetIsDiskSpaceLow([&] { return isLow; });
  StreamingAssetsAdaptorOptions options{folder};
  LowDiskSpaceAssetBundleAdaptor good(std::make_shared<StreamingAssetsAdaptor>("park", options, false));
  LowDiskSpaceAssetBundleAdaptor stopped(std::make_shared<StreamingAssetsAdaptor>("park", options, false));
  LowDiskSpaceAssetBundleAdaptor empty(nullptr);
  RunUntil([&] { return good.IsDone(); });
  EXPECT_TRUE(good.GetAssetBundle());
  EXPECT_EQ(good.GetError(), "");
  isLow = true;
  // First asked after the disk became low, so it ends with the low space error. The guard without
  // an inner adaptor is done with no error even now.
  EXPECT_TRUE(stopped.IsDone());
  EXPECT_EQ(stopped.GetError(), LowDiskSpaceAssetBundleAdaptor::LowDiskSpaceError);
  EXPECT_TRUE(empty.IsDone());
  EXPECT_EQ(empty.GetError(), "");
}

}  // namespace
