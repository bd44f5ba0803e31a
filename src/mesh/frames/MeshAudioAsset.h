#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/sound/AudioClip.h"
#include "mesh/frames/InlineAssetField.h"

namespace KippoEngine {

struct MeshAudioAssetBinding {
  static void Declare(Engine::ClassBuilder& c);

  std::vector<Engine::AssetHandle<Engine::AudioClip>> AudioClips;
  int Frame = 0;
};

// The sounds of a MeshAnimationAsset, by the index of the frame that starts them.
class MeshAudioAsset final : public Engine::Asset {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Empty for a silent frame.
  std::vector<Engine::AssetHandle<Engine::AudioClip>> GetAudioClips(int frame);
  // Those that have sounds, in ascending order.
  std::vector<int> GetFrames();
  // False when the frame has the clip already, or does not have it.
  bool AddAudioClip(int frame, Engine::AudioClip* audioClip);
  bool RemoveAudioClip(int frame, Engine::AudioClip* audioClip);
  void Clear();

  // Files hold a list, and look-ups use a map. This makes the map if there is none; of two bindings of one
  // frame the later counts.
  void UpdateBindingDictionary();
  // Makes the list from the map.
  void UpdateBindingList();

 private:
  std::vector<MeshAudioAssetBinding> m_BindingList;
  std::optional<std::map<int, MeshAudioAssetBinding>> m_BindingDictionary;
};

}  // namespace KippoEngine

template <>
struct Engine::FieldKind<Engine::AssetHandle<KippoEngine::MeshAudioAsset>>
    : KippoEngine::InlineAssetField<KippoEngine::MeshAudioAsset> {};
