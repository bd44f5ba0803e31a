#pragma once

#include "engine/core/Fields.h"
#include "layout/ArtboardElement.h"

namespace KippoLayout {

enum class AlignMode {
  None = 0,
  TopLeft = 1,
  TopCenter = 2,
  TopRight = 3,
  MiddleLeft = 4,
  MiddleCenter = 5,
  MiddleRight = 6,
  BottomLeft = 7,
  BottomCenter = 8,
  BottomRight = 9
};

// Puts its object at an edge or corner of the screen, or in the middle, and clear of notches: a button in the
// corner stays there on every device.
class Align final : public ArtboardElement {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Apply() override;

  AlignMode GetMode() const { return m_Mode; }
  void SetMode(AlignMode mode) { m_Mode = mode; }
  // Free space around the object, in scene units. It grows with the object's Scale.
  Engine::Vector2 GetPadding() const { return m_Padding; }
  void SetPadding(Engine::Vector2 padding) { m_Padding = padding; }
  bool GetIgnoreSafeAreaInsets() const { return m_IgnoreSafeAreaInsets; }

  // With the padding.
  Engine::Bounds GetBounds() const override;

 private:
  AlignMode m_Mode = AlignMode::None;
  Engine::Vector2 m_Padding;
  bool m_IgnoreSafeAreaInsets = false;
};

}  // namespace KippoLayout

template <>
struct Engine::EnumNames<KippoLayout::AlignMode> {
  using Mode = KippoLayout::AlignMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {{"None", Mode::None},
                                                                 {"TopLeft", Mode::TopLeft},
                                                                 {"TopCenter", Mode::TopCenter},
                                                                 {"TopRight", Mode::TopRight},
                                                                 {"MiddleLeft", Mode::MiddleLeft},
                                                                 {"MiddleCenter", Mode::MiddleCenter},
                                                                 {"MiddleRight", Mode::MiddleRight},
                                                                 {"BottomLeft", Mode::BottomLeft},
                                                                 {"BottomCenter", Mode::BottomCenter},
                                                                 {"BottomRight", Mode::BottomRight}};
};
