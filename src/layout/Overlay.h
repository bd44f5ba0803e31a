#pragma once

#include "engine/scene/Component.h"
#include "layout/IOverlayElement.h"

namespace KippoLayout {

// Shows the notch of one device over a scene, for those who design it: of all overlay elements below, the
// ones of the chosen type.
class Overlay final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  OverlayType GetActiveOverlay() const { return m_ActiveOverlay; }
  void OnOverlayTypeChanged();

  void OnCreate() override { OnOverlayTypeChanged(); }

 private:
  OverlayType m_ActiveOverlay = OverlayType::None;
};

}  // namespace KippoLayout
