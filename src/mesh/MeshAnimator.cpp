/*
 * Moves a frame index through an animation and hands each layer its mesh for that frame. Play
 * starts the task Step, in which Advance turns the time of each app frame into due frames, and
 * Jump shows them one by one and tells the observers. Pull compares the animation's version with
 * that of the layers, has Build renew them unless they are locked, and shows the frame again.
 * Observers may stop, disable or restart the animator within a notice, so m_IsPlaying, m_DueFrames
 * and m_StepTaskNumber are checked again afterwards.
 */
#include "mesh/MeshAnimator.h"

#include <limits>

#include "engine/core/Log.h"
#include "engine/frame/Clock.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/GraphicRaycaster.h"
#include "engine/ui/RectTransform.h"
#include "mesh/MeshAnimatorCanvasLayer.h"
#include "mesh/MeshAnimatorLayer.h"
#include "mesh/animations/MeshAnimation.h"

using namespace Engine;

namespace KippoMesh {

// Layers and version are declared along with the settings, so layers that come with a scene and
// match its animation need no Build. Whether it is playing is not declared; AutoPlay decides that
// in OnCreate.
void MeshAnimator::Declare(ClassBuilder& c) {
  c.Field("AutoPlay", &MeshAnimator::m_AutoPlay);
  c.Field("CurrentIndex", &MeshAnimator::m_CurrentIndex);
  c.Field("Direction", &MeshAnimator::m_Direction);
  c.Field("Framerate", &MeshAnimator::m_Framerate);
  c.Field("IsLoop", &MeshAnimator::m_IsLoop);
  c.Field("Layers", &MeshAnimator::m_Layers);
  c.Field("Locked", &MeshAnimator::m_Locked);
  c.Field("Version", &MeshAnimator::m_Version);
  c.Field("RenderMode", &MeshAnimator::m_RenderMode);
  c.Field("EnableCanvasOptimization", &MeshAnimator::m_EnableCanvasOptimization);
  c.Field("RaycastTarget", &MeshAnimator::m_RaycastTarget);
  c.Field("Material", &MeshAnimator::m_Material);
  c.Field("SortingLayer", &MeshAnimator::m_SortingLayer);
  c.Field("SortingOrder", &MeshAnimator::m_SortingOrder);
  c.Field("Mask", &MeshAnimator::m_Mask);
}

void MeshAnimator::OnCreate() {
  Pull(false);
  // Its object may have come to another object layer since the load.
  for (const auto& layer : m_Layers)
    if (layer) layer->GetSceneObject().SetLayer(GetSceneObject().GetLayer());
  if (m_AutoPlay) Play();
}

void MeshAnimator::OnEnable() {
  // m_IsPlaying outlasts being switched off, and this is what lets the animator go on from the
  // frame where it stood.
  if (m_IsPlaying) StartStepping();
}

void MeshAnimator::OnDisable() {
  StopAllTasks();
  // If this is called from a notice, Step and Advance are still running further up. The new number
  // tells Step that it is outdated, and zero due frames end the loop in Advance.
  ++m_StepTaskNumber;
  m_DueFrames = 0;
  m_IsStepping = false;
}

// ---- Frames ----

MeshAnimation* MeshAnimator::GetAnimation() const {
  auto* source = GetComponent<IMeshAnimatorSource>();
  return source ? source->GetAnimation() : nullptr;
}

int MeshAnimator::GetLastIndex() const {
  const MeshAnimation* animation = GetAnimation();
  return animation ? std::max(0, static_cast<int>(animation->GetFrames().size()) - 1) : 0;
}

// With 5 frames, a loop turns 7 into 2 and -1 into 4; otherwise they become 4 and 0. The remainder
// of a negative index is negative, hence the added count. A loop without frames keeps the index,
// as there is nothing to divide by.
int MeshAnimator::Normalize(int index) const {
  const MeshAnimation* animation = GetAnimation();
  if (!animation) return 0;
  int count = static_cast<int>(animation->GetFrames().size());
  if (!m_IsLoop) return std::clamp(index, 0, std::max(count - 1, 0));
  if (count == 0) return index;
  int rest = index % count;
  return rest < 0 ? rest + count : rest;
}

float MeshAnimator::GetDuration() const {
  const MeshAnimation* animation = GetAnimation();
  return animation ? animation->GetDuration() : -1;
}

float MeshAnimator::GetProgress() const {
  float duration = GetDuration();
  // Without frames and a rate it is not a number.
  if (!(duration > 0)) return 0;
  int last = GetLastIndex();
  float progress = last > 0 ? static_cast<float>(m_CurrentIndex) / static_cast<float>(last) : 0;
  // At index 2 of 5 frames, 0.1 seconds into a frame of a 1 second animation, this gives 2/4 + 0.1
  // = 0.6. With a single frame only the elapsed part counts.
  if (m_IsStepping) progress += m_ElapsedTime / duration;
  return Clamp01(progress);
}

float MeshAnimator::IndexToRatio(int index) const {
  const MeshAnimation* animation = GetAnimation();
  if (!animation || animation->GetFrames().empty()) return 0;
  // Divides by the number of frames, not by the last index: index 3 of 4 gives 0.75, which
  // RatioToIndex turns back into 3.
  return Clamp01(static_cast<float>(index) / static_cast<float>(animation->GetFrames().size()));
}

int MeshAnimator::RatioToIndex(float ratio) const {
  const MeshAnimation* animation = GetAnimation();
  if (!animation) return 0;
  float count = static_cast<float>(animation->GetFrames().size());
  // A ratio of 1 would give the index after the last frame, so it is held at the last one.
  return static_cast<int>(std::clamp(std::floor(count * ratio), 0.0f, std::max(count - 1, 0.0f)));
}

void MeshAnimator::Jump(int index) {
  // One that code has put on a hidden object has no layers yet.
  if (m_Version.empty()) Pull(false);
  // Layers get their mesh even if the index stays the same, which Pull relies on after a rebuild.
  // Observers are told only of a real change, and only once all layers show the new frame.
  int old = std::exchange(m_CurrentIndex, Normalize(index));
  const MeshAnimation* animation = GetAnimation();
  for (size_t i = 0; i < m_Layers.size(); ++i)
    if (AbstractMeshAnimatorLayer* layer = m_Layers[i].Get())
      layer->ApplyMesh(MeshAnimation::GetMesh(animation, m_CurrentIndex, static_cast<int>(i)));
  if (m_CurrentIndex != old) Notify(&IMeshAnimatorObserver::OnMeshAnimatorJump);
}

// ---- Playing ----

void MeshAnimator::Play(int index) {
  Jump(index);
  Play();
}

void MeshAnimator::Play() {
  if (!m_IsPlaying) {
    // Rewinds one that stands at its end, a loop as well. The jump's notice therefore comes before
    // the play notice, while IsPlaying is still false.
    int last = GetLastIndex();
    if (m_Direction == MeshAnimatorDirection::Reverse) {
      if (m_CurrentIndex == 0) Jump(last);
    } else if (m_CurrentIndex == last) {
      Jump(0);
    }
    m_IsComplete = false;
    m_IsPlaying = true;
    Notify(&IMeshAnimatorObserver::OnMeshAnimatorPlay);
  }
  // Also done when it is already playing, as its task may have ended while the object was
  // inactive.
  StartStepping();
}

void MeshAnimator::Stop() {
  if (!m_IsPlaying) return;
  m_IsPlaying = false;
  // Ends the loop in Advance when an observer stops the animator during a step. m_IsStepping is
  // left to the task, so a Play before its next check goes on in the same task.
  m_DueFrames = 0;
  Notify(&IMeshAnimatorObserver::OnMeshAnimatorStop);
}

void MeshAnimator::Stop(int frameIndex) {
  Stop();
  Jump(frameIndex);
}

// On an inactive object, OnEnable does it later.
void MeshAnimator::StartStepping() {
  // A second task beside a running one would move the animation on twice in each app frame.
  if (!IsStepping() && GetSceneObject().IsActive()) m_StepTask = StartTask(Step());
}

FrameTask MeshAnimator::Step() {
  // A notice may switch the animator off, which ends this task at its next wait, and on again.
  const unsigned number = ++m_StepTaskNumber;
  m_ElapsedTime = 0;
  m_IsStepping = true;
  while (CanStep()) {
    // Waiting comes first, so the starting frame is not moved on in the app frame in which Play
    // was called.
    co_await NextFrame();
    // Both may have changed during the wait, and Advance needs an animation.
    if (m_IsPlaying && GetAnimation()) Advance();
    if (number != m_StepTaskNumber) co_return;
  }
  // CanStep may send a stop notice, so the number is compared once more; a newer task's
  // m_IsStepping must not be cleared.
  if (number == m_StepTaskNumber) m_IsStepping = false;
}

bool MeshAnimator::CanStep() {
  if (!GetAnimation()) Stop();
  return m_IsPlaying;
}

// Fixed with a target rate of 30 gives 1/30 second. A negative target counts as 60, and zero gives
// no time, so the animation stands still.
float MeshAnimator::GetFrameTime(MeshAnimatorFramerate framerate) {
  if (framerate == MeshAnimatorFramerate::Variable) return Time::GetFrameStep();
  int target = Time::GetTargetFrameRate();
  if (target == 0) return 0;
  return 1.0f / static_cast<float>(target < 0 ? 60 : target);
}

void MeshAnimator::Advance() {
  float rate = static_cast<float>(GetAnimation()->GetFramesPerSecond());
  if (rate <= 0) return;
  m_ElapsedTime += GetFrameTime(m_Framerate);
  // At 10 frames a second, 0.25 seconds make 2 due frames and leave 0.05 seconds, which count
  // towards the next one so that no time is lost.
  float frames = std::floor(m_ElapsedTime * rate);
  m_ElapsedTime -= frames / rate;

  bool isReverse = m_Direction == MeshAnimatorDirection::Reverse;
  // A notice that stops the animator, or switches it off, ends the step.
  for (m_DueFrames = static_cast<int>(frames); m_DueFrames > 0; --m_DueFrames) {
    // Checked when the next frame is due, not when the last one appears, so the last one keeps its
    // full time. m_IsComplete is set before Stop so that observers can tell this end from a call
    // to Stop.
    if (!m_IsLoop && m_CurrentIndex == (isReverse ? 0 : GetLastIndex())) {
      m_IsComplete = true;
      return Stop();
    }
    // Due frames are shown singly, not skipped, so observers hear of each. In a loop, Normalize
    // wraps the index at both ends.
    Jump(m_CurrentIndex + (isReverse ? -1 : 1));
  }
}

void MeshAnimator::Notify(void (IMeshAnimatorObserver::*notice)(MeshAnimator&)) {
  const auto& components = GetSceneObject().GetComponentList();
  World::Running running(World::Current(), this);
  // Those that are added meanwhile hear the next notice. None goes while one of them is running.
  for (size_t i = 0, count = components.size(); i < count; ++i) {
    Component& component = *components[i];
    auto* observer = Cast<IMeshAnimatorObserver>(&component);
    if (!observer || component.Object::IsBeingDestroyed()) continue;
    running.Set(&component);
    // An exception is logged here so that the other observers are still told and the calling Jump,
    // Play or Stop goes on.
    try {
      (observer->*notice)(*this);
    } catch (...) {
      Log::CurrentException(&component);
    }
  }
}

// ---- Layers ----

const std::string& MeshAnimator::GetSourceVersion() const {
  static const std::string none;
  const MeshAnimation* animation = GetAnimation();
  return animation ? animation->GetVersion() : none;
}

void MeshAnimator::Pull(bool force) {
  const std::string& version = GetSourceVersion();
  if (version == m_Version && !force) return;
  m_CurrentIndex = Normalize(m_CurrentIndex);
  m_ElapsedTime = 0;
  // Has to be set before Jump, which calls Pull while the version is empty; otherwise the two
  // would call each other without end. A locked animator takes over the version too, but keeps its
  // layers.
  m_Version = version;
  if (!m_Locked) Build(force);
  Jump(m_CurrentIndex);
}

void MeshAnimator::Build(bool force) {
  SceneObject& object = GetSceneObject();
  const MeshAnimation* animation = GetAnimation();
  Layers layers(animation ? animation->GetLayers().size() : 0);
  // Goes from the last child to the first, so of two that are named for the same layer the later
  // one is kept. Children without a layer component are left alone.
  for (size_t i = object.GetChildCount(); i-- > 0;) {
    SceneObject& child = object.GetChild(i);
    auto* layer = child.GetComponent<AbstractMeshAnimatorLayer>();
    if (!layer || child.IsBeingDestroyed()) continue;
    // The -1 for a foreign name becomes the largest size_t, so the range check below rejects it
    // together with indices that are too high.
    auto index = static_cast<size_t>(AbstractMeshAnimatorLayer::NameToIndex(child.GetName()));
    if (force || index >= layers.size() || layers[index])
      Destroy(&child);
    else
      layers[index] = layer;
  }
  // Decides only about layers made below; those that were kept stay of their kind unless Build is
  // forced.
  bool isInCanvas = DetectRenderMode() == MeshAnimatorRenderMode::Canvas;
  auto createLayer = [&](int index) -> AbstractMeshAnimatorLayer& {
    if (isInCanvas) return MeshAnimatorCanvasLayer::CreateLayer(object, index, m_RaycastTarget);
    return MeshAnimatorLayer::CreateLayer(object, index);
  };
  for (size_t i = 0; i < layers.size(); ++i) {
    if (layers[i]) continue;
    AbstractMeshAnimatorLayer& layer = createLayer(static_cast<int>(i));
    // Their order in the tree is the order in which they are drawn.
    auto above = std::find_if(layers.begin() + static_cast<ptrdiff_t>(i), layers.end(),
                              [](const auto& later) { return static_cast<bool>(later); });
    // With layers 0 and 2 kept and 1 missing, the new one takes the place of 2 among the children
    // and so comes between them.
    if (above != layers.end())
      layer.GetSceneObject().SetSiblingIndex((*above)->GetSceneObject().GetSiblingIndex());
    layers[i] = &layer;
  }
  SetLayers(std::move(layers));
  // Comes after SetLayers because it walks m_Layers, and new layers need the look as well.
  ApplyLook();
  if (isInCanvas && m_EnableCanvasOptimization)
    BuildCanvasOptimization();
  else
    RemoveCanvasOptimization();
}

void MeshAnimator::SetMaterial(AssetHandle<Material> material) {
  m_Material = std::move(material);
  ApplyLook();
}

void MeshAnimator::ApplyLook() const {
  for (const auto& layer : m_Layers) {
    // Canvas layers are passed over. A setting that is absent is not applied, so the renderer
    // keeps what it has.
    auto* meshLayer = Cast<MeshAnimatorLayer>(layer.Get());
    if (!meshLayer) continue;
    MeshRenderer& renderer = meshLayer->GetRenderer();
    if (m_Material) renderer.SetMaterial(m_Material);
    if (m_SortingLayer) renderer.SetSortingLayer(*m_SortingLayer);
    if (m_SortingOrder) renderer.SetSortingOrder(*m_SortingOrder);
    if (m_Mask) renderer.SetMask(m_Mask.Get());
  }
}

bool MeshAnimator::IsVisible() const {
  return std::ranges::any_of(m_Layers, [](const auto& layer) { return layer && layer->IsVisible(); });
}

Bounds MeshAnimator::GetBounds() const {
  Vector3 position = GetTransform().GetPosition();
  constexpr float Infinity = std::numeric_limits<float>::infinity();
  // Starts inside out, so the first layer's box replaces both corners. If they are still inside
  // out at the end there was no layer, and the result is a point at the animator's position.
  Vector2 min{Infinity, Infinity}, max{-Infinity, -Infinity};
  for (const auto& layer : m_Layers) {
    if (!layer) continue;
    // One without size is a point, at the layer's place.
    Bounds box = layer->GetBounds();
    if (box.Extents == Vector3()) box.Center = layer->GetTransform().GetPosition();
    min = {std::min(min.X, box.Min().X), std::min(min.Y, box.Min().Y)};
    max = {std::max(max.X, box.Max().X), std::max(max.Y, box.Max().Y)};
  }
  if (min.X > max.X) min = max = position.XY();
  return Bounds::FromMinMax({min, position.Z}, {max, position.Z});
}

// ---- In a canvas ----

MeshAnimatorRenderMode MeshAnimator::DetectRenderMode() const {
  if (m_RenderMode != MeshAnimatorRenderMode::Auto) return m_RenderMode;
  return GetComponent<RectTransform>() ? MeshAnimatorRenderMode::Canvas : MeshAnimatorRenderMode::Default;
}

void MeshAnimator::BuildCanvasOptimization() {
  AddSubCanvas();
  if (m_RaycastTarget)
    AddGraphicRaycaster();
  else
    RemoveGraphicRaycaster();
}

void MeshAnimator::RemoveCanvasOptimization() {
  // Undoes BuildCanvasOptimization in reverse order, the raycaster before the canvas it was added
  // to.
  RemoveGraphicRaycaster();
  RemoveSubCanvas();
}

void MeshAnimator::AddSubCanvas() {
  // Build may run many times on one object, so a canvas that is there is kept.
  if (!GetComponent<Canvas>()) GetSceneObject().AddComponent<Canvas>();
}
// Takes the object's canvas whether or not AddSubCanvas made it.
void MeshAnimator::RemoveSubCanvas() { Destroy(GetComponent<Canvas>()); }

void MeshAnimator::AddGraphicRaycaster() {
  if (!GetComponent<GraphicRaycaster>()) GetSceneObject().AddComponent<GraphicRaycaster>();
}
void MeshAnimator::RemoveGraphicRaycaster() { Destroy(GetComponent<GraphicRaycaster>()); }

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MeshAnimator)
