#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"
#include "playset/characters/bendy/BendyMesh.h"

namespace KippoPlayset::Effects::Bendy {

// Lets BendyAnchors follow the curve of the BendyMesh on its object. It is no IDock.
class BendyDock final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<BendyDock&> OnDidUpdate;
  void UpdateDock() { OnDidUpdate.Raise(*this); }

  // From the straight picture to the scene: each point turns about the origin, the more the higher it lies.
  Engine::Vector2 TransformPoint(Engine::Vector2 local) const;
  // The way back; exact only while it is straight.
  Engine::Vector2 InverseTransformPoint(Engine::Vector2 point) const;

 private:
  Engine::Quaternion GetRotationAt(Engine::Vector2 local) const;
  Engine::Quaternion GetInverseRotationAt(Engine::Vector2 local) const {
    return GetRotationAt(local).Inverse();
  }

  Engine::OnSelf<BendyMesh> m_BendyMesh{this};
};

}  // namespace KippoPlayset::Effects::Bendy
