#pragma once

#include "playset/characters/behaviours/ILookBehaviour.h"
#include "playset/characters/faces/Face.h"
#include "playset/characters/looking/StaggeredTimer.h"

namespace KippoPlayset::Rigs::Behaviours {

// Sends a LookTargetDefocusMessage once the target of the look behaviour on its object has been let go, or
// out of view, for longer than the attention span.
class LookTargetDefocuser final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Activate() override;
  void UpdateBehaviour() override;

 private:
  bool IsTargetActive(const Looking::ILookTarget& target) const;

  Engine::Ref<Face> m_Face;
  // Both in seconds.
  float m_AttentionSpan = 0.5f;
  float m_Interval = 0.2f;
  // Half the width of the view.
  float m_ViewExtent = 3;
  Engine::OnSelf<ILookBehaviour> m_LookBehaviour{this};
  float m_AttentionTime = 0;
  StaggeredTimer m_Timer;
};

}  // namespace KippoPlayset::Rigs::Behaviours
