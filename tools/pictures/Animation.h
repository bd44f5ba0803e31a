#pragma once

#include <array>
#include <optional>
#include <pugixml.hpp>
#include <vector>

#include "tools/pictures/Geometry.h"

namespace Pictures {

// One `animate` (of opacity) or `animateTransform` element, which moves the element around it.
// The constructor throws `std::invalid_argument` for everything it cannot follow.
class Animation {
 public:
  static bool IsAnimation(const pugi::xml_node& node);

  explicit Animation(const pugi::xml_node& node);

  bool IsOpacity() const { return m_Kind == Kind::Opacity; }
  bool IsEndless() const { return m_Repeats == 0; }
  // Seconds that one repeat takes.
  double GetPeriod() const { return m_Period; }
  // When an animation that is not endless comes to its end.
  double GetEnd() const { return m_Begin + m_Period * m_Repeats; }

  // The transform or opacity at a moment, given what holds without this animation.
  Transform Animate(const Transform& current, double seconds) const;
  double Animate(double current, double seconds) const;

 private:
  enum class Kind { Opacity, Translate, Scale, Rotate, SkewX, SkewY };
  enum class Pace { Linear, Discrete, Spline };
  using Value = std::array<double, 3>;
  using Spline = std::array<double, 4>;

  Value ReadValue(std::string_view text) const;
  void ReadTiming(const pugi::xml_node& node);
  void ReadValues(const pugi::xml_node& node);
  std::optional<Value> GetValue(double seconds) const;
  Value Interpolate(double progress) const;

  Kind m_Kind = Kind::Opacity;
  Pace m_Pace = Pace::Linear;
  bool m_IsAdditive = false;
  bool m_IsFrozen = false;
  double m_Begin = 0;
  double m_Period = 0;
  double m_Repeats = 1;  // 0: endless
  std::vector<Value> m_Values;
  std::vector<double> m_Times;
  std::vector<Spline> m_Splines;
};

}  // namespace Pictures
