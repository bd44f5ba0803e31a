#include "engine/scene/SceneObject.h"

#include <gmock/gmock.h>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "tests/engine/Recorder.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class IHolder {
 public:
  virtual ~IHolder() = default;
  virtual int GetSize() const = 0;
};

class Padding {
 public:
  virtual ~Padding() = default;
  int Space = 0;
};

struct Part {
  static void Declare(ClassBuilder& c) { c.Field("Target", &Part::Target); }
  Ref<SceneObject> Target;
};

class Holder : public Component, public Padding, public IHolder {
 public:
  static void Declare(ClassBuilder& c) {
    c.Field("Size", &Holder::Size);
    c.Field("Inside", &Holder::Inside);
    c.Field("Outside", &Holder::Outside);
    c.Field("Parts", &Holder::Parts);
  }
  int GetSize() const override { return Size; }

  int Size = 1;
  int RunTimeOnly = 0;
  Ref<IHolder> Inside;
  Ref<Transform> Outside;
  std::vector<Part> Parts;
};

struct SceneObjectTest : testing::Test {
  World world;
};

TEST_F(SceneObjectTest, LookUpsTakeInterfacesAndKeepTheHierarchyOrder) {
  SceneObject& top = SceneObject::Create("Top");
  SceneObject& off = SceneObject::Create("Off", &top);
  SceneObject& deep = SceneObject::Create("Deep", &off);
  SceneObject& last = SceneObject::Create("Last", &top);
  deep.AddComponent<Holder>().Size = 2;
  last.AddComponent<Holder>().Size = 3;
  last.GetComponent<Holder>()->SetEnabled(false);
  auto sizes = [&](bool includeInactive) {
    std::vector<int> found;
    for (IHolder* holder : top.GetComponentsInChildren<IHolder>(includeInactive))
      found.push_back(holder->GetSize());
    return found;
  };
  EXPECT_THAT(sizes(false), ElementsAre(2, 3));
  off.SetActive(false);
  EXPECT_THAT(sizes(false), ElementsAre(3));
  EXPECT_THAT(sizes(true), ElementsAre(2, 3));
  EXPECT_EQ(FindComponent<IHolder>()->GetSize(), 3);
  top.AddComponent<Holder>().Size = 4;
  EXPECT_EQ(deep.GetComponentInParents<IHolder>()->GetSize(), 2);
  EXPECT_EQ(off.GetComponentInParents<IHolder>()->GetSize(), 4);
  EXPECT_EQ(top.FindChild("Off/Deep"), &deep);
}

TEST_F(SceneObjectTest, ACopyPointsIntoItselfAndKeepsWhatIsOutside) {
  SceneObject& outside = SceneObject::Create("Outside");
  SceneObject& hidden = SceneObject::Create("Hidden");
  hidden.SetActive(false);
  SceneObject& piece = SceneObject::Create("Piece", &hidden);
  SceneObject& arm = SceneObject::Create("Arm", &piece);
  Holder& holder = piece.AddComponent<Holder>();
  holder.Size = 7;
  holder.RunTimeOnly = 5;
  holder.Inside = &arm.AddComponent<Holder>();
  holder.Outside = &outside.GetTransform();
  holder.Parts = {{&arm}, {&outside}};
  piece.GetTransform().SetLocalPosition({1, 2, 3});

  Holder& copy = Clone(holder);
  SceneObject& copied = copy.GetSceneObject();
  EXPECT_EQ(copied.GetName(), "Piece(Clone)");
  EXPECT_EQ(copied.GetParent(), nullptr);
  EXPECT_TRUE(copied.IsActive());
  EXPECT_EQ(copied.GetTransform().GetPosition(), Vector3(1, 2, 3));
  EXPECT_EQ(copy.Size, 7);
  EXPECT_EQ(copy.RunTimeOnly, 0);
  SceneObject* copiedArm = copied.FindChild("Arm");
  ASSERT_NE(copiedArm, &arm);
  EXPECT_EQ(copy.Inside.Get(), copiedArm->GetComponent<IHolder>());
  EXPECT_EQ(copy.Outside.Get(), &outside.GetTransform());
  EXPECT_EQ(copy.Parts[0].Target.Get(), copiedArm);
  EXPECT_EQ(copy.Parts[1].Target.Get(), &outside);
}

