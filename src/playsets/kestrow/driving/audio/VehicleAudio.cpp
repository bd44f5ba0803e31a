/*
 * Mixes the sounds of one vehicle anew in each frame. OnEnable connects the channels and
 * subscribes to the tap on the body, the motor's state and the wheels' collisions, whose handlers
 * start one-off sounds. OnFrame reads one Throttle from the motor, the dragging finger and the
 * speed, and the update methods turn it into pitches and volumes that approach their targets
 * through Smooth. Without a vehicle above it, the channels are connected but nothing is subscribed
 * or updated.
 */
#include "playsets/kestrow/driving/audio/VehicleAudio.h"

#include <cmath>

#include "engine/core/Fields.h"
#include "playsets/kestrow/driving/vehicle/DrivingUtil.h"
#include "playsets/kestrow/driving/vehicle/VehicleController.h"

using namespace Engine;

namespace Kestrow::Driving {
namespace {

// Seconds that a sound has to itself before the next of its kind may start.
constexpr float DebounceTime = 0.2f, DragRevDebounceTime = 0.5f;
// A volume that shrinks by a share in each frame creeps towards 0 without a clear end, so below
// this a source is stopped.
constexpr float Inaudible = 0.001f;
constexpr float LowestRevPitch = 0.8f, CoastingPitch = 0.4f;

}  // namespace

void VehicleAudio::Declare(ClassBuilder& c) { c.Field("Gain", &VehicleAudio::m_Gain); }

void VehicleAudio::OnEnable() {
  m_IsInitialized = false;
  for (VehicleAudioChannel* channel : GetChannels()) channel->Connect(GetSceneObject(), m_Gain);
  if (!m_Vehicle) return;
  Subscribe<&VehicleBody::OnVehicleBodyTapped, &VehicleAudio::HonkHorn>(&m_Vehicle->GetBody());
  Subscribe<&VehicleMotor::OnVehicleMotorStateDidChange, &VehicleAudio::OnVehicleMotorStateDidChange>(
      &m_Vehicle->GetMotor());
  for (VehicleWheel& wheel : m_Vehicle->GetWheels())
    Subscribe<&VehicleWheel::OnVehicleWheelCollisionEnter, &VehicleAudio::OnVehicleWheelCollisionEnter>(
        &wheel);
}

void VehicleAudio::OnDisable() {
  for (VehicleAudioChannel* channel : GetChannels()) channel->Stop();
}

void VehicleAudio::HonkHorn() {
  if (m_Horn.GetTimeSinceLastPlayed() <= DebounceTime) return;
  m_Horn.PlayOnce();
  if (m_Vehicle) m_Vehicle->GetSquish().Trigger();
}

void VehicleAudio::OnVehicleMotorStateDidChange(VehicleMotor&, VehicleMotorState oldState,
                                                VehicleMotorState newState) {
  // A motor that goes from Off straight to Gas gets the rev without the start sound.
  if (oldState == VehicleMotorState::Off && newState == VehicleMotorState::Neutral) m_Start.PlayOnce();
  if (newState == VehicleMotorState::Gas && m_Rev.GetTimeSinceLastPlayed() > DebounceTime)
    m_Rev.PlayOnce(VehicleAudioRevType::Motor);
}

void VehicleAudio::OnVehicleWheelCollisionEnter(VehicleWheel&, const Collision& collision) {
  // An impact of 0.1 or less is silent, and 20.1 or more is full. At 4.1 the volume is 4 / 20 =
  // 0.2 of the gain.
  const float volume = Clamp01((GetImpactSpeed(collision) - 0.1f) / 20) * m_Land.GetGain();
  if (volume <= 0 || m_Land.GetTimeSinceLastPlayed() <= DebounceTime) return;
  if (AudioSource* source = m_Land.PlayOnce()) source->SetVolume(volume);
}

void VehicleAudio::StopAllSources() {
  for (VehicleAudioChannel* channel : GetChannels()) channel->Stop();
}

void VehicleAudio::OnFrame() {
  if (!m_Vehicle) return;
  if (!m_IsInitialized) {
    m_Idle.KeepPlaying(true);
    m_Running.KeepPlaying(true);
  }
  const Throttle throttle = ReadThrottle();
  UpdateBrake();
  // Comes before UpdateRev, so that a rev set off by a shove can get its pitch and volume in the
  // same frame.
  UpdateDrag();
  FavourNewest(m_Horn, m_Horn.GetGain());
  UpdateRev(throttle);
  UpdateIdle(throttle);
  UpdateRunning(throttle);
  m_IsInitialized = true;
}

VehicleAudio::Throttle VehicleAudio::ReadThrottle() const {
  const VehicleMotor& motor = m_Vehicle->GetMotor();
  const KippoTouch::Touch* dragging = m_Vehicle->GetRigidbodyDrag().GetTouch();
  const float input = dragging ? VehicleMotor::GetInput(dragging) : motor.GetInput();
  const float speed01 = Clamp01(m_Vehicle->GetRigidbody().GetVelocity().Length());
  // With input from 0 to 1 the pitch runs from 0.8 to 1.2: full input at a Speed01 of 0.5 gives
  // 0.8 + 0.4 * 1.5 / 2 = 1.1.
  return {.Input = std::abs(input),
          .Area = m_Vehicle->GetDrivableAreaMultiplier(input),
          .Speed01 = speed01,
          .RevPitch = LowestRevPitch + 0.4f * (std::abs(input) + speed01) / 2,
          .IsRevving = motor.GetState() == VehicleMotorState::Gas ||
                       (dragging && m_Vehicle->AnyWheelIsCollidingWithRoad())};
}

// Exponential smoothing, by a fixed share in each frame.
float VehicleAudio::Smooth(float value, float target, float rising, float falling) const {
  // From 0 towards 1 with a share of 0.1, the frames give 0.1, 0.19 and 0.271.
  return m_IsInitialized ? Lerp(value, target, target >= value ? rising : falling) : target;
}

// The newest voice may only swell, and the older ones make room for it.
void VehicleAudio::FavourNewest(VehicleAudioChannel& channel, float volume) const {
  const auto voices = channel.GetVoices();
  if (voices.empty()) return;
  AudioSource& newest = *voices.front().Source;
  newest.SetVolume(Smooth(newest.GetVolume(), std::max(newest.GetVolume(), volume)));
  for (const auto& voice : voices.subspan(1)) {
    if (!voice.Source->IsPlaying()) continue;
    // Loses a tenth per frame: from a volume of 1 it takes 66 frames to fall below 0.001 and be
    // stopped.
    voice.Source->SetVolume(Lerp(voice.Source->GetVolume(), 0, 0.1f));
    if (voice.Source->GetVolume() < Inaudible) voice.Source->Stop();
  }
}

void VehicleAudio::UpdateBrake() {
  float slip = 0;
  for (const VehicleWheel& wheel : m_Vehicle->GetWheels())
    if (wheel.CanDecelerate() && wheel.ShouldDecelerate() && wheel.RecentlyCollidedWithRoad())
      slip = std::max(slip, std::abs(wheel.GetSlipRatioDecel()));
  // With no wheel slipping the sound is not asked for again; what still plays sinks by a fifth per
  // frame until it is stopped.
  if (slip > 0) m_Brake.KeepPlaying(false);

  AudioSource* source = m_Brake.FindAnySource();
  if (!source) return;
  source->SetVolume(Smooth(source->GetVolume(), slip * m_Brake.GetGain(), 0.1f, 0.2f));
  if (source->GetVolume() < Inaudible) source->Stop();
}

// A quick shove in the direction in which the vehicle moves revs it up, like a toy car.
void VehicleAudio::UpdateDrag() {
  Physics::RigidbodyDrag2D& drag = m_Vehicle->GetRigidbodyDrag();
  const KippoTouch::Touch* touch = drag.GetTouch();
  if (!touch) return;
  const Vector3 shove =
      drag.ScreenToWorld(touch->GetPosition()) - drag.ScreenToWorld(touch->GetPreviousPosition());
  // Compares signs: with a speed of -3 a shove of -0.5 matches, while one of 0.5 does not. At a
  // speed of 0 a sideways shove does not count.
  const bool isAlong = (shove.X <=> 0.0f) == (m_Vehicle->GetSpeed() <=> 0.0f);
  if (shove.Length() > 0.3f && isAlong && m_Rev.GetTimeSinceLastPlayed() > DragRevDebounceTime)
    m_Rev.PlayOnce(VehicleAudioRevType::Drag);
}

void VehicleAudio::UpdateRev(const Throttle& throttle) {
  bool isRevving = throttle.IsRevving;
  for (const auto& voice : m_Rev.GetVoices()) {
    // A rev begun by a shove follows the throttle even when the motor is not at Gas. The flag
    // stays set for the voices after it.
    isRevving = isRevving || voice.RevType == VehicleAudioRevType::Drag;
    voice.Source->SetPitch(Smooth(voice.Source->GetPitch(), isRevving ? throttle.RevPitch : LowestRevPitch));
  }
  FavourNewest(m_Rev, throttle.Input * throttle.Area * m_Rev.GetGain());
}

void VehicleAudio::UpdateIdle(const Throttle& throttle) {
  AudioSource* source = m_Idle.FindAnySource();
  if (!source) return;
  const VehicleMotorState state = m_Vehicle->GetMotor().GetState();
  // On open road an Area of 1 silences the idle under Gas; at the road's end Area falls to 0 and
  // the idle is back in full.
  const float share = state == VehicleMotorState::Off   ? 0
                      : state == VehicleMotorState::Gas ? 1 - throttle.Area
                                                        : 1;
  const float volume = Lerp(1, 0.8f, throttle.Speed01) * share * m_Idle.GetGain();
  source->SetVolume(Smooth(source->GetVolume(), volume, 0.2f, 0.2f));
}

void VehicleAudio::UpdateRunning(const Throttle& throttle) {
  AudioSource* source = m_Running.FindAnySource();
  if (!source) return;
  // Ducking: the loop comes in under the tail of a rev or a start.
  const float ducking = std::min(m_Rev.GetFxMultiplier(0, 0.5f), m_Start.GetFxMultiplier(0.3f, 0.7f));
  const float volume = throttle.Input * throttle.Area * ducking * m_Running.GetGain();
  source->SetPitch(Smooth(source->GetPitch(), throttle.IsRevving ? throttle.RevPitch : CoastingPitch));
  // When the engine stops revving, the loop fades out by a twentieth per frame, while its pitch
  // sinks towards 0.4.
  source->SetVolume(Smooth(source->GetVolume(), throttle.IsRevving ? volume : 0));
}

}  // namespace Kestrow::Driving

ENGINE_CLASS(Kestrow::Driving::VehicleAudio)
