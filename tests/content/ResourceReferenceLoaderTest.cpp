/*
 * Asks for assets through resource references and checks when the answer comes, which object it is
 * and what the error says. The constructor saves a bundle file "park", fills the built-in archive
 * and adds a map that leads from identifiers to one or the other. Load must answer at once and
 * finds a bundle's assets only while the bundle is open, so tests call OpenPark first; LoadAsync
 * opens the bundle itself and needs frames, which Finish runs.
 */
#include "content/resources/ResourceReferenceLoader.h"

#include "content/bundles/AssetBundleReference.h"
#include "content/resources/ResourceReference.h"
#include "content/scenes/SceneMap.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/scene/SceneLoad.h"
#include "mesh/MeshAnimationSource.h"
#include "tests/content/ContentFixture.h"

using namespace Engine;
using KippoCore::AssetBundles::AssetBundleReference;
using KippoCore::Resources::ResourceReference;
using KippoCore::Resources::ResourceReferenceLoader;
using KippoCore::Scenes::SceneReference;
using KippoMesh::MeshAnimationSource;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct ResourceReferenceLoaderTest : ContentFixture {
  using Request = ResourceReferenceLoader::Request;
  // One reference for each row of the map: a and b lie in "park", c and d are built in, e names
  // "park" although its archive has no such asset, and f has neither a bundle nor a resource path.
  AssetHandle<ResourceReference> note, doll, shippedNote, shippedDoll, lost, nowhere;

  ResourceReferenceLoaderTest() {
    const char* tree = R"({"Name": "Doll", "Components": [{"Type": "KippoMesh.MeshAnimationSource"}]})";
    AssetArchive archive;
    archive.AddFile("note", "hello");
    archive.AddAsset({Guid('a'), "content/note.txt", "note", "Engine.TextAsset", {}, "note", {}, {}});
    AddTemplate(archive, Guid('b'), "content/doll.yaml", "", tree);
    EXPECT_EQ(archive.Save(folder / "park"), "");
    AddText("AssetBundleMap", R"({"assetBundles": [{"name": "park", "adaptorType": 1}]})");
    AddText("notes/hello", "hello");
    AddTemplate(*builtIn, Guid('d'), "content/built-in-doll.yaml", "dolls/doll", tree);
    Add(*builtIn, "KippoCore.Resources.ResourceMap", Guid('1'), "resources", "ResourceMap", R"({"Values": [
      {"AssetPath": "content/note.txt", "Guid": "a", "AssetBundleName": "park"},
      {"AssetPath": "content/doll.yaml", "Guid": "b", "AssetBundleName": "park"},
      {"AssetPath": "content/hello.txt", "Guid": "c", "ResourcePath": "notes/hello"},
      {"AssetPath": "content/built-in-doll.yaml", "Guid": "d", "ResourcePath": "dolls/doll"},
      {"AssetPath": "content/lost.txt", "Guid": "e", "AssetBundleName": "park"},
      {"AssetPath": "content/nowhere.txt", "Guid": "f"}]})");
    note = ResourceReference::Create("a");
    doll = ResourceReference::Create("b");
    shippedNote = ResourceReference::Create("c");
    shippedDoll = ResourceReference::Create("d");
    lost = ResourceReference::Create("e");
    nowhere = ResourceReference::Create("f");
  }

  void Finish(const Request& request) {
    RunUntil([&] { return request->IsDone(); });
  }
  void OpenPark() {
    auto reference = AssetBundleReference::FindOrCreateReference("park");
    // Nothing here gives this hold back, so the bundle stays open after the method returns, which
    // the synchronous loads rely on.
    reference->Retain();
    RunUntil([&] { return reference->IsDone(); });
    EXPECT_EQ(reference->GetError(), "");
  }
};

TEST_F(ResourceReferenceLoaderTest, BuiltInAssetsAreThereAtOnce) {
  Request request = ResourceReferenceLoader::Load<TextAsset>(shippedNote.Get());
  EXPECT_TRUE(request->IsDone());
  EXPECT_EQ(request->GetError(), "");
  ASSERT_TRUE(request->GetAsset());
  EXPECT_EQ(Cast<TextAsset>(request->GetAsset())->GetText(), "hello");

  // The text is loaded already, yet the asynchronous request is not done on return; it takes
  // frames and then gives the same object.
  Request later = ResourceReferenceLoader::LoadAsync<TextAsset>(shippedNote.Get());
  EXPECT_FALSE(later->IsDone());
  Finish(later);
  EXPECT_EQ(later->GetAsset(), request->GetAsset());
}

