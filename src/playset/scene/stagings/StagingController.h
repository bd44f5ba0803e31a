#pragma once

#include "playset/scene/panning/PanController.h"
#include "playset/scene/stagings/Staging.h"

namespace KippoPlayset::Stagings {

// Opens a scene. All Stagings on its object and below put their pieces into place; one is chosen by chance,
// unless the scene names it, and the view glides to it from the left until it is there or a finger takes
// over.
class StagingController final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // For the scene's controller. Each works once.
  void InitStagings();
  void PresentStaging();

 private:
  // The velocity from which the pan coasts exactly to the chosen staging.
  Engine::Vector2 CalculatePanVelocity() const;
  Engine::FrameTask UpdatePan();

  // Without one the view stays where it is.
  Engine::Ref<Panning::PanController> m_PanController;
  // The length of the glide, and the speed that it gains in each frame.
  float m_PanDistance = 0, m_PanForce = 0.015f;
  Engine::Ref<Staging> m_SelectedStaging;
  Engine::AllInChildren<Staging> m_Stagings{this};
  bool m_IsInitialized = false, m_DidPresent = false;
};

}  // namespace KippoPlayset::Stagings
