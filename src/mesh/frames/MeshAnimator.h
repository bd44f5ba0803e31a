#pragma once

#include <algorithm>
#include <memory>
#include <optional>
#include <string>

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Lookup.h"
#include "mesh/frames/IMeshAnimatorDelegate.h"
#include "mesh/frames/MeshAnimationAsset.h"
#include "mesh/frames/MeshAnimatorCropMediator.h"

namespace KippoEngine {

class MeshLoadOperation;

// Plays a MeshAnimationAsset on the mesh renderer of its own object, which gets one when it has none. While
// that renderer is switched off, time stands still.
//
// It holds its animation from the start (AnimationAsset), or has it loaded when it is needed (IsAsync and
// AnimationAssetGuid):
//
//   co_await animator->Load();
//   if (animator) animator->Play();
class MeshAnimator final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // For renderers without a material. It is opaque: a picture with see-through shapes needs one of its own.
  static Engine::Material& GetDefaultMaterial();

  // ---- Playing ----

  // From the current frame, or from the first when it stands at the last. Nothing while it is playing.
  void Play();
  void Play(int frame);
  void Stop();
  void Stop(int frame);
  // Shows a frame without telling the delegate.
  void Jump(int frame);
  // Lets seconds pass, as each of the app's frames does. An animation of one mesh never moves on.
  void Step(float time);
  int ClampFrame(int frame) const;

  bool IsPlaying() const { return m_IsPlaying; }
  void SetIsPlaying(bool isPlaying) { m_IsPlaying = isPlaying; }
  // It stopped by itself, one interval after it came to its last frame.
  bool IsComplete() const { return m_IsComplete; }
  void SetIsComplete(bool isComplete) { m_IsComplete = isComplete; }
  // How often it repeats after the first time; -1 for ever.
  int GetLoop() const { return m_Loop; }
  void SetLoop(int loop) { m_Loop = std::max(loop, -1); }
  bool GetAutoPlay() const { return m_AutoPlay; }
  void SetAutoPlay(bool autoPlay) { m_AutoPlay = autoPlay; }
  // Shown at its creation.
  int GetDefaultFrame() const { return m_DefaultFrame; }
  void SetDefaultFrame(int frame) { m_DefaultFrame = frame; }
  // Unless one is set, the first on its own object at its creation. What is no engine object counts as none.
  IMeshAnimatorDelegate* GetDelegate() const { return m_Delegate.Get(); }
  void SetDelegate(IMeshAnimatorDelegate* delegate);

  // ---- Where it is ----

  // Frames count on through a limited number of repetitions; indices are those of the meshes.
  int GetCurrentFrame() const { return m_CurrentFrame; }
  void SetCurrentFrame(int frame) { m_CurrentFrame = frame; }
  int GetLastFrame() const;
  int GetCurrentIndex() const;
  int GetLastIndex() const { return std::max(GetMeshCount() - 1, 0); }
  MeshAsset* GetSharedMesh() const;
  // From 0 to 1 in each repetition.
  float GetProgress() const;
  // Seconds of one repetition; -1 without an animation.
  float GetDuration() const { return m_Animation ? m_Animation->GetDuration() : -1; }
  // Seconds that the current frame has been shown for.
  float GetAccumulatedTime() const { return m_AccumulatedTime; }
  void SetAccumulatedTime(float time) { m_AccumulatedTime = time; }

  // In the scene: the box around the mesh that is shown, and the one around the sheets of all frames.
  Engine::Bounds GetBounds() const { return GetMeshRenderer().GetBounds(); }
  Engine::Bounds GetCrop() { return GetCropMediator().Update(); }
  MeshAnimatorCropMediator& GetCropMediator();
  Engine::MeshRenderer& GetMeshRenderer() const;

  // ---- The animation ----

  // The one that it plays. A new one shows with the next jump or step.
  MeshAnimationAsset* GetAnimation() const { return m_Animation.Get(); }
  void SetAnimation(Engine::AssetHandle<MeshAnimationAsset> animation) { m_Animation = animation; }
  bool IsLoaded() const { return GetMeshCount() > 0; }
  // The one that it takes at its creation, and the path that it notes in it.
  MeshAnimationAsset* GetAnimationAsset() const { return m_AnimationAsset.Get(); }
  void SetAnimationAsset(Engine::AssetHandle<MeshAnimationAsset> asset) { m_AnimationAsset = asset; }
  const std::string& GetAnimationAssetPath() const { return m_AnimationAssetPath; }
  void SetAnimationAssetPath(std::string path) { m_AnimationAssetPath = std::move(path); }

  // Asks the MeshLoader for the animation, unless it is there or the animator is not async. The answer ends
  // when the load is done, has failed or was cancelled; no frame is shown yet. An animator that is inactive,
  // or is switched off meanwhile, gets nothing and has to ask again.
  Engine::TaskHandle Load(int priority = 0);
  // Lets go of an async animation, so that it can be freed.
  void Unload();
  bool IsLoading() const { return m_LoadTask.IsRunning(); }
  bool IsAsync() const { return m_IsAsync; }
  void SetIsAsync(bool isAsync) { m_IsAsync = isAsync; }
  const std::string& GetAnimationAssetGuid() const { return m_AnimationAssetGuid; }
  void SetAnimationAssetGuid(std::string guid) { m_AnimationAssetGuid = std::move(guid); }
  const std::shared_ptr<MeshLoadOperation>& GetLoadOperation() const { return m_LoadOperation; }
  void SetLoadOperation(std::shared_ptr<MeshLoadOperation> operation) {
    m_LoadOperation = std::move(operation);
  }

  void OnCreate() override;
  void OnStart() override;
  void OnFrame() override;
  void OnDisable() override { StopTask(m_LoadTask); }

 private:
  int GetMeshCount() const { return m_Animation ? static_cast<int>(m_Animation->GetMeshes().size()) : 0; }
  void ShowFrame(int frame);
  void ResetTime();
  void Tell(void (IMeshAnimatorDelegate::*notice)(MeshAnimator&));
  Engine::FrameTask TakeLoadedAnimation();

  Engine::AssetHandle<MeshAnimationAsset> m_AnimationAsset;
  std::string m_AnimationAssetPath, m_AnimationAssetGuid;
  bool m_AutoPlay = false;
  int m_DefaultFrame = 0;
  Engine::Ref<IMeshAnimatorDelegate> m_Delegate;
  bool m_IsAsync = false;
  int m_Loop = 0;

  Engine::AssetHandle<MeshAnimationAsset> m_Animation;
  float m_AccumulatedTime = 0;
  // By this a step notices that the delegate has stopped, restarted or moved the animator.
  unsigned m_TimeResetCount = 0;
  int m_CurrentFrame = 0;
  bool m_IsPlaying = false, m_IsComplete = false;
  Engine::OnSelfOrAdded<Engine::MeshRenderer> m_MeshRenderer{this};
  std::optional<MeshAnimatorCropMediator> m_CropMediator;
  std::shared_ptr<MeshLoadOperation> m_LoadOperation;
  // The load task is the first to wait for the other one, so whoever else does finds the animation in place.
  Engine::TaskHandle m_LoadTask, m_LoadWait;
};

}  // namespace KippoEngine
