/*
 * Puts elements into a DepthGroup and checks the Z that each gets: the group's own, less the
 * spacing for each element before it, so a later one lies further in front. Elements are removed,
 * moved to another group or destroyed, and the rest must close up.
 */
#include "depth/DepthGroup.h"

#include <gmock/gmock.h>

#include "depth/DepthGroupElement.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

using namespace Engine;
using namespace KippoUtils;
using testing::ElementsAre;

namespace {

struct DepthGroupTest : testing::Test {
  World world;
  // Has to be declared before Group, since MakeGroup reads it while the members are being made.
  SceneObject& Shelf = SceneObject::Create("Shelf");
  DepthGroup& Group = MakeGroup();

  DepthGroup& MakeGroup() {
    DepthGroup& group = SceneObject::Create("Group", &Shelf).AddComponent<DepthGroup>();
    group.SetSpacing(0.25f);
    group.SetCompactOnRemove(true);
    return group;
  }
  static DepthGroupElement& Make() {
    return SceneObject::Create("Element").AddComponent<DepthGroupElement>();
  }
  static float Depth(const DepthGroupElement& element) { return element.GetTransform().GetPosition().Z; }
};

TEST_F(DepthGroupTest, ElementsLieInFrontOfOneAnother) {
  DepthGroupElement &a = Make(), &b = Make(), &c = Make();
  for (DepthGroupElement* element : {&a, &b, &c}) Group.AddElement(*element);
  EXPECT_THAT((std::vector{Depth(a), Depth(b), Depth(c)}), ElementsAre(0, -0.25f, -0.5f));
  // Compacting on removal moves c from -0.5 to -0.25; removing b a second time changes nothing.
  Group.RemoveElement(b);
  Group.RemoveElement(b);
  EXPECT_EQ(b.GetDepthGroup(), nullptr);
  EXPECT_THAT((std::vector{Depth(a), Depth(c)}), ElementsAre(0, -0.25f));
  // Adding it again brings it to the front.
  Group.AddElement(a);
  EXPECT_THAT((std::vector{Depth(c), Depth(a)}), ElementsAre(0, -0.25f));
  DepthGroup& other = MakeGroup();
  // Joining another group takes c out of the first one, where a moves from -0.25 to 0.
  other.AddElement(c);
  EXPECT_EQ(c.GetDepthGroup(), &other);
  EXPECT_THAT(Group.GetElements(), ElementsAre(Ref<IDepthGroupElement>(&a)));
  EXPECT_EQ(Depth(a), 0);
}

TEST_F(DepthGroupTest, AContainerTakesAndGivesTheObjects) {
  Group.SetElementContainer(true);
  Group.GetTransform().SetPosition({5, 5, 2});
  DepthGroupElement& a = Make();
  // On joining, X and Y stay at 1 and Z goes from 9 to the group's 2. On leaving, the element gets
  // the group's parent and keeps its position.
  a.GetTransform().SetPosition({1, 1, 9});
  Group.AddElement(a);
  EXPECT_EQ(a.GetSceneObject().GetParent(), &Group.GetSceneObject());
  EXPECT_EQ(a.GetTransform().GetPosition(), Vector3(1, 1, 2));
  Group.RemoveElement(a);
  EXPECT_EQ(a.GetSceneObject().GetParent(), &Shelf);
  EXPECT_EQ(a.GetTransform().GetPosition(), Vector3(1, 1, 2));
}

TEST_F(DepthGroupTest, OnesThatAreGoneLeaveNoGap) {
  DepthGroupElement &a = Make(), &b = Make(), &c = Make();
  Group.AddElement(a);
  Group.AddElement(b);
  Destroy(&a.GetSceneObject());
  Destroy(&b.GetSceneObject());
  // Lets the destroyed elements go. The new one must then lie at 0, not at -0.5 as if two others
  // came before it.
  world.RunFrame(0.01);
  Group.AddElement(c);
  EXPECT_EQ(Depth(c), 0);
  Group.CompactElements();
  EXPECT_EQ(Group.GetElements().size(), 1u);
}

}  // namespace
