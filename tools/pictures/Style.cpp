/*
 * Turns the text of SVG properties into the fields of a Style. Apply first looks the property up
 * in two tables, of those it refuses unless they are neutral and those it ignores, and then hands
 * the value to a reader for paint, opacity, length or keyword. The readers throw
 * `std::invalid_argument` about the value alone, and Apply puts the name of the property in front.
 * A field is assigned only after its reader has returned, so a value that fails leaves the style
 * as it was.
 */
#include "tools/pictures/Style.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <stdexcept>
#include <string>

#include "tools/pictures/ValueScanner.h"

namespace Pictures {

namespace {

using Names = std::map<std::string_view, Color>;

// Never returns, which lets ReadHexDigit and Choose end in a call to it without a return value.
[[noreturn]] void FailValue(std::string_view value, std::string_view allowed) {
  throw std::invalid_argument("\"" + std::string(value) + "\" is not supported; use " + std::string(allowed));
}

// Clamps before it rounds, as a number beyond 255 would wrap around in the cast: 300 becomes 255
// and not 44, -5 becomes 0, and 127.5 is rounded up to 128.
std::uint8_t ToByte(double value) {
  return static_cast<std::uint8_t>(std::lround(std::clamp(value, 0.0, 255.0)));
}

// `color` is the whole text and serves only the message, so that the user sees the colour and not
// a lone digit.
int ReadHexDigit(char digit, std::string_view color) {
  if (digit >= '0' && digit <= '9') return digit - '0';
  if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
  if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
  FailValue(color, "a colour such as #ffd166");
}

// Expects that the caller has seen the '#', which counts in both lengths: 4 for "#rgb" and 7 for
// "#rrggbb". The short form uses each digit twice, so "#fa0" gives 15 * 16 + 15 = 255, 10 * 16 +
// 10 = 170 and 0.
Color ReadHexColor(std::string_view text) {
  const bool isShort = text.size() == 4;
  if (!isShort && text.size() != 7) FailValue(text, "a colour such as #ffd166");
  std::array<std::uint8_t, 3> channels;
  for (std::size_t i = 0; i < 3; ++i) {
    // Character 0 is the '#', so in the long form channel i stands at 2 * i + 1 and 2 * i + 2:
    // green, with i = 1, at 3 and 4.
    const int high = ReadHexDigit(text[isShort ? i + 1 : 2 * i + 1], text);
    const int low = isShort ? high : ReadHexDigit(text[2 * i + 2], text);
    channels[i] = static_cast<std::uint8_t>(high * 16 + low);
  }
  return {channels[0], channels[1], channels[2], 255};
}

// An empty result means that nothing is painted, which is not an error. Names and keywords must
// match exactly, in lower case, while hex digits may be in either case.
std::optional<Color> ReadPaint(std::string_view text) {
  static const Names s_Names = {
      {"black", {0, 0, 0, 255}},       {"silver", {192, 192, 192, 255}}, {"gray", {128, 128, 128, 255}},
      {"white", {255, 255, 255, 255}}, {"maroon", {128, 0, 0, 255}},     {"red", {255, 0, 0, 255}},
      {"purple", {128, 0, 128, 255}},  {"fuchsia", {255, 0, 255, 255}},  {"green", {0, 128, 0, 255}},
      {"lime", {0, 255, 0, 255}},      {"olive", {128, 128, 0, 255}},    {"yellow", {255, 255, 0, 255}},
      {"navy", {0, 0, 128, 255}},      {"blue", {0, 0, 255, 255}},       {"teal", {0, 128, 128, 255}},
      {"aqua", {0, 255, 255, 255}}};
  if (text == "none" || text == "transparent") return std::nullopt;
  if (text.starts_with('#')) return ReadHexColor(text);
  if (text.starts_with("rgb(")) {
    // The scanner starts behind "rgb(" and skips the commas itself. It takes plain numbers only: a
    // percent sign is neither a number nor the closing bracket, so it throws. "rgb(300, 0, 12.5)"
    // becomes 255, 0 and 13.
    ValueScanner scanner(text.substr(4));
    const double red = scanner.ReadNumber();
    const double green = scanner.ReadNumber();
    const double blue = scanner.ReadNumber();
    scanner.Expect(')');
    scanner.ExpectEnd();
    return Color{ToByte(red), ToByte(green), ToByte(blue), 255};
  }
  const auto named = s_Names.find(text);
  if (named == s_Names.end()) FailValue(text, "a flat colour such as #ffd166");
  return named->second;
}

// Numbers outside the range are pulled to its ends, so 1.5 counts as 1. A percentage such as "50%"
// throws in ReadLength.
double ReadOpacity(std::string_view text) { return std::clamp(ReadLength(text), 0.0, 1.0); }

// Collects the names while it compares them, so that after the last mismatch `allowed` lists them
// all for the message, as in "nonzero, evenodd". Callers must name T, which cannot be deduced from
// a nested braced list.
template <typename T>
T Choose(std::string_view value, std::initializer_list<std::pair<std::string_view, T>> choices) {
  std::string allowed;
  for (const auto& [name, choice] : choices) {
    if (value == name) return choice;
    allowed += (allowed.empty() ? "" : ", ") + std::string(name);
  }
  FailValue(value, allowed);
}

}  // namespace

// Property names and keywords are compared as they stand, so the caller has to pass them without
// blanks around them and in lower case. For Unknown nothing has been changed and nothing thrown;
// what to do about it is left to the caller.
Style::Outcome Style::Apply(std::string_view property, std::string_view value) {
  // Properties that would change the picture, with the value that leaves it as it is.
  static const std::map<std::string_view, std::string_view> s_Unsupported = {{"clip-path", "none"},
                                                                             {"mask", "none"},
                                                                             {"filter", "none"},
                                                                             {"marker", "none"},
                                                                             {"marker-start", "none"},
                                                                             {"marker-mid", "none"},
                                                                             {"marker-end", "none"},
                                                                             {"stroke-dasharray", "none"},
                                                                             {"vector-effect", "none"},
                                                                             {"mix-blend-mode", "normal"},
                                                                             {"paint-order", "normal"},
                                                                             {"transform", "none"},
                                                                             {"transform-origin", ""},
                                                                             {"transform-box", ""},
                                                                             {"d", ""}};
  // Accepted with whatever value, which is not even looked at. "stroke-dashoffset" can stand here
  // because a "stroke-dasharray" other than "none" is refused above, so there are no dashes to
  // shift.
  static constexpr std::string_view s_WithoutEffect[] = {"color",
                                                         "clip-rule",
                                                         "overflow",
                                                         "stroke-dashoffset",
                                                         "enable-background",
                                                         "cursor",
                                                         "isolation",
                                                         "pointer-events",
                                                         "shape-rendering",
                                                         "color-rendering",
                                                         "color-interpolation",
                                                         "color-interpolation-filters",
                                                         "solid-color",
                                                         "solid-opacity",
                                                         "stop-color",
                                                         "stop-opacity"};

  if (const auto unsupported = s_Unsupported.find(property); unsupported != s_Unsupported.end()) {
    if (value == unsupported->second) return Outcome::WithoutEffect;
    // Thrown outside the try block below, which would otherwise put the property's name in front a
    // second time.
    throw std::invalid_argument(std::string(property) + " is not supported");
  }
  if (std::ranges::find(s_WithoutEffect, property) != std::end(s_WithoutEffect))
    return Outcome::WithoutEffect;

  try {
    if (property == "fill") {
      FillColor = ReadPaint(value);
    } else if (property == "stroke") {
      StrokeColor = ReadPaint(value);
    } else if (property == "fill-opacity") {
      FillOpacity = ReadOpacity(value);
    } else if (property == "stroke-opacity") {
      StrokeOpacity = ReadOpacity(value);
    } else if (property == "opacity") {
      Opacity = ReadOpacity(value);
    } else if (property == "fill-rule") {
      Rule = Choose<FillRule>(value, {{"nonzero", FillRule::NonZero}, {"evenodd", FillRule::EvenOdd}});
    } else if (property == "stroke-width") {
      Pen.Width = ReadLength(value);
    } else if (property == "stroke-linecap") {
      Pen.Cap = Choose<LineCap>(
          value, {{"round", LineCap::Round}, {"butt", LineCap::Butt}, {"square", LineCap::Square}});
    } else if (property == "stroke-linejoin") {
      Pen.Join = Choose<LineJoin>(
          value, {{"round", LineJoin::Round}, {"miter", LineJoin::Miter}, {"bevel", LineJoin::Bevel}});
    } else if (property == "stroke-miterlimit") {
      Pen.MiterLimit = ReadLength(value);
    } else if (property == "display") {
      // Every value but "none" shows the element, as `display` has many others, such as "inline"
      // and "block", that make no difference here. Visibility below takes three words and refuses
      // the rest.
      IsDisplayed = value != "none";
    } else if (property == "visibility") {
      IsVisible = Choose<bool>(value, {{"visible", true}, {"hidden", false}, {"collapse", false}});
    } else {
      return Outcome::Unknown;
    }
  } catch (const std::invalid_argument& error) {
    // Gives "fill-opacity: expected a number but found "abc"" for a bad opacity, with the reader's
    // message kept whole after the colon.
    throw std::invalid_argument(std::string(property) + ": " + error.what());
  }
  return Outcome::Applied;
}

}  // namespace Pictures
