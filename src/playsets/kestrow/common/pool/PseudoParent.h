#pragma once

#include "engine/scene/Component.h"

namespace Kestrow::PitStop::Wash {

// Follows the position of another object without being its child, so without its turn and its scale.
class PseudoParent final : public Engine::Component {
 public:
  // After those who move things late in the frame, such as a camera.
  static constexpr int CallbackOrder = 5000;
  static void Declare(Engine::ClassBuilder& c);

  void Apply();
  void OnStart() override;
  void OnLateFrame() override;

 private:
  Engine::FrameTask FollowPhysics();

  Engine::Ref<Engine::SceneObject> m_Parent;
  // It follows in each frame, after each physics step, or both.
  bool m_UseUpdate = false, m_UseFixedUpdate = false;
};

}  // namespace Kestrow::PitStop::Wash
