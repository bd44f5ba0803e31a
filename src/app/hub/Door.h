#pragma once

#include "app/hub/HubSceneController.h"
#include "engine/scene/Lookup.h"
#include "mesh/MeshAnimator.h"
#include "touch/TouchAreaObserver.h"

namespace KippoApp {

// The way into one playset; see templates/hub/door.yaml. It opens when the finger comes down, since small
// fingers slip before they go up.
class Door final : public KippoTouch::TouchAreaObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnTouchDown(KippoTouch::TouchArea& touchArea, KippoTouch::Touch& touch) override;

 private:
  Engine::AssetHandle<Content::ContentInfo> m_Playset;
  Engine::AssetHandle<Engine::AudioClip> m_Sound;
  // Plays once when the door opens.
  Engine::Ref<KippoMesh::MeshAnimator> m_Cheer;
  Engine::InParents<HubSceneController> m_Hub{this};
};

}  // namespace KippoApp
