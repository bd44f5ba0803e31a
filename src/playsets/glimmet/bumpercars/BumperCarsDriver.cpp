/*
 * Runs two cars as one ride. Each step looks for an overlap, hands each car its share as a push,
 * lets both move, and then parts them at once if both are held. Contact is remembered between
 * steps, so one touch makes one bump, whose strength is the speed between the cars. Riders coming
 * and going switch both engines, and the sirens need running engines.
 */
#include "playsets/glimmet/bumpercars/BumperCarsDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/sockets/Socket.h"
#include "playset/core/spots/SpotManager.h"
#include "playsets/glimmet/riding/Riders.h"

using namespace Engine;
using namespace KippoPlayset::Sockets;

namespace Glimmet::Spots::BumperCars {

void BumperCarsDriver::Declare(ClassBuilder& c) {
  c.Field("LeftBumperCar", &BumperCarsDriver::m_LeftBumperCar);
  c.Field("RightBumperCar", &BumperCarsDriver::m_RightBumperCar);
  c.Field("CollisionDistance", &BumperCarsDriver::m_CollisionDistance);
  c.Field("FaceReactionProbability", &BumperCarsDriver::m_FaceReactionProbability);
  c.Field("Sirens", &BumperCarsDriver::m_Sirens);
  c.Field("SirenDuration", &BumperCarsDriver::m_SirenDuration);
  c.Field("LowBumpAudio", &BumperCarsDriver::m_LowBumpAudio);
  c.Field("LowVelocityThreshold", &BumperCarsDriver::m_LowVelocityThreshold);
  c.Field("MediumBumpAudio", &BumperCarsDriver::m_MediumBumpAudio);
  c.Field("MediumVelocityThreshold", &BumperCarsDriver::m_MediumVelocityThreshold);
  c.Field("HighBumpAudio", &BumperCarsDriver::m_HighBumpAudio);
}

void BumperCarsDriver::OnEnable() {
  if (!m_LeftBumperCar || !m_RightBumperCar) return;
  RegisterWith(KippoPlayset::Spots::SpotManager::GetInstance());
  for (Socket* seat : {m_LeftBumperCar->GetSocket(), m_RightBumperCar->GetSocket()}) {
    Subscribe<&Socket::OnDidAttach, &BumperCarsDriver::UpdateEngines>(seat);
    Subscribe<&Socket::OnDidDetach, &BumperCarsDriver::UpdateEngines>(seat);
  }
  // A rider may already be seated, and no event would tell of that.
  UpdateEngines();
  // Switching the object off has ended the task that would hide them.
  ShowSirens(false);
}

void BumperCarsDriver::UpdateEngines() {
  auto isTaken = [](const Socket* seat) { return seat && !seat->IsEmpty(); };
  bool isRidden = isTaken(m_LeftBumperCar->GetSocket()) || isTaken(m_RightBumperCar->GetSocket());
  // Only a change reaches the cars; a second rider, or the first of two to leave, alters nothing.
  if (std::exchange(m_IsEngineEnabled, isRidden) == isRidden) return;
  for (BumperCar* car : {m_LeftBumperCar.Get(), m_RightBumperCar.Get()})
    isRidden ? car->EnableEngine() : car->DisableEngine();
}

void BumperCarsDriver::UpdateDriver() {
  // The pushes must be set before the cars move, since UpdateCar uses them up in this same step.
  CheckCollision();
  m_LeftBumperCar->UpdateCar();
  m_RightBumperCar->UpdateCar();
  if (m_LeftBumperCar->IsGrabbed() && m_RightBumperCar->IsGrabbed()) HoldApart();
}

float BumperCarsDriver::GetOverlap() const {
  return m_CollisionDistance - std::abs(m_RightBumperCar->GetPosition().X - m_LeftBumperCar->GetPosition().X);
}

void BumperCarsDriver::Touch(float overlap) {
  // Hysteresis: cars that rest against each other have not parted.
  constexpr float Clearance = 0.01f;
  // Once the cars touch, an overlap of -0.005 still counts as contact; -0.02 ends it, and a new
  // one then needs at least 0.
  bool wasColliding = std::exchange(m_IsColliding, overlap >= (m_IsColliding ? -Clearance : 0));
  if (m_IsColliding && !wasColliding) Bump();
}

void BumperCarsDriver::CheckCollision() {
  const float overlap = GetOverlap();
  // It is told of gaps too, or a contact would never end.
  Touch(overlap);
  // What rounding leaves between cars that were held apart would stop them for a step.
  constexpr float Rounding = 1e-4f;
  if (overlap <= Rounding) return;
  // A car that is held alone does not give way.
  BumperCar &left = *m_LeftBumperCar, &right = *m_RightBumperCar;
  // An overlap of 0.2 sends two free cars, or two held ones, 0.1 each way; if only the left is
  // held, the right takes all 0.2.
  float leftShare = left.IsGrabbed() == right.IsGrabbed() ? 0.5f : left.IsGrabbed() ? 0 : 1;
  left.TriggerCollision(-overlap * leftShare);
  right.TriggerCollision(overlap * (1 - leftShare));
}

void BumperCarsDriver::HoldApart() {
  const float overlap = GetOverlap();
  if (overlap <= 0) return;
  // This comes before the shifts because they change the speeds by which Bump judges.
  Touch(overlap);
  m_LeftBumperCar->Shift(-overlap / 2);
  m_RightBumperCar->Shift(overlap / 2);
}

void BumperCarsDriver::Bump() {
  // Speeds of 0.3 and -0.2 make a bump of 0.5, but a car at 0.3 that catches one at 0.2 bumps with
  // only 0.1.
  float speed = std::abs(m_LeftBumperCar->GetVelocity() - m_RightBumperCar->GetVelocity());
  bool isLow = speed < m_LowVelocityThreshold, isHigh = !isLow && speed >= m_MediumVelocityThreshold;
  KippoPlayset::Audio::AudioUtil::PlayAudio((isLow    ? m_LowBumpAudio
                                             : isHigh ? m_HighBumpAudio
                                                      : m_MediumBumpAudio)
                                                .Get());
  if (isLow) return;
  Riders::TriggerFaceReactions(m_LeftBumperCar->GetSocket(), m_FaceReactionProbability);
  Riders::TriggerFaceReactions(m_RightBumperCar->GetSocket(), m_FaceReactionProbability);
  if (!isHigh || !m_IsEngineEnabled) return;
  // An earlier siren task would otherwise switch the sirens off in the middle of the new run.
  StopAllTasks();
  StartTask(RunSirens());
  m_LeftBumperCar->TriggerBolt();
  m_RightBumperCar->TriggerBolt();
}

FrameTask BumperCarsDriver::RunSirens() {
  ShowSirens(true);
  co_await Seconds(m_SirenDuration);
  ShowSirens(false);
}

void BumperCarsDriver::ShowSirens(bool isOn) const {
  for (const Ref<SceneObject>& siren : m_Sirens) siren->SetActive(isOn);
}

}  // namespace Glimmet::Spots::BumperCars

ENGINE_CLASS(Glimmet::Spots::BumperCars::BumperCarsDriver)
