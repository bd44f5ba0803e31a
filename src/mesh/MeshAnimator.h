#pragma once

#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/drawing/Renderer.h"
#include "engine/scene/Component.h"
#include "engine/scene/ILoadObserver.h"
#include "mesh/AbstractMeshAnimatorLayer.h"
#include "mesh/IMeshAnimatorObserver.h"
#include "mesh/IMeshAnimatorSource.h"

namespace KippoMesh {

class MeshAnimation;

enum class MeshAnimatorDirection { Forward = 0, Reverse = 1 };

// Which clock moves the animation on.
enum class MeshAnimatorFramerate {
  // Game time.
  Variable = 0,
  // Each frame of the app counts as one of the target frame rate, however long it took.
  Fixed = 1,
};

// Which kind of layers an animator builds.
enum class MeshAnimatorRenderMode {
  // Canvas if its object has a rectangle, else Default.
  Auto = 0,
  // MeshAnimatorLayer, in a scene.
  Default = 1,
  // MeshAnimatorCanvasLayer.
  Canvas = 2,
};

// Plays the animation that the first IMeshAnimatorSource on its object gives, on one child object for each
// layer. All layers lie at the animator's depth: later ones are in front. They are there from the load on,
// also while the animator is hidden, and are drawn with its material, sorting and mask.
//
// A complete animation goes on showing its last frame. One that is not a loop is complete when its last frame
// has had its time, as all others. A loop ends only by Stop.
//
// An animator that is switched off stands still but goes on playing when it is switched on again. Observers
// on its object are told of every frame and may do anything with it, such as stop it or switch it off.
class MeshAnimator final : public Engine::Component,
                           public virtual IMeshAnimatorSourceObserver,
                           public virtual Engine::ILoadObserver {
 public:
  using Layers = std::vector<Engine::Ref<AbstractMeshAnimatorLayer>>;

  static void Declare(Engine::ClassBuilder& c);

  // Null without a source, or when that has none. Then there is nothing to see, and no way to play.
  MeshAnimation* GetAnimation() const;

  // Starts, or goes on from the frame shown. It begins anew when it stands at the end. On an active object it
  // steps even if the component is disabled.
  void Play();
  void Play(int index);
  void Stop();
  void Stop(int frameIndex);
  // Shows the frame. A loop counts on past both ends; otherwise the first or last one is shown.
  void Jump(int index);
  // Shows the present frame again.
  void Jump() { Jump(m_CurrentIndex); }
  // These change the direction only.
  void Forward() { m_Direction = MeshAnimatorDirection::Forward; }
  void Reverse() { m_Direction = MeshAnimatorDirection::Reverse; }

  bool IsPlaying() const { return m_IsPlaying; }
  // It came to its end by itself, and was not played since.
  bool IsComplete() const { return m_IsComplete; }
  // It is playing and was not switched off since.
  bool IsStepping() const { return m_IsStepping && m_StepTask.IsRunning(); }
  // Seconds that the present frame has been shown.
  float GetElapsedTime() const { return m_ElapsedTime; }

  int GetCurrentIndex() const { return m_CurrentIndex; }
  // The layers go on showing what they did; see Jump.
  void SetCurrentIndex(int index) { m_CurrentIndex = Normalize(index); }
  int GetLastIndex() const;
  // In seconds; -1 without an animation.
  float GetDuration() const;
  // From 0 at the first frame to 1 at the last. It moves on evenly while playing, also with a single frame.
  float GetProgress() const;
  // Between the index of a frame and its share of the whole, from 0 to 1.
  float IndexToRatio(int index) const;
  int RatioToIndex(float ratio) const;

  // Whether it plays as soon as it is in the scene.
  bool GetAutoPlay() const { return m_AutoPlay; }
  void SetAutoPlay(bool autoPlay) { m_AutoPlay = autoPlay; }
  bool IsLoop() const { return m_IsLoop; }
  void SetLoop(bool isLoop) { m_IsLoop = isLoop; }
  MeshAnimatorDirection GetDirection() const { return m_Direction; }
  void SetDirection(MeshAnimatorDirection direction) { m_Direction = direction; }
  MeshAnimatorFramerate GetFramerate() const { return m_Framerate; }
  void SetFramerate(MeshAnimatorFramerate framerate) { m_Framerate = framerate; }

  // Whether a camera saw any of its layers in the last frame.
  bool IsVisible() const;
  // The width and height of what it shows in the scene, flat at its own depth.
  Engine::Bounds GetBounds() const;

  // ---- Layers ----

  // Takes over another animation than the layers were built for, which its version tells, and shows it.
  void Pull(bool force);
  // Makes the layers that are missing and destroys those that are too many; all of them when forced.
  void Build(bool force);
  const Layers& GetLayers() const { return m_Layers; }
  void SetLayers(Layers layers) { m_Layers = std::move(layers); }
  // Whether Pull leaves the layers as they are.
  bool GetLocked() const { return m_Locked; }
  void SetLocked(bool locked) { m_Locked = locked; }
  // Of the animation that the layers were built for.
  const std::string& GetVersion() const { return m_Version; }
  void SetVersion(std::string version) { m_Version = std::move(version); }
  bool GetDirty() const { return GetSourceVersion() != m_Version; }

  // For all its mesh layers. Without one, each keeps its own.
  void SetMaterial(Engine::AssetHandle<Engine::Material> material);

  // ---- In a canvas ----

  // The kind of layers that Build makes; never Auto.
  MeshAnimatorRenderMode DetectRenderMode() const;
  // Gives its object a canvas of its own, which takes presses only if the layers are to. Build does this for
  // canvas layers if EnableCanvasOptimization is set, and else takes both away: never put an animator on the
  // object of the outermost canvas.
  void BuildCanvasOptimization();
  void RemoveCanvasOptimization();
  void AddSubCanvas();
  void RemoveSubCanvas();
  void AddGraphicRaycaster();
  void RemoveGraphicRaycaster();

  void OnMeshAnimatorSourceChanged() override { Pull(false); }
  void OnLoaded() override { Pull(false); }
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  int Normalize(int index) const;
  const std::string& GetSourceVersion() const;
  // Hands on to the layers how they are drawn.
  void ApplyLook() const;
  void StartStepping();
  Engine::FrameTask Step();
  bool CanStep();
  void Advance();
  static float GetFrameTime(MeshAnimatorFramerate framerate);
  void Notify(void (IMeshAnimatorObserver::*notice)(MeshAnimator&));

  bool m_AutoPlay = false;
  int m_CurrentIndex = 0;
  MeshAnimatorDirection m_Direction = MeshAnimatorDirection::Forward;
  MeshAnimatorFramerate m_Framerate = MeshAnimatorFramerate::Variable;
  bool m_IsLoop = false;
  Layers m_Layers;
  bool m_Locked = false;
  std::string m_Version;
  MeshAnimatorRenderMode m_RenderMode = MeshAnimatorRenderMode::Auto;
  bool m_EnableCanvasOptimization = false;
  // Whether canvas layers take presses.
  bool m_RaycastTarget = false;
  Engine::AssetHandle<Engine::Material> m_Material;
  // Where the scene leaves these out, each layer keeps what code gave its renderer.
  std::optional<Engine::SortingLayer> m_SortingLayer;
  std::optional<int> m_SortingOrder;
  Engine::Ref<Engine::Renderer> m_Mask;

  float m_ElapsedTime = 0;
  bool m_IsComplete = false;
  bool m_IsPlaying = false;
  bool m_IsStepping = false;
  // Switching the object off ends it without a word to an animator that is disabled.
  Engine::TaskHandle m_StepTask;
  // Frames that are still to be shown in the present step.
  int m_DueFrames = 0;
  // Counts the step tasks, so that one that was ended in a notice leaves the next one alone.
  unsigned m_StepTaskNumber = 0;
};

}  // namespace KippoMesh

template <>
struct Engine::EnumNames<KippoMesh::MeshAnimatorDirection> {
  static constexpr std::pair<std::string_view, KippoMesh::MeshAnimatorDirection> Values[] = {
      {"Forward", KippoMesh::MeshAnimatorDirection::Forward},
      {"Reverse", KippoMesh::MeshAnimatorDirection::Reverse}};
};
template <>
struct Engine::EnumNames<KippoMesh::MeshAnimatorRenderMode> {
  static constexpr std::pair<std::string_view, KippoMesh::MeshAnimatorRenderMode> Values[] = {
      {"Auto", KippoMesh::MeshAnimatorRenderMode::Auto},
      {"Default", KippoMesh::MeshAnimatorRenderMode::Default},
      {"Canvas", KippoMesh::MeshAnimatorRenderMode::Canvas}};
};
template <>
struct Engine::EnumNames<KippoMesh::MeshAnimatorFramerate> {
  static constexpr std::pair<std::string_view, KippoMesh::MeshAnimatorFramerate> Values[] = {
      {"Variable", KippoMesh::MeshAnimatorFramerate::Variable},
      {"Fixed", KippoMesh::MeshAnimatorFramerate::Fixed}};
};
