#pragma once

#include <string>
#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/sound/AudioClip.h"

namespace KippoAudio {

// A sound that starts on one frame of an animation. Who plays it sets loop, pitch and volume on the player.
struct AudioAnimationElement {
  static void Declare(Engine::ClassBuilder& c);

  Engine::AssetHandle<Engine::AudioClip> AudioClip;
  int FrameIndex = 0;
  std::string GUID;
  bool IsLoop = false;
  float Pitch = 1, Volume = 1;
};

// The sounds of a frame animation.
class AudioAnimation final : public Engine::Asset {
 public:
  using Elements = std::vector<AudioAnimationElement>;

  static void Declare(Engine::ClassBuilder& c);

  const Elements& GetElements() const { return m_Elements; }
  void SetElements(Elements elements);
  // At least 1.
  int GetFrameCount() const { return m_FrameCount; }
  void SetFrameCount(int count);
  // 1 to 60
  int GetFramesPerSecond() const { return m_FramesPerSecond; }
  void SetFramesPerSecond(int framesPerSecond);

  // Those that start on the frame, in order; none for a frame that does not exist. The list holds until the
  // elements or the number of frames change.
  const Elements& ElementsAt(int frameIndex);

 private:
  Elements m_Elements;
  int m_FrameCount = 1, m_FramesPerSecond = 1;
  // A list for each frame, made on first use.
  std::vector<Elements> m_ElementsAt;
};

}  // namespace KippoAudio
