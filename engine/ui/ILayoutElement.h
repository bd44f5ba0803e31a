#pragma once

#include "engine/core/Fields.h"

namespace Engine {

enum class LayoutAxis { Horizontal, Vertical };
template <>
struct EnumNames<LayoutAxis> {
  static constexpr std::pair<std::string_view, LayoutAxis> Values[] = {{"Horizontal", LayoutAxis::Horizontal},
                                                                       {"Vertical", LayoutAxis::Vertical}};
};

// The room that something asks for along one axis. A value below 0 leaves the matter to others.
struct LayoutSize {
  static void Declare(ClassBuilder& c) {
    c.Field("Min", &LayoutSize::Min);
    c.Field("Preferred", &LayoutSize::Preferred);
    c.Field("Flexible", &LayoutSize::Flexible);
  }

  // It never gets less.
  float Min = -1;
  // It gets this if there is room.
  float Preferred = -1;
  // Its share of what is left over then.
  float Flexible = -1;
  bool operator==(const LayoutSize&) const = default;
};

// A component that tells the layout group above its object how large the object wants to be.
class ILayoutElement {
 public:
  virtual ~ILayoutElement() = default;
  virtual LayoutSize GetLayoutSize(LayoutAxis axis) const = 0;
  // Of several on one object, each value comes from the one of the highest priority that gives it.
  virtual int GetLayoutPriority() const { return 0; }
};

}  // namespace Engine
