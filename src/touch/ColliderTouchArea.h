#pragma once

#include <optional>
#include <vector>

#include "touch/TouchArea.h"

namespace Engine {
class Collider;
}

namespace KippoTouch {

// A touch area with the shape of the colliders on its object and below, where they lie in its rectangle. The
// colliders may be switched off.
class ColliderTouchArea final : public TouchArea {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The colliders are looked up once. While it is dirty, they are looked up at every test.
  bool IsDirty() const { return m_IsDirty; }
  void SetDirty(bool isDirty) { m_IsDirty = isDirty; }

  using TouchArea::HitTest;
  bool HitTest(Engine::Vector3 screenPoint) override;

 private:
  bool m_IsDirty = false;
  std::optional<std::vector<Engine::Ref<Engine::Collider>>> m_Colliders;
};

}  // namespace KippoTouch
