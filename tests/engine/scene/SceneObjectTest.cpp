/*
 * Checks how objects are found, copied, referred to and ordered within their trees. The component
 * used here implements an interface and declares its fields, so the same class serves look-ups by
 * interface, references by interface and cloning. The tests build trees with SceneObject::Create
 * and mostly compare at once. Those about destroyed targets run a frame in between, since Destroy
 * alone does not yet end a reference.
 */
#include "engine/scene/SceneObject.h"

#include <gmock/gmock.h>

#include <thread>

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

// A second base with data of its own, which sets the interface apart from the component in memory.
// A pointer to one cannot simply be taken for the other.
class Padding {
 public:
  virtual ~Padding() = default;
  int Space = 0;
};

// Hides a reference inside a struct within a list, so that copying has to look for references
// there too.
struct Part {
  static void Declare(ClassBuilder& c) { c.Field("Target", &Part::Target); }
  Ref<SceneObject> Target;
};

// The interface is a virtual base, from which a static cast back down is not possible. Look-ups
// and references must find their way between the two types at run time.
class Holder : public Component, public Padding, public virtual IHolder {
 public:
  // Declares all fields but RunTimeOnly, which a copy therefore leaves at its initial value.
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
  // Being disabled does not hide a component from look-ups. Only inactive objects are passed over.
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
  top.SetActive(false);
  // Top itself is off, so nothing below it is active in the scene. The search still enters it and
  // passes over only what is switched off further down, which is Off with its holder of size 2.
  EXPECT_THAT(sizes(false), ElementsAre(3)) << "who is asked is searched, also when it is off";
  EXPECT_EQ(FindComponent<IHolder>(), nullptr);
  EXPECT_TRUE(FindComponents<IHolder>().empty());
  top.AddComponent<Holder>().Size = 4;
  // The search upwards begins with the object itself, hence 2. Off has no holder of its own and
  // gets the 4 of its parent, though both are switched off.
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
  // One target lies inside the copied tree and one outside, so the two entries must be treated
  // differently.
  holder.Parts = {{&arm}, {&outside}};
  piece.GetTransform().SetLocalPosition({1, 2, 3});

  // Cloning a component copies its whole object with the children, and gives back the counterpart
  // of that component.
  Holder& copy = Clone(holder);
  SceneObject& copied = copy.GetSceneObject();
  EXPECT_EQ(copied.GetName(), "Piece(Clone)");
  EXPECT_EQ(copied.GetParent(), nullptr);
  // The original was inactive only because of its parent. The copy has none, so it is active.
  EXPECT_TRUE(copied.IsActive());
  EXPECT_EQ(copied.GetTransform().GetPosition(), Vector3(1, 2, 3));
  EXPECT_EQ(copy.Size, 7);
  EXPECT_EQ(copy.RunTimeOnly, 0);
  SceneObject* copiedArm = copied.FindChild("Arm");
  ASSERT_NE(copiedArm, &arm);
  // Arm was copied along, so the reference must lead to the new one, while the one to Outside
  // still leads to the old target.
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
  // Destroying only marks the object, and the reference holds until the frame has run.
  EXPECT_TRUE(holder);
  world.RunFrame(0);
  EXPECT_FALSE(holder);
  EXPECT_THROW(holder->GetSize(), std::logic_error);
  // A key must keep its hash and equality after its target is gone, or the entry could not be
  // found again.
  EXPECT_EQ(sizes.at(holder), 3);
  // Copies the ended reference on another thread, and waits for that thread before going on.
  std::thread([holder] { EXPECT_FALSE(Ref<IHolder>(holder)); }).join();
  // The new holder may get the memory of the old one. The old reference must not come to life with
  // it.
  SceneObject::Create("Next").AddComponent<Holder>();
  EXPECT_FALSE(holder);
}

TEST_F(SceneObjectTest, AnObjectIsNotMovedBelowItself) {
  SceneObject& top = SceneObject::Create("Top");
  SceneObject& child = SceneObject::Create("Child", &top);
  // The move would close a circle and is refused without an exception, so both parents stay as
  // they were.
  top.SetParent(&child);
  EXPECT_EQ(top.GetParent(), nullptr);
  EXPECT_EQ(child.GetParent(), &top);
}

TEST_F(SceneObjectTest, AMovedObjectComesLastAndSiblingsCanChangePlaces) {
  SceneObject& top = SceneObject::Create("Top");
  for (const char* name : {"a", "b", "c"}) SceneObject::Create(name, &top);
  auto names = [&] {
    std::string all;
    for (size_t i = 0; i < top.GetChildCount(); ++i) all += top.GetChild(i).GetName();
    return all;
  };
  SceneObject::Create("d").SetParent(&top);
  // Top is already the parent of a, so this must not send it to the end of the row.
  top.FindChild("a")->SetParent(&top);
  EXPECT_EQ(names(), "abcd") << "a child stays where it is";
  top.FindChild("d")->SetSiblingIndex(0);
  // An index beyond the end means the last place. The first move makes "dabc" of "abcd", and this
  // one "dacb".
  top.FindChild("b")->SetSiblingIndex(99);
  EXPECT_EQ(names(), "dacb");
}

TEST_F(SceneObjectTest, ASceneEndsWithTheRootOfItsFile) {
  Scene& scene = Scenes::Create("Title");
  // Makes the scene the active one first, so that the objects created below belong to it.
  Scenes::SetActive(scene);
  auto root = Make<SceneObject>();
  // The flag ties the scene to this root. When the root is destroyed, the scene goes with all that
  // is in it, except for Kept, which was taken out before.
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
