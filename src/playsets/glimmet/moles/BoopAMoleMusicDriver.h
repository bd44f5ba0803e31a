#pragma once

#include "playsets/glimmet/audio/AudioArming.h"
#include "playsets/glimmet/audio/ViewRolloffAudio.h"

namespace Glimmet::Spots::BoopAMole {

// The moles' music, a loop that is heard near the game, and is higher and faster after each win.
class BoopAMoleMusicDriver final : public Audio::ViewRolloffAudio {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void Win();
  // Back to the pitch and volume that it begins with.
  void Reset();
  void OnEnable() override { m_Arming.Start(*this); }
  void OnFrame() override;
  void OnDestroy() override { m_Player.Release(); }

 private:
  Engine::Ref<Engine::SceneObject> m_Audio;
  // Far off and in the middle of the view; at first and at most.
  Engine::Vector2 m_VolumeRange{0, 1}, m_PitchRange{1, 1};
  // The first lasts for a frame.
  float m_VolumeIncreaseOnWin = 0, m_PitchIncreaseOnWin = 0;

  Audio::AudioArming m_Arming;
  Audio::KeptPlayer m_Player;
};

}  // namespace Glimmet::Spots::BoopAMole
