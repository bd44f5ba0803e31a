/*
 * Holds the frames and layers of an animated picture and finds the mesh for a frame and a layer.
 * New frames or layers clear the version, which stays empty until ResetVersion or SetVersion gives
 * another. The asset bundle path stands apart from this: it is fixed by its first use.
 */
#include "mesh/animations/MeshAnimation.h"

#include <stdexcept>

#include "engine/core/Fields.h"
#include "engine/core/Format.h"
#include "mesh/ArrayUtil.h"
#include "mesh/LocalTime.h"

using namespace Engine;

namespace KippoMesh {

// The asset bundle path and its lock are not among the declared fields.
void MeshAnimation::Declare(ClassBuilder& c) {
  c.Field("AnchorPoint", &MeshAnimation::m_AnchorPoint);
  c.Field("ContentSize", &MeshAnimation::m_ContentSize);
  c.Field("Frames", &MeshAnimation::m_Frames);
  c.Field("FramesPerSecond", &MeshAnimation::m_FramesPerSecond);
  c.Field("Layers", &MeshAnimation::m_Layers);
  c.Field("PixelsPerMeter", &MeshAnimation::m_PixelsPerMeter);
  c.Field("Version", &MeshAnimation::m_Version);
}

void MeshAnimation::SetFrames(std::vector<MeshAnimationFrame> frames) {
  // Equal frames keep the version, since the content is still what it stands for.
  if (frames == m_Frames) return;
  m_Frames = std::move(frames);
  m_Version.clear();
}

void MeshAnimation::SetLayers(std::vector<MeshAnimationLayer> layers) {
  if (layers == m_Layers) return;
  m_Layers = std::move(layers);
  m_Version.clear();
}

const MeshAnimationFrame* MeshAnimation::GetFrame(int frameIndex) const {
  // The pointer leads into m_Frames, so it must not be kept across a SetFrames that changes them.
  return Internal::ArrayUtil::Find(m_Frames, frameIndex);
}

const MeshAnimationLayer* MeshAnimation::GetLayer(int layerIndex) const {
  return Internal::ArrayUtil::Find(m_Layers, layerIndex);
}

Mesh* MeshAnimation::GetMesh(int frameIndex, int layerIndex) const {
  const MeshAnimationFrame* frame = GetFrame(frameIndex);
  return frame ? frame->GetMesh(layerIndex) : nullptr;
}

Mesh* MeshAnimation::GetMesh(const MeshAnimation* animation, int frameIndex, int layerIndex) {
  return animation ? animation->GetMesh(frameIndex, layerIndex) : nullptr;
}

float MeshAnimation::GetDuration() const {
  // 24 frames at 12 a second last 2 seconds. The rate must not be zero.
  return static_cast<float>(m_Frames.size()) / static_cast<float>(m_FramesPerSecond);
}

void MeshAnimation::ResetVersion() {
  SetVersion(Format("{0}_{1}_{2}_{3}", GetName(), m_Layers.size(), m_Frames.size(),
                    Internal::GetLocalMilliseconds()));
}

const std::string& MeshAnimation::GetAssetBundlePath() {
  // Reading locks as well, so that no caller can hold a path that is changed later.
  m_AssetBundlePathLocked = true;
  return m_AssetBundlePath;
}

void MeshAnimation::SetAssetBundlePath(std::string path) {
  // One call succeeds at most, and none after GetAssetBundlePath, even if that returned an empty
  // path.
  if (m_AssetBundlePathLocked) throw std::logic_error("AssetBundlePath is locked.");
  m_AssetBundlePath = std::move(path);
  m_AssetBundlePathLocked = true;
}

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MeshAnimation)
