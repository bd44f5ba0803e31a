#pragma once

#include <vector>

#include "engine/core/Math.h"
#include "layout/LayoutComponent.h"

namespace KippoLayout {

enum class ScaleDevice { Unknown = 0, Phone = 1, Tablet = 2 };

// Gives its object another size on phones than on tablets, and has it aligned anew: a button that suits a
// tablet is too small for a finger on a phone.
class Scale final : public LayoutComponent {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Apply() override;

  // The class of this device, and its size in landscape.
  static ScaleDevice GetDevice();
  static Engine::Vector2 GetDeviceSizeInInches();
  // The largest phone.
  static Engine::Vector2 GetPhoneSizeInInches() { return Engine::Vector2(1980, 1080) / 401; }

  // That of this device.
  float GetFactor() const;
  // The object is half as large while a phone is held upright.
  bool GetHalfScaleInPhonePortrait() const { return m_HalfScaleInPhonePortrait; }

 private:
  // One for each ScaleDevice. Any other number of them stands for 1.
  std::vector<float> m_Factors{1, 1, 1};
  bool m_HalfScaleInPhonePortrait = false;
};

}  // namespace KippoLayout
