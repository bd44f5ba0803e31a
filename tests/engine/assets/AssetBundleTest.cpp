/*
 * Packs small archives into a temporary folder, opens them as bundles and loads assets and scenes
 * from them while World frames run. Much of it is about lifetimes: an AssetHandle keeps an asset,
 * a Ref only watches it, and scenes are found by name only while a bundle that has them is held.
 * The rest checks that broken scenes and damaged files end in one clear error, and that background
 * work ends with the process.
 */
#include "engine/assets/AssetBundle.h"

#include <gmock/gmock.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/assets/AssetArchive.h"
#include "engine/assets/AssetHandle.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/BackgroundJob.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/core/DefaultLogHandler.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneLoad.h"
#include "tests/RecordedLog.h"
#include "tests/TemporaryFolder.h"
#include "tests/engine/Recorder.h"

using namespace Engine;
using namespace Engine::Testing;
using testing::HasSubstr;
using testing::IsEmpty;

// Makes the class known by name, so that the scenes below can ask for the type
// "Engine.Testing.Recorder".
ENGINE_CLASS(Engine::Testing::Recorder)

namespace {

struct AssetBundleTest : testing::Test {
  World world;
  TemporaryFolder folder;
  std::string file = folder.GetPath() / "bundle.zip";
  // The log handler is shared by the whole process, so only the difference from this count belongs
  // to the test.
  int errorsBefore = DefaultLogHandler::Get()->GetErrorCount();

  // Holds one text of 5001 characters, which can be loaded by its identifier "a1" or its path, and
  // three scenes: a good one, one whose JSON breaks off, and one with a field that does not exist.
  void WriteBundle() {
    AssetArchive archive;
    archive.AddAsset({"a1", "content/a.txt", "a", "Engine.TextAsset", {}, "a.txt", {}, {}});
    archive.AddFile("a.txt", std::string(5000, 'a') + "b");
    AddScene(archive, "room",
             R"({"Root": {"Name": "Room", "Components": [{"Type": "Engine.Testing.Recorder"}]}})");
    AddScene(archive, "cut", R"({"Root": {"Na)");
    // The Recorder stands before the faulty component, so a load that called components too early
    // would leave a recorded call. "Lines" gives the source line of each field, here 5 for Size,
    // and the error must name it.
    AddScene(archive, "broken", R"({"Sources": ["content/scenes/broken.yaml"], "Root": {"Name": "Broken",
        "Components": [{"Type": "Engine.Testing.Recorder"},
                       {"Type": "Engine.Transform", "At": 4, "Fields": {"Size": 2}, "Lines": [5]}]}})");
    ASSERT_EQ(archive.Save(file), "");
  }
  static void AddScene(AssetArchive& archive, const std::string& name, std::string_view document) {
    archive.AddFile(name, document);
    archive.AddScene({name, "content/scenes/" + name + ".yaml", name, {}});
  }
  // The result of a load, whether it went well or not.
  template <class Load>
  Load& Finish(const std::shared_ptr<Load>& load) {
    // Loads need frames to get on. The limit of 100 turns a load that hangs into a failed test.
    // The result is a reference into the load, so it is good only while the caller's pointer
    // lives, which for a temporary is the end of the full expression.
    for (int i = 0; i < 100 && !load->IsDone(); ++i) world.RunFrame(0.02);
    EXPECT_TRUE(load->IsDone());
    return *load;
  }
  std::shared_ptr<AssetBundle> Open() { return Finish(BundleLoad::Start(file)).GetBundle(); }
  int CountErrors() const { return DefaultLogHandler::Get()->GetErrorCount() - errorsBefore; }
};

TEST_F(AssetBundleTest, WhatWasLoadedStaysWhenTheBundleGoes) {
  WriteBundle();
  std::shared_ptr<AssetBundle> bundle = Open(), again = Open();
  ASSERT_TRUE(bundle && again);
  AssetHandle<Asset> text = bundle->Load("content/a.txt", ClassInfo::Of<TextAsset>());
  // Both bundles come from the same file and must share one asset, whether it is asked for by path
  // or by identifier.
  EXPECT_EQ(again->Load("a1", ClassInfo::Of<Asset>()), text.Get());
  std::shared_ptr<AssetLoad> load = again->LoadAsync("a1", ClassInfo::Of<TextAsset>());
  EXPECT_EQ(load->GetError(), "");
  // The exchange gives the only pointer away, so the load is gone after this line and cannot be
  // what keeps the asset.
  EXPECT_EQ(Finish(std::exchange(load, nullptr)).GetAsset(), text.Get());
  EXPECT_THAT(Finish(again->LoadAsync("a2", ClassInfo::Of<TextAsset>())).GetError(),
              HasSubstr("TextAsset \"a2\""));

  // From here on only the handle keeps the text. The scenes of the file can no longer be found.
  bundle = again = nullptr;
  AssetStore::Get().ReleaseUnused();
  EXPECT_EQ(Cast<TextAsset>(text.Get())->GetText().size(), 5001u);
  EXPECT_THAT(Finish(Scenes::LoadAsync("scenes/room")).GetError(), HasSubstr("no scene \"scenes/room\""));
}

