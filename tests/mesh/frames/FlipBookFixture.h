#pragma once

#include <gmock/gmock.h>

#include <functional>

#include "engine/core/Format.h"
#include "engine/frame/World.h"
#include "mesh/frames/MeshAnimator.h"

namespace KippoEngine::Testing {

// Notes what it hears: "play 0 1 2 stop ".
class Listener final : public Engine::Component, public virtual IMeshAnimatorDelegate {
 public:
  void OnMeshAnimatorFrame(MeshAnimator& animator) override {
    Note(std::to_string(animator.GetCurrentIndex()));
  }
  void OnMeshAnimatorPlay(MeshAnimator&) override { Note("play"); }
  void OnMeshAnimatorStop(MeshAnimator&) override { Note("stop"); }
  std::string Take() { return std::exchange(m_Heard, {}); }

  // At this notice the action runs, once.
  std::string When;
  std::function<void()> Action;

 private:
  void Note(const std::string& notice) {
    m_Heard += notice + " ";
    if (Action && notice == When) std::exchange(Action, nullptr)();
  }
  std::string m_Heard;
};

// One second for each mesh.
inline MeshAnimationAsset& MakeFlipBook(int count) {
  Engine::AssetStore& store = Engine::AssetStore::Get();
  std::vector<Engine::AssetHandle<MeshAsset>> meshes;
  for (int i = 0; i < count; ++i)
    meshes.emplace_back(&store.Create<MeshAsset>())->SetMesh(&store.Create<Engine::Mesh>(std::to_string(i)));
  auto& book = store.Create<MeshAnimationAsset>();
  book.SetMeshes(meshes);
  book.SetDuration(static_cast<float>(count));
  return book;
}

// With three meshes and a listener, on an object that is not switched on yet.
inline MeshAnimator& MakeAnimator(const std::string& name, Engine::SceneObject* parent = nullptr) {
  Engine::SceneObject& object = Engine::SceneObject::Create(name, parent);
  object.SetActive(false);
  object.AddComponent<Listener>();
  auto& animator = object.AddComponent<MeshAnimator>();
  animator.SetAnimationAsset(&MakeFlipBook(3));
  return animator;
}

// The name of the mesh, or "-".
inline std::string GetShown(const MeshAnimator& animator) {
  const Engine::MeshRenderer& renderer = animator.GetMeshRenderer();
  return renderer.IsEnabled() && renderer.GetMesh() ? renderer.GetMesh()->GetName() : "-";
}

}  // namespace KippoEngine::Testing
