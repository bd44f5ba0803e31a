/*
 * Small trees of layers are built in a world of their own, changed in one way per test, and
 * compared with the packing that the object tree demands. Make gives each layer a listener that
 * writes its name to Moved, so a test clears Moved after the setup and then reads who was told
 * about a change. ExpectPacked walks the objects, not the layers' own lists, and so notices when
 * the two disagree. Later tests hold changes back, by a batch or by disabled registration, and
 * check the state during and after the pause.
 */
#include "depth/Layer.h"

#include <gmock/gmock.h>

#include <random>

#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;
using KippoUtils::Depth::Layer;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct LayerTest : testing::Test {
  std::vector<std::string> Moved;
  World world;
  // Members are initialised in the order they are declared, and this one runs Make, whose listener
  // writes to Moved. Root must therefore stay below Moved and the world.
  Layer& Root = Make("Root");

  Layer& Make(const char* name, Layer* parent = nullptr) {
    Layer& layer =
        SceneObject::Create(name, parent ? &parent->GetSceneObject() : nullptr).AddComponent<Layer>();
    layer.OnDepthDidChange.Add(Event<Layer&>::Listener(
        [this](Layer& moved) { Moved.push_back(moved.GetName()); }, Ref<Referable>(&layer)));
    return layer;
  }
  // Layers come forward along negative Z, so the sign is turned to make a greater depth mean
  // further in front.
  static float LocalDepth(const Layer& layer) { return -layer.GetTransform().GetLocalPosition().Z; }
  static std::vector<std::string> Names(const Layer& layer) {
    std::vector<std::string> names;
    for (const Layer* child : layer.GetChildren()) names.push_back(child->GetName());
    return names;
  }
  // Every layer that is on has a slice of its own, in the order of the objects; nothing is wasted.
  static int ExpectPacked(Layer& layer, int rank = 0) {
    EXPECT_EQ(layer.GetRank(), rank) << layer.GetSceneObject().GetPath();
    int next = rank + 1;
    SceneObject& object = layer.GetSceneObject();
    // Looks at direct children alone, so a layer below a plain object is not counted as part of
    // this tree.
    for (size_t i = 0; i < object.GetChildCount(); ++i)
      if (Layer* child = object.GetChild(i).GetComponent<Layer>(); child && child->IsActiveAndEnabled())
        next = ExpectPacked(*child, next);
    EXPECT_EQ(layer.GetThickness(), static_cast<float>(next - rank) * Layer::MinimumThickness)
        << layer.GetSceneObject().GetPath();
    return next;
  }
};

// One slice is 0.125 thick here. B starts behind Root's own slice and the two of A and A1, at 3 *
// 0.125 = 0.375, while A1 is measured from A and is again at 0.125.
TEST_F(LayerTest, EachLayerHasASliceInFrontOfThoseBefore) {
  Layer& a = Make("A", &Root);
  Layer& b = Make("B", &Root);
  Layer& a1 = Make("A1", &a);
  EXPECT_EQ(LocalDepth(a), 0.125f);
  EXPECT_EQ(LocalDepth(a1), 0.125f);
  EXPECT_EQ(LocalDepth(b), 0.375f);
  EXPECT_EQ(Root.GetThickness(), 0.5f);
  EXPECT_EQ(a.GetThickness(), 0.25f);
  ExpectPacked(Root);
  EXPECT_EQ(&a1.GetRoot(), &Root);
}

TEST_F(LayerTest, WhoIsSwitchedOnMakesOthersMoveAndTellsThem) {
  Layer& a = Make("A", &Root);
  Layer& b = Make("B", &Root);
  Make("B1", &b);
  b.SetEnabled(false);
  Make("C", &Root);
  Moved.clear();
  // B returns to its place between A and C, not to the end. It takes two slices with B1, so C
  // moves, while A lies before the change and hears nothing.
  b.SetEnabled(true);
  EXPECT_THAT(Names(Root), ElementsAre("A", "B", "C"));
  EXPECT_THAT(Moved, ElementsAre("B", "B1", "C"));
  ExpectPacked(Root);
  Moved.clear();
  float depth = LocalDepth(a);
  a.GetSceneObject().SetActive(false);
  // A layer that goes off keeps its depth; the ones behind it close the gap.
  EXPECT_EQ(LocalDepth(a), depth);
  EXPECT_THAT(Moved, ElementsAre("B", "B1", "C"));
  ExpectPacked(Root);
}

// A piece with a layer of its own below it comes and goes all the time.
TEST_F(LayerTest, HidingAndShowingLeavesNoTrace) {
  Layer& back = Make("Back", &Root);
  Layer& piece = Make("Piece", &back);
  Make("Hat", &piece);
  Make("Front", &Root);
  for (int i = 0; i < 20; ++i) {
    Moved.clear();
    piece.GetSceneObject().SetActive(i % 2 == 1);
    ExpectPacked(Root);
    EXPECT_THAT(Moved, testing::Contains("Front"));
  }
}

