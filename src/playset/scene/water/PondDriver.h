#pragma once

#include "playset/scene/water/FloatDriver.h"
#include "playset/scene/water/PondWave.h"

namespace KippoPlayset::Spots::Water {

// Base of the ponds: where its water is, and the step of its sockets and its waves.
class PondDriverBase : public WaterDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // The first on its object or below; may be null.
  FloatDriver* GetSocketDriver() const { return m_SocketDriver.Get(); }
  // Between the bounds.
  bool HasWaterAt(float x) const;
  // In the scene.
  float GetWaterLine() const;
  // Between the bounds, and on the water line or anywhere below it.
  bool IsInWater(const Core::Moveable& moveable) const;
  void UpdateDriver() override;

 private:
  // Counted from its own place.
  float m_LeftBound = 0, m_RightBound = 0, m_WaterHeight = 0;
  Engine::InChildren<FloatDriver> m_SocketDriver{this};
};

class PondDriver final : public PondDriverBase {};

}  // namespace KippoPlayset::Spots::Water
