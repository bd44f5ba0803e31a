#pragma once

#include "engine/core/Fields.h"
#include "layout/ArtboardElement.h"

namespace KippoLayout {

// Puts its object at an edge or corner of the screen, with a margin in points, which may differ between
// phones, tablets and Android devices.
class Anchor final : public ArtboardElement {
 public:
  enum class Alignments {
    TopLeft = 0,
    TopCenter = 1,
    TopRight = 2,
    BottomLeft = 3,
    BottomCenter = 4,
    BottomRight = 5
  };

  static void Declare(Engine::ClassBuilder& c);

  void Apply() override;

 private:
  Engine::Vector2 GetMarginInPoints() const;

  Alignments m_Alignment = Alignments::TopLeft;
  // Otherwise the margin for phones serves all.
  bool m_IsDeviceSpecific = false;
  Engine::Vector2 m_MarginInPointsPhone, m_MarginInPointsPad, m_MarginInPointsKindle;
};

}  // namespace KippoLayout

template <>
struct Engine::EnumNames<KippoLayout::Anchor::Alignments> {
  using Alignments = KippoLayout::Anchor::Alignments;
  static constexpr std::pair<std::string_view, Alignments> Values[] = {
      {"TopLeft", Alignments::TopLeft},           {"TopCenter", Alignments::TopCenter},
      {"TopRight", Alignments::TopRight},         {"BottomLeft", Alignments::BottomLeft},
      {"BottomCenter", Alignments::BottomCenter}, {"BottomRight", Alignments::BottomRight}};
};
