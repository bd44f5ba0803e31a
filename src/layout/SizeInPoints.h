#pragma once

#include "layout/ArtboardElement.h"

namespace KippoLayout {

// Gives its object a height in points, and so the same size under the finger on every screen. Heights that
// are not set are taken once from the size that the object has in its scene.
class SizeInPoints final : public ArtboardElement {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Also has every Anchor on the object and below applied anew.
  void Apply() override;

  float GetHeight() const { return GetBounds().Size().Y; }
  float GetHeightLocal() const { return GetLocalBounds().Size().Y; }
  // At least 1. An object that shows nothing keeps its size.
  float GetHeightInPoints() const;
  void SetHeightInPoints(float height);

 private:
  void Init();
  void ApplyScale();

  int m_HeightInPointsPhone = 0;
  int m_HeightInPointsPad = 0;
  int m_HeightInPointsKindle = 0;
  // Otherwise the height for phones serves all.
  bool m_IsDeviceSpecific = true;
  // The heights are set.
  bool m_Initialized = false;
};

}  // namespace KippoLayout
