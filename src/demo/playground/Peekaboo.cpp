/*
 * Blinks an object by a task that runs for about a second.
 */
#include "demo/playground/Peekaboo.h"

#include "engine/core/Fields.h"
#include "engine/scene/SceneObject.h"

using namespace Engine;

namespace Demo {

void Peekaboo::Declare(ClassBuilder& c) {
  c.Field("Object", &Peekaboo::m_Object);
  c.Method("Play", &Peekaboo::Play);
}

void Peekaboo::Play() {
  // Two runs at once would switch the object against each other.
  StopAllTasks();
  StartTask(HideAndShow());
}

FrameTask Peekaboo::HideAndShow() {
  for (int i = 0; i < 20; ++i) {
    // Even steps hide and odd ones show, so step 19 leaves it visible.
    m_Object->SetActive(i % 2 == 1);
    co_await Seconds(0.05f);
  }
}

}  // namespace Demo

ENGINE_CLASS(Demo::Peekaboo)
