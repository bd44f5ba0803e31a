/*
 * Lets a strong enough force use up the first piece in the socket above. Edible and trashable
 * pieces each get their own effect and sound and are then stashed; others stay where they are.
 */
#include "playsets/glimmet/effects/SplatOnForce.h"

#include "engine/core/Fields.h"
#include "playset/core/audio/AudioUtil.h"
#include "playset/core/inventory/PieceManager.h"

using namespace Engine;

namespace Glimmet::Effects {

void SplatOnForce::Declare(ClassBuilder& c) {
  c.Field("SourceSocket", &SplatOnForce::m_SourceSocket);
  c.Field("MinForce", &SplatOnForce::m_MinForce);
  c.Field("FoodSplatDriver", &SplatOnForce::m_FoodSplatDriver);
  c.Field("MouthLayer", &SplatOnForce::m_MouthLayer);
  c.Field("SplatLayer", &SplatOnForce::m_SplatLayer);
  c.Field("FoodSplatAudio", &SplatOnForce::m_FoodSplatAudio);
  c.Field("TrashParticles", &SplatOnForce::m_TrashParticles);
  c.Field("TrashAudio", &SplatOnForce::m_TrashAudio);
}

void SplatOnForce::ApplyForce(Vector2 force) {
  using namespace KippoPlayset;
  // A force of exactly m_MinForce does nothing.
  if (force.Length() <= m_MinForce || !m_FoodSplatDriver || !m_SourceSocket) return;
  auto* piece = As<Pieces::IPiece>(m_SourceSocket->GetFirstContent());
  auto* manager = Pieces::PieceManager::GetInstance();
  // Without a manager the piece could not be stashed, so no effect plays either.
  if (!piece || !manager) return;
  // Asked first, so a piece that is both edible and trashable bursts as food.
  if (piece->IsEdible()) {
    m_FoodSplatDriver->CreateBurst(*this, *piece);
    KippoPlayset::Audio::AudioUtil::PlayAudio(m_FoodSplatAudio.Get());
  } else if (piece->IsTrashable()) {
    if (m_TrashParticles) m_TrashParticles->Play();
    KippoPlayset::Audio::AudioUtil::PlayAudio(m_TrashAudio.Get());
  } else {
    return;
  }
  // Last, since CreateBurst is handed the piece itself.
  manager->StashPiece(piece);
}

}  // namespace Glimmet::Effects

ENGINE_CLASS(Glimmet::Effects::SplatOnForce)
