#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/AssetHandle.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/device/Preferences.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Transform.h"
#include "tools/contentbuilder/ContentBuilder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace TestContent {

class Mood final : public Asset {
 public:
  static void Declare(ClassBuilder& c) {
    c.Field("Text", &Mood::Text);
    c.Field("Next", &Mood::Next);
  }
  void OnLoaded() override { IsLoaded = true; }

  std::string Text;
  AssetHandle<Mood> Next;
  bool IsLoaded = false;
};

class Toy final : public Component {
 public:
  static void Declare(ClassBuilder& c) {
    c.Field("Size", &Toy::Size);
    c.Field("Friend", &Toy::Friend);
    c.Field("Places", &Toy::Places);
    c.Field("Mood", &Toy::TheMood);
    c.Field("Model", &Toy::Model);
  }
  void OnCreate() override {
    IsCreated = true;
    SawFriend = !Friend || Friend->GetSceneObject().IsActive();
  }

  float Size = 1;
  Ref<Toy> Friend;
  std::vector<Ref<Transform>> Places;
  AssetHandle<Mood> TheMood;
  AssetHandle<Toy> Model;
  bool IsCreated = false, SawFriend = false;
};

}  // namespace TestContent
ENGINE_CLASS(TestContent::Mood)
ENGINE_CLASS(TestContent::Toy)

namespace {

using TestContent::Mood;
using TestContent::Toy;

struct ContentBuilderTest : testing::Test {
  std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / "ContentBuilderTest";
  std::unique_ptr<World> world;

  ContentBuilderTest() { std::filesystem::remove_all(folder); }

  void Write(const std::string& name, const std::string& text) {
    std::filesystem::path file = folder / "content" / name;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file) << text;
  }
  std::vector<std::string> Build() { return Content::Build({folder / "content", folder / "built"}); }
  void Start() {
    world = std::make_unique<World>();
    Folders::SetShipped((folder / "built").string());
  }
  Scene* Load(const std::string& path) {
    std::shared_ptr<SceneLoad> load = Scenes::LoadAsync(path);
    for (int i = 0; i < 1000 && !load->IsDone(); ++i) world->RunFrame(0.02);
    EXPECT_EQ(load->GetError(), "");
    return load->GetScene();
  }
};

TEST_F(ContentBuilderTest, ASceneShowsWhatWasWritten) {
  Write("moods/glad.yaml", "Type: TestContent.Mood\nText: Glad\nNext: moods/sad.yaml\n");
  Write("moods/sad.yaml", "Type: TestContent.Mood\nText: Sad\nNext: moods/glad.yaml\n");
  Write("templates/doll.yaml", R"(
Components:
  TestContent.Toy: {Size: 2, Friend: /Arm, Mood: moods/sad.yaml}
Children:
  - Name: Arm
    Position: [1, 2]
    Components: [TestContent.Toy]
)");
  Write("scenes/room.yaml", R"(
Name: Room
Children:
  - Name: Shelf
    Layer: Layer 3
    Active: false
    Components:
      TestContent.Toy: {Friend: ../Eva, Model: templates/doll.yaml, Places: [., .., /Eva/Arm]}
  - Name: Eva
    Template: templates/doll.yaml
    Angle: 30
    Components:
      TestContent.Toy: {Mood: moods/glad.yaml}
    Override:
      Arm: {Scale: [2, 2, 1], Components: {TestContent.Toy: {Friend: /Shelf}}}
)");
  ASSERT_THAT(Build(), IsEmpty());

  Start();
  Scene* scene = Load("scenes/room");
  ASSERT_TRUE(scene);
  EXPECT_EQ(scene->GetBuildIndex(), 0);
  EXPECT_EQ(scene->GetPath(), "content/scenes/room.yaml");
  SceneObject& room = *scene->GetRoots()[0];
  SceneObject &shelf = *room.FindChild("Shelf"), &eva = *room.FindChild("Eva"), &arm = *eva.FindChild("Arm");
  Toy &shelfToy = *shelf.GetComponent<Toy>(), &evaToy = *eva.GetComponent<Toy>(),
      &armToy = *arm.GetComponent<Toy>();

  EXPECT_EQ(shelf.GetLayer(), 3);
  EXPECT_FALSE(shelfToy.IsCreated);
  EXPECT_EQ(shelfToy.Friend.Get(), &evaToy);
  EXPECT_THAT(shelfToy.Places, ElementsAre(&shelf.GetTransform(), &room.GetTransform(), &arm.GetTransform()));

  EXPECT_TRUE(evaToy.IsCreated && evaToy.SawFriend);
  EXPECT_EQ(evaToy.Size, 2);
  EXPECT_EQ(evaToy.Friend.Get(), &armToy);
  EXPECT_FLOAT_EQ(eva.GetTransform().GetLocalAngle(), 30);
  EXPECT_EQ(evaToy.TheMood->Text, "Glad");
  EXPECT_EQ(evaToy.TheMood->Next->Next.Get(), evaToy.TheMood.Get());
  EXPECT_EQ(arm.GetTransform().GetLocalPosition(), Vector3(1, 2, 0));
  EXPECT_EQ(arm.GetTransform().GetLocalScale(), Vector3(2, 2, 1));
  EXPECT_EQ(armToy.Friend.Get(), &shelfToy);

  Toy& copy = Clone(*shelfToy.Model);
  EXPECT_EQ(copy.TheMood->Text, "Sad");
  EXPECT_EQ(&copy.Friend->GetSceneObject(), copy.GetSceneObject().FindChild("Arm"));
  EXPECT_EQ(Resources::Load<Template>("templates/doll"),
            copy.TheMood ? shelfToy.Model->GetOwningAsset() : nullptr);

  EXPECT_NE(Load("scenes/room"), scene);
}

}  // namespace
