#pragma once

#include "playset/core/motion/Dropper.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playsets/vimmel/escalator/EscalatorBelt.h"
#include "playsets/vimmel/escalator/IEscalatorPieceEjectionInfo.h"
#include "playsets/vimmel/escalator/Slider.h"

namespace Vimmel::Spots {

// The step of an escalator, whose slider and belt lie below it. The slider sets the speed: backwards on its
// left, forwards on its right, and none in its middle.
class EscalatorDriver final : public Engine::Component,
                              public virtual KippoPlayset::Spots::ISpotDriver,
                              public virtual IEscalatorPieceEjectionInfo {
 public:
  static void Declare(Engine::ClassBuilder& c);

  KippoPlayset::Sockets::Socket* GetEjectionDestination() const override {
    return m_EjectionDestination.Get();
  }
  float GetEjectionForce() const override { return m_EjectionForce; }
  float GetEjectionForceRandomness() const override { return m_EjectionForceRandomness; }

  void OnEnable() override;
  void UpdateDriver() override;

 private:
  void UpdateBelt();
  void UpdateEjectedPiece(KippoPlayset::Sockets::ISocketable& piece);

  Engine::InChildren<Controls::Slider> m_Slider{this};
  float m_SliderSnapDistance = 0;
  // In units per step, at either end of the slider.
  float m_BeltSpeedRange = 0;
  // If set, its end point is given the slider's value as its speed, for a ControlledAudio to read.
  Engine::Ref<KippoPlayset::Core::Rotatable> m_RotatableForAudio;
  // Riders rise in the first, which nothing else may drive, and then fall in the scene's falling socket.
  Engine::Ref<KippoPlayset::Sockets::Socket> m_EjectionDestination, m_AirSocket;
  float m_EjectionForce = 0, m_EjectionForceRandomness = 0;
  Engine::InScenes<KippoPlayset::Core::Dropper> m_Dropper{this};
  Engine::InChildren<EscalatorBelt> m_Belt{this};
};

}  // namespace Vimmel::Spots
