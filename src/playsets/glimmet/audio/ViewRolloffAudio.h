#pragma once

#include "audio/AudioPlayerRef.h"
#include "engine/core/Curve.h"
#include "engine/drawing/Camera.h"

namespace Glimmet::Audio {

// Base of the sounds that fall off with their object's distance from the middle of the view.
class ViewRolloffAudio : public Engine::Component {
 public:
  // Camera and DistanceRolloffCurve.
  static void Declare(Engine::ClassBuilder& c);
  // From 0 to 1.
  float GetRolloffVolume() const;

 private:
  // The main camera unless the scene names one.
  Engine::Ref<Engine::Camera> m_Camera;
  // 0 is the middle of the view, and 1 is one unit beyond its edge.
  Engine::Curve m_DistanceRolloffCurve = Engine::Curve::EaseInOut(0.3f, 1, 1.4f, 0);
};

// The one player of a component, made on first use (lazy) and played again from then on. Its sound ends with
// the component, also where the player has left the scene for the AudioManager.
class KeptPlayer {
 public:
  KeptPlayer() = default;
  KeptPlayer(const KeptPlayer&) = delete;

  // From the beginning, at that volume. An audio object that cannot be played leaves it silent.
  void Play(Engine::SceneObject* audio, float volume);
  // Null while nothing plays.
  KippoAudio::AudioPlayer* GetPlaying() const;
  // Call it in OnDestroy.
  void Release();

 private:
  KippoAudio::AudioPlayerRef m_Player;
};

}  // namespace Glimmet::Audio