TEST_F(AssetBundleTest, AnUnusedAssetIsLoadedAnew) {
  WriteBundle();
  std::shared_ptr<AssetBundle> bundle = Open();
  // A Ref does not keep the asset, so the release removes it even though the bundle is still open.
  Ref<Asset> text = bundle->Load("a1", ClassInfo::Of<TextAsset>());
  AssetStore::Get().ReleaseUnused();
  EXPECT_FALSE(text);
  EXPECT_TRUE(bundle->Load("a1", ClassInfo::Of<TextAsset>()));
}

TEST_F(AssetBundleTest, AReleaseNeedsNoFrameAndSparesTheTemplateOfAHeldPart) {
  AssetStore& store = AssetStore::Get();
  Ref<Mesh> shown = &store.Create<Mesh>(), inTemplate = &store.Create<Mesh>();
  MeshRenderer& renderer = SceneObject::Create("Shown").AddComponent<MeshRenderer>();
  renderer.SetMesh(shown.Get());
  Ref<Template> model = &store.Create<Template>();
  model->SetRoot(Make<SceneObject>());
  // The handle points at a component inside the template. It has to keep the whole template, and
  // with it the mesh that the component uses.
  AssetHandle<MeshRenderer> part =
      &SceneObject::Create("Part", &model->GetRoot()).AddComponent<MeshRenderer>();
  part->SetMesh(inTemplate.Get());

  // No frame follows, so the object may still await its end. Its mesh must count as unused all the
  // same.
  Destroy(&renderer.GetSceneObject());
  store.ReleaseUnused();
  EXPECT_FALSE(shown);
  EXPECT_TRUE(model && inTemplate);
  part = nullptr;
  store.ReleaseUnused();
  EXPECT_FALSE(model || inTemplate);
}

TEST_F(AssetBundleTest, ASceneLoadIsDoneAfterItsCreationCallbacks) {
  WriteBundle();
  std::shared_ptr<AssetBundle> bundle = Open();
  std::shared_ptr<SceneLoad> first = Scenes::LoadAsync("scenes/room"),
                             second = Scenes::LoadAsync("scenes/room");
  // Starting a load creates nothing yet; that happens in later frames.
  EXPECT_FALSE(first->IsDone());
  EXPECT_THAT(TakeCalls(), IsEmpty());
  Scene* scene = Finish(first).GetScene();
  ASSERT_TRUE(scene && Finish(second).GetScene());
  // Two loads of one scene give two separate scenes.
  EXPECT_NE(scene, second->GetScene());
  EXPECT_EQ(TakeCalls()[0], "create Room");
  EXPECT_EQ(scene->GetPath(), "content/scenes/room.yaml");
  EXPECT_EQ(scene->GetBuildIndex(), -1);

  // The scene has this one root and goes with it. The load must then answer null and not return a
  // dead scene.
  Destroy(scene->GetRoots()[0].get());
  world.RunFrame(0.02);
  EXPECT_EQ(first->GetScene(), nullptr);
}

TEST_F(AssetBundleTest, TheProgressOfALargeSceneNeverStandsStill) {
  std::string document = R"({"Root": {"Children": [{})";
  for (int i = 0; i < 3000; ++i) document += R"(, {"Components": [{"Type": "Engine.Transform"}]})";
  AssetArchive archive;
  AddScene(archive, "crowd", document + "]}}");
  ASSERT_EQ(archive.Save(file), "");
  std::shared_ptr<AssetBundle> bundle = Open();
  std::shared_ptr<SceneLoad> load = Scenes::LoadAsync("scenes/crowd");
  int frames = 0;
  for (; !load->IsDone(); ++frames) {
    const float before = load->GetProgress();
    world.RunFrame(0.02);
    // Progress has to grow in every single frame, the last one included. That there are more than
    // 10 frames shows that the 3001 children are not made in one go.
    ASSERT_GT(load->GetProgress(), before) << "in frame " << frames;
  }
  EXPECT_GT(frames, 10);
}

