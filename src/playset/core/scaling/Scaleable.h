/*
 * Gives the protected factor and distance of the base public names, and adds an event for changes
 * of scale.
 */
#pragma once

#include "engine/core/Event.h"
#include "playset/core/scaling/Resizable.h"

namespace KippoPlayset::Core {

// Swells and shrinks evenly in x and y.
class Scaleable final : public Resizable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Raised for an unchanged scale too, but not for 0, which SetFactor drops.
  Engine::Event<Scaleable&> OnDidScale;

  float GetScale() const { return GetFactor(); }
  void SetScale(float scale) { SetFactor(scale); }
  float GetScaleDistance() const { return GetDistance(); }
  void SetScaleDistance(float distance) { SetDistance(distance); }

 private:
  void Show(float factor) override;
};

}  // namespace KippoPlayset::Core
