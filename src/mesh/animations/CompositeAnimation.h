/*
 * Joins a mesh animation and an audio animation in one asset, so that a single reference leads to
 * both.
 */
#pragma once

#include "audio/AudioAnimation.h"
#include "engine/assets/AssetHandle.h"
#include "mesh/animations/MeshAnimation.h"

namespace KippoAnimation {

// A moving picture and its sounds.
class CompositeAnimation final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Null when no sounds are set; the picture may be there all the same.
  KippoAudio::AudioAnimation* GetAudioAnimation() const { return m_AudioAnimation.Get(); }
  void SetAudioAnimation(Engine::AssetHandle<KippoAudio::AudioAnimation> animation) {
    m_AudioAnimation = std::move(animation);
  }
  KippoMesh::MeshAnimation* GetMeshAnimation() const { return m_MeshAnimation.Get(); }
  // Each half is replaced alone, and nothing here checks that their lengths or frame rates agree.
  void SetMeshAnimation(Engine::AssetHandle<KippoMesh::MeshAnimation> animation) {
    m_MeshAnimation = std::move(animation);
  }

 private:
  Engine::AssetHandle<KippoAudio::AudioAnimation> m_AudioAnimation;
  Engine::AssetHandle<KippoMesh::MeshAnimation> m_MeshAnimation;
};

}  // namespace KippoAnimation
