#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"
#include "mesh/animations/MeshAnimationFrame.h"
#include "mesh/animations/MeshAnimationLayer.h"

namespace KippoMesh {

// A picture that moves: frames that follow each other, each a stack of ready-made meshes, one for each layer.
class MeshAnimation final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  const std::vector<MeshAnimationFrame>& GetFrames() const { return m_Frames; }
  const std::vector<MeshAnimationLayer>& GetLayers() const { return m_Layers; }
  // Other frames or layers than before clear the version.
  void SetFrames(std::vector<MeshAnimationFrame> frames);
  void SetLayers(std::vector<MeshAnimationLayer> layers);

  // These answer null for a frame or layer that there is not.
  const MeshAnimationFrame* GetFrame(int frameIndex) const;
  const MeshAnimationLayer* GetLayer(int layerIndex) const;
  Engine::Mesh* GetMesh(int frameIndex, int layerIndex) const;
  static Engine::Mesh* GetMesh(const MeshAnimation* animation, int frameIndex, int layerIndex);

  int GetFramesPerSecond() const { return m_FramesPerSecond; }
  void SetFramesPerSecond(int framesPerSecond) { m_FramesPerSecond = framesPerSecond; }
  // In seconds.
  float GetDuration() const;

  // The size of the artwork, for those who make it: nothing reads it while the app runs.
  int GetPixelsPerMeter() const { return m_PixelsPerMeter; }
  void SetPixelsPerMeter(int pixelsPerMeter) { m_PixelsPerMeter = pixelsPerMeter; }
  float GetMetersPerPixel() const { return 1.0f / static_cast<float>(m_PixelsPerMeter); }
  Engine::Vector2 GetAnchorPoint() const { return m_AnchorPoint; }
  void SetAnchorPoint(Engine::Vector2 anchorPoint) { m_AnchorPoint = anchorPoint; }
  Engine::Vector2 GetContentSize() const { return m_ContentSize; }
  void SetContentSize(Engine::Vector2 contentSize) { m_ContentSize = contentSize; }

  // Animators rebuild their layers when it differs from what they built them for. An animation without a
  // version is not shown.
  const std::string& GetVersion() const { return m_Version; }
  void SetVersion(std::string version) { m_Version = std::move(version); }
  // Gives it a new version, made of its name, its size and the time.
  void ResetVersion();

  // Can be set once, and only before it is first read; then it throws.
  const std::string& GetAssetBundlePath();
  void SetAssetBundlePath(std::string path);

 private:
  Engine::Vector2 m_AnchorPoint, m_ContentSize;
  std::vector<MeshAnimationFrame> m_Frames;
  int m_FramesPerSecond = 0;
  std::vector<MeshAnimationLayer> m_Layers;
  int m_PixelsPerMeter = 0;
  std::string m_Version;

  std::string m_AssetBundlePath;
  bool m_AssetBundlePathLocked = false;
};

}  // namespace KippoMesh
