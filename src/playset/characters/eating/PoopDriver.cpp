/*
 * Turns bites into poops. PoopingEatObserver passes each bite to PoopDriver::OnDidEat, which
 * counts it for the pooper and may get a piece and start a task. After the delay the task drops
 * the piece through AddPoop or stashes it. From then on OnFrame moves the pieces in m_Poops until
 * they are floored and attach to the socket.
 */
#include "playset/characters/eating/PoopDriver.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/inventory/PieceManager.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

namespace KippoPlayset::Pooping {

using Pieces::IPiece;

void PoopDriver::Declare(ClassBuilder& c) {
  c.Field("Audio", &PoopDriver::m_Audio);
  c.Field("Socket", &PoopDriver::m_Socket);
  c.Field("Dropper", &PoopDriver::m_Dropper);
  c.Field("Floorer", &PoopDriver::m_Floorer);
  c.Field("PoopingPieceList", &PoopDriver::m_PoopingPieceList);
  c.Field("PoopSKU", &PoopDriver::m_PoopSKU);
  c.Field("Rarity", &PoopDriver::m_Rarity);
  c.Field("Delay", &PoopDriver::m_Delay);
  c.Field("Force", &PoopDriver::m_Force);
  c.Field("MinAngle", &PoopDriver::m_MinAngle);
  c.Field("MaxAngle", &PoopDriver::m_MaxAngle);
}

// The reference points into a vector that grows for a new pooper, so use it before the next call.
int& PoopDriver::GetBites(IPiece& pooper) {
  for (EatCount& count : m_PooperEatCounts)
    if (count.Pooper == &pooper) return count.Bites;
  return m_PooperEatCounts.emplace_back(EatCount{&pooper}).Bites;
}

// Compares the socket of the root of the stack, so a pooper that rides on another piece counts as
// inside too.
bool PoopDriver::IsInside(IPiece* pooper) const {
  return pooper && m_Socket && m_Socket == pooper->GetSocketable()->GetRoot().GetSocket();
}

void PoopDriver::OnDidEat(Eating::IEater& mouth, Eating::IEdible& edible) {
  auto* component = As<Component>(mouth);
  IPiece* pooper = component ? component->GetComponentInParents<IPiece>() : nullptr;
  auto* manager = Pieces::PieceManager::GetInstance();
  if (!pooper || !manager || !m_PoopingPieceList || !m_PoopingPieceList->Contains(pooper->GetSKU())) return;
  // Counted before the test for the socket: at a rarity of 3, two bites elsewhere and a third in
  // here are enough.
  int bites = ++GetBites(*pooper);
  if (!IsInside(pooper)) return;
  auto* food = As<IPiece>(edible);
  IPiece* poop = m_Spawner && food ? m_Spawner->Spawn(*food) : nullptr;
  // The count goes back to 0 only in AddPoop. If the pooper leaves during the delay after bite 3,
  // the poop is stashed, and bite 4 in the socket still passes.
  if (!poop && bites >= m_Rarity) poop = manager->GetPiece(m_PoopSKU);
  if (poop) StartTask(AddPoopAfterDelay(poop, pooper));
}

// Takes its Refs by value, so that the coroutine holds its own across the waits. The pooper's
// place is tested again afterwards, since it may have moved.
FrameTask PoopDriver::AddPoopAfterDelay(Ref<IPiece> poop, Ref<IPiece> pooper) {
  for (float start = Engine::Time::GetPhysicsTime(); Engine::Time::GetPhysicsTime() - start < m_Delay;)
    co_await NextFrame();
  if (poop && IsInside(pooper.Get()))
    AddPoop(*poop, *pooper);
  else if (auto* manager = Pieces::PieceManager::GetInstance())
    manager->StashPiece(poop.Get());
}

void PoopDriver::AddPoop(IPiece& poop, IPiece& pooper) {
  // A poop that the spawner made resets the count too. The IsInside test before this call has
  // ensured that m_Socket is set.
  GetBites(pooper) = 0;
  // Just behind the stack that the pooper is in.
  KippoUtils::Depth::Layer& layer = *m_Socket->GetLayer();
  layer.Insert(layer.IndexOf(*pooper.GetSocketable()->GetRoot().GetLayer()),
               *poop.GetSocketable()->GetLayer());
  Core::Moveable& moveable = *poop.GetMoveable();
  moveable.SetParent(&layer.GetSceneObject());
  auto* butt = Core::AlignableUtil::GetAnchor(pooper, &ClassInfo::Of<Core::ButtAnchor>());
  moveable.SetPosition(butt ? butt->GetPosition() : pooper.GetMoveable()->GetPosition());
  float angle = KippoUtils::MathUtil::RandomSign() * Random::Range(m_MinAngle, m_MaxAngle) * DegreesToRadians;
  // Angle 0 is straight down. At a force of 0.1, 60 degrees gives about (±0.087, -0.05), and 90
  // gives (±0.1, 0), straight to the side.
  moveable.SetVelocity(Vector2(std::sin(angle), -std::cos(angle)) * m_Force);
  m_Poops.Add(poop);
  Audio::AudioUtil::PlayAudio(m_Audio.Get());
}

void PoopDriver::OnFrame() {
  // UpdatePoop removes a landed poop from the set during this walk, so ForEach must allow that.
  m_Poops.ForEach([&](IPiece& poop) { UpdatePoop(poop); });
}

void PoopDriver::UpdatePoop(IPiece& poop) {
  m_Dropper->ApplyDropper(&poop);
  m_Floorer->ApplyFloorer(&poop);
  if (!Flooring::FloorableUtil::IsFloored(poop)) return;
  m_Poops.Remove(poop);
  KippoUtils::Depth::Layer &layer = *m_Socket->GetLayer(), &own = *poop.GetSocketable()->GetLayer();
  // Taken before Attach, which may reorder the layer, so that the poop can go back to the depth at
  // which it fell.
  int index = layer.IndexOf(own);
  m_Socket->Attach(&poop);
  if (layer.Contains(own)) layer.Insert(index, own);
}

void PoopingEatObserver::Declare(ClassBuilder& c) {
  c.Field("PoopDriver", &PoopingEatObserver::m_PoopDriver);
}

void PoopingEatObserver::OnDidEat(Eating::IEater& eater, Eating::IEdible& edible) {
  if (m_PoopDriver) m_PoopDriver->OnDidEat(eater, edible);
}

}  // namespace KippoPlayset::Pooping

ENGINE_CLASS(KippoPlayset::Pooping::PoopDriver)
ENGINE_CLASS(KippoPlayset::Pooping::PoopingEatObserver)
