#pragma once

#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/ui/VertexList.h"

namespace KippoUI {

enum class FillType { None = 0, Fill = 1 };
// On which side of a shape's edge a border lies.
enum class OutlineType { None = 0, Outer = 1, Inner = 2 };
enum class EdgeType { Top = 0, Left = 1, Bottom = 2, Right = 3 };

// Three vertices for each triangle.
using TriangleStream = std::vector<Engine::UIVertex>;

// Makes the triangles of simple shapes. Nothing is added for the type None or an empty rectangle.
//
// Arcs are those of the ellipse that fills the rectangle. They begin at `offset` and are `length` long, in
// degrees from the right and counter-clockwise, as far as whole steps of about 6 degrees reach.
class GraphicUtil {
 public:
  // Its diagonal is shorter than 1.
  static bool IsEmpty(const Engine::Rect& rect) { return rect.Size().Length() < 1; }

  static void AddRectFill(TriangleStream& verts, const Engine::Rect& rect, Engine::Color color,
                          FillType fillType);
  static void AddEllipseFill(TriangleStream& verts, const Engine::Rect& rect, Engine::Color color,
                             FillType fillType, int offset, int length);
  // A band along one edge, as long as that is.
  static void AddRectOutline(TriangleStream& verts, const Engine::Rect& rect, Engine::Color color, int size,
                             OutlineType outlineType, EdgeType edgeType);
  static void AddEllipseOutline(TriangleStream& verts, const Engine::Rect& rect, Engine::Color color,
                                int size, OutlineType outlineType, int offset, int length);
};

}  // namespace KippoUI

template <>
struct Engine::EnumNames<KippoUI::FillType> {
  static constexpr std::pair<std::string_view, KippoUI::FillType> Values[] = {
      {"None", KippoUI::FillType::None}, {"Fill", KippoUI::FillType::Fill}};
};
template <>
struct Engine::EnumNames<KippoUI::OutlineType> {
  static constexpr std::pair<std::string_view, KippoUI::OutlineType> Values[] = {
      {"None", KippoUI::OutlineType::None},
      {"Outer", KippoUI::OutlineType::Outer},
      {"Inner", KippoUI::OutlineType::Inner}};
};
