/*
 * Defines the contract between an overlay, which holds one chosen type, and the elements below it,
 * which report theirs and are switched on or off by comparison.
 */
#pragma once

#include "engine/core/Fields.h"

namespace KippoLayout {

enum class OverlayType {
  // Compared like the other types: elements left at None are activated when None is chosen.
  None = 0,
  iPhoneX_Notch_Left = 1,
  iPhoneX_Notch_Left_SafeArea = 2,
  iPhoneX_Notch_Right = 3,
  iPhoneX_Notch_Right_SafeArea = 4
};

// One of the things that an Overlay chooses from.
class IOverlayElement {
 public:
  virtual ~IOverlayElement() = default;

  virtual OverlayType GetOverlayType() const = 0;
  virtual void Activate() = 0;
  virtual void Deactivate() = 0;
};

}  // namespace KippoLayout

// Pairs each type with its name as text. A new type needs an entry here as well.
template <>
struct Engine::EnumNames<KippoLayout::OverlayType> {
  using Type = KippoLayout::OverlayType;
  static constexpr std::pair<std::string_view, Type> Values[] = {
      {"None", Type::None},
      {"iPhoneX_Notch_Left", Type::iPhoneX_Notch_Left},
      {"iPhoneX_Notch_Left_SafeArea", Type::iPhoneX_Notch_Left_SafeArea},
      {"iPhoneX_Notch_Right", Type::iPhoneX_Notch_Right},
      {"iPhoneX_Notch_Right_SafeArea", Type::iPhoneX_Notch_Right_SafeArea}};
};
