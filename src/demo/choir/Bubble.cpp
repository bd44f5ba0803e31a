/*
 * Runs a bubble's whole life as one task of 100 frames, which works out scale and position from
 * the frame number and destroys the scene object at the end.
 */
#include "demo/choir/Bubble.h"

#include "engine/scene/Transform.h"

using namespace Engine;

namespace Demo {

void Bubble::OnStart() { StartTask(Rise()); }

FrameTask Bubble::Rise() {
  Transform& transform = GetTransform();
  const Vector3 start = transform.GetLocalPosition();
  constexpr int life = 100, growth = 12, burst = 5;
  for (int frame = 0; frame < life; ++frame) {
    auto age = static_cast<float>(frame);
    // Frames 0 to 11 grow from 1/12 to full size, frames 96 to 99 swell from 1.08 to 1.32, and
    // those between waver by 4 percent.
    float size = frame < growth         ? (age + 1) / growth
                 : frame > life - burst ? 1 + 0.08f * (age - (life - burst))
                                        : 1 + 0.04f * std::sin(age * 0.3f);
    transform.SetLocalScale({size, size, 1});
    transform.SetLocalPosition(start + Vector3(0.12f * std::sin(age * 0.08f), age * 0.022f));
    co_await NextFrame();
  }
  Destroy(&GetSceneObject());
}

}  // namespace Demo

ENGINE_CLASS(Demo::Bubble)
