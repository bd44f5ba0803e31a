/*
 * Keeps sound clips by frame number, as a list that is the declared field and as a dictionary for
 * lookups. The dictionary is built from the list on first use. Additions and removals change the
 * dictionary and then write the list anew, so the two agree.
 */
#include "mesh/frames/MeshAudioAsset.h"

#include <algorithm>

using namespace Engine;

namespace KippoEngine {

void MeshAudioAssetBinding::Declare(ClassBuilder& c) {
  c.Field("AudioClips", &MeshAudioAssetBinding::AudioClips);
  c.Field("Frame", &MeshAudioAssetBinding::Frame);
}

void MeshAudioAsset::Declare(ClassBuilder& c) { c.Field("BindingList", &MeshAudioAsset::m_BindingList); }

// Answers a copy, empty for a frame without a binding.
std::vector<AssetHandle<AudioClip>> MeshAudioAsset::GetAudioClips(int frame) {
  UpdateBindingDictionary();
  auto found = m_BindingDictionary->find(frame);
  if (found == m_BindingDictionary->end()) return {};
  return found->second.AudioClips;
}

std::vector<int> MeshAudioAsset::GetFrames() {
  UpdateBindingDictionary();
  std::vector<int> frames;
  for (const auto& [frame, binding] : *m_BindingDictionary) frames.push_back(frame);
  return frames;
}

bool MeshAudioAsset::AddAudioClip(int frame, AudioClip* audioClip) {
  UpdateBindingDictionary();
  // Makes the entry if there is none. A new one has no clips, so the check for duplicates below
  // cannot leave it behind empty.
  MeshAudioAssetBinding& binding = (*m_BindingDictionary)[frame];
  binding.Frame = frame;
  if (std::ranges::count(binding.AudioClips, audioClip, &AssetHandle<AudioClip>::Get) > 0) return false;
  binding.AudioClips.emplace_back(audioClip);
  UpdateBindingList();
  return true;
}

bool MeshAudioAsset::RemoveAudioClip(int frame, AudioClip* audioClip) {
  UpdateBindingDictionary();
  auto binding = m_BindingDictionary->find(frame);
  if (binding == m_BindingDictionary->end()) return false;
  std::vector<AssetHandle<AudioClip>>& clips = binding->second.AudioClips;
  auto clip = std::ranges::find(clips, audioClip, &AssetHandle<AudioClip>::Get);
  if (clip == clips.end()) return false;
  clips.erase(clip);
  // A frame that lost its last clip is no longer named by GetFrames. The reference to its clips
  // ends with the entry.
  if (clips.empty()) m_BindingDictionary->erase(binding);
  UpdateBindingList();
  return true;
}

void MeshAudioAsset::Clear() {
  m_BindingList.clear();
  // Has to go along with the list, or lookups would still find the old clips.
  m_BindingDictionary.reset();
}

void MeshAudioAsset::UpdateBindingDictionary() {
  if (m_BindingDictionary) return;
  m_BindingDictionary.emplace();
  // When the list has two bindings for one frame, the later one replaces the earlier.
  for (const MeshAudioAssetBinding& binding : m_BindingList) (*m_BindingDictionary)[binding.Frame] = binding;
}

void MeshAudioAsset::UpdateBindingList() {
  m_BindingList.clear();
  if (!m_BindingDictionary) return;
  for (const auto& [frame, binding] : *m_BindingDictionary) m_BindingList.push_back(binding);
}

}  // namespace KippoEngine

ENGINE_CLASS(KippoEngine::MeshAudioAsset)
