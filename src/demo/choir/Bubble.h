#pragma once

#include "engine/frame/FrameTask.h"
#include "engine/scene/Component.h"

namespace Demo {

// Grows, rises and bursts.
class Bubble final : public Engine::Component {
 public:
  void OnStart() override;

 private:
  Engine::FrameTask Rise();
};

}  // namespace Demo
