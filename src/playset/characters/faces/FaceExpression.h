#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/core/Fields.h"
#include "engine/drawing/Mesh.h"
#include "engine/sound/AudioClip.h"

namespace KippoPlayset::Rigs {

enum class FacePartKey { Eye = 0, Pupil = 1, Mouth = 2 };

struct AudioClipWithVolume {
  static void Declare(Engine::ClassBuilder& c);

  Engine::AssetHandle<Engine::AudioClip> Audio;
  float Volume = 1;
};

// What a face looks and sounds like in one mood:
//
//   Type: KippoPlayset.Rigs.FaceExpression
//   Meshes: [pictures/cast/face.svg#eye-glad, null, pictures/cast/face.svg#laugh]   # eye, pupil, mouth
//   Voiceovers: [{Audio: sounds/cast/bear-giggle.sound, Volume: 0.8}]
class FaceExpression final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Null hides that part.
  Engine::Mesh* GetMesh(FacePartKey key) const;
  // One without a clip when it has none.
  AudioClipWithVolume GetRandomVoiceover() const;
  // For as long as its FaceAudioBehaviour is active.
  bool IsLoop() const { return m_IsLoop; }

 private:
  bool m_IsLoop = false;
  std::vector<AudioClipWithVolume> m_Voiceovers;
  std::vector<Engine::AssetHandle<Engine::Mesh>> m_Meshes;
};

}  // namespace KippoPlayset::Rigs
