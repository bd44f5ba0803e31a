#pragma once

#include "engine/scene/Component.h"

namespace Kestrow::Driving::Interactive {

// A leaf that sails down when the vehicle passes below, and then hangs at its parent's origin again. It
// counts frames, not seconds.
class LeafMove final : public Engine::Component {
 public:
  enum class State { Unknown = 0, Idle = 1, Hit = 2 };

  void OnStart() override;
  void OnFrame() override;

 private:
  void Sail();

  State m_CurrentState = State::Unknown;
  // The way down in each frame.
  float m_Gravity = 0;
  int m_SwingCounter = 0, m_SwingLength = 0;
  // Where the present swing began, in degrees. It ends at the opposite angle.
  float m_StartAngle = 0;
};

}  // namespace Kestrow::Driving::Interactive