TEST_F(AssetBundleTest, ABrokenSceneLeavesNothingBehind) {
  WriteBundle();
  std::shared_ptr<AssetBundle> bundle = Open();
  size_t scenes = Scenes::All().size();
  EXPECT_EQ(Finish(Scenes::LoadAsync("scenes/broken")).GetError(),
            "content/scenes/broken.yaml:5: Broken, Engine.Transform.Size: there is no such field");
  EXPECT_EQ(Finish(Scenes::LoadAsync("scenes/cut")).GetError(),
            "content/scenes/cut.yaml: it holds no objects");
  // Each failed load logs its error once, besides returning it.
  EXPECT_EQ(CountErrors(), 2);
  EXPECT_EQ(Scenes::All().size(), scenes);
  EXPECT_THAT(TakeCalls(), IsEmpty());
}

// Whatever happens to the file: it gives one clear error, or what was in it.
TEST_F(AssetBundleTest, DamagedFilesAreRefused) {
  WriteBundle();
  std::string whole = Files::Read(file).value(), error;
  std::shared_ptr<AssetArchive> intact = AssetArchive::Open(file, error);
  int refused = 0;
  // Opening must give either an archive or an error, never both or neither. If it gives an
  // archive, the hash must be that of the intact one. The stream is a temporary, so the file is
  // written and closed before it is opened again.
  auto open = [&](const std::string& bytes, const std::string& what) {
    std::ofstream(file) << bytes;
    error.clear();
    std::shared_ptr<AssetArchive> archive = AssetArchive::Open(file, error);
    EXPECT_EQ(!archive, !error.empty()) << what;
    EXPECT_TRUE(!archive || archive->GetHash() == intact->GetHash()) << what;
    refused += !archive;
  };
  for (size_t size = 0; size < whole.size(); size += 13)
    open(whole.substr(0, size), "cut at " + std::to_string(size));
  // Every cut is shorter than the whole and must be refused. The number of cuts is the size
  // divided by 13, rounded up: 27 bytes are cut at 0, 13 and 26, and (27 + 12) / 13 = 3.
  EXPECT_EQ(refused, (whole.size() + 12) / 13);
  for (size_t i = 0; i < whole.size(); i += 3) {
    std::string altered = whole;
    // The XOR always changes the byte. How many of these are refused is not counted, as a byte may
    // be one that does not affect the content.
    altered[i] = static_cast<char>(altered[i] ^ 0x55);
    open(altered, "altered at " + std::to_string(i));
  }
  // Packed anew with other content: the zip file itself is sound, and ends in the comment of the old one.
  std::string hash = intact->GetHash();
  intact->AddFile("a.txt", std::string_view("other"));
  ASSERT_EQ(intact->Save(file), "");
  std::string repacked = Files::Read(file).value();
  // The comment with the hash is the end of the file, so replacing the last characters puts the
  // old hash beside the new content.
  std::ofstream(file) << repacked.replace(repacked.size() - hash.size(), hash.size(), hash);
  EXPECT_THAT(Finish(BundleLoad::Start(file)).GetError(), HasSubstr("it was altered"));

  std::filesystem::remove(file);
  EXPECT_THAT(Finish(BundleLoad::Start(file)).GetError(), HasSubstr("there is no such file"));
}

TEST_F(AssetBundleTest, ASmallFileThatUnpacksToMuchIsRefused) {
  AssetArchive archive;
  // Together 18 MiB of spaces, which pack into very little. Saving them works; it is opening that
  // must refuse.
  for (const char* name : {"a", "b"}) archive.AddFile(name, std::string(9 << 20, ' '));
  ASSERT_EQ(archive.Save(file), "");
  EXPECT_THAT(Finish(BundleLoad::Start(file)).GetError(), HasSubstr("it would unpack to too much"));
}

// Work may hold its own job.
struct JobHolder {
  // The death test looks for this word on stderr as proof that the holder was destroyed.
  ~JobHolder() { std::fputs("gone", stderr); }
  std::shared_ptr<BackgroundJob> Job;
};

TEST(BackgroundJobTest, LongWorkEndsWithTheAppAndLeavesNothingBehind) {
  // Runs the death test in a freshly started process, since a fork alone would be unreliable with
  // threads about.
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  auto work = [] {
    static std::atomic<bool> hasBegun = false;
    auto holder = std::make_shared<JobHolder>();
    // The holder owns the job and the job's work owns the holder. This circle opens only when the
    // work ends, and the work ends only when ThrowIfAppEnds throws.
    holder->Job = BackgroundJob::Start([holder] {
      for (hasBegun = true;;) BackgroundJob::ThrowIfAppEnds();
    });
    holder = nullptr;
    while (!hasBegun) std::this_thread::yield();
    // The loop is surely running by now, so leaving has to stop it and not merely drop work that
    // never began.
    std::exit(0);
  };
  EXPECT_EXIT(work(), testing::ExitedWithCode(0), "gone");
}

}  // namespace