// Ranks are right at once, even inside the batch, but the events wait for the outermost batch to
// end; the inner ones ending must not release them. Front goes from 3 to 4, as Gone leaves and
// Piece and Hat come, and is told once though it moved several times.
TEST_F(LayerTest, ABatchTellsEachOnceWhenItEnds) {
  Layer& back = Make("Back", &Root);
  Layer& gone = Make("Gone", &Root);
  Layer& front = Make("Front", &Root);
  Moved.clear();
  {
    const Layer::Batch batch;
    // First by itself, then with the one above it.
    Make("Sign", &front);
    for (const char* name : {"Piece", "Hat"}) {
      const Layer::Batch inner;
      Make(name, &back);
    }
    Destroy(&gone.GetSceneObject());
    world.RunFrame(1.0 / 60);
    EXPECT_THAT(Moved, IsEmpty());
    ExpectPacked(Root);
  }
  EXPECT_THAT(Moved, testing::UnorderedElementsAre("Piece", "Hat", "Front", "Sign"));
  Moved.clear();
  Make("Last", &back);
  EXPECT_THAT(Moved, testing::Contains("Front"));
}

// Sign goes from rank 3 to 4 through Piece. Its listener then opens a batch and makes Answer,
// which moves Sign to 5 and calls the listener again. The check for two children ends this round,
// and the last rank heard is 5.
TEST_F(LayerTest, AListenerMayMoveLayersInTheNextBatch) {
  Layer& back = Make("Back", &Root);
  Layer& sign = Make("Sign", &Make("Front", &Root));
  int heard = 0;
  Referable listener;
  sign.OnDepthDidChange.Add(Event<Layer&>::Listener(
      [&](Layer&) {
        heard = sign.GetRank();
        const Layer::Batch next;
        if (back.GetChildCount() < 2) Make("Answer", &back);
      },
      Ref<Referable>(&listener)));
  {
    const Layer::Batch batch;
    sign.SetEnabled(false);
    sign.SetEnabled(true);
    Make("Piece", &back);
  }
  EXPECT_EQ(heard, 5);
  ExpectPacked(Root);
}

TEST_F(LayerTest, ACopyThatComesLaterIsAsFlatAsWhatWasThereAtTheRefresh) {
  SceneObject& pool = SceneObject::Create("Pool");
  // With the pool off, the piece's layer is not switched on before the copy is made below Root.
  // Flattening must then also reach Eye, which is inactive and lies below an object without a
  // layer: Z goes from -3 to 0, X and Y stay.
  pool.SetActive(false);
  SceneObject& piece = SceneObject::Create("Piece", &pool);
  piece.AddComponent<Layer>();
  SceneObject& eye = SceneObject::Create("Eye", &SceneObject::Create("Head", &piece));
  eye.GetTransform().SetLocalPosition({1, 2, -3});
  eye.SetActive(false);
  SceneObject& copy = Clone(piece, &Root.GetSceneObject());
  EXPECT_EQ(copy.FindChild("Head/Eye")->GetTransform().GetLocalPosition(), Vector3(1, 2, 0));
}

TEST_F(LayerTest, InsertMovesALayerWithItsObject) {
  // Index counts layers, not objects: with the plain ones between, B is layer 1 but sibling 3. Too
  // large an index means the end, and a negative one stands for its complement, so ~2 acts as 2
  // and -1 as 0.
  struct Case {
    int Index;
    std::vector<std::string> Names;
  };
  const Case cases[] = {
      {0, {"New", "A", "B", "C"}},  {1, {"A", "New", "B", "C"}},  {3, {"A", "B", "C", "New"}},
      {99, {"A", "B", "C", "New"}}, {-1, {"New", "A", "B", "C"}}, {~2, {"A", "B", "New", "C"}},
  };
  Layer& other = Make("Other", &Root);
  Layer& shelf = Make("Shelf", &Root);
  // Objects without a layer lie between them.
  for (const char* name : {"A", "B", "C"}) {
    SceneObject::Create("Plain", &shelf.GetSceneObject());
    Make(name, &shelf);
  }
  Layer& piece = Make("New", &other);
  Make("Hat", &piece);
  piece.GetTransform().SetPosition({3, 4, 0});
  for (const Case& c : cases)
    // From another layer, from the same one, and from where it is off.
    for (int from = 0; from < 3; ++from) {
      // The second pass finds the piece where the first one left it, so inserting it again must
      // change nothing. In the third pass it lies below an inactive object and must be switched on
      // by the move.
      if (from == 0) other.Add(piece);
      if (from == 2) {
        other.GetSceneObject().SetActive(false);
        other.Add(piece);
      }
      shelf.Insert(c.Index, piece);
      EXPECT_EQ(Names(shelf), c.Names);
      EXPECT_EQ(piece.GetTransform().GetPosition().XY(), Vector2(3, 4));
      EXPECT_EQ(piece.GetParent(), &shelf);
      EXPECT_EQ(other.GetChildCount(), 0);
      ExpectPacked(Root);
      other.GetSceneObject().SetActive(true);
    }
}

