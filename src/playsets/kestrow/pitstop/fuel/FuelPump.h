#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Engine {
class Text;
}

namespace Kestrow::PitStop::Fuel {

// Says how much a tank takes and how fast, and shows the count. The hose and the nozzles lie below it.
class FuelPump final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  float GetFillAmount() const { return static_cast<float>(m_FillAmount); }
  // In a second.
  float GetFuelRate() const { return m_FuelRate; }
  // Rounded, padded with zeros, and no more than the digits can show.
  void SetReadout(float amount);

  void OnEnable() override;

 private:
  // From left to right, each with a text on it or below it.
  std::vector<Engine::Ref<Engine::SceneObject>> m_Digits;
  int m_FillAmount = 100;
  float m_FuelRate = 20;
  std::vector<Engine::Ref<Engine::Text>> m_DigitTexts;
};

}  // namespace Kestrow::PitStop::Fuel
