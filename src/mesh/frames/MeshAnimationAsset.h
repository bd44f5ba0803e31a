#pragma once

#include <string>
#include <vector>

#include "mesh/frames/MeshAsset.h"
#include "mesh/frames/MeshAudioAsset.h"

namespace KippoEngine {

// A flip book: single meshes that follow each other at an even pace, without the layers of a
// KippoMesh::MeshAnimation. content/README.md tells how to make one.
class MeshAnimationAsset final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Works out the boxes that its file leaves out.
  void OnLoaded() override;

  const std::vector<Engine::AssetHandle<MeshAsset>>& GetMeshes() const { return m_Meshes; }
  void SetMeshes(std::vector<Engine::AssetHandle<MeshAsset>> meshes) { m_Meshes = std::move(meshes); }
  MeshAudioAsset* GetAudio() const { return m_Audio.Get(); }
  void SetAudio(Engine::AssetHandle<MeshAudioAsset> audio) { m_Audio = audio; }

  // Seconds for all meshes, and for one; that is 0 when there are none.
  float GetDuration() const { return m_Duration; }
  void SetDuration(float duration) { m_Duration = duration; }
  float GetInterval() const {
    return m_Meshes.empty() ? 0 : m_Duration / static_cast<float>(m_Meshes.size());
  }

  // As those of a MeshAsset.
  Engine::Vector2 GetAnchorPoint() const { return m_AnchorPoint; }
  void SetAnchorPoint(Engine::Vector2 anchorPoint) { m_AnchorPoint = anchorPoint; }
  Engine::Vector2 GetContentSize() const { return m_ContentSize; }
  void SetContentSize(Engine::Vector2 contentSize) { m_ContentSize = contentSize; }

  // Around the origin and the boxes of all its meshes, as they were at the last recalculation.
  const Engine::Bounds& GetBounds() const { return m_Bounds; }
  const Engine::Bounds& GetCrop() const { return m_Crop; }
  void RecalculateBounds() { m_Bounds = Enclose(&MeshAsset::GetBounds); }
  void RecalculateCrop() { m_Crop = Enclose(&MeshAsset::GetCrop); }

  // Noted by the animator that holds it.
  const std::string& GetPath() const { return m_Path; }
  void SetPath(std::string path) { m_Path = std::move(path); }

 private:
  Engine::Bounds Enclose(Engine::Bounds (MeshAsset::*getBox)() const) const;

  Engine::Vector2 m_AnchorPoint;
  Engine::AssetHandle<MeshAudioAsset> m_Audio;
  Engine::Bounds m_Bounds;
  Engine::Vector2 m_ContentSize;
  Engine::Bounds m_Crop;
  float m_Duration = 0;
  std::vector<Engine::AssetHandle<MeshAsset>> m_Meshes;

  std::string m_Path;
};

}  // namespace KippoEngine
