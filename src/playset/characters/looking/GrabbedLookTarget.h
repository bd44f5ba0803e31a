#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/looking/LookTargetMap.h"
#include "playset/core/grabbing/IGrabbable.h"

namespace KippoPlayset::Looking {

// Makes its object a look target in the map above it for as long as its piece is held. Food without one is
// never eaten.
class GrabbedLookTarget final : public Engine::Component,
                                public virtual Core::IGrabbable,
                                public virtual ILookTarget {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Core::Grabbable* GetGrabbable() const override { return m_Grabbable.Get(); }
  Engine::Vector2 GetPosition() const override;
  bool IsActive() const override { return m_Map && m_Map->Contains(*this); }

  void OnEnable() override;

 private:
  // A registration, so that a piece that is put away under the finger leaves the map too.
  void Activate() { RegisterWith(m_Map); }
  void Deactivate() { UnregisterFrom(m_Map); }

  Engine::InParents<Core::Grabbable> m_Grabbable{this};
  Engine::InParents<LookTargetMap> m_Map{this};
};

}  // namespace KippoPlayset::Looking
