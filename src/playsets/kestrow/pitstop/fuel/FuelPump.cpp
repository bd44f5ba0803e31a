/*
 * Turns an amount of fuel into a row of digits. OnEnable collects the texts from left to right,
 * and SetReadout then fills them from the right, so there is nothing to write to before the pump
 * has been enabled.
 */
#include "playsets/kestrow/pitstop/fuel/FuelPump.h"

#include "engine/core/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Text.h"

using namespace Engine;

namespace Kestrow::PitStop::Fuel {

void FuelPump::Declare(ClassBuilder& c) {
  c.Field("Digits", &FuelPump::m_Digits);
  c.Field("FillAmount", &FuelPump::m_FillAmount);
  c.Field("FuelRate", &FuelPump::m_FuelRate);
}

void FuelPump::OnEnable() {
  m_DigitTexts.clear();
  for (const Ref<SceneObject>& digit : m_Digits)
    if (auto* text = digit->GetComponentInChildren<Text>()) m_DigitTexts.emplace_back(text);
}

void FuelPump::SetReadout(float amount) {
  // Three texts give at most 999, so 1234 shows as 999 and 41.5 as 042. A digit without a text
  // adds no place.
  const double most = std::pow(10.0, static_cast<double>(m_DigitTexts.size())) - 1;
  // Halves go to the even number.
  long reading = std::lrint(std::clamp<double>(amount, 0, most));
  for (auto digit = m_DigitTexts.rbegin(); digit != m_DigitTexts.rend(); ++digit) {
    (*digit)->SetText(std::string(1, static_cast<char>('0' + reading % 10)));
    reading /= 10;
  }
}

}  // namespace Kestrow::PitStop::Fuel

ENGINE_CLASS(Kestrow::PitStop::Fuel::FuelPump)
