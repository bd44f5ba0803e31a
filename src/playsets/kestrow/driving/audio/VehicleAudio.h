#pragma once

#include <array>

#include "engine/physics/Collision.h"
#include "engine/scene/Lookup.h"
#include "playsets/kestrow/driving/audio/VehicleAudioChannel.h"
#include "playsets/kestrow/driving/vehicle/VehicleMotor.h"

namespace Kestrow::Driving {

class VehicleController;
class VehicleWheel;

// The sounds of the vehicle above it. Two engine loops follow the motor, the finger and the speed; the engine
// starts and revs, tyres squeal, wheels land, and a tap honks. Each sound is a child with a
// VehicleAudioClipSet, and may be left out: see templates/kestrow/vehicles/extras/audio.yaml.
class VehicleAudio final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Also squashes the vehicle. Debounced: nothing happens while the last honk has only just begun.
  void HonkHorn();
  // At once. The engine's loops come back with the next frame, unless this is switched off.
  void StopAllSources();

  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;

 private:
  // What the engine is asked for in this frame.
  struct Throttle {
    // Both from 0 to 1. The area falls to 0 where the input pushes against an end of the road.
    float Input, Area;
    float Speed01, RevPitch;
    bool IsRevving;
  };

  std::array<VehicleAudioChannel*, 7> GetChannels() {
    return {&m_Idle, &m_Running, &m_Start, &m_Rev, &m_Brake, &m_Land, &m_Horn};
  }
  void OnVehicleMotorStateDidChange(VehicleMotor&, VehicleMotorState oldState, VehicleMotorState newState);
  void OnVehicleWheelCollisionEnter(VehicleWheel&, const Engine::Collision& collision);

  Throttle ReadThrottle() const;
  float Smooth(float value, float target, float rising = 0.1f, float falling = 0.05f) const;
  void FavourNewest(VehicleAudioChannel& channel, float volume) const;
  void UpdateBrake();
  void UpdateDrag();
  void UpdateRev(const Throttle& throttle);
  void UpdateIdle(const Throttle& throttle);
  void UpdateRunning(const Throttle& throttle);

  Engine::InParents<VehicleController> m_Vehicle{this};
  float m_Gain = 1;
  VehicleAudioChannel m_Idle{"EngineIdle"}, m_Running{"EngineRunning"}, m_Start{"EngineStart"},
      m_Rev{"EngineRev"}, m_Brake{"Brake"}, m_Land{"Land"}, m_Horn{"Horn"};
  // Until its first frame is over, volumes and pitches jump to their targets.
  bool m_IsInitialized = false;
};

}  // namespace Kestrow::Driving
