/*
 * Tests the content builder from end to end: small source files are written to a temporary folder
 * and built, and the result is either loaded into a world or compared byte for byte. The fixture
 * keeps these steps apart, so a test can change files between builds and must end the old world
 * before it looks at a newer build. Further tests pin down the messages for wrong input and what a
 * build leaves behind after a full disk, damage or missing rights. The classes declared first give
 * the files something to describe.
 */
#include <gmock/gmock.h>
#include <sched.h>
#include <sys/mount.h>
#include <sys/stat.h>
#include <sys/wait.h>

#include <filesystem>
#include <fstream>

#include "engine/assets/AssetArchive.h"
#include "engine/assets/AssetBundle.h"
#include "engine/assets/AssetHandle.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Resources.h"
#include "engine/assets/Template.h"
#include "engine/assets/TextAsset.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/World.h"
#include "engine/scene/BoundEvent.h"
#include "engine/scene/SceneLoad.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"
#include "tests/OrdinaryRights.h"
#include "tests/TemporaryFolder.h"
#include "tools/contentbuilder/ContentBuilder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Key;
using testing::StartsWith;

namespace TestContent {

// An asset that can refer to another of its own class, so two files can form a ring. Layers also
// lets it stand in as the list of a playset's layer names.
class Mood final : public Asset {
 public:
  static void Declare(ClassBuilder& c) {
    c.Field("Text", &Mood::Text);
    c.Field("Next", &Mood::Next);
    c.Field("Layers", &Mood::Layers);
  }
  void OnLoaded() override { IsLoaded = true; }

  std::string Text;
  AssetHandle<Mood> Next;
  std::vector<std::string> Layers;
  bool IsLoaded = false;
};

// Has a field for several kinds of value that a file can give: a number, references to one or more
// components, one to a base class, an asset, a component inside a template, and an event.
class Toy final : public Component {
 public:
  static void Declare(ClassBuilder& c) {
    c.Field("Size", &Toy::Size);
    c.Field("Friend", &Toy::Friend);
    c.Field("Transforms", &Toy::Transforms);
    c.Field("Part", &Toy::Part);
    // Files call this field Mood. The member has another name because a member called Mood would
    // clash with the class Mood, which its own type uses.
    c.Field("Mood", &Toy::TheMood);
    c.Field("Model", &Toy::Model);
    c.Field("Squeezed", &Toy::Squeezed);
    c.Method("SetSize", &Toy::SetSize);
  }
  void SetSize(float size) { Size = size; }
  void OnCreate() override {
    IsCreated = true;
    // Notes whether the friend's object was already active when this component was created. It is
    // true without a friend as well, so a test must check Friend separately.
    SawFriend = !Friend || Friend->GetSceneObject().IsActive();
  }

  float Size = 1;
  Ref<Toy> Friend;
  std::vector<Ref<Transform>> Transforms;
  Ref<Component> Part;
  AssetHandle<Mood> TheMood;
  AssetHandle<Toy> Model;
  BoundEvent Squeezed;
  bool IsCreated = false, SawFriend = false;
};

}  // namespace TestContent

// The parts of the app's animations that matter here.
namespace KippoMesh {

// Serves in two directions. In Frames an entry holds one mesh for each layer, and in Layers an
// entry holds one mesh for each frame, so Frames[2].Meshes[1] is Layers[1].Meshes[2].
struct Frame {
  static void Declare(ClassBuilder& c) {
    c.Field("Meshes", &Frame::Meshes);
    c.Field("AudioClips", &Frame::AudioClips);
  }
  std::vector<AssetHandle<Mesh>> Meshes;
  std::vector<AssetHandle<AudioClip>> AudioClips;
};

class MeshAnimation final : public Asset {
 public:
  static void Declare(ClassBuilder& c) {
    c.Field("AnchorPoint", &MeshAnimation::AnchorPoint);
    c.Field("ContentSize", &MeshAnimation::ContentSize);
    c.Field("Frames", &MeshAnimation::Frames);
    c.Field("FramesPerSecond", &MeshAnimation::FramesPerSecond);
    c.Field("Layers", &MeshAnimation::Layers);
    c.Field("PixelsPerMeter", &MeshAnimation::PixelsPerMeter);
    c.Field("Version", &MeshAnimation::Version);
  }
  Vector2 AnchorPoint, ContentSize;
  std::vector<Frame> Frames, Layers;
  int FramesPerSecond = 0, PixelsPerMeter = 0;
  std::string Version;
};

}  // namespace KippoMesh
// The content files write these names with dots, so TestContent::Mood is TestContent.Mood there.
ENGINE_CLASS(KippoMesh::MeshAnimation)
ENGINE_CLASS(TestContent::Mood)
ENGINE_CLASS(TestContent::Toy)

namespace {

using TestContent::Mood;
using TestContent::Toy;

// A red disc 100 units wide. 100 units of a picture are 1 in the scene, so its mesh is 1 wide.
constexpr char Ball[] =
    "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"-50 -50 100 100\"><circle r=\"50\" "
    "fill=\"#ff0000\"/></svg>";

// Members are made in this order and destroyed in reverse: folder needs temporary, and the world
// ends before the files are removed.
struct ContentBuilderTest : testing::Test {
  Testing::TemporaryFolder temporary;
  // One level below the temporary folder, so a test can delete or rename the whole checkout and
  // still have a place for it.
  std::filesystem::path folder = temporary.GetPath() / "checkout";
  std::unique_ptr<World> world;

