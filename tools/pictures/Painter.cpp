/*
 * Turns SVG elements into coloured triangles for one moment in time. Paint walks down the tree:
 * Enter works out what holds inside an element, then a group hands that to its children, a use
 * paints its target, and a shape is drawn as an outline. PaintOutline passes the fill and then the
 * stroke to the tessellator, and GetShape picks the mesh that receives them, so elements painted
 * later lie on top. Helpers report bad values as std::invalid_argument, which Enter and Paint turn
 * into a failure of the file that names the element.
 */
#include "tools/pictures/Painter.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "tools/pictures/Animation.h"
#include "tools/pictures/PathData.h"
#include "tools/pictures/TransformList.h"
#include "tools/pictures/ValueScanner.h"

namespace Pictures {

namespace {

// Pixels that a curve may be off: too little to see, also at twice the size.
constexpr double Tolerance = 0.25;

// The elements that can be drawn, with the attributes that only they have.
const std::map<std::string_view, std::vector<std::string_view>> Drawable = {
    {"g", {}},
    {"use", {"x", "y", "width", "height", "href"}},
    {"path", {"d", "pathLength"}},
    {"rect", {"x", "y", "width", "height", "rx", "ry"}},
    {"circle", {"cx", "cy", "r"}},
    {"ellipse", {"cx", "cy", "rx", "ry"}},
    {"line", {"x1", "y1", "x2", "y2"}},
    {"polyline", {"points"}},
    {"polygon", {"points"}}};

// Attributes that are passed over without asking Style. Names with a colon are among them, so
// xlink:href on a use is not taken for an unknown attribute.
bool IsNote(std::string_view attribute) {
  return attribute == "id" || attribute == "class" || attribute == "role" || attribute == "lang" ||
         attribute == "xmlns" || attribute.find(':') != attribute.npos || attribute.starts_with("data-") ||
         attribute.starts_with("aria-") || attribute.starts_with("font-") || attribute.starts_with("text-");
}

double GetNumber(const pugi::xml_node& element, const char* name, double missing = 0) {
  const pugi::xml_attribute attribute = element.attribute(name);
  if (!attribute) return missing;
  try {
    return ReadLength(attribute.value());
  } catch (const std::invalid_argument& error) {
    // The name is put in front, as the message about the value alone would not tell which
    // attribute is meant.
    throw std::invalid_argument(std::string(name) + ": " + error.what());
  }
}

// Zero passes; the shapes treat it as nothing to draw.
double GetSize(const pugi::xml_node& element, const char* name, double missing = 0) {
  const double size = GetNumber(element, name, missing);
  if (size < 0) throw std::invalid_argument(std::string(name) + " must not be negative");
  return size;
}

// Without it the shape would not be there, which is never what somebody meant.
void Require(const pugi::xml_node& element, std::initializer_list<const char*> names) {
  for (const char* name : names)
    if (!element.attribute(name)) throw std::invalid_argument(std::string(name) + " is missing");
}

void DrawRectangle(const pugi::xml_node& element, OutlineBuilder& pen) {
  const double left = GetNumber(element, "x");
  const double top = GetNumber(element, "y");
  const double width = GetSize(element, "width");
  const double height = GetSize(element, "height");
  if (width == 0 || height == 0) return;
  // Each radius falls back to the other before it is limited to half of its own side. With width
  // 10, height 4 and only rx = 3, the radii become 3 and 2.
  const double radiusX = std::min(GetSize(element, "rx", GetSize(element, "ry")), width / 2);
  const double radiusY = std::min(GetSize(element, "ry", GetSize(element, "rx")), height / 2);
  const double right = left + width;
  const double bottom = top + height;
  const auto drawCorner = [&](Point to) {
    if (radiusX > 0 && radiusY > 0) pen.ArcTo({radiusX, radiusY}, 0, false, true, to);
  };
  pen.MoveTo({left + radiusX, top});
  pen.LineTo({right - radiusX, top});
  drawCorner({right, top + radiusY});
  pen.LineTo({right, bottom - radiusY});
  drawCorner({right - radiusX, bottom});
  pen.LineTo({left + radiusX, bottom});
  drawCorner({left, bottom - radiusY});
  pen.LineTo({left, top + radiusY});
  drawCorner({left + radiusX, top});
  pen.Close();
}

// The first pair only moves the pen, so a list with a single point opens no contour.
void DrawPoints(std::string_view points, OutlineBuilder& pen) {
  ValueScanner scanner(points);
  for (bool isFirst = true; !scanner.IsAtEnd(); isFirst = false) {
    const double x = scanner.ReadNumber();
    const Point point{x, scanner.ReadNumber()};
    isFirst ? pen.MoveTo(point) : pen.LineTo(point);
  }
}

void DrawShape(const pugi::xml_node& element, OutlineBuilder& pen) {
  const std::string_view name = element.name();
  if (name == "path") {
    Require(element, {"d"});
    DrawPathData(element.attribute("d").value(), pen);
  } else if (name == "rect") {
    Require(element, {"width", "height"});
    DrawRectangle(element, pen);
  } else if (name == "circle" || name == "ellipse") {
    // The centre may be left out and is then 0, but not the radii.
    name == "circle" ? Require(element, {"r"}) : Require(element, {"rx", "ry"});
    const Point radii = name == "circle" ? Point{GetSize(element, "r"), GetSize(element, "r")}
                                         : Point{GetSize(element, "rx"), GetSize(element, "ry")};
    if (radii.X > 0 && radii.Y > 0)
      pen.AddEllipse({GetNumber(element, "cx"), GetNumber(element, "cy")}, radii);
  } else if (name == "line") {
    pen.MoveTo({GetNumber(element, "x1"), GetNumber(element, "y1")});
    pen.LineTo({GetNumber(element, "x2"), GetNumber(element, "y2")});
  } else {
    Require(element, {"points"});
    DrawPoints(element.attribute("points").value(), pen);
    // With fewer than two points no contour is open, and Close would add one.
    if (name == "polygon" && !pen.GetOutline().empty()) pen.Close();
  }
}

// The stretch that curves are made for. It grows in a few large steps, as each one gives other triangles.
double GetPlannedStretch(const Painter::Motion& motion) {
  // The actual stretch may exceed the planned one by this factor before the plan doubles. From a
  // still stretch of 1, an animated stretch of 1.3 keeps 1, while 3 leads to 2 and then 4.
  constexpr double leeway = 1.4;
  // The lower limit lets the loop end: zero would stay zero however often it is doubled.
  double planned = std::max(motion.StillStretch, 1e-6);
  while (planned * leeway < motion.ToDrawing.GetStretch()) planned *= 2;
  return planned;
}

Color Fade(Color color, double opacity) {
  // Replaces the alpha that the colour had; an opacity of 0.5 gives 128.
  color.A = static_cast<std::uint8_t>(std::lround(255 * opacity));
  return color;
}

}  // namespace

void Painter::ReadStyle(const pugi::xml_node& element, Style& style) const {
  // The root may carry attributes that Style does not know, where other elements fail.
  const bool isRoot = element == m_File.GetRoot();
  const auto found = Drawable.find(element.name());
  for (const pugi::xml_attribute& attribute : element.attributes()) {
    const std::string_view name = attribute.name();
    if (name == "style" || name == "transform" || IsNote(name)) continue;
    // Geometry is read later by the shape itself. It is skipped only on elements that it belongs
    // to: a radius r passes on a circle, but on a rect it goes to Style.
    if (found != Drawable.end() && std::ranges::find(found->second, name) != found->second.end()) continue;
    if (style.Apply(name, Trim(attribute.value())) == Style::Outcome::Unknown && !isRoot) {
      throw std::invalid_argument("unknown attribute " + std::string(name));
    }
  }
  // Drawing programs write many properties of text and the like here, so unknown ones pass.
  std::string_view rest = element.attribute("style").value();
  while (!rest.empty()) {
    const std::string_view declaration = rest.substr(0, rest.find(';'));
    // Takes the semicolon along, except after the last declaration, which may lack one. Of
    // "fill:red;stroke:blue", the first round removes 9 characters.
    rest.remove_prefix(std::min(declaration.size() + 1, rest.size()));
    const std::size_t colon = declaration.find(':');
    if (colon == declaration.npos) {
      // Blank pieces, as after a closing semicolon, are fine.
      if (!Trim(declaration).empty())
        throw std::invalid_argument("style must be written as name:value;name:value");
      continue;
    }
    // Applied after the attributes, so a property given in both places ends up with the value from
    // style.
    style.Apply(Trim(declaration.substr(0, colon)), Trim(declaration.substr(colon + 1)));
  }
}

Painter::Surroundings Painter::Enter(const pugi::xml_node& element, const Surroundings& outside) {
  Surroundings inside = outside;
  try {
    // Each level of nesting and each use passes through here, so a use that leads back to itself
    // ends in an error instead of endless recursion.
    if (++inside.Depth > SvgFile::MaxDepth)
      throw std::invalid_argument("it is nested too deeply, or contains itself");
    // Opacity is not inherited as a style but multiplied below. If the outer value stayed, a child
    // without its own in a group of 0.5 would come out at 0.25.
    inside.Look.Opacity = 1;
    ReadStyle(element, inside.Look);
    Transform transform = ReadTransform(element.attribute("transform").value());
    bool isAnimated = false;
    // Several animations apply in document order, each to what the one before left.
    for (const pugi::xml_node& child : element.children()) {
      if (!Animation::IsAnimation(child)) continue;
      isAnimated = true;
      const Animation animation(child);
      if (animation.IsOpacity())
        inside.Look.Opacity = animation.Animate(inside.Look.Opacity, m_Seconds);
      else
        transform = animation.Animate(transform, m_Seconds);
    }
    inside.ToDrawing = outside.ToDrawing * transform;
    inside.Opacity = outside.Opacity * inside.Look.Opacity;
    // Everything gathered so far moves into the motion, and the inside starts again from identity
    // and full opacity. So what is painted inside gets the same coordinates at each moment, and
    // only the motion differs.
    if (isAnimated) {
      const Motion& around = outside.Moved;
      inside.Moved = {++m_MotionCount, around.ToDrawing * std::exchange(inside.ToDrawing, {}),
                      around.Opacity * std::exchange(inside.Opacity, 1),
                      around.StillStretch * outside.ToDrawing.GetStretch()};
    }
  } catch (const std::invalid_argument& error) {
    m_File.Fail(element, error.what());
  }
  return inside;
}

void Painter::Paint(const pugi::xml_node& element, const Surroundings& outside) {
  if (IsSilent(element) || Animation::IsAnimation(element)) return;
  const std::string_view name = element.name();
  if (!Drawable.contains(name)) m_File.Fail(element, "this element is not supported");
  const Surroundings inside = Enter(element, outside);
  // Hides the children as well, whatever they say themselves. IsVisible is checked later, for
  // single shapes, so that a child can differ from its group.
  if (!inside.Look.IsDisplayed) return;

  if (name == "g") {
    for (const pugi::xml_node& child : element.children()) Paint(child, inside);
    return;
  }
  // Shapes do not paint children, so one that ought to be seen is refused rather than dropped in
  // silence.
  for (const pugi::xml_node& child : element.children()) {
    if (!IsSilent(child) && !Animation::IsAnimation(child))
      m_File.Fail(child, "this element is not supported");
  }
  try {
    if (name == "use") return PaintUse(element, inside);
    // Curves are flattened in the element's own units, so the tolerance shrinks as the stretch
    // grows: a total stretch of 5 turns 0.25 into 0.05.
    const double stretch = GetPlannedStretch(inside.Moved) * inside.ToDrawing.GetStretch();
    const double tolerance = Tolerance / std::max(stretch, 1e-6);
    OutlineBuilder pen(tolerance);
    DrawShape(element, pen);
    PaintOutline(pen.GetOutline(), inside, tolerance);
  } catch (const std::invalid_argument& error) {
    m_File.Fail(element, error.what());
  }
}

void Painter::PaintUse(const pugi::xml_node& element, Surroundings inside) {
  // The plain href wins if both are present.
  const pugi::xml_attribute plain = element.attribute("href");
  const std::string_view target = plain ? plain.value() : element.attribute("xlink:href").value();
  // Only references within the same file are followed.
  const pugi::xml_node used = target.starts_with('#') ? m_File.FindById(target.substr(1)) : pugi::xml_node();
  if (!used) throw std::invalid_argument("there is no element \"" + std::string(target) + "\" to use");
  // Multiplied on the right, so the offset is itself subject to the transform of the use.
  inside.ToDrawing =
      inside.ToDrawing * Transform::Translation(GetNumber(element, "x"), GetNumber(element, "y"));
  Paint(used, inside);
}

// Only the last part is extended, which keeps the painting order: shapes with motions 0, 1 and 0
// make three parts. The reference holds until the next part is added.
Mesh& Painter::GetShape(const Motion& motion) {
  if (m_Parts.empty() || m_Parts.back().Motion != motion.Number) {
    // Meshes are already in mesh space, so a point goes back to the drawing, is moved there, and
    // returns.
    const Transform placement = m_DrawingToMesh * motion.ToDrawing * m_DrawingToMesh.GetInverse();
    m_Parts.push_back({{}, placement, motion.Opacity, motion.Number});
  }
  return m_Parts.back().Shape;
}

void Painter::PaintOutline(const Outline& outline, const Surroundings& inside, double tolerance) {
  const Style& style = inside.Look;
  // Flat shapes would cover no area.
  if (!style.IsVisible || inside.ToDrawing.IsFlat() || inside.Moved.ToDrawing.IsFlat()) return;
  // Motions too faint for even one step of 255 add no part.
  if (std::lround(255 * inside.Moved.Opacity) == 0) return;
  Mesh& mesh = GetShape(inside.Moved);
  const Transform toMesh = m_DrawingToMesh * inside.ToDrawing;
  if (style.FillColor) {
    const Color color = Fade(*style.FillColor, inside.Opacity * style.FillOpacity);
    // Filled before the stroke, which therefore lies on top.
    if (color.A > 0) m_Tessellator.Fill(outline, toMesh, style.Rule, color, mesh);
  }
  if (style.StrokeColor && style.Pen.Width > 0) {
    const Color color = Fade(*style.StrokeColor, inside.Opacity * style.StrokeOpacity);
    if (color.A == 0) return;
    // Made in the element's own units and transformed afterwards, so an uneven scale distorts the
    // width of the stroke too.
    const Outline edges = GetStrokeOutline(outline, style.Pen, tolerance);
    // The fill rule of the style is for the shape alone. Here overlapping pieces of the stroke
    // must add up rather than cut holes.
    m_Tessellator.Fill(edges, toMesh, FillRule::NonZero, color, mesh);
  }
}

}  // namespace Pictures
