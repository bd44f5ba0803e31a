#pragma once

#include "engine/core/Math.h"
#include "engine/frame/FrameTask.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Lookup.h"

namespace Demo {

// Hops and sings its note when a finger comes upon it; a finger that is drawn along a row of singers plays a
// tune. It stands on its feet at the object's origin.
class Singer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnFrame() override;

 private:
  void Sing();
  // Squashed, then in the air, then at rest where it was.
  Engine::FrameTask Hop();

  Engine::OnSelf<Engine::Collider> m_Collider{this};
  // What hops.
  Engine::Ref<Engine::SceneObject> m_Body;
  // Shown while it sings, and while it does not.
  Engine::Ref<Engine::SceneObject> m_OpenMouth, m_Smile;

  bool m_IsTouched = false;
};

}  // namespace Demo
