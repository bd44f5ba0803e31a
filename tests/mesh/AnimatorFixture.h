/*
 * Builds animations and animators for tests and turns what the animators tell their observers into
 * lines of text. MakeAnimation makes the meshes, MakeAnimator puts a source, a recorder and an
 * animator on one object, and the recorder adds each notice to the shared s_Notices. A test then
 * drives the animator or the world and compares TakeNotices with the lines it expects.
 * GetShownFrame checks the picture itself, by finding the frame whose meshes the layers hold.
 */
#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <vector>

#include "engine/assets/AssetStore.h"
#include "engine/core/PerWorld.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"
#include "mesh/MeshAnimationSource.h"
#include "mesh/MeshAnimator.h"
#include "mesh/animations/MeshAnimation.h"

namespace KippoMesh::Testing {

// One list for the recorders of several animators, so that a test can check the order of notices
// between them.
inline Engine::PerWorld<std::vector<std::string>> s_Notices;

// Notes what the animators do, as "Frog jump 3". It can do something inside one of the notices.
class AnimatorRecorder : public Engine::Component, public virtual IMeshAnimatorObserver {
 public:
  void OnMeshAnimatorJump(MeshAnimator& animator) override {
    Note("jump " + std::to_string(animator.GetCurrentIndex()));
  }
  void OnMeshAnimatorPlay(MeshAnimator&) override { Note("play"); }
  void OnMeshAnimatorStop(MeshAnimator&) override { Note("stop"); }

  // Runs once, in the notice of this name.
  std::string When;
  std::function<void()> Action;

 private:
  void Note(const std::string& notice) {
    s_Notices->push_back(GetName() + " " + notice);
    // The notice is written first, so notices caused by the action follow it in the list. Action
    // is emptied before the call, so the action can raise the same notice again without running
    // twice, and can set a new action.
    if (Action && When == notice) std::exchange(Action, nullptr)();
  }
};

struct AnimatorFixture : testing::Test {
  // Constructed before the members of derived fixtures, whose initialisers already make objects
  // and assets.
  Engine::World world;

  // Each layer of each frame has a mesh of its own, a square as large as the layer's number + 1.
  static MeshAnimation& MakeAnimation(int frameCount, int framesPerSecond, int layerCount = 1) {
    MeshAnimation& animation = Engine::AssetStore::Get().Create<MeshAnimation>();
    std::vector<MeshAnimationFrame> frames(static_cast<size_t>(frameCount));
    for (MeshAnimationFrame& frame : frames)
      for (int layer = 0; layer < layerCount; ++layer) {
        // The squares of one layer look alike in every frame, but each is a separate mesh because
        // GetShownFrame tells frames apart by pointer.
        Engine::Mesh& mesh = Engine::AssetStore::Get().Create<Engine::Mesh>();
        float size = static_cast<float>(layer + 1);
        mesh.SetPositions({{0, 0}, {size, 0}, {size, size}, {0, size}});
        mesh.SetIndices({0, 1, 2, 0, 2, 3});
        frame.Meshes.push_back(&mesh);
      }
    animation.SetFrames(std::move(frames));
    animation.SetLayers(std::vector<MeshAnimationLayer>(static_cast<size_t>(layerCount)));
    animation.SetFramesPerSecond(framesPerSecond);
    static int s_Version = 0;
    // Comes after the frames and layers, since setting other pictures clears the version. The
    // counter runs on through the whole test program, so two animations made here differ in
    // version unless a test makes them equal.
    animation.SetVersion(std::to_string(++s_Version));
    return animation;
  }
  static MeshAnimator& MakeAnimator(const std::string& name, MeshAnimation* animation,
                                    Engine::SceneObject* parent = nullptr) {
    Engine::SceneObject& object = Engine::SceneObject::Create(name, parent);
    object.AddComponent<MeshAnimationSource>().SetAnimation(animation);
    object.AddComponent<AnimatorRecorder>();
    // The animator comes last, when the source already has its animation and the recorder can
    // already listen.
    return object.AddComponent<MeshAnimator>();
  }
  static void When(MeshAnimator& animator, std::string notice, std::function<void()> action) {
    // Needs an animator that still has its recorder. A second call replaces an action that has not
    // run yet.
    AnimatorRecorder& recorder = *animator.GetComponent<AnimatorRecorder>();
    recorder.When = std::move(notice);
    recorder.Action = std::move(action);
  }
  static std::vector<std::string> TakeNotices() { return std::exchange(s_Notices.Get(), {}); }
  // The frame whose pictures all layers show, or -1.
  static int GetShownFrame(const MeshAnimator& animator) {
    const MeshAnimation& animation = *animator.GetAnimation();
    for (size_t frame = 0; frame < animation.GetFrames().size(); ++frame) {
      // A wrong number of layers matches no frame, which leads to -1.
      bool isShown = animator.GetLayers().size() == animation.GetLayers().size();
      for (size_t layer = 0; isShown && layer < animator.GetLayers().size(); ++layer)
        isShown = animator.GetLayers()[layer]->GetComponent<Engine::MeshRenderer>()->GetMesh() ==
                  animation.GetMesh(static_cast<int>(frame), static_cast<int>(layer));
      if (isShown) return static_cast<int>(frame);
    }
    return -1;
  }
};

}  // namespace KippoMesh::Testing
