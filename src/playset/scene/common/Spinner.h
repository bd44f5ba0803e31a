#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/grabbing/Grabbable.h"
#include "playset/core/rotation/Rotatable.h"
#include "touch/TouchArea.h"

namespace KippoPlayset::Spots::Common {

// Base of the wheels that a SpindleDriver turns. Its object has a Rotatable, whose length is the radius
// within which a sweep has its full effect; beyond twice that it has none. For fingers it needs a Grabbable
// and a TouchArea too.
class Spindle : public Engine::Component {
 public:
  Core::Rotatable& GetRotatable() const { return *m_Rotatable; }
  Core::Grabbable* GetGrabbable() const { return m_Grabbable.Get(); }
  virtual Engine::Camera* GetCamera() const { return m_TouchArea ? m_TouchArea->GetCamera() : nullptr; }

  // Something has swept past it, from one point of the scene to the other.
  void ApplySweep(Engine::Vector2 from, Engine::Vector2 to) const;
  // The same between two points of its own space.
  void ApplyTorque(Engine::Vector2 from, Engine::Vector2 to) const;

 private:
  Engine::OnSelf<Core::Grabbable> m_Grabbable{this};
  Engine::OnSelf<Core::Rotatable> m_Rotatable{this};
  Engine::OnSelf<KippoTouch::TouchArea> m_TouchArea{this};
};

class Spinner final : public Spindle {};
class SpinningRotatable final : public Spindle {};

}  // namespace KippoPlayset::Spots::Common