  void Write(const std::string& name, const std::string& text) {
    std::filesystem::path file = folder / "content" / name;
    std::filesystem::create_directories(file.parent_path());
    // The stream is a temporary and closes at the end of the statement, so the text is in the file
    // before a build reads it.
    std::ofstream(file) << text;
  }
  // Answers the problems found, and an empty list on success. The folder results stays between
  // calls, so a second build can reuse what the first one made.
  std::vector<std::string> Build() {
    return Content::Build({folder / "content", folder / "built", folder / "results", {}});
  }
  // Call this after a build that succeeded. To see a later build, reset the world and call it
  // again.
  void Start() {
    world = std::make_unique<World>();
    Folders::SetShipped((folder / "built").string());
  }
  Scene* Load(const std::string& path) {
    std::shared_ptr<SceneLoad> load = Scenes::LoadAsync(path);
    // Loading advances with the frames. The limit of 1000 frames, 20 seconds of the world's time,
    // keeps a load that does not finish from hanging the test.
    for (int i = 0; i < 1000 && !load->IsDone(); ++i) world->RunFrame(0.02);
    EXPECT_EQ(load->GetError(), "");
    return load->GetScene();
  }
};

// Follows references through a template, its use in a scene, the overrides there, and a copy made
// while running. The two moods name each other, so neither can be finished before the other is
// known.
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
  // A path is read from the object that has the component: "." is that object, ".." its parent,
  // and "/" starts at the top of the file it is written in. So /Arm in the doll is Eva's arm,
  // while /Shelf in the override is the room's shelf.
  Write("scenes/room.yaml", R"(
Name: Room
Children:
  - Name: Shelf
    Layer: Layer 3
    Active: false
    Components:
      TestContent.Toy: {Friend: ../Eva, Model: templates/doll.yaml, Transforms: [., .., /Eva/Arm]}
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
  // The shelf is inactive, so OnCreate has not run, yet the checks below find its fields filled.
  EXPECT_FALSE(shelfToy.IsCreated);
  EXPECT_EQ(shelfToy.Friend.Get(), &evaToy);
  EXPECT_THAT(shelfToy.Transforms,
              ElementsAre(&shelf.GetTransform(), &room.GetTransform(), &arm.GetTransform()));

  EXPECT_TRUE(evaToy.IsCreated && evaToy.SawFriend);
  // Eva gives only a Mood, so Size stays the 2 of the template, although a new Toy has 1.
  EXPECT_EQ(evaToy.Size, 2);
  EXPECT_EQ(evaToy.Friend.Get(), &armToy);
  EXPECT_FLOAT_EQ(eva.GetTransform().GetLocalAngle(), 30);
  EXPECT_EQ(evaToy.TheMood->Text, "Glad");
  // From glad to sad and back again, which must end at the same object and not at a second copy of
  // it.
  EXPECT_EQ(evaToy.TheMood->Next->Next.Get(), evaToy.TheMood.Get());
  EXPECT_EQ(arm.GetTransform().GetLocalPosition(), Vector3(1, 2, 0));
  EXPECT_EQ(arm.GetTransform().GetLocalScale(), Vector3(2, 2, 1));
  EXPECT_EQ(armToy.Friend.Get(), &shelfToy);

  // Model points into the template itself, which Eva's overrides must leave alone. The copy
  // therefore has the sad mood, and its friend is its own arm, not the template's.
  Toy& copy = Clone(*shelfToy.Model);
  EXPECT_EQ(copy.TheMood->Text, "Sad");
  EXPECT_EQ(&copy.Friend->GetSceneObject(), copy.GetSceneObject().FindChild("Arm"));
  EXPECT_EQ(Resources::Load<Template>("templates/doll"),
            copy.TheMood ? shelfToy.Model->GetOwningAsset() : nullptr);

  // The first scene is still loaded, so a second load has to make another one beside it.
  EXPECT_NE(Load("scenes/room"), scene);
}

// Two slashes start at the top of the scene in which the template ends up, one slash at the top of
// the template. What follows a colon names a component of the object.
TEST_F(ContentBuilderTest, ATemplateRefersToTheSceneThatUsesOrCopiesIt) {
  Write("templates/doll.yaml", R"(
Components:
  TestContent.Toy: {Friend: //Shelf/Bear, Transforms: [/Arm, //Shelf], Part: //Shelf:AudioSource}
Children: [{Name: Arm}]
)");
  // The scene reaches the doll only through this box, so its references to the scene must survive
  // a step over another template.
  Write("templates/box.yaml", "Components: {TestContent.Toy: {Model: templates/doll.yaml}}");
  Write("scenes/room.yaml", R"(
Components: {TestContent.Toy: {Model: templates/box.yaml}}
Children:
  - {Name: Shelf, Components: [Engine.AudioSource], Children: [{Name: Bear, Components: [TestContent.Toy]}]}
  - {Name: Eva, Template: templates/doll.yaml}
)");
  ASSERT_THAT(Build(), IsEmpty());
  Start();
  // Both rooms are alive at once and have the same names in them, so a reference that went to the
  // wrong room would show.
  SceneObject &first = *Load("scenes/room")->GetRoots()[0], &second = *Load("scenes/room")->GetRoots()[0];
  const Toy& model = *first.GetComponent<Toy>()->Model->Model;
  for (SceneObject* room : {&first, &second}) {
    SceneObject* shelf = room->FindChild("Shelf");
    // First the doll that the build placed, then a copy made now. The copy goes below the shelf,
    // which puts it into the right room.
    for (Toy* doll : {room->FindChild("Eva")->GetComponent<Toy>(), &Clone(model, shelf)}) {
      EXPECT_EQ(doll->Friend.Get(), shelf->FindChild("Bear")->GetComponent<Toy>());
      EXPECT_EQ(doll->Part.Get(), shelf->GetComponent<AudioSource>());
      EXPECT_THAT(doll->Transforms, ElementsAre(&doll->GetSceneObject().FindChild("Arm")->GetTransform(),
                                                &shelf->GetTransform()));
    }
  }
  world.reset();

  // This shelf has its AudioSource but no Bear, so of the doll's three references to the scene
  // only Friend fails. The raw string begins with a line break, which makes the line of
  // TestContent.Toy the third. The message names the template, where the path is written, and the
  // scene that lacks the object.
  Write("scenes/hall.yaml", R"(
Components: {TestContent.Toy: {Model: templates/box.yaml}}
Children: [{Name: Shelf, Components: [Engine.AudioSource]}]
)");
  EXPECT_THAT(Build(), ElementsAre("content/templates/doll.yaml:3: doll, TestContent.Toy.Friend: there is no "
                                   "object \"//Shelf/Bear\" in the scene \"hall\""));
}

// Parts are cut out of the picture by id and placed by their pivots. The arm's pivot 50 -120 lies
// 0.5 to the right and 1.2 up, since y points down in a picture and up in a scene.
TEST_F(ContentBuilderTest, AFigureIsPutTogetherFromPartsParametersAndColours) {
  Write("pictures/bear.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="-100 -200 200 200">
    <g id="body" data-pivot="0 -100"><circle cy="-100" r="50" fill="#ff0000"/>
      <g id="arm" data-pivot="50 -120"><rect x="50" y="-120" width="40" height="10" fill="#0000ff"/></g></g></svg>)");
  // Kind must be given, and the others have defaults. A parameter can stand within a text, as in
  // Drawing, be negated, as in Size, or be null to leave something out. Hand uses a part of the
  // picture as a position alone.
  Write("templates/figure.yaml", R"(
Parameters: {Kind: required, Drawing: pictures/$Kind.svg, Size: .5, Friend: null, Fur: null}
Scale: $Size
Colors: $Fur
Components: {TestContent.Toy: {Size: -$Size, Friend: $Friend}}
Children:
  - {Name: Body, Picture: $Drawing#body, Children: [{Name: Arm, Picture: $Drawing#arm}]}
  - {Name: Hand, Position: $Drawing#arm}
)");
  Write("scenes/room.yaml", R"(
Components: {TestContent.Toy: {Size: 3.4028235e38}}
Children:
  - {Name: Red, Template: templates/figure.yaml, With: {Kind: bear}}
  - {Name: Green, Template: templates/figure.yaml, With: {Kind: bear, Size: 2, Friend: /Red, Fur: {"#F00": "#0f0"}}}
)");
  ASSERT_THAT(Build(), IsEmpty());
  Start();
  SceneObject& room = *Load("scenes/room")->GetRoots()[0];
  auto position = [&](const char* path) { return room.FindChild(path)->GetTransform().GetPosition(); };
  auto mesh = [&](const char* path) { return room.FindChild(path)->GetComponent<MeshRenderer>()->GetMesh(); };
  // 3.4028235e38 is slightly more than the largest float, but that is the nearest one, so the
  // number is accepted.
  EXPECT_EQ(room.GetComponent<Toy>()->Size, std::numeric_limits<float>::max());
  EXPECT_EQ(room.FindChild("Red")->GetComponent<Toy>()->Size, -0.5f);
  EXPECT_EQ(room.FindChild("Green")->GetComponent<Toy>()->Friend.Get(),
            room.FindChild("Red")->GetComponent<Toy>());
  // The body's pivot is 1 up, and Red's scale of .5 halves that.
  EXPECT_EQ(position("Red/Body"), Vector3(0, 0.5f, 0));
  // Green has the scale 2, so 0.5 and 1.2 become 1 and 2.4. Arm gets there as a child of Body and
  // Hand as a child of the top.
  EXPECT_LT((position("Green/Body/Arm") - Vector3(1, 2.4f, 0)).Length(), 1e-4f);
  EXPECT_LT((position("Green/Hand") - Vector3(1, 2.4f, 0)).Length(), 1e-4f);
  // The rectangle starts at x = 50, just where its pivot is, so the mesh starts at 0.
  EXPECT_NEAR(mesh("Red/Body/Arm")->GetBounds().Min().X, 0, 1e-4f);
  EXPECT_EQ(mesh("Red/Body")->GetColors().back(), Color32(255, 0, 0));
  // "#F00" in Fur matches the picture's "#ff0000": neither capitals nor the short form matter.
  EXPECT_EQ(mesh("Green/Body")->GetColors().back(), Color32(0, 255, 0));
  // The arm is blue and Fur changes only red, so both figures share one mesh.
  EXPECT_EQ(mesh("Green/Body/Arm"), mesh("Red/Body/Arm"));
}

// The slot's name and position come from the cart and stay. The scale of 3 belongs to the stool
// and goes away with it, which leaves the throne at 1.
TEST_F(ContentBuilderTest, ASwappedTemplateKeepsTheNameAndPlaceOfItsSlot) {
  Write("templates/stool.yaml", "Scale: 3");
  Write("templates/throne.yaml", "Components: [TestContent.Toy]");
  Write("templates/cart.yaml", "Children: [{Name: Seat, Position: [1, 2], Template: templates/stool.yaml}]");
  Write("scenes/room.yaml",
        "Template: templates/cart.yaml\nOverride: {Seat: {Template: templates/throne.yaml}}");
  ASSERT_THAT(Build(), IsEmpty());
  Start();
  SceneObject* seat = Load("scenes/room")->GetRoots()[0]->FindChild("Seat");
  ASSERT_TRUE(seat && seat->GetComponent<Toy>());
  EXPECT_EQ(seat->GetTransform().GetPosition(), Vector3(1, 2, 0));
  EXPECT_EQ(seat->GetTransform().GetScale(), Vector3::One());
}

// Road is in the list of the playset Glimmet alone. The scene in its folder may use the name, so
// the only problem is that of the scene outside.
TEST_F(ContentBuilderTest, APlaysetNamesItsOwnLayers) {
  Write("bundles.yaml", "Playsets: [{Name: Glimmet, Folder: glimmet, Module: Glimmet.ContentInfo}]");
  Write("Resources/Glimmet/TagManager.yaml", "Type: TestContent.Mood\nLayers: [Default, \"\", Road]");
  Write("scenes/glimmet/park.yaml", "Layer: Road");
  Write("scenes/title.yaml", "Layer: Road");
  EXPECT_THAT(Build(),
              ElementsAre(StartsWith("content/scenes/title.yaml:1: title: there is no object layer")));
}

TEST_F(ContentBuilderTest, PicturesSoundsAndTextsBecomeAssets) {
  Write("pictures/ball.svg", Ball);
  Write("sounds/tap.sound", "voice 0 synth 0.1 sine C5 fade l 0 -0 0.1\n");
  Write("texts/en.json", "{\"Hello\": \"Hello\"}");
  Write("Resources/Model.yaml", R"(
Components:
  Engine.MeshRenderer: {Mesh: pictures/ball.svg}
  Engine.AudioSource: {Clip: sounds/tap.sound}
)");
  ASSERT_THAT(Build(), IsEmpty());

  Start();
  // Resources/Model.yaml is loaded as "Model", without the folder Resources and the extension.
  SceneObject& object = Clone(Resources::Load<Template>("Model")->GetRoot());
  const Mesh* mesh = object.GetComponent<MeshRenderer>()->GetMesh();
  EXPECT_NEAR(mesh->GetBounds().Size().X, 1, 0.01f);
  EXPECT_EQ(mesh->GetColors().at(0), Color32(255, 0, 0));
  EXPECT_GT(object.GetComponent<AudioSource>()->GetClip()->GetDuration(), 0.05f);
  EXPECT_EQ(Resources::Load<TextAsset>("texts/en")->GetText(), "{\"Hello\": \"Hello\"}");
  // The path gives the very mesh that the template uses, not another one made from the same
  // picture.
  EXPECT_EQ(Resources::Load<Mesh>("pictures/ball"), mesh);
  // The path exists but leads to a text, and asking for the wrong class gives null.
  EXPECT_EQ(Resources::Load<Mesh>("texts/en"), nullptr);
}

// 0.4 seconds at 10 frames a second are 4 frames, in which the seat is moved by 0, 25, 50 and 25.
// The sound at 0.2 seconds belongs to frame 2.
TEST_F(ContentBuilderTest, AMovingPictureIsAnAnimation) {
  Write("sounds/tap.sound", "voice 0 synth 0.1 sine C5 fade l 0 -0 0.1\n");
  Write("pictures/swing.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 200" data-fps="10"
      data-sounds="0.2 sounds/tap.sound">
    <g id="stand"><rect width="100" height="10"/></g>
    <g id="seat"><rect width="10" height="10"><animateTransform attributeName="transform" type="translate"
      values="0;50;0" dur="0.4s" repeatCount="indefinite"/></rect></g></svg>)");
  ASSERT_THAT(Build(), IsEmpty());

  Start();
  auto* swing = Resources::Load<KippoMesh::MeshAnimation>("pictures/swing");
  ASSERT_TRUE(swing);
  EXPECT_EQ(swing->ContentSize, Vector2(100, 200));
  // The anchor is the middle of the lower edge, for a picture of 100 by 200.
  EXPECT_EQ(swing->AnchorPoint, Vector2(50, 0));
  // Checks two numbers in one: 10 frames a second * 1000 + 100 pixels per metre.
  EXPECT_EQ(swing->FramesPerSecond * 1000 + swing->PixelsPerMeter, 10100);
  EXPECT_NE(swing->Version, "");
  ASSERT_EQ(swing->Frames.size(), 4u);
  ASSERT_EQ(swing->Layers.size(), 2u);
  for (size_t frame = 0; frame < 4; ++frame) {
    // The stand does not move, so its one mesh serves in each frame.
    EXPECT_EQ(swing->Frames[frame].Meshes.at(0), swing->Frames[0].Meshes[0]);
    EXPECT_EQ(swing->Frames[frame].Meshes.at(1), swing->Layers[1].Meshes.at(frame));
    // The comparison counts as 1 for frame 2 and as 0 for the others.
    EXPECT_EQ(swing->Frames[frame].AudioClips.size(), frame == 2);
  }
  // The seat is at 25 in both frames, on its way there and back, so they share a mesh.
  EXPECT_EQ(swing->Frames[1].Meshes[1], swing->Frames[3].Meshes[1]);
  // Moved by 50, the seat's left edge is just at the anchor, which is the mesh's 0.
  EXPECT_NEAR(swing->Frames[2].Meshes[1]->GetBounds().Min().X, 0, 0.01f);

  // The meshes stay with the animation alone.
  AssetHandle<KippoMesh::MeshAnimation> hold(swing);
  AssetStore::Get().ReleaseUnused();
  EXPECT_TRUE(swing->Frames[3].Meshes[1] && swing->Frames[2].AudioClips[0]);
}

// Target is a path from the object with the event. SetSize is found in the Toy of the bulb, while
// SetActive belongs to the object itself.
TEST_F(ContentBuilderTest, AnEventCallsWhatTheSceneBindsToIt) {
  Write("templates/horn.yaml", R"(
Components:
  TestContent.Toy:
    Squeezed:
      - {Target: Bulb, Method: SetSize, Argument: 3}
      - {Target: Bulb, Method: SetActive, Argument: false}
Children: [{Name: Bulb, Components: [TestContent.Toy]}]
)");
  ASSERT_THAT(Build(), IsEmpty());
  Start();
  SceneObject &horn = Clone(Resources::Load<Template>("templates/horn")->GetRoot()),
              &bulb = *horn.FindChild("Bulb");
  horn.GetComponent<Toy>()->Squeezed.Invoke();
  EXPECT_EQ(bulb.GetComponent<Toy>()->Size, 3);
  EXPECT_FALSE(bulb.IsActive());
}

TEST_F(ContentBuilderTest, ProblemsNameTheLine) {
  // Problem is what follows "content/" and the file's name: first the line, where there is one,
  // then often the object and the field. It may stop early, since only the beginning is compared.
  // The number -3.4028236e38 is just far enough beyond the largest float to round to infinity,
  // unlike 3.4028235e38. The byte \xfc is ü in Latin-1 and cannot stand alone in UTF-8.
  struct {
    const char *File, *Text, *Problem;
  } cases[] = {
      {"scenes/a.yaml", "Name: A\nChildren:\n  - Name: B\n    Components: [TestContent.Boat]",
       ":4: A/B: there is no component class \"TestContent.Boat\""},
      {"scenes/a.yaml", "Name: A\nComponents:\n  TestContent.Toy:\n    Size: 2\n    Colour: 3",
       ":5: A, TestContent.Toy.Colour: there is no such field"},
      {"scenes/a.yaml", "Components:\n  TestContent.Toy: {Size: big}", ":2: a, TestContent.Toy.Size: number"},
      {"scenes/a.yaml", "Components:\n  TestContent.Toy: {Size: -.inf}",
       ":2: a, TestContent.Toy.Size: number"},
      {"scenes/a.yaml", "Components:\n  TestContent.Toy: {Size: -3.4028236e38}",
       ":2: a, TestContent.Toy.Size: number"},
      {"scenes/a.yaml", "Name: A\nPosition: [0, 0, .inf]", ":2: A, Engine.Transform.Position: list of 3"},
      {"scenes/a.yaml", "Components:\n  TestContent.Toy: {Transforms: [., /B]}",
       ":2: a, TestContent.Toy.Transforms.1: there is no object \"/B\""},
      {"scenes/a.yaml", "Components:\n  TestContent.Toy: {Mood: moods/new.yaml}",
       ":2: there is no file \"moods/new.yaml\""},
      {"scenes/a.yaml", "Components:\n  TestContent.Toy: {Mood: templates/doll.yaml}",
       ":2: a, TestContent.Toy.Mood: there is no Mood \"templates/doll.yaml\""},
      {"scenes/a.yaml", "Components:\n  TestContent.Toy: {Mood: moods/glimmet/shy.yaml}",
       ":2: a, TestContent.Toy.Mood: there is no Mood \"moods/glimmet/shy.yaml\": it belongs to another "
       "archive, "
       "for files in folders named \"glimmet\""},
      {"scenes/glimmet/a.yaml", "Picture: pictures/demo/ball.svg",
       ":1: a, Engine.MeshRenderer.Mesh: there is no Mesh \"pictures/demo/ball.svg\": it belongs to another"},
      {"scenes/a.yaml", "Name: A\nTemplate: templates/demo/ball.yaml",
       ":2: \"templates/demo/ball.yaml\" cannot be used here: it belongs to another archive"},
      {"scenes/a.yaml", "", ": an object with a Name, Components, Children ... expected"},
      {"scenes/a.yaml", "Components: Engine.Camera", ":1: a list of components expected"},
      {"scenes/a.yaml", "Name: A\nTag: Gr\xfcn", ":2: text in UTF-8 expected"},
      {"scenes/a.yaml", "Components:\n  Engine.Camera: {Background: \"\"}",
       ":2: a, Engine.Camera.Background: colour such as"},
      {"scenes/a.yaml", "Layer: 32", ":1: a: object layer from 0 to 31 expected"},
      {"scenes/a.yaml", "Name: A\nLayer: Sky", ":1: A: there is no object layer \"Sky\""},
      {"scenes/a.yaml", "Name: A\nName: B", ":2: \"Name\" is given twice"},
      {"scenes/a.yaml", "Name: A\nPlace: 3", ":2: \"Place\" is none of Name"},
      {"scenes/a.yaml", "Name: A\n  Tag: B", ":2: "},
      {"scenes/a.yaml", "Name: A\nTag: #ff0000", ":2: a text that begins with # needs quotes"},
      {"scenes/a.yaml", "Children:\n- Template: templates/doll.yaml\n  Override:\n    Leg: {Tag: A}",
       ":4: the template has no object \"Leg\""},
      {"templates/b.yaml", "Children: [{Template: templates/b.yaml}]",
       ":1: \"templates/b.yaml\" would be a part of itself"},
      {"templates/doll.yaml", "Components:\n  TestContent.Toy: {Friend: Arm}",
       ":2: doll, TestContent.Toy.Friend: there is no object \"Arm\""},
      {"templates/a.yaml", "Components:\n  TestContent.Toy:\n    Squeezed: [{Target: ., Method: Honk}]",
       ":3: a, TestContent.Toy.Squeezed.0: \".\" has no component with the method \"Honk\""},
      {"templates/a.yaml", "Components:\n  TestContent.Toy:\n    Squeezed: [{Target: ., Method: SetSize}]",
       ":3: a, TestContent.Toy.Squeezed.0: \"SetSize\" takes another argument"},
      {"templates/fan.yaml", "Name: Fan", ": without folder and extension, its name is that of"},
      {"moods/a.yaml", "Type: TestContent.Temper", ": there is no asset class \"TestContent.Temper\""},
      {"moods/a.yaml", "Type: TestContent.Mood\nText: 3", ":2: TestContent.Mood.Text: text expected"},
      {"pictures/a.svg",
       "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\">\n<text>Hi</text></svg>", ":2: "},
      {"pictures/a.svg",
       "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 9 9\" data-sounds=\"0 sounds/b.sound\">"
       "<rect width=\"9\" height=\"9\"/></svg>",
       ": KippoMesh.MeshAnimation.Frames.0.AudioClips.0: there is no AudioClip \"sounds/b.sound\""},
      {"scenes/a.yaml", "Picture: pictures/ball.svg#arm", ":1: \"pictures/ball.svg\" has no part \"arm\""},
      {"scenes/a.yaml", "Colors: {red: \"#00f\"}", ":1: pairs of colours"},
      {"scenes/a.yaml", "Name: A\nScale: $Size", ":2: there is no parameter \"Size\""},
      {"scenes/a.yaml", "Template: templates/kit.yaml", ":1: the template needs With: {Size: ...}"},
      {"scenes/a.yaml", "Template: templates/kit.yaml\nWith: {Sise: 1}", ":2: the template has no parameter"},
      {"scenes/a.yaml", "Template: templates/kit.yaml\nWith: {Size: big}",
       ":2: a, TestContent.Toy.Size: number"},
      {"scenes/a.yaml", "Children: [{Name: B}, {Name: B}]\nComponents: {TestContent.Toy: {Transforms: [B]}}",
       ":2: a, TestContent.Toy.Transforms.0: \"B\": several objects are called \"B\""},
      {"scenes/a.yaml", "Children: [{Name: B}, {Name: B}]\nOverride: {B: {Tag: A}}", ":2: several objects"},
      {"scenes/a.yaml", "Components: {TestContent.Toy: {Part: .:Camera}}",
       ":1: a, TestContent.Toy.Part: \".:Camera\": the object has no such component"},
      {"moods/a.yaml", "Type: Engine.Material\nShader: Glow",
       ":2: Engine.Material.Shader: there is no shader"},
      {"sounds/a.sound", "voice 0 synth 1 sine H9", ":1: "},
      {"texts/a.json", "{", ": "},
      {"texts/a.doc", "", ": files of this kind cannot be built"},
  };
  for (const auto& [file, text, problem] : cases) {
    // Also removes the results and the archives of the case before, so a case cannot profit from
    // them.
    std::filesystem::remove_all(folder);
    Write("bundles.yaml", "Playsets: [{Name: Glimmet, Folder: glimmet, Module: Glimmet.ContentInfo}]");
    Write("templates/doll.yaml", "Name: Doll");
    // Passes its parameter on to a number, so a wrong value shows only after it has been put in.
    // The problem is then told at the scene that gave the value.
    Write("templates/kit.yaml", "Parameters: {Size: required}\nComponents: {TestContent.Toy: {Size: $Size}}");
    Write("pictures/ball.svg", Ball);
    Write("pictures/demo/ball.svg", Ball);
    Write("templates/demo/ball.yaml", "Picture: pictures/demo/ball.svg");
    // Without Resources and the extension this is templates/fan, which is also what the case with
    // templates/fan.yaml makes.
    Write("Resources/templates/fan.yaml", "Name: Fan");
    // Correct in itself, but it belongs to the archive of the playset, so a scene outside that
    // folder may not refer to it.
    Write("moods/glimmet/shy.yaml", "Type: TestContent.Mood");
    // Written last, since a case may replace one of the files above, as those for
    // templates/doll.yaml do.
    Write(file, text);
    // Exactly one problem is expected, so a slip may not cause others in the files that use this
    // one.
    EXPECT_THAT(Build(), ElementsAre(StartsWith("content/" + std::string(file) + problem))) << text;
    // Even the archives that have nothing to do with the problem are not written.
    EXPECT_FALSE(std::filesystem::exists(folder / "built"));
  }
}

// The doll is used three times, through the box and as Eva and Tom. The four texts fail at
// different stages: an unknown field, an unknown layer, broken YAML and an unknown key.
TEST_F(ContentBuilderTest, ASlipIsToldOnceHoweverOftenItsFileIsUsed) {
  Write("templates/box.yaml", "Children: [{Template: templates/doll.yaml}]");
  Write("scenes/room.yaml", R"(
Components: {TestContent.Toy: {Model: templates/box.yaml}}
Children: [{Name: Eva, Template: templates/doll.yaml}, {Name: Tom, Template: templates/doll.yaml}]
)");
  for (const char* text :
       {"Components: {TestContent.Toy: {Colour: 3}}", "Layer: Sky", "Name: [", "Place: 3"}) {
    Write("templates/doll.yaml", text);
    EXPECT_THAT(Build(), ElementsAre(StartsWith("content/templates/doll.yaml:1: "))) << text;
  }
  // Two slips in one line are two problems: what is told once is the slip, not the line.
  Write("templates/doll.yaml", "Components: {TestContent.Toy: {Colour: 3, Smell: 4}}");
  EXPECT_EQ(Build().size(), 2u);
  // Now content/ itself is missing, which must come back as a problem and not as an exception.
  std::filesystem::remove_all(folder);
  EXPECT_THAT(Build(), ElementsAre(testing::EndsWith("content: No such file or directory")));
}

TEST_F(ContentBuilderTest, OnlyWhatChangedOrWasDamagedIsMadeAnew) {
  Write("pictures/ball.svg", Ball);
  Write("texts/a.txt", "one");
  ASSERT_THAT(Build(), IsEmpty());
  std::filesystem::path result = folder / "results/content/pictures/ball.svg.zip",
                        built = folder / "built/built-in.zip";
  // With a time an hour back, a result that is written again gives itself away, however coarse the
  // clock of the file system is.
  auto longAgo = std::filesystem::last_write_time(result) - std::chrono::hours(1);
  std::filesystem::last_write_time(result, longAgo);
  Write("texts/a.txt", "two");
  ASSERT_THAT(Build(), IsEmpty());
  EXPECT_EQ(std::filesystem::last_write_time(result), longAgo);

  std::string whole = Files::Read(built).value(), damaged = whole;
  // One bit is turned and the length stays the same, so only a look at the contents can find the
  // damage.
  damaged[100] ^= 1;
  std::ofstream(built) << damaged;
  ASSERT_THAT(Build(), IsEmpty());
  // Compared within EXPECT_TRUE, so that a failure does not print whole archives.
  EXPECT_TRUE(Files::Read(built) == whole);
  Start();
  EXPECT_EQ(Resources::Load<TextAsset>("texts/a")->GetText(), "two");
}

// There are two sounds and a picture, but the count goes up to 2, so only sounds are counted. The
// wrong one counts as ready too, or the progress would stop at 1 of 2.
TEST_F(ContentBuilderTest, ItsProgressReachesAllSoundsAlsoWhenOneIsWrong) {
  Write("pictures/ball.svg", Ball);
  Write("sounds/tap.sound", "voice 0 synth 0.1 sine C5 fade l 0 -0 0.1\n");
  Write("sounds/wrong.sound", "nonsense\n");
  std::vector<std::pair<size_t, size_t>> told;
  auto tell = [&](size_t ready, size_t all) { told.emplace_back(ready, all); };
  EXPECT_THAT(Content::Build({folder / "content", folder / "built", folder / "results", {}, tell}),
              ElementsAre(StartsWith("content/sounds/wrong.sound:1: ")));
  ASSERT_EQ(told.size(), 3);
  EXPECT_EQ(told.back(), (std::pair<size_t, size_t>(2, 2)));
}

// Only face.svg changes between the rounds, while the kept result is that of bear.svg. It must be
// made anew all the same, and its width goes from 0.3 to 0.6.
TEST_F(ContentBuilderTest, APictureChangesWithThoseThatItUses) {
  const std::string svg = "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 100\">";
  Write("pictures/animals/bear.svg", svg + "<use href=\"../cast/face.svg#face\"/></svg>");
  for (int width : {30, 60}) {
    Write("pictures/cast/face.svg",
          svg + "<rect id=\"face\" width=\"" + std::to_string(width) + "\" height=\"9\"/></svg>");
    ASSERT_THAT(Build(), IsEmpty());
    Start();
    EXPECT_NEAR(Resources::Load<Mesh>("pictures/animals/bear")->GetBounds().Size().X, width / 100.0, 0.01);
    // Ends the world that has the old archive open, so the next round starts with the new one.
    world.reset();
  }
}

// The files of the playset go into two bundles, one for scenes and one for the rest, and a map
// lists them. The test loads them by that map, as their names are not known beforehand.
TEST_F(ContentBuilderTest, APlaysetIsLoadedFromItsBundles) {
  Write("bundles.yaml", "Playsets: [{Name: Glimmet, Folder: glimmet, Module: Glimmet.ContentInfo}]");
  Write("pictures/glimmet/ball.svg", Ball);
  Write("scenes/start.yaml", "Name: Start");
  Write("scenes/glimmet/park.yaml", "Components: {Engine.MeshRenderer: {Mesh: pictures/glimmet/ball.svg}}");
  ASSERT_THAT(Build(), IsEmpty());

  Start();
  Json map = Json::Parse(Resources::Load<TextAsset>("AssetBundleMap")->GetText());
  std::vector<std::shared_ptr<BundleLoad>> loads;
  for (const Json& bundle : map["assetBundles"].Elements()) {
    EXPECT_EQ(bundle["hash"].AsText().size(), 32u);
    EXPECT_GT(bundle["crc"].AsInteger(), 0);
    loads.push_back(BundleLoad::Start(Folders::GetShipped() + "/" + bundle["name"].AsText()));
  }
  ASSERT_EQ(loads.size(), 2u);
  // Both loads have been started by now, and the frames that one waits for also move the other on.
  for (auto& load : loads)
    while (!load->IsDone()) world->RunFrame(0.02);
  EXPECT_EQ(Load("scenes/start")->GetBuildIndex(), 0);
  Scene* park = Load("scenes/glimmet/park");
  // Only scenes built into the app have an index. Those from a bundle answer -1.
  EXPECT_EQ(park->GetBuildIndex(), -1);
  EXPECT_TRUE(park->GetRoots()[0]->GetComponent<MeshRenderer>()->GetMesh());
  // The mesh is loaded, as the scene shows, but Resources does not look into bundles.
  EXPECT_EQ(Resources::Load<Mesh>("pictures/glimmet/ball"), nullptr);
}

TEST_F(ContentBuilderTest, AHostedPlaysetGoesToTheHostAndNotIntoTheApp) {
  auto buildWith = [&](const std::string& line) {
    // The given line becomes the fifth of the file, after Playsets, Name, Folder and Module, and
    // the problems below are expected there.
    Write("bundles.yaml",
          "Playsets:\n- Name: Glimmet\n  Folder: glimmet\n  Module: Glimmet.ContentInfo\n  " + line);
    return Build();
  };
  Write("pictures/glimmet/ball.svg", Ball);
  Write("scenes/glimmet/park.yaml", "Position: [0.1, 1e-7]");
  // This build comes first and in the same folder, so the check that built/ has no bundles also
  // covers what it left there.
  ASSERT_THAT(buildWith("Hosted: false"), IsEmpty());
  EXPECT_THAT(buildWith("Hosted: maybe"), ElementsAre("content/bundles.yaml:5: true or false expected"));
  // Keys are compared with their capitals, so "hosted" is an unknown one.
  EXPECT_THAT(buildWith("hosted: true"), ElementsAre(StartsWith("content/bundles.yaml:5: ")));
  ASSERT_THAT(buildWith("Hosted: true"), IsEmpty());

  Start();
  Json map = Json::Parse(Resources::Load<TextAsset>("AssetBundleMap")->GetText());
  ASSERT_EQ(map["assetBundles"].Size(), 2u);
  for (const Json& bundle : map["assetBundles"].Elements()) {
    std::string name = bundle["name"].AsText(), error;
    EXPECT_EQ(bundle["adaptorType"].AsInteger(), 3);
    EXPECT_FALSE(std::filesystem::exists(folder / "built" / name));
    std::string bytes = Files::Read(folder / "built-hosted" / bundle["path"].AsText() / name).value();
    // The map describes the very bytes of the hosted file. Its checksum and its hash must both
    // fit, or Unpack reports an error.
    EXPECT_EQ(AssetArchive::GetChecksum(bytes), bundle["crc"].AsInteger());
    EXPECT_TRUE(AssetArchive::Unpack(bytes, name, bundle["hash"].AsText(), error)) << error;
  }
}

// Runs it in a process of its own, which alone sees a small disk in that folder. Answers its exit status, or
// nothing where such a process is not allowed, as in some containers.
std::optional<int> RunWithDisk(const std::filesystem::path& disk, const auto& function) {
  // Kept for the case that no disk can be mounted, so the function must not answer 77 itself.
  constexpr int NotAllowed = 77;
  const pid_t child = fork();
  if (child == 0) {
    // Asked before unshare, because in the new user namespace the process has no mapped ids until
    // the files below are written.
    const uid_t user = getuid();
    const gid_t group = getgid();
    // The new user namespace gives an ordinary user the right to mount, and the new mount
    // namespace keeps the disk out of sight of other processes.
    if (unshare(CLONE_NEWUSER | CLONE_NEWNS) != 0) _exit(NotAllowed);
    // Linux lets an unprivileged process write gid_map only after setgroups has been denied, so
    // this comes first.
    std::ofstream("/proc/self/setgroups") << "deny";
    // Maps one id: 0 inside is the user outside.
    std::ofstream("/proc/self/uid_map") << "0 " << user << " 1";
    std::ofstream("/proc/self/gid_map") << "0 " << group << " 1";
    // Where /proc is read-only, the process stays nobody, who can create no files on the disk.
    if (getuid() != 0 || mount("tmpfs", disk.c_str(), "tmpfs", 0, nullptr) != 0) _exit(NotAllowed);
    // _exit runs no destructors or exit handlers, so the child neither removes the temporary
    // folder nor finishes the test run in the parent's place.
    _exit(function());
  }
  int status = 0;
  waitpid(child, &status, 0);
  if (WIFEXITED(status) && WEXITSTATUS(status) == NotAllowed) return {};
  // This is the status as waitpid gives it, not the plain exit code: an exit with 1 is 256, and a
  // signal also gives something other than 0. Compare it with 0 only.
  return status;
}

TEST_F(ContentBuilderTest, WhatADiskCutsOffWhenItIsFullIsNotKept) {
  // A long voice, and then a short one, for which there is room again.
  Write("sounds/tap.sound", "voice 0 synth 0.3 sine C5\nvoice 0 synth 0.02 sine C5\n");
  ASSERT_THAT(Build(), IsEmpty());
  // Built where there is enough room, as the measure for what the small disk must hold in the end.
  const std::string whole = Files::Read(folder / "built/built-in.zip").value();

  const std::filesystem::path disk = temporary.GetPath() / "disk";
  std::filesystem::create_directory(disk);
  const std::optional<int> status = RunWithDisk(disk, [&] {
    auto build = [&](int kilobytes) {
      const std::string size = "size=" + std::to_string(kilobytes) + "k";
      // Remounting changes only the size. The files stay, so the second build of a round finds
      // what the first one left.
      EXPECT_EQ(mount(nullptr, disk.c_str(), nullptr, MS_REMOUNT, size.c_str()), 0);
      return Content::Build({folder / "content", disk / "built", disk / "results", {}});
    };
    // Steps of 4 kB let the space run out at different moments, from the first result to the
    // finished archive.
    for (int kilobytes = 4; kilobytes <= 64; kilobytes += 4) {
      const std::vector<std::string> problems = build(kilobytes);
      // Holds for an empty list too, which is what a disk with enough room gives.
      EXPECT_THAT(problems, testing::Each(testing::HasSubstr("No space left")));
      // After a failure, a build with ample room must succeed over the remains. When nothing
      // failed, the second build is skipped.
      EXPECT_TRUE(problems.empty() || build(1000).empty()) << kilobytes;
      EXPECT_TRUE(Files::Read(disk / "built/built-in.zip") == whole) << kilobytes;
      // The next size starts with an empty disk.
      for (const char* made : {"built", "results"}) std::filesystem::remove_all(disk / made);
    }
    // Expectations that fail in the child are unknown to the parent, so they travel as the exit
    // code.
    return HasFailure() ? 1 : 0;
  });
  if (!status) GTEST_SKIP() << "no disk can be mounted here";
  EXPECT_EQ(*status, 0);
}

TEST_F(ContentBuilderTest, AnArchiveThatCannotBeReadBackIsAProblem) {
  Write("bundles.yaml", "Playsets: [{Name: Glimmet, Folder: glimmet, Module: Glimmet.ContentInfo}]");
  Write("scenes/glimmet/park.yaml", "Name: Park");
  // Made before the mask is set, since a folder without any rights could not be entered.
  std::filesystem::create_directory(folder / "built");
  // Nobody may read new files.
  const Testing::OrdinaryRights rights;
  // New files get no permission bits. The build can still write through the file it has just
  // created, but cannot open it again to read. Root would not be held back by this.
  const mode_t mask = umask(0777);
  EXPECT_THAT(Build(), ElementsAre(testing::EndsWith("built/glimmet-scenes.zip: Permission denied")));
  // The mask belongs to the whole process and would spoil the files of later tests.
  umask(mask);
  EXPECT_FALSE(std::filesystem::exists(folder / "built/built-in.zip"));
}

// Builds three times: from nothing, from the kept results, and from nothing again at another path.
// The bytes may depend neither on the folder's name, nor on time, nor on what was reused.
TEST_F(ContentBuilderTest, TheSameFilesGiveTheSameBytes) {
  Write("bundles.yaml", "Playsets: [{Name: Glimmet, Folder: glimmet, Module: Glimmet.ContentInfo}]");
  Write("pictures/glimmet/ball.svg", Ball);
  Write("scenes/glimmet/park.yaml", "Components: {Engine.MeshRenderer: {Mesh: pictures/glimmet/ball.svg}}");
  auto read = [&] {
    std::map<std::string, std::string> files;
    for (const auto& entry : std::filesystem::directory_iterator(folder / "built"))
      files[entry.path().filename()] = Files::Read(entry.path()).value();
    // Removed after reading, so the next build has to write the archives again and cannot just
    // leave them.
    std::filesystem::remove_all(folder / "built");
    return files;
  };
  ASSERT_THAT(Build(), IsEmpty());
  auto first = read();
  EXPECT_THAT(first,
              ElementsAre(Key("built-in.zip"), Key("glimmet-resources.zip"), Key("glimmet-scenes.zip")));
  ASSERT_THAT(Build(), IsEmpty());
  EXPECT_EQ(read(), first);
  // Without the results, the last build has to make each asset anew.
  std::filesystem::remove_all(folder / "results");
  std::filesystem::rename(folder, folder.string() + "-moved");
  // += adds to the name itself, where / would add a folder, so this matches the rename above.
  folder += "-moved";
  ASSERT_THAT(Build(), IsEmpty());
  EXPECT_EQ(read(), first);
}

}  // namespace
