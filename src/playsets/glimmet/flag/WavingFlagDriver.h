#pragma once

#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/common/SlidingPanel.h"
#include "playsets/glimmet/flag/WavingFlag.h"

namespace Glimmet::Spots::Flag {

// Steps the flags below it. They go over from the lowered settings to the raised ones as a panel slides from
// its stop A to B; without a panel they are raised.
class WavingFlagDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void FollowPanel();

  Engine::InChildren<KippoPlayset::Spots::Common::SlidingPanel> m_SlidingPanel{this};
  FlagSettings m_RaisedSettings, m_LoweredSettings;
  Engine::AllInChildren<WavingFlag> m_Waves{this};
};

}  // namespace Glimmet::Spots::Flag
