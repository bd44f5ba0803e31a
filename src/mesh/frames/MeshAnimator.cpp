/*
 * Turns passing time into a mesh on the renderer. OnFrame hands the frame's seconds to Step, which
 * moves on by whole intervals and tells the delegate of each frame. Play, Stop and Jump all go
 * through ResetTime, whose counter lets a running Step see that the delegate has stepped in. Load
 * waits for a MeshLoader operation and puts its asset in place, and Unload lets go of both.
 */
#include "mesh/frames/MeshAnimator.h"

#include <climits>

#include "engine/core/PerWorld.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/frame/Clock.h"
#include "mesh/frames/MeshLoader.h"

using namespace Engine;

namespace KippoEngine {
namespace {

const ShaderSource s_Opaque("Kippo Kippo/Core/Vertex Color Opaque",
                            "vec4 GetColor() { return vec4(MeshColor.rgb, 1.0); }");

// So that a duration of next to nothing cannot freeze the app.
constexpr float MaxFramesPerStep = 10'000;

}  // namespace

void MeshAnimator::Declare(ClassBuilder& c) {
  c.Field("AnimationAsset", &MeshAnimator::m_AnimationAsset);
  c.Field("AnimationAssetPath", &MeshAnimator::m_AnimationAssetPath);
  c.Field("AnimationAssetGuid", &MeshAnimator::m_AnimationAssetGuid);
  c.Field("AutoPlay", &MeshAnimator::m_AutoPlay);
  c.Field("DefaultFrame", &MeshAnimator::m_DefaultFrame);
  c.Field("Delegate", &MeshAnimator::m_Delegate);
  c.Field("IsAsync", &MeshAnimator::m_IsAsync);
  c.Field("Loop", &MeshAnimator::m_Loop);
}

Material& MeshAnimator::GetDefaultMaterial() {
  static PerWorld<AssetHandle<Material>> s_DefaultMaterial;
  // Created at the first call in each world, then shared by the animators that ask for it.
  if (!*s_DefaultMaterial) {
    s_DefaultMaterial = &AssetStore::Get().Create<Material>("Default");
    (*s_DefaultMaterial)->SetShader(s_Opaque.GetName());
  }
  return **s_DefaultMaterial;
}

void MeshAnimator::OnCreate() {
  MeshRenderer& renderer = GetMeshRenderer();
  if (!renderer.GetMaterial() || renderer.GetMaterial()->GetShader().empty())
    renderer.SetMaterial(&GetDefaultMaterial());
  if (!m_Delegate) m_Delegate = GetComponent<IMeshAnimatorDelegate>();
  // An animation that was set before creation is kept, and then no path is noted.
  if (!m_Animation && m_AnimationAsset) {
    m_Animation = m_AnimationAsset;
    m_Animation->SetPath(m_AnimationAssetPath);
  }
  Jump(m_DefaultFrame);
}

void MeshAnimator::OnStart() {
  if (m_AutoPlay) Play();
}

void MeshAnimator::OnFrame() { Step(Time::GetFrameStep()); }

// ---- Playing ----

void MeshAnimator::Play() {
  if (m_IsPlaying) return;
  // The state is set before the notices, so a Play from inside one of them returns at once.
  m_IsComplete = false;
  m_IsPlaying = true;
  Jump(m_CurrentFrame == GetLastFrame() ? 0 : m_CurrentFrame);
  Tell(&IMeshAnimatorDelegate::OnMeshAnimatorPlay);
  Tell(&IMeshAnimatorDelegate::OnMeshAnimatorFrame);
}

void MeshAnimator::Play(int frame) {
  Jump(frame);
  Play();
}

void MeshAnimator::Stop() {
  if (!m_IsPlaying) return;
  ResetTime();
  m_IsPlaying = false;
  // Comes last, so that a delegate which calls Play from here is not stopped again.
  Tell(&IMeshAnimatorDelegate::OnMeshAnimatorStop);
}

void MeshAnimator::Stop(int frame) {
  Stop();
  Jump(frame);
}

// Without an animation the renderer is emptied and the current frame number stays as it was.
void MeshAnimator::Jump(int frame) {
  ResetTime();
  if (m_Animation)
    ShowFrame(frame);
  else
    GetMeshRenderer().SetMesh(nullptr);
}

void MeshAnimator::Step(float time) {
  // The mesh count is tested before the interval because it is 0 without an animation, which keeps
  // the null handle from being followed. Time gathered for the current frame is dropped here, not
  // saved for later.
  if (!m_IsPlaying || GetMeshCount() < 2 || !GetMeshRenderer().IsEnabled() ||
      !(m_Animation->GetInterval() > 0))
    return ResetTime();
  m_AccumulatedTime += time;
  const float interval = m_Animation->GetInterval();
  // With an interval of 0.25 and 0.6 seconds gathered, two frames pass and 0.1 stays for the next
  // step.
  const float count = std::floor(m_AccumulatedTime / interval);
  const unsigned timeResetCount = m_TimeResetCount;
  // Frames above the limit are skipped, not made up later, since the whole count is taken off the
  // time below.
  for (float done = 0; done < std::min(count, MaxFramesPerStep); ++done) {
    // Tested before moving on, so the last frame too is shown for a full interval. An endless loop
    // never ends here: ClampFrame wraps it to 0.
    if (m_Loop >= 0 && m_CurrentFrame == GetLastFrame()) {
      // Set before Stop, so that the delegate can already read it in the stop notice.
      m_IsComplete = true;
      return Stop();
    }
    ShowFrame(m_CurrentFrame + 1);
    Tell(&IMeshAnimatorDelegate::OnMeshAnimatorFrame);
    // The counter also catches a stop and restart within one notice, after which m_IsPlaying is
    // true again. The time then belongs to the new start and must not be reduced by the old count.
    if (m_TimeResetCount != timeResetCount || !IsLoaded()) return;
  }
  // Rounding may leave a hair less than nothing.
  m_AccumulatedTime = std::max(m_AccumulatedTime - count * interval, 0.0f);
}

// With 4 meshes and m_Loop 1 the last frame is 7, so 9 becomes 7. In an endless loop 9 becomes 9 %
// 4 = 1.
int MeshAnimator::ClampFrame(int frame) const {
  if (!IsLoaded() || frame < 0) return 0;
  return m_Loop >= 0 ? std::min(frame, GetLastFrame()) : frame % GetMeshCount();
}

void MeshAnimator::ShowFrame(int frame) {
  // Must come before the mesh is looked up, which goes by the current frame. The time is left
  // alone, as Step still counts with it.
  m_CurrentFrame = ClampFrame(frame);
  GetMeshRenderer().SetMesh(MeshAsset::GetMesh(GetSharedMesh()));
}

void MeshAnimator::ResetTime() {
  m_AccumulatedTime = 0;
  ++m_TimeResetCount;
}

void MeshAnimator::SetDelegate(IMeshAnimatorDelegate* delegate) {
  m_Delegate = dynamic_cast<Object*>(delegate) ? delegate : nullptr;
}

void MeshAnimator::Tell(void (IMeshAnimatorDelegate::*notice)(MeshAnimator&)) {
  if (m_Delegate) (*m_Delegate.*notice)(*this);
}

// ---- Where it is ----

int MeshAnimator::GetLastFrame() const {
  // 4 meshes with m_Loop 1 make 4 * 2 frames, the last being 7. An endless loop counts as one
  // pass. The 64 bits hold the product for large loop numbers, which is then cut to the int range.
  int64_t count = GetMeshCount() * (int64_t{std::max(m_Loop, 0)} + 1);
  return static_cast<int>(std::clamp<int64_t>(count - 1, 0, INT_MAX));
}

int MeshAnimator::GetCurrentIndex() const {
  // SetCurrentFrame takes any number, so a negative one is raised to 0 here. Frame 6 of 4 meshes
  // is index 2.
  return IsLoaded() ? std::max(m_CurrentFrame, 0) % GetMeshCount() : 0;
}

MeshAsset* MeshAnimator::GetSharedMesh() const {
  return IsLoaded() ? m_Animation->GetMeshes()[static_cast<size_t>(GetCurrentIndex())].Get() : nullptr;
}

float MeshAnimator::GetProgress() const {
  if (!(GetDuration() > 0) || GetLastIndex() == 0) return 0;
  // Index 2 of 5 meshes gives 2 / 4 = 0.5, and 0.1 seconds of a 1 second duration make it 0.6. At
  // the last index it is 1 already, hence the clamp.
  float shown = static_cast<float>(GetCurrentIndex()) / static_cast<float>(GetLastIndex());
  return std::clamp(shown + m_AccumulatedTime / GetDuration(), 0.0f, 1.0f);
}

MeshAnimatorCropMediator& MeshAnimator::GetCropMediator() {
  return m_CropMediator ? *m_CropMediator : m_CropMediator.emplace(*this);
}

MeshRenderer& MeshAnimator::GetMeshRenderer() const { return *m_MeshRenderer; }

// ---- The animation ----

TaskHandle MeshAnimator::Load(int priority) {
  if (!m_IsAsync || IsLoaded() || m_AnimationAssetGuid.empty()) return {};
  MeshLoader* loader = MeshLoader::GetInstance();
  if (!loader) return {};
  std::shared_ptr<MeshLoadOperation> operation = loader->Load(m_AnimationAssetGuid, priority);
  // An operation that is already held stays until Unload or SetLoadOperation replaces it.
  if (!m_LoadOperation) m_LoadOperation = operation;
  // A call during a running load answers the same wait and starts no second task.
  if (!IsLoading()) {
    m_LoadWait = m_LoadOperation->Wait();
    if (GetSceneObject().IsActive()) m_LoadTask = StartTask(TakeLoadedAnimation());
  }
  return m_LoadWait;
}

FrameTask MeshAnimator::TakeLoadedAnimation() {
  if (m_LoadWait.IsRunning()) co_await m_LoadWait;
  // Null when the operation was let go of or brought no asset.
  m_Animation = m_LoadOperation ? m_LoadOperation->Asset : nullptr;
}

void MeshAnimator::Unload() {
  if (!m_IsAsync) return;
  // Stopped first, so that the task cannot write m_Animation after it was cleared. The playing
  // state and the current frame stay as they are.
  StopTask(m_LoadTask);
  m_Animation = nullptr;
  GetMeshRenderer().SetMesh(nullptr);
  m_LoadOperation = nullptr;
}

}  // namespace KippoEngine

ENGINE_CLASS(KippoEngine::MeshAnimator)
