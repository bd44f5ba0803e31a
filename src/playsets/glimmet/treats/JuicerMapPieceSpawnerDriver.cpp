/*
 * Runs a machine through waiting, swallowing, juicing and dispensing. UpdateDriver picks the
 * stage: m_Food set means juicing, m_IsSwallowing means the food is being taken in, and otherwise
 * a piece waits out m_StartDelay from m_TimeAttached. OnSwallowed sets m_Food and starts the wait
 * that DispensePiece ends. The springs and the suspension are stepped at every update, whatever
 * the stage.
 */
#include "playsets/glimmet/treats/JuicerMapPieceSpawnerDriver.h"

#include "engine/core/Fields.h"
#include "engine/frame/Clock.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/inventory/PieceManager.h"

using namespace Engine;
using namespace KippoPlayset;

namespace Glimmet::Spots::FrozenTreatMachine {

static Color GetJuiceColor(const Eating::IEdible& food) {
  return food.GetEdibleColors().empty() ? Color() : food.GetEdibleColors().front();
}

void JuicerMapPieceSpawnerDriver::Declare(ClassBuilder& c) {
  SwallowingSlot::Declare(c);
  c.Field("StartDelay", &JuicerMapPieceSpawnerDriver::m_StartDelay);
  c.Field("DispenseDelay", &JuicerMapPieceSpawnerDriver::m_DispenseDelay);
  c.Field("OutputSocket", &JuicerMapPieceSpawnerDriver::m_OutputSocket);
  c.Field("OutputRecoil", &JuicerMapPieceSpawnerDriver::m_OutputRecoil);
  c.Field("InputAudio", &JuicerMapPieceSpawnerDriver::m_InputAudio);
  c.Field("OutputAudio", &JuicerMapPieceSpawnerDriver::m_OutputAudio);
  c.Field("InputParticles", &JuicerMapPieceSpawnerDriver::m_InputParticles);
  c.Field("OutputParticles", &JuicerMapPieceSpawnerDriver::m_OutputParticles);
  c.Field("JuicerLightsDriver", &JuicerMapPieceSpawnerDriver::m_JuicerLightsDriver);
  c.Field("OutputSpring", &JuicerMapPieceSpawnerDriver::m_OutputSpring);
  c.Field("Spawner", &JuicerMapPieceSpawnerDriver::m_Spawner);
}

void JuicerMapPieceSpawnerDriver::OnEnable() {
  SwallowingSlot::OnEnable();
  // Taking the treat out restarts the delay, so food that has long been lying in the slot still
  // waits its 0.3 seconds, or whatever is set.
  Subscribe<&Socket::OnDidDetach, &JuicerMapPieceSpawnerDriver::RestartDelay>(m_OutputSocket);
  m_JuicerLightsDriver->SetJuiceTime(m_DispenseDelay);
}

void JuicerMapPieceSpawnerDriver::RestartDelay() { m_TimeAttached = Engine::Time::GetPhysicsTime(); }

void JuicerMapPieceSpawnerDriver::OnAttach(Socket& socket, ISocketable& piece) {
  SwallowingSlot::OnAttach(socket, piece);
  RestartDelay();
}

void JuicerMapPieceSpawnerDriver::OnDetach(Socket& socket, ISocketable& piece) {
  SwallowingSlot::OnDetach(socket, piece);
  // Left set, this would let the next food skip the start delay, as its branch in UpdateDriver
  // comes before that test.
  m_IsSwallowing = false;
}

void JuicerMapPieceSpawnerDriver::OnForceAt(Vector2 force, Vector2 position) {
  SwallowingSlot::OnForceAt(force, position);
  m_Mover->ApplyForce(force);
  m_Suspension->ApplyForce(force);
}

void JuicerMapPieceSpawnerDriver::UpdateDriver() {
  if (m_IsSwallowing) UpdateTimer();
  m_OutputSpring->UpdateSpring();
  m_Suspension->ApplyLoad(GetSnappingForce());
  m_Suspension->UpdateSuspension();
  UpdatePlatform();
  // This stands before the early return, so the lamps go on while a full output or a held piece
  // holds up the rest.
  if (m_Food) m_JuicerLightsDriver->UpdateLights(GetJuiceColor(*m_Food));

  if (!m_OutputSocket || !m_OutputSocket->IsEmpty() ||
      Core::GrabbableUtil::IsGrabbed(GetSocket().GetFirstContent()))
    return;
  float now = Engine::Time::GetPhysicsTime();
  // Juicing is tested first, so a second food in the slot has to wait until the first one is done.
  if (m_Food) {
    if (now - m_TimeStarted > m_DispenseDelay) DispensePiece();
  } else if (m_IsSwallowing) {
    SwallowIfDue();
  } else if (GetPiece() && now - m_TimeAttached >= m_StartDelay) {
    m_IsSwallowing = true;
    RewindTimer();
  }
}

void JuicerMapPieceSpawnerDriver::OnSwallowed(IPiece& food) {
  m_Food = &food;
  m_TimeStarted = Engine::Time::GetPhysicsTime();
  KippoPlayset::Audio::AudioUtil::PlayAudio(m_InputAudio.Get());
  if (!m_InputParticles) return;
  // The colour is set before Play, so that the first particles already have it.
  if (ParticleEmitter* juice = m_InputParticles->GetParticleSystem())
    juice->GetBirth().Color = GetJuiceColor(food);
  m_InputParticles->Play();
}

void JuicerMapPieceSpawnerDriver::DispensePiece() {
  IPiece* treat = m_Spawner->Spawn(*m_Food);
  if (!treat)
    treat = Ask<&Pieces::PieceManager::GetPiece>(Pieces::PieceManager::GetInstance(), m_Food->GetSKU());
  m_JuicerLightsDriver->ResetLights();
  // Both lookups above need m_Food, so it is cleared only now. It is cleared without a treat too,
  // or the machine would try again at every step.
  m_Food = nullptr;
  if (!treat) return;

  // The spring stands at 1 while the treat is attached and restarts from 0 only afterwards, so the
  // growth begins with the treat in place.
  m_OutputSpring->RestartAt(1);
  treat->GetMoveable()->SetPosition(GetSocket().GetPosition() - Vector2(0, 1));
  m_OutputSocket->Attach(treat);
  m_OutputSpring->RestartAt(0);
  if (m_OutputParticles) m_OutputParticles->Play();
  // The push goes the way the machine already rolls: at a velocity of -3, a recoil of 2 gives -2.
  m_Mover->ApplyForce({Sign(m_Mover->GetVelocity().X) * m_OutputRecoil, 0});
  m_Suspension->ApplyForce({0, m_OutputRecoil});
  KippoPlayset::Audio::AudioUtil::PlayAudio(m_OutputAudio.Get());
}

}  // namespace Glimmet::Spots::FrozenTreatMachine

ENGINE_CLASS(Glimmet::Spots::FrozenTreatMachine::JuicerMapPieceSpawnerDriver)
