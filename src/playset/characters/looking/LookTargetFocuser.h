#pragma once

#include "playset/characters/behaviours/IRigBehaviour.h"
#include "playset/characters/faces/Face.h"
#include "playset/characters/looking/LookTargetMap.h"
#include "playset/characters/looking/StaggeredTimer.h"

namespace KippoPlayset::Rigs::Behaviours {

// Now and then sends a LookTargetFocusMessage for the target that is nearest to a face, of those within a
// strip to its left and right.
class LookTargetFocuser final : public Engine::Component, public virtual IRigBehaviour {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Activate() override { m_Timer.Start(m_Interval); }
  void UpdateBehaviour() override;

 private:
  Looking::ILookTarget* FindClosestTarget() const;

  Engine::Ref<Face> m_Face;
  // The character's own.
  Engine::Ref<Looking::ILookTarget> m_ExcludeTarget;
  // In seconds.
  float m_Interval = 0.2f;
  // Half the width of the strip.
  float m_ViewExtent = 3;
  Engine::InParents<Looking::LookTargetMap> m_Map{this};
  StaggeredTimer m_Timer;
};

}  // namespace KippoPlayset::Rigs::Behaviours