TEST_F(SceneObjectTest, AReferenceEndsWithItsTargetAndStaysAKey) {
  SceneObject& object = SceneObject::Create("Piece");
  Ref<IHolder> holder = static_cast<IHolder*>(&object.AddComponent<Holder>());
  std::unordered_map<Ref<IHolder>, int> sizes{{holder, 3}};
  EXPECT_EQ(holder->GetSize(), 1);
  Destroy(&object);
  EXPECT_TRUE(holder);
  world.RunFrame(0);
  EXPECT_FALSE(holder);
  EXPECT_THROW(holder->GetSize(), std::logic_error);
  EXPECT_EQ(sizes.at(holder), 3);
  SceneObject::Create("Next").AddComponent<Holder>();
  EXPECT_FALSE(holder);
}

TEST_F(SceneObjectTest, AnObjectIsNotMovedBelowItself) {
  SceneObject& top = SceneObject::Create("Top");
  SceneObject& child = SceneObject::Create("Child", &top);
  top.SetParent(&child);
  EXPECT_EQ(top.GetParent(), nullptr);
  EXPECT_EQ(child.GetParent(), &top);
}

void ExpectNear(Vector3 a, Vector3 b) {
  EXPECT_NEAR(a.X, b.X, 1e-4);
  EXPECT_NEAR(a.Y, b.Y, 1e-4);
  EXPECT_NEAR(a.Z, b.Z, 1e-4);
}

TEST_F(SceneObjectTest, MovingBelowAnotherParentKeepsThePlaceInTheScene) {
  SceneObject& from = SceneObject::Create("From");
  SceneObject& to = SceneObject::Create("To");
  from.GetTransform().SetLocalPosition({5, 0, 1});
  from.GetTransform().SetLocalAngle(30);
  from.GetTransform().SetLocalScale({2, 2, 1});
  to.GetTransform().SetLocalPosition({-1, 4, 0});
  to.GetTransform().SetLocalAngle(350);
  to.GetTransform().SetLocalScale({-0.5f, 0.5f, 1});
  SceneObject& piece = SceneObject::Create("Piece", &from);
  Transform& transform = piece.GetTransform();
  transform.SetLocalPosition({1, 1, 0});
  transform.SetLocalAngle(15);
  Vector3 place = transform.GetPosition(), up = transform.VectorToScene({0, 1, 0});
  piece.SetParent(&to);
  ExpectNear(transform.GetPosition(), place);
  EXPECT_NEAR(transform.VectorToScene({0, 1, 0}).Length(), up.Length(), 1e-4);
  EXPECT_NEAR(transform.GetAngle(), 45, 1e-3);
  piece.SetParent(&from, SceneObject::Keep::Local);
  EXPECT_NEAR(transform.GetLocalAngle(), 55, 1e-3);
}

TEST_F(SceneObjectTest, AnglesReadFromZeroUpTo360AndAreKept) {
  Transform& transform = SceneObject::Create("Wheel").GetTransform();
  for (auto [set, read] :
       {std::pair{-90.0f, 270.0f}, {360.0f, 0.0f}, {725.0f, 5.0f}, {0.1f, 0.1f}, {-1e-9f, 0.0f}}) {
    transform.SetLocalAngle(set);
    EXPECT_FLOAT_EQ(transform.GetLocalAngle(), read);
  }
  for (Vector3 angles : {Vector3(20, 0, 0), Vector3(0, 50, 70), Vector3(10, 200, 300)}) {
    transform.SetLocalAngles(angles);
    ExpectNear(transform.GetRotation().ToEuler(), angles);
  }
}

TEST_F(SceneObjectTest, ASceneEndsWithTheRootOfItsFile) {
  Scene& scene = Scenes::Create("Title");
  Scenes::SetActive(scene);
  auto root = Make<SceneObject>();
  Ref<SceneObject> main = &scene.AddRoot(std::move(root), true);
  Ref<SceneObject> other = &SceneObject::Create("Other");
  SceneObject& kept = SceneObject::Create("Kept");
  kept.KeepAcrossScenes();
  Ref<Scene> reference = &scene;
  Destroy(main.Get());
  world.RunFrame(0);
  EXPECT_FALSE(reference);
  EXPECT_FALSE(other);
  EXPECT_TRUE(kept.IsActive());
}

}  // namespace