TEST_F(LayerTest, AddMovesNobodyWhenTheLayerIsTheLastAlready) {
  Layer& shelf = Make("Shelf", &Root);
  Make("A", &shelf);
  Layer& b = Make("B", &shelf);
  Make("Front", &Root);
  Moved.clear();
  shelf.Add(b);
  EXPECT_THAT(Moved, IsEmpty());
  b.GetTransform().SetLocalPosition({1, 2, 0});
  shelf.Add(b);
  ExpectPacked(Root);
  // The plain object pushes B from sibling index 1 to 2. Add puts B directly behind A's object
  // again, before the plain one.
  SceneObject::Create("Plain", &shelf.GetSceneObject()).SetSiblingIndex(1);
  shelf.Add(b);
  EXPECT_EQ(b.GetSceneObject().GetSiblingIndex(), 1u);
}

TEST_F(LayerTest, RemoveTakesOnlyAChildOut) {
  Layer& a = Make("A", &Root);
  Layer& b = Make("B", &a);
  Make("C", &Root);
  // B is a child of A and not of Root, so this call changes nothing.
  Root.Remove(b);
  EXPECT_TRUE(a.Contains(b));
  a.Remove(b);
  EXPECT_EQ(b.GetSceneObject().GetParent(), nullptr);
  EXPECT_EQ(b.GetRank(), 0);
  ExpectPacked(Root);
  // A layer cannot lie below itself.
  Root.Add(a);
  // Root lies above A, so this would close a circle and is ignored.
  a.Add(Root);
  EXPECT_EQ(a.GetParent(), &Root);
}

TEST_F(LayerTest, APlainMoveCountsFromTheNextSwitchingOn) {
  Layer& old = Make("Old", &Root);
  Layer& now = Make("Now", &Root);
  Layer& piece = Make("Piece", &old);
  // Changing the parent of the object does not by itself tell the layers; the switching off and on
  // below makes the piece register with its new parent.
  piece.GetSceneObject().SetParent(&now.GetSceneObject());
  piece.GetSceneObject().SetActive(false);
  piece.GetSceneObject().SetActive(true);
  EXPECT_FALSE(old.Contains(piece));
  EXPECT_TRUE(now.Contains(piece));
  ExpectPacked(Root);
}

TEST_F(LayerTest, ARefreshBuildsTheTreeThatWasSuspended) {
  Layer& a = Make("A", &Root);
  Ref<Layer> gone = &Make("Gone", &Root);
  Layer& hidden = Make("Hidden", &a);
  Moved.clear();
  // From here on the objects change while the layers are not told: some come, one goes, one is
  // switched off and one changes its place. No event may come out of this.
  Layer::SetLayerRegistrationDisabled(true);
  Layer& late = Make("Late", &a);
  SceneObject& plain = SceneObject::Create("Plain", &a.GetSceneObject());
  plain.GetTransform().SetLocalPosition({1, 2, 3});
  Layer& below = Make("Below", nullptr);
  below.GetSceneObject().SetParent(&plain);
  Destroy(&gone->GetSceneObject());
  hidden.GetSceneObject().SetActive(false);
  late.GetSceneObject().SetSiblingIndex(0);
  world.RunFrame(0.01);
  EXPECT_THAT(Moved, IsEmpty());
  Layer::SetLayerRegistrationDisabled(false);
  // One that is gone is no obstacle before the refresh.
  Make("New", &Root);
  EXPECT_THAT(Names(Root), ElementsAre("A", "New"));
  // The second round starts from a finished tree and must leave it as it is.
  for (int i = 0; i < 2; ++i) {
    Layer::RefreshTree(Root);
    ExpectPacked(Root);
    EXPECT_EQ(plain.GetTransform().GetLocalPosition(), Vector3(1, 2, 0));
    // A part of the tree may be refreshed alone.
    Layer::RefreshTree(a);
    ExpectPacked(Root);
  }
  hidden.GetSceneObject().SetActive(true);
  ExpectPacked(Root);
  // The plain object between A and Below has no layer, so Below is a root of its own even after
  // the refresh.
  EXPECT_EQ(&below.GetRoot(), &below);
}

TEST_F(LayerTest, NoRowOfChangesPutsPiecesIntoOneAnother) {
  // The fixed seed gives the same sequence on each run, so a failure can be repeated. The loop
  // stops at the first one.
  std::mt19937 random(1);
  std::vector<Layer*> layers = {&Root};
  for (int i = 0; i < 30; ++i) layers.push_back(&Make("Layer", layers[random() % layers.size()]));
  for (int i = 0; i < 2000 && !HasFailure(); ++i) {
    // Root, at index 0, is never moved or switched off, but it may be the target.
    Layer& layer = *layers[1 + random() % 30];
    Layer& other = *layers[random() % 31];
    switch (random() % 4) {
      case 0:
        layer.GetSceneObject().SetActive(!layer.GetSceneObject().IsActiveSelf());
        break;
      case 1:
        layer.SetEnabled(!layer.IsEnabled());
        break;
      default:
        // A layer must not go below its own descendant, and both ends have to be on.
        if (!other.GetSceneObject().IsBelow(layer.GetSceneObject()) && layer.IsActiveAndEnabled() &&
            other.GetSceneObject().IsActive())
          other.Insert(static_cast<int>(random() % 5), layer);
    }
    ExpectPacked(Root);
  }
}

}  // namespace