TEST_F(ResourceReferenceLoaderTest, ABundleIsOpenedForAnAsynchronousLoadOnly) {
  const char* closed = "Could not load asset from asset bundle: asset bundle not loaded: park";
  EXPECT_EQ(ResourceReferenceLoader::Load<TextAsset>(note.Get())->GetError(), closed);
  Request request = ResourceReferenceLoader::LoadAsync<TextAsset>(note.Get());
  // The bundle is still opening.
  Request hasty = ResourceReferenceLoader::Load<TextAsset>(note.Get());
  EXPECT_TRUE(hasty->IsDone());
  // A synchronous load neither opens the bundle nor waits for one that is opening, so it fails
  // just as it did before the asynchronous load began.
  EXPECT_EQ(hasty->GetError(), closed);

  Finish(request);
  EXPECT_EQ(request->GetError(), "");
  ASSERT_TRUE(request->GetAsset());
  EXPECT_EQ(Cast<TextAsset>(request->GetAsset())->GetText(), "hello");
  // The bundle is let go once the load is over, but the asset lives on with its request.
  EXPECT_EQ(AssetBundleReference::FindReference("park"), nullptr);

  OpenPark();
  // The request still holds the text, so opening the bundle again must give that object and not a
  // second copy.
  EXPECT_EQ(ResourceReferenceLoader::Load<TextAsset>(note.Get())->GetAsset(), request->GetAsset());
}

TEST_F(ResourceReferenceLoaderTest, PartsOfATemplateCanBeAskedFor) {
  OpenPark();
  // Both routes must act alike: asking for a SceneObject gives the root of the template itself,
  // and asking for a component gives the one on that root, not a copy.
  for (ResourceReference* reference : {doll.Get(), shippedDoll.Get()}) {
    Request whole = ResourceReferenceLoader::Load<Template>(reference);
    ASSERT_TRUE(whole->GetAsset());
    SceneObject& top = Cast<Template>(whole->GetAsset())->GetRoot();
    EXPECT_EQ(ResourceReferenceLoader::Load<SceneObject>(reference)->GetAsset(), &top);
    Request part = ResourceReferenceLoader::LoadAsync<MeshAnimationSource>(reference);
    Finish(part);
    EXPECT_EQ(part->GetAsset(), top.GetComponent<MeshAnimationSource>());
  }
}

TEST_F(ResourceReferenceLoaderTest, WhatCannotBeLoadedSaysWhy) {
  // With the bundle closed, the synchronous loads from it would fail earlier, with "asset bundle
  // not loaded".
  OpenPark();
  std::string noAsset = "Could not load asset from asset bundle: asset bundle name = park, asset path = ";
  struct Case {
    const ResourceReference* Reference;
    const ClassInfo& Type;
    std::string Error;
    // Set for the two cases in which an open bundle cannot give the asset; the other failures are
    // told by the request alone.
    bool IsLogged = false;
  };
  AssetHandle<ResourceReference> none = ResourceReference::Create("");
  for (const Case& wrong : std::initializer_list<Case>{
           {nullptr, ClassInfo::Of<Mesh>(), "Invalid resource reference: "},
           {none.Get(), ClassInfo::Of<Mesh>(), "Invalid resource reference: guid = "},
           {nowhere.Get(), ClassInfo::Of<Mesh>(),
            "The referenced asset is not in an asset bundle or resources folder."},
           {shippedNote.Get(), ClassInfo::Of<Mesh>(),
            "Could not load asset from resources: resource path = notes/hello, resource type = Mesh"},
           {shippedDoll.Get(), ClassInfo::Of<ResourceReferenceLoader>(),
            "Could not load asset from resources: resource path = dolls/doll, resource type = "
            "ResourceReferenceLoader"},
           {lost.Get(), ClassInfo::Of<TextAsset>(), noAsset + "content/lost.txt, asset type = TextAsset",
            true},
           {doll.Get(), ClassInfo::Of<ResourceReferenceLoader>(),
            noAsset + "content/doll.yaml, asset type = ResourceReferenceLoader", true}}) {
    for (bool isAsync : {false, true}) {
      // Each case runs twice, and the log of one run must not count for the next: a run has to
      // leave exactly one entry or none.
      problems.clear();
      Request request = isAsync ? ResourceReferenceLoader::LoadAsync(wrong.Reference, wrong.Type)
                                : ResourceReferenceLoader::Load(wrong.Reference, wrong.Type);
      EXPECT_TRUE(isAsync || request->IsDone());
      Finish(request);
      EXPECT_EQ(request->GetError(), wrong.Error);
      EXPECT_EQ(request->GetAsset(), nullptr);
      EXPECT_EQ(problems, wrong.IsLogged ? std::vector{wrong.Error} : std::vector<std::string>());
    }
  }
}

