#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Fields.h"
#include "mesh/animations/MarkerAnimationFrame.h"

namespace KippoMesh {

enum class MarkerAnimationFlip { None = 0, Horizontal = 1, Vertical = 2 };

// The way of a marker through the frames of an animation: a hand that holds something, a place for a hat.
class MarkerAnimation final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  const std::vector<MarkerAnimationFrame>& GetFrames() const { return m_Frames; }
  void SetFrames(std::vector<MarkerAnimationFrame> frames) { m_Frames = std::move(frames); }
  // An inactive one, all zero, for a frame that there is not.
  MarkerAnimationFrame FrameAt(int index) const;

  int GetFramesPerSecond() const { return m_FramesPerSecond; }
  void SetFramesPerSecond(int framesPerSecond) { m_FramesPerSecond = framesPerSecond; }
  // In seconds.
  float GetDuration() const {
    return static_cast<float>(m_Frames.size()) / static_cast<float>(m_FramesPerSecond);
  }
  int GetPixelsPerMeter() const { return m_PixelsPerMeter; }
  void SetPixelsPerMeter(int pixelsPerMeter) { m_PixelsPerMeter = pixelsPerMeter; }
  float GetMetersPerPixel() const { return 1.0f / static_cast<float>(m_PixelsPerMeter); }
  MarkerAnimationFlip GetFlip() const { return m_Flip; }
  void SetFlip(MarkerAnimationFlip flip) { m_Flip = flip; }

  const std::string& GetVersion() const { return m_Version; }
  void SetVersion(std::string version) { m_Version = std::move(version); }
  // Gives it a new version, made of its name, its length and the time.
  void ResetVersion();

 private:
  MarkerAnimationFlip m_Flip = MarkerAnimationFlip::None;
  std::vector<MarkerAnimationFrame> m_Frames;
  int m_FramesPerSecond = 0, m_PixelsPerMeter = 0;
  std::string m_Version;
};

}  // namespace KippoMesh

template <>
struct Engine::EnumNames<KippoMesh::MarkerAnimationFlip> {
  static constexpr std::pair<std::string_view, KippoMesh::MarkerAnimationFlip> Values[] = {
      {"None", KippoMesh::MarkerAnimationFlip::None},
      {"Horizontal", KippoMesh::MarkerAnimationFlip::Horizontal},
      {"Vertical", KippoMesh::MarkerAnimationFlip::Vertical}};
};
