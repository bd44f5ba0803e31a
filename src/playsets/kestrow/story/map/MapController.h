#pragma once

#include "engine/scene/Lookup.h"

namespace KippoMesh {
class MeshAnimator;
class MeshAnimatorObserver;
}  // namespace KippoMesh

namespace Kestrow::Map {

// Marks the animation of the scroll that unrolls.
class ScrollController final : public Engine::Component {};

// What is drawn on the map: it starts the key frames of its object when the scroll shows its frame 7.
class MapController final : public Engine::Component {
 public:
  void OnStart() override;
  void OnDestroy() override;

 private:
  void OnScrollAnimatorJump(KippoMesh::MeshAnimator& animator);

  Engine::InScenes<ScrollController> m_ScrollController{this};
  Engine::Ref<KippoMesh::MeshAnimatorObserver> m_ScrollObserver;
};

}  // namespace Kestrow::Map
