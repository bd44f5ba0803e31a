#pragma once

#include "engine/drawing/Camera.h"
#include "playset/scene/coins/CashMachineBase.h"

namespace Glimmet::Spots::CashMachine {

// The park's coin bank, which is heard more softly from afar.
class CashMachine final : public KippoPlayset::Spots::Coins::CashMachineBase {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  float GetVolumeFactor() const override;

  float m_AudioScale = 1;
  // See AudioUtil::GetRolloff.
  float m_AudioFalloffDist = 12;
  Engine::Ref<Engine::Camera> m_Camera;
};

}  // namespace Glimmet::Spots::CashMachine
