/*
 * Builds the scene that the drawing tests share: a camera, a surface, a line tool and a controller
 * under one root, on a small screen of known size. Tests put a finger through a stroke frame by
 * frame and then read the painted pixels back, at the same coordinates as the touches.
 */
#pragma once

#include <gmock/gmock.h>

#include "drawing/DrawingController.h"
#include "drawing/DrawingSurface.h"
#include "drawing/LineDrawingTool.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Transform.h"
#include "tests/engine/SetFields.h"
#include "tests/touch/TouchRecorder.h"

namespace KippoDrawing::Testing {

// A white surface of 500 x 400 pixels, 100 to a unit and far from the scene's origin, with a black brush.
struct DrawingFixture : testing::Test, KippoTouch::Testing::TouchWorld {
  static constexpr int Width = 500, Height = 400;
  static constexpr Engine::Color32 Black{0, 0, 0}, White{};

  // Has to stay the first of these members, since the others are created under it in the order of
  // declaration.
  Engine::SceneObject& Root = Engine::SceneObject::Create("Drawing");
  Engine::Camera& Camera = Engine::SceneObject::Create("Camera", &Root).AddComponent<Engine::Camera>();
  DrawingSurface& Surface = Engine::SceneObject::Create("Surface", &Root).AddComponent<DrawingSurface>();
  LineDrawingTool& Tool = Root.AddComponent<LineDrawingTool>();
  DrawingController& Controller = Root.AddComponent<DrawingController>();

  DrawingFixture() {
    Engine::DeviceProfile profile;
    profile.Width = Width;
    profile.Height = Height;
    Engine::Device::SetProfile(profile);
    Root.GetTransform().SetPosition({30, -20});
    Camera.GetTransform().SetLocalPosition({0, 0, -10});
    // Half the height in units: 400 pixels show 4 units, which makes 100 pixels to a unit.
    Camera.SetSize(2);
    Surface.SetCamera(&Camera);
    Surface.GetSceneObject().AddComponent<Engine::MeshRenderer>();
  }

  static void Set(Engine::Component& component, std::string_view fields) {
    // Off while the fields change, so that the component starts afresh with them. It is on
    // afterwards, even if it was off before.
    component.SetEnabled(false);
    Engine::Testing::SetFields(component, Engine::Json::Parse(fields));
    component.SetEnabled(true);
  }
  // A place in each frame. The finger is lifted at the last.
  void Stroke(const std::vector<Engine::Vector2>& positions) {
    // Needs at least one position. Three of them make a press, one move and a lift, in three
    // frames.
    Input.FingerDown(0, positions.front());
    for (size_t i = 1; i + 1 < positions.size(); ++i) {
      Frame();
      Input.FingerMove(0, positions[i]);
    }
    Frame();
    Input.FingerUp(0, positions.back());
    Frame();
  }
  // Refers to the texture's own pixels, so copy them to compare with a later state.
  const std::vector<Engine::Color32>& Read() {
    Surface.GetRenderTexture()->ReadPixels();
    return Surface.GetRenderTexture()->GetPixels();
  }
  Engine::Color32 Read(size_t x, size_t y) { return Read().at(y * Width + x); }
};

}  // namespace KippoDrawing::Testing
