#pragma once

#include "playset/core/motion/Moveable.h"
#include "playset/scene/toggles/Toggle.h"
#include "playsets/glimmet/audio/OneShotAudio.h"
#include "playsets/glimmet/effects/BlockablePassiveTouchSensor.h"

namespace Glimmet::Spots::BoopAMole {

// One mole of a BoopAMoleDriver, which moves it.
class Mole final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // A finger has touched it, for the first time since IsBooped was cleared.
  Engine::Event<Mole&> OnBoop;
  bool IsBooped = false, IsMovingUp = false;

  float GetLocalHeight() const { return m_Moveable->GetLocalPosition().Y; }
  void SetLocalHeight(float height) {
    m_Moveable->SetLocalPosition({m_Moveable->GetLocalPosition().X, height});
  }
  // Gives it its next look.
  void SwitchMole();
  void PlayAudio(bool isMovingUp);

  void OnEnable() override;

 private:
  void OnTrigger();

  Engine::Ref<Audio::OneShotAudio> m_PopUpAudio, m_BackDownAudio;
  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Moveable{this};
  Engine::InChildren<Effects::BlockablePassiveTouchSensor> m_PassiveTouchSensor{this};
  Engine::InChildren<KippoPlayset::Toggles::Toggle> m_Toggle{this};
};

}  // namespace Glimmet::Spots::BoopAMole