TEST_F(ResourceReferenceLoaderTest, AMissingBundleOrMapIsAnErrorToo) {
  // The map still names the bundle, so it is the opening of its file that fails. The request gives
  // that error as it is, and the log puts the bundle's name before it.
  std::filesystem::remove(folder / "park");
  Request request = ResourceReferenceLoader::LoadAsync<TextAsset>(note.Get());
  Finish(request);
  std::string error = "Could not load asset bundle from file: " + (folder / "park").string();
  EXPECT_EQ(request->GetError(), error);
  EXPECT_THAT(problems, testing::Contains("Failed to load AssetBundle park: " + error));

  // Unused assets go first, since a resource map still in the store could otherwise be found after
  // an empty archive has replaced the built-in one.
  AssetStore::Get().ReleaseUnused();
  AssetLibrary::Get().SetBuiltIn(std::make_shared<AssetArchive>());
  EXPECT_EQ(ResourceReferenceLoader::LoadAsync<TextAsset>(note.Get())->GetError(),
            "Could not create adaptor: Could not load resource map.");
}

TEST_F(ResourceReferenceLoaderTest, ALoadGoesOnWhenItsRequestIsDropped) {
  // The returned request is a temporary and goes at the end of this statement, so the asset
  // turning up in the store is the sign that the load went on.
  ResourceReferenceLoader::LoadAsync<TextAsset>(note.Get());
  RunUntil([&] { return AssetStore::Get().Find(Guid('a')) != nullptr; });
}

TEST_F(ResourceReferenceLoaderTest, AnOpenBundleGivesItsScenesByIdentifier) {
  AssetArchive archive;
  archive.AddFile("gate", R"({"Sources": [], "Root": {"Name": "Gate"}})");
  archive.AddScene({Guid('9'), "content/scenes/park/gate.yaml", "gate", {}});
  // Takes the place of the constructor's bundle file, which has to happen before OpenPark reads
  // it.
  EXPECT_EQ(archive.Save(folder / "park"), "");
  Add(*builtIn, "KippoCore.Scenes.SceneMap", Guid('2'), "scenes", "SceneMap", R"({"Values": [
      {"AssetPath": "content/scenes/park/gate.yaml", "Guid": "9", "AssetBundleName": "park"}]})");
  SceneReference gate("9");
  EXPECT_EQ(gate.GetAssetBundleName(), "park");
  OpenPark();
  std::shared_ptr<SceneLoad> load = Engine::Scenes::LoadAsync(gate.GetScenePath());
  RunUntil([&] { return load->IsDone(); });
  ASSERT_TRUE(load->GetScene()) << load->GetError();
  EXPECT_TRUE(FindSceneObject("Gate"));
  EXPECT_EQ(KippoCore::Scenes::SceneMap::GetSceneReference(load->GetScene()->GetPath()), gate);
}

TEST_F(ResourceReferenceLoaderTest, LoadsEndWithTheApp) {
  Request running = ResourceReferenceLoader::LoadAsync<TextAsset>(note.Get());
  world.Quit();
  // Once the app has quit, a request is done on return and has no asset, without a frame being
  // run.
  Request late = ResourceReferenceLoader::LoadAsync<TextAsset>(note.Get());
  EXPECT_TRUE(late->IsDone());
  EXPECT_EQ(late->GetAsset(), nullptr);
}

}  // namespace
