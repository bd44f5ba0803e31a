#pragma once

#include <fstream>
#include <regex>

#include "engine/assets/Resources.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/input/InputSystem.h"
#include "engine/physics/PoseInterpolation.h"
#include "engine/sound/AudioSource.h"
#include "playsets/kestrow/ContentInfo.h"
#include "playsets/kestrow/common/core/StoryManager.h"
#include "tests/support/SceneFixture.h"

namespace Kestrow::Testing {

// A world with the journey's physics, and fingers that are placed by points of the scene at z = 0.
struct KestrowFixture : Engine::Testing::SceneFixture {
  KestrowFixture() { Content().GetPhysics2DSettings()->Push(); }

  static ContentInfo& Content() { return *Engine::Resources::Load<ContentInfo>("Kestrow/ContentInfo"); }
  static Core::StoryManager& Story() { return *Core::StoryManager::GetInstance(); }

  // Builds scenes/kestrow/NAME.yaml without its way to the next scene, which would be loaded ahead. In its
  // place stands one that takes no touch.
  void BuildScene(const std::string& name) {
    std::ifstream file("content/scenes/kestrow/" + name + ".yaml");
    const std::string text(std::istreambuf_iterator<char>(file), {});
    Build(std::regex_replace(text, std::regex("(Next|AutoExit)Scene: [\\w/.]+"),
                             "$1Scene: scenes/project/to-hub.yaml"));
  }

  // Each takes a frame.
  void Press(Engine::Vector2 position, int finger = 1) {
    Engine::InputSystem::Get().FingerDown(finger, OnScreen(position));
    RunFrames();
  }
  void Move(Engine::Vector2 position, int finger = 1) {
    Engine::InputSystem::Get().FingerMove(finger, OnScreen(position));
    RunFrames();
  }
  void Release(Engine::Vector2 position, int finger = 1) {
    Engine::InputSystem::Get().FingerUp(finger, OnScreen(position));
    RunFrames();
  }
  void CancelFinger(int finger = 1) {
    Engine::InputSystem::Get().FingerCancel(finger);
    RunFrames();
  }
  // With a small finger, which slides.
  void Tap(Engine::Vector2 position, float millimeters = 3) {
    Press(position);
    const float slide = millimeters / 25.4f * Engine::Screen::GetDotsPerInch();
    Engine::InputSystem::Get().FingerUp(1, OnScreen(position) + Engine::Vector2(slide, 0));
    RunFrames();
  }

  // Drags evenly for two seconds, with frames at another rate than physics steps. The most by which the way
  // of what follows the finger changes from one frame to the next, as a share of that way.
  float DragAndFindJudder(Engine::Vector2 from, Engine::Vector2 to, int frameRate,
                          const Engine::Transform& dragged) {
    Press(from);
    const int frames = 2 * frameRate;
    float lastX = 0, lastWay = 0, judder = 0;
    for (int frame = 1; frame <= frames; ++frame) {
      const float share = static_cast<float>(frame) / static_cast<float>(frames);
      Engine::InputSystem::Get().FingerMove(1, OnScreen(Engine::Vector2::Lerp(from, to, share)));
      world.RunFrame(1.0 / frameRate);
      const float x = Engine::PoseInterpolation::GetPosition(dragged).X, way = x - lastX;
      // It has to get up to speed.
      if (frame > frames / 2) judder = std::max(judder, std::abs(way / lastWay - 1));
      lastX = x;
      lastWay = way;
    }
    Release(to);
    return judder;
  }

  static int CountPlaying(std::string_view clip) {
    return static_cast<int>(std::ranges::count_if(
        Engine::FindComponents<Engine::AudioSource>(),
        [&](auto* source) { return source->IsPlaying() && source->GetClip()->GetName() == clip; }));
  }
  static Engine::Vector2 OnScreen(Engine::Vector2 position) {
    return Engine::Camera::GetMain()->SceneToScreen(position).XY();
  }
};

}  // namespace Kestrow::Testing
