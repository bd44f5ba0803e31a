/*
 * Taps a spot where the touch areas of several pieces overlap and checks that the piece whose
 * Layer is in front answers. MakePiece builds a piece below Root, with an observer that adds the
 * piece's name to Calls when it is touched, and Tap returns what the frame of the touch gave.
 */
#include "depth/LayerRankedTouchPriority.h"

#include <gmock/gmock.h>

#include "depth/Layer.h"
#include "engine/drawing/Camera.h"
#include "engine/scene/Transform.h"
#include "tests/touch/TouchRecorder.h"
#include "touch/TouchArea.h"
#include "touch/TouchAreaObserver.h"

using namespace Engine;
using namespace KippoTouch;
using namespace KippoUtils::Depth;
using testing::ElementsAre;

namespace {

struct LayerRankedTouchPriorityTest : testing::Test, Testing::TouchWorld {
  Engine::Camera& Camera = SceneObject::Create("Camera").AddComponent<Engine::Camera>();
  Layer& Root = SceneObject::Create("Root").AddComponent<Layer>();

  // A big piece with a hat, which has a layer of its own.
  Layer& MakePiece(const char* name) {
    SceneObject& object = SceneObject::Create(name, &Root.GetSceneObject());
    Layer& layer = object.AddComponent<Layer>();
    TouchArea& area = object.AddComponent<TouchArea>();
    area.SetCamera(&Camera);
    area.SetUseRendererBounds(false);
    area.SetExtents({2, 2});
    object.AddComponent<LayerRankedTouchPriority>();
    TouchAreaObserver& observer = object.AddComponent<TouchAreaObserver>();
    observer.SetTouchDownDelegate([this](TouchArea& touched, Touch&) { Calls.push_back(touched.GetName()); });
    SceneObject::Create("Hat", &object).AddComponent<Layer>();
    return layer;
  }
  std::vector<std::string> Tap() {
    Input.FingerDown(1, {500, 500});
    std::vector<std::string> touched = Frame();
    // The finger is lifted and another frame run so that the next tap starts as a new touch.
    Input.FingerUp(1, {500, 500});
    Frame();
    return touched;
  }
};

TEST_F(LayerRankedTouchPriorityTest, ThePieceInFrontAnswers) {
  Layer& a = MakePiece("A");
  Layer& b = MakePiece("B");
  EXPECT_THAT(Tap(), ElementsAre("B"));
  // Hiding and showing a piece ten times must not change the ranks: B, made last, is in front
  // again afterwards.
  for (Layer* hidden : {&a, &b}) {
    for (int i = 0; i < 10; ++i) {
      hidden->GetSceneObject().SetActive(false);
      EXPECT_THAT(Tap(), ElementsAre(hidden == &a ? "B" : "A"));
      hidden->GetSceneObject().SetActive(true);
    }
    EXPECT_THAT(Tap(), ElementsAre("B"));
  }
  // Adding a layer that is there already brings it to the front, so A now answers although B was
  // made later.
  Root.Add(a);
  EXPECT_THAT(Tap(), ElementsAre("A"));
}

}  // namespace
