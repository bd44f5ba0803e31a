#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace KippoUtils {

// A thread-safe queue that lets any thread have work done on the main thread, in the next frame and in the
// order in which it came:
//
//   MainThreadDispatcher::Enqueue([label, answer] { if (label) label->SetText(answer); });
//
// One must be placed in a scene; it then outlives all scenes, and further ones do nothing. Until there is
// one, the work waits.
class MainThreadDispatcher final : public Engine::Component {
 public:
  // Throws when there is none.
  static MainThreadDispatcher& Instance();
  static bool Exists();

  // These need no instance, which another thread could not hold on to. A routine runs as the dispatcher's
  // task.
  static void Enqueue(Engine::FrameTask routine);
  static void Enqueue(std::function<void()> action);

  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override;
};

}  // namespace KippoUtils
