#pragma once

#include <optional>
#include <string>

#include "engine/core/Math.h"

// What a Graph and its series look like.
namespace KippoDebug {

enum class GraphStyle { Line = 0, Bar = 1 };

struct AxisFormatParams {
  std::string Name;
  Engine::Color32 LineColor{128, 128, 128};
};

struct SeriesFormatParams {
  std::string Name;
  Engine::Color32 PrimaryColor{0, 0, 0, 0};
  GraphStyle Style = GraphStyle::Line;
};

struct GraphFormatParams {
  struct Range {
    float Min = 0, Max = 0;
    bool operator==(const Range&) const = default;
  };

  // Twelve, and then the same again.
  Engine::Color32 NextAutoColor() {
    static constexpr Engine::Color32 AutoColors[] = {
        {255, 0, 0},   {0, 0, 255},   {255, 255, 0},   {0, 255, 0},   {255, 0, 255},   {0, 255, 255},
        {255, 128, 0}, {0, 128, 255}, {255, 255, 128}, {128, 255, 0}, {255, 128, 255}, {128, 255, 255}};
    Engine::Color32 color = AutoColors[AutoColorCount++ % std::size(AutoColors)];
    color.A = 192;
    return color;
  }

  std::string Title;
  AxisFormatParams XAxis{"Time"}, YAxis{};
  // None for one that fits what is shown.
  std::optional<Range> ManualYAxisRange{};
  size_t AutoColorCount = 0;
};

}  // namespace KippoDebug
