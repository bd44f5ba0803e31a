#pragma once

#include "playset/core/motion/Moveable.h"
#include "playsets/glimmet/audio/ViewRolloffAudio.h"

namespace Glimmet::Audio {

// Base of the loops of rides, whose volume and pitch follow a speed and which fade towards the edge of the
// view. The audio object must loop. It starts in silence when this is enabled, and runs until this is
// destroyed.
class RideLoop : public ViewRolloffAudio {
 public:
  // All but the speed range.
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override { m_Player.Play(m_Audio.Get(), 0); }
  void OnFrame() override;
  void OnDestroy() override { m_Player.Release(); }

 protected:
  virtual float GetSpeed() const = 0;
  // One frame, towards the volume and the pitch of the present speed and place.
  virtual void Adjust(Engine::AudioSource& source, float volume, float pitch) const = 0;

  // The speeds at which the two ranges below begin and end.
  Engine::Vector2 m_SpeedRange{0, 1};
  KeptPlayer m_Player;

 private:
  Engine::Ref<Engine::SceneObject> m_Audio;
  Engine::Vector2 m_VolumeRange{0, 1}, m_PitchRange{1, 1};
};

// Base of those that are told their speed by the ride's driver, and follow it smoothly.
class SmoothedRideLoop : public RideLoop {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void UpdateSpeed(float speed) { m_Speed = speed; }

 protected:
  static void DeclareWith(Engine::ClassBuilder& c, const char* speedRangeName);

 private:
  float GetSpeed() const override { return m_Speed; }
  void Adjust(Engine::AudioSource& source, float volume, float pitch) const override;

  // The share of the gap that closes in each frame.
  float m_VolumeSensitivity = 0.1f, m_PitchSensitivity = 0.1f;
  float m_Speed = 0;
};

// Base of those that follow their speed at once, or else die away, as they do at first.
class GatedRideLoop : public RideLoop {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void EnableVelocityBasedAudio() { m_RollOffAudio = false; }
  void DisableVelocityBasedAudio() { m_RollOffAudio = true; }

 private:
  void Adjust(Engine::AudioSource& source, float volume, float pitch) const override;

  // The share of the volume that goes in each frame.
  float m_VolumeDecreaseSpeed = 0.1f;
  bool m_RollOffAudio = true;
};

}  // namespace Glimmet::Audio

namespace Glimmet::Spots::Carousel {

class CarouselAudio final : public Audio::SmoothedRideLoop {};

}  // namespace Glimmet::Spots::Carousel

namespace Glimmet::Spots::CowboyGrolle {

// Its speed range is called PumpSpeedRange, and it falls silent when it is disabled.
class CowboyGrolleAudio final : public Audio::SmoothedRideLoop {
 public:
  static void Declare(Engine::ClassBuilder& c) { DeclareWith(c, "PumpSpeedRange"); }
  void OnDisable() override;
};

}  // namespace Glimmet::Spots::CowboyGrolle

namespace Glimmet::Spots::TeaCupRide {

class TeaCupRideAudio final : public Audio::SmoothedRideLoop {};

// The sound of one cup, by its sideways speed.
class TeaCupAudio final : public Audio::GatedRideLoop {
 public:
  static void Declare(Engine::ClassBuilder& c);

 private:
  float GetSpeed() const override { return std::abs(m_Movable->GetLocalVelocity().X); }

  Engine::OnSelf<KippoPlayset::Core::Moveable> m_Movable{this};
};

}  // namespace Glimmet::Spots::TeaCupRide
