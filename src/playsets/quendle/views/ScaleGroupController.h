#pragma once

#include "playsets/quendle/views/ScaleGroup.h"

namespace Quendle {

// The spring of the scale groups that it steps.
class ScaleGroupController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // One step.
  void UpdateScaleGroup(ScaleGroup& group) const;

 private:
  float m_Response = 0.2f, m_Damping = 0.2f;
};

}  // namespace Quendle
