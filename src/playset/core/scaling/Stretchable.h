#pragma once

#include "engine/core/Event.h"
#include "playset/core/scaling/Resizable.h"

namespace KippoPlayset::Core {

// Squash and stretch along the object's up axis; the area stays the same.
class Stretchable final : public Resizable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Engine::Event<Stretchable&> OnDidStretch;

  float GetStretchScale() const { return GetFactor(); }
  void SetStretchScale(float scale) { SetFactor(scale); }
  float GetStretchDistance() const { return GetDistance(); }
  void SetStretchDistance(float distance) { SetDistance(distance); }

 private:
  Engine::Vector2 GetAxis() const override {
    return m_IsInverted ? -Resizable::GetAxis() : Resizable::GetAxis();
  }
  void Show(float factor) override;

  // For what hangs: a force downwards makes it longer.
  bool m_IsInverted = false;
};

}  // namespace KippoPlayset::Core
