/*
 * Reads an SVG animation element and tells the transform or opacity it gives at a moment. The
 * constructor rejects what it cannot follow, then settles the kind, the timing and the values in
 * that order, since the values are read according to the kind. Afterwards nothing changes: Animate
 * asks GetValue, which turns seconds into progress within a repeat, and Interpolate finds the
 * values around that progress and blends them. No value means that the animation has no effect at
 * that moment, and the current state is returned as it is.
 */
#include "tools/pictures/Animation.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <string>

#include "tools/pictures/SvgFile.h"
#include "tools/pictures/ValueScanner.h"

namespace Pictures {

namespace {

// Frames that fall on a change of value must not land before it through rounding.
constexpr double Rounding = 1e-6;

// The parts are views into the text, which has to outlive them. A semicolon at the end adds
// nothing, so "0; 1;" gives 0 and 1, but an empty part between two semicolons is kept.
std::vector<std::string_view> SplitList(std::string_view text) {
  std::vector<std::string_view> parts;
  while (!Trim(text).empty()) {
    const std::size_t end = std::min(text.find(';'), text.size());
    parts.push_back(Trim(text.substr(0, end)));
    text.remove_prefix(std::min(end + 1, text.size()));
  }
  return parts;
}

double ReadSeconds(std::string_view text) {
  ValueScanner scanner(text);
  const double number = scanner.ReadNumber();
  const std::string_view unit = scanner.IsAtEnd() ? "s" : scanner.ReadWord();
  scanner.ExpectEnd();
  if (unit == "s") return number;
  if (unit == "ms") return number / 1000;
  throw std::invalid_argument("\"" + std::string(text) + "\" must be in s or ms");
}

// The height of a cubic curve from 0,0 to 1,1 at `x`.
double Ease(const std::array<double, 4>& spline, double x) {
  const auto bend = [](double first, double second, double t) {
    const double u = 1 - t;
    return 3 * u * u * t * first + 3 * u * t * t * second + t * t * t;
  };
  // Halving finds the t whose x is the wanted one, which works because x only rises with t while
  // the control points lie between 0 and 1, as ReadValues demands. Forty halvings narrow t to
  // about 1e-12. The numbers of a spline are x1 y1 x2 y2, so 0 and 2 give x, and 1 and 3 the
  // height.
  double low = 0;
  double high = 1;
  for (int i = 0; i < 40; ++i) {
    const double middle = (low + high) / 2;
    (bend(spline[0], spline[2], middle) < x ? low : high) = middle;
  }
  return bend(spline[1], spline[3], (low + high) / 2);
}

}  // namespace

bool Animation::IsAnimation(const pugi::xml_node& node) {
  const std::string_view name = node.name();
  return name == "animate" || name == "animateTransform";
}

Animation::Animation(const pugi::xml_node& node) {
  const bool isTransform = std::string_view(node.name()) == "animateTransform";
  static constexpr std::string_view s_Known[] = {"attributeName",
                                                 "attributeType",
                                                 "type",
                                                 "values",
                                                 "from",
                                                 "to",
                                                 "keyTimes",
                                                 "keySplines",
                                                 "calcMode",
                                                 "dur",
                                                 "begin",
                                                 "repeatCount",
                                                 "additive",
                                                 "accumulate",
                                                 "fill",
                                                 "id",
                                                 SvgFile::OriginAttribute};
  // attributeType and id are accepted without being used. So is the origin attribute, which
  // Composer sets on the elements it copies.
  for (const pugi::xml_attribute& attribute : node.attributes()) {
    if (std::ranges::find(s_Known, std::string_view(attribute.name())) == std::end(s_Known)) {
      throw std::invalid_argument(std::string(attribute.name()) + " is not supported in animations");
    }
  }
  const std::string_view target = node.attribute("attributeName").value();
  if (isTransform) {
    const std::string_view type = node.attribute("type").as_string("translate");
    if (type == "translate")
      m_Kind = Kind::Translate;
    else if (type == "scale")
      m_Kind = Kind::Scale;
    else if (type == "rotate")
      m_Kind = Kind::Rotate;
    else if (type == "skewX")
      m_Kind = Kind::SkewX;
    else if (type == "skewY")
      m_Kind = Kind::SkewY;
    else
      throw std::invalid_argument("unknown type \"" + std::string(type) + "\"");
  }
  if (target != (isTransform ? "transform" : "opacity")) {
    throw std::invalid_argument("animating \"" + std::string(target) +
                                "\" is not supported; animate opacity, or transform with animateTransform");
  }
  if (std::string_view(node.attribute("accumulate").as_string("none")) != "none") {
    throw std::invalid_argument("accumulate is not supported");
  }
  m_IsAdditive = std::string_view(node.attribute("additive").value()) == "sum";
  m_IsFrozen = std::string_view(node.attribute("fill").value()) == "freeze";
  ReadTiming(node);
  ReadValues(node);
}

void Animation::ReadTiming(const pugi::xml_node& node) {
  if (!node.attribute("dur")) throw std::invalid_argument("dur is missing");
  m_Period = ReadSeconds(node.attribute("dur").value());
  if (m_Period < 0.001) throw std::invalid_argument("dur must be at least 1 ms");
  if (node.attribute("begin")) m_Begin = ReadSeconds(node.attribute("begin").value());
  const std::string_view repeats = node.attribute("repeatCount").as_string("1");
  // 0 stands for endless, so a written count of 0 has to be refused below. A count may be a
  // fraction, such as 2.5.
  m_Repeats = repeats == "indefinite" ? 0 : ReadLength(repeats);
  if (repeats != "indefinite" && m_Repeats <= 0) throw std::invalid_argument("repeatCount must be above 0");
}

void Animation::ReadValues(const pugi::xml_node& node) {
  if (node.attribute("values")) {
    for (std::string_view value : SplitList(node.attribute("values").value()))
      m_Values.push_back(ReadValue(value));
  } else if (node.attribute("from") && node.attribute("to")) {
    m_Values = {ReadValue(node.attribute("from").value()), ReadValue(node.attribute("to").value())};
  }
  if (m_Values.empty()) throw std::invalid_argument("it needs values, or from and to");

  const std::string_view pace = node.attribute("calcMode").as_string("linear");
  if (pace == "discrete")
    m_Pace = Pace::Discrete;
  else if (pace == "spline")
    m_Pace = Pace::Spline;
  else if (pace != "linear")
    throw std::invalid_argument("calcMode " + std::string(pace) + " is not supported");

  const std::size_t count = m_Values.size();
  if (node.attribute("keyTimes")) {
    for (std::string_view time : SplitList(node.attribute("keyTimes").value()))
      m_Times.push_back(ReadLength(time));
    // Interpolate needs a time of 0 at the front to find a value for every progress. A discrete
    // animation may end its times before 1, because its last value simply holds until the repeat
    // is over.
    const bool isComplete = m_Times.size() == count && m_Times.front() == 0 &&
                            std::ranges::is_sorted(m_Times) &&
                            (m_Pace == Pace::Discrete ? m_Times.back() <= 1 : m_Times.back() == 1);
    if (!isComplete) throw std::invalid_argument("keyTimes must rise from 0 to 1, one for each value");
  } else {
    // Three values get the times 0, 0.5 and 1, but 0, 1/3 and 2/3 when discrete, so that each is
    // shown equally long. A single value would divide by 0 without the max.
    const std::size_t steps = m_Pace == Pace::Discrete ? count : std::max<std::size_t>(count - 1, 1);
    for (std::size_t i = 0; i < count; ++i) {
      m_Times.push_back(static_cast<double>(i) / static_cast<double>(steps));
    }
  }

  if (m_Pace != Pace::Spline) return;
  for (std::string_view text : SplitList(node.attribute("keySplines").value())) {
    ValueScanner scanner(text);
    Spline& spline = m_Splines.emplace_back();
    for (double& number : spline) {
      number = scanner.ReadNumber();
      if (number < 0 || number > 1) throw std::invalid_argument("keySplines must lie between 0 and 1");
    }
    scanner.ExpectEnd();
  }
  if (m_Splines.size() + 1 != count)
    throw std::invalid_argument("keySplines must be one fewer than the values");
}

Animation::Value Animation::ReadValue(std::string_view text) const {
  ValueScanner scanner(text);
  Value value{scanner.ReadNumber(), 0, 0};
  // One number scales both ways: "2" becomes 2, 2. For a translation a missing second number stays
  // 0, and a rotation without a centre turns around 0, 0.
  if (m_Kind == Kind::Scale) value[1] = value[0];
  if ((m_Kind == Kind::Translate || m_Kind == Kind::Scale) && scanner.IsAtNumber())
    value[1] = scanner.ReadNumber();
  if (m_Kind == Kind::Rotate && scanner.IsAtNumber()) {
    value[1] = scanner.ReadNumber();
    value[2] = scanner.ReadNumber();
  }
  scanner.ExpectEnd();
  return value;
}

std::optional<Animation::Value> Animation::GetValue(double seconds) const {
  const double repeats = (seconds - m_Begin) / m_Period + Rounding;
  // An endless animation skips these checks and so also runs before its begin: -0.25 repeats
  // become a progress of 0.75 below.
  if (!IsEndless()) {
    if (repeats < 0) return std::nullopt;
    if (repeats >= m_Repeats) {
      if (!m_IsFrozen) return std::nullopt;
      // A frozen animation rests where it stopped: after 2.5 repeats at a progress of 0.5, after 2
      // at 1, the end of the last repeat, since the remainder of 0 would show its beginning.
      const double lastRepeat = m_Repeats - std::floor(m_Repeats);
      return Interpolate(lastRepeat == 0 ? 1 : lastRepeat);
    }
  }
  return Interpolate(repeats - std::floor(repeats));
}

Animation::Value Animation::Interpolate(double progress) const {
  // Looks for the last time that is not after the progress. Where two times are equal it takes the
  // later, so the gap to the next time, by which the share is divided, is never 0.
  const auto next = std::upper_bound(m_Times.begin(), m_Times.end(), progress);
  const auto index = static_cast<std::size_t>(next - m_Times.begin()) - 1;
  if (m_Pace == Pace::Discrete || index + 1 >= m_Values.size()) return m_Values[index];
  // Takes off what GetValue added, so that only the choice of the step is rounded. With times 0,
  // 0.5 and 1, a progress of 0.250001 gives 0.25 / 0.5 = 0.5. A frozen progress had nothing added,
  // and the max keeps it from going below 0.
  double share = std::max(0.0, progress - Rounding - m_Times[index]) / (m_Times[index + 1] - m_Times[index]);
  if (m_Pace == Pace::Spline) share = Ease(m_Splines[index], share);
  Value value;
  for (std::size_t i = 0; i < value.size(); ++i) {
    value[i] = std::lerp(m_Values[index][i], m_Values[index + 1][i], share);
  }
  return value;
}

Transform Animation::Animate(const Transform& current, double seconds) const {
  const std::optional<Value> value = GetValue(seconds);
  if (!value) return current;
  const auto [x, y, z] = *value;
  Transform moved;
  switch (m_Kind) {
    case Kind::Translate:
      moved = Transform::Translation(x, y);
      break;
    case Kind::Scale:
      moved = Transform::Scaling(x, y);
      break;
    case Kind::Rotate:
      moved = Transform::Rotation(x, {y, z});
      break;
    case Kind::SkewX:
      moved = Transform::Skewing(x, 0);
      break;
    case Kind::SkewY:
      moved = Transform::Skewing(0, x);
      break;
    case Kind::Opacity:
      return current;
  }
  return m_IsAdditive ? current * moved : moved;
}

// m_Kind is not looked at here: a transform animation would give its first number as an opacity,
// so callers should ask IsOpacity first. Sums are held to the range: 0.8 + 0.5 gives 1.
double Animation::Animate(double current, double seconds) const {
  const std::optional<Value> value = GetValue(seconds);
  if (!value) return current;
  return std::clamp(m_IsAdditive ? current + (*value)[0] : (*value)[0], 0.0, 1.0);
}

}  // namespace Pictures
