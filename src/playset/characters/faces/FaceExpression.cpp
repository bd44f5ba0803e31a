/*
 * Looks up the mesh for a face part and draws a voice at random, with an empty result where the
 * asset lists none.
 */
#include "playset/characters/faces/FaceExpression.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void AudioClipWithVolume::Declare(ClassBuilder& c) {
  c.Field("Audio", &AudioClipWithVolume::Audio);
  c.Field("Volume", &AudioClipWithVolume::Volume);
}

void FaceExpression::Declare(ClassBuilder& c) {
  c.Field("IsLoop", &FaceExpression::m_IsLoop);
  c.Field("Voiceovers", &FaceExpression::m_Voiceovers);
  c.Field("Meshes", &FaceExpression::m_Meshes);
}

Mesh* FaceExpression::GetMesh(FacePartKey key) const {
  auto index = static_cast<size_t>(key);
  // The list may be short: with two meshes, Mouth at index 2 gets null.
  return index < m_Meshes.size() ? m_Meshes[index].Get() : nullptr;
}

AudioClipWithVolume FaceExpression::GetRandomVoiceover() const {
  if (m_Voiceovers.empty()) return {};
  // The upper end is excluded, so three voices give index 0 to 2.
  return m_Voiceovers[size_t(Random::Range(0, int(m_Voiceovers.size())))];
}

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::FaceExpression)
