#pragma once

#include "engine/frame/FrameTask.h"
#include "engine/scene/Component.h"

namespace Demo {

// Hides an object and shows it again, ten times, at the call of Play.
class Peekaboo final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Play();

 private:
  Engine::FrameTask HideAndShow();

  Engine::Ref<Engine::SceneObject> m_Object;
};

}  // namespace Demo
