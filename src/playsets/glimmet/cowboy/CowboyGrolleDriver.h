#pragma once

#include "playset/core/spots/ISpotDriver.h"
#include "playsets/glimmet/audio/RideAudio.h"
#include "playsets/glimmet/cowboy/Pump.h"
#include "playsets/glimmet/cowboy/RotatingLimb.h"

namespace Glimmet::Spots::CowboyGrolle {

// A figure that is pumped up: each stroke adds to a speed, which leaks away again. The more it has, the
// wilder its limbs swing and the louder its tune plays.
class CowboyGrolleDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  float GetSpeed() const { return m_Speed; }

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void OnWillPump(float way) { m_Speed += m_PumpStrength * way; }

  // The share of the speed that goes in each step, and what it gains for each unit that the handle goes down.
  float m_SpeedDamping = 0, m_PumpStrength = 0;
  Engine::InChildren<Pump> m_Pump{this};
  Engine::AllInChildren<RotatingLimb> m_RotatingArms{this};
  Engine::OnSelf<CowboyGrolleAudio> m_Audio{this};
  float m_Speed = 0;
};

}  // namespace Glimmet::Spots::CowboyGrolle
