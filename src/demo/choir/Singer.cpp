/*
 * Turns touches into notes. OnFrame compares this frame with the last, and only the change from
 * untouched to touched calls Sing, which plays the sound and starts the hop afresh. Hop then moves
 * and stretches the body over many frames and swaps the mouth pictures.
 */
#include "demo/choir/Singer.h"

#include <algorithm>

#include "demo/choir/Touches.h"
#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "engine/sound/AudioSource.h"

using namespace Engine;

namespace Demo {

void Singer::Declare(ClassBuilder& c) {
  c.Field("Body", &Singer::m_Body);
  c.Field("OpenMouth", &Singer::m_OpenMouth);
  c.Field("Smile", &Singer::m_Smile);
}

void Singer::OnFrame() {
  bool isTouched = std::ranges::any_of(
      GetTouches(), [&](const SceneTouch& touch) { return m_Collider->Contains(touch.Position); });
  if (isTouched && !m_IsTouched) Sing();
  m_IsTouched = isTouched;
}

void Singer::Sing() {
  if (AudioSource* voice = GetComponent<AudioSource>()) voice->Play();
  // A hop still under way has to end first, or two tasks would set the same body in turn.
  StopTask("hop");
  StartTask("hop", Hop());
}

FrameTask Singer::Hop() {
  auto show = [this](float height, float stretch) {
    Transform& body = m_Body->GetTransform();
    body.SetLocalPosition({0, height});
    body.SetLocalScale({1 - stretch * 0.7f, 1 + stretch, 1});
  };
  m_OpenMouth->SetActive(true);
  m_Smile->SetActive(false);
  for (int frame = 1; frame <= 5; ++frame) {
    show(0, -0.05f * static_cast<float>(frame));
    co_await NextFrame();
  }
  constexpr int flight = 22;
  for (int frame = 0; frame <= flight; ++frame) {
    float way = static_cast<float>(frame) / flight;
    // The height is a parabola: 0 at both ends and 0.9 at frame 11, where way is 0.5. The stretch
    // goes evenly from 0.18 to -0.05.
    show(4 * way * (1 - way) * 0.9f, 0.18f * (1 - way) - 0.05f * way);
    co_await NextFrame();
  }
  m_OpenMouth->SetActive(false);
  m_Smile->SetActive(true);
  // It wobbles until it stands still.
  float stretch = -0.16f, speed = 0;
  // Both have to be small, since the stretch passes through zero in mid-swing, when the speed is
  // high.
  while (std::abs(stretch) > 0.002f || std::abs(speed) > 0.002f) {
    speed = (speed - stretch * 0.16f) * 0.86f;
    stretch += speed;
    show(0, stretch);
    co_await NextFrame();
  }
  show(0, 0);
}

}  // namespace Demo

ENGINE_CLASS(Demo::Singer)
