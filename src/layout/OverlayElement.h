#pragma once

#include "engine/scene/Component.h"
#include "layout/IOverlayElement.h"

namespace KippoLayout {

// Its object shows while an Overlay above has chosen its type.
class OverlayElement final : public Engine::Component, public virtual IOverlayElement {
 public:
  static void Declare(Engine::ClassBuilder& c);

  OverlayType GetOverlayType() const override { return m_OverlayType; }
  void Activate() override;
  void Deactivate() override;

 private:
  OverlayType m_OverlayType = OverlayType::None;
};

}  // namespace KippoLayout
