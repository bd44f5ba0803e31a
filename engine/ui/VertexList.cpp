#include "engine/ui/VertexList.h"

#include <algorithm>
#include <cmath>

namespace Engine {

void VertexList::Clear() {
  Vertices.clear();
  Indices.clear();
}

void VertexList::AddTriangles(std::span<const UIVertex> stream) {
  for (const UIVertex& vertex : stream) {
    Indices.push_back(static_cast<uint32_t>(Vertices.size()));
    Vertices.push_back(vertex);
  }
}

void VertexList::AddRect(const Rect& rect, Color32 color, const Rect& texture) {
  auto first = static_cast<uint32_t>(Vertices.size());
  Vertices.push_back({{rect.X, rect.Y}, color, {texture.X, texture.Y}});
  Vertices.push_back({{rect.X, rect.Top()}, color, {texture.X, texture.Top()}});
  Vertices.push_back({{rect.Right(), rect.Top()}, color, {texture.Right(), texture.Top()}});
  Vertices.push_back({{rect.Right(), rect.Y}, color, {texture.Right(), texture.Y}});
  for (uint32_t corner : {0, 1, 2, 2, 3, 0}) Indices.push_back(first + corner);
}

void VertexList::AddRoundRect(const Rect& rect, float radius, Color32 color, const Rect& texture) {
  radius = std::min({radius, rect.Width / 2, rect.Height / 2});
  if (radius <= 0) return AddRect(rect, color, texture);
  auto addVertex = [&](Vector2 point) {
    Vector2 part((point.X - rect.X) / rect.Width, (point.Y - rect.Y) / rect.Height);
    Vertices.push_back({point, color, Vector2(texture.X, texture.Y) + part * texture.Size()});
  };
  constexpr uint32_t cornerSteps = 16, count = 4 * (cornerSteps + 1);
  auto center = static_cast<uint32_t>(Vertices.size());
  addVertex(rect.Center());
  // Clockwise from the left end of the upper left corner.
  const Vector2 corners[] = {{rect.X + radius, rect.Top() - radius},
                             {rect.Right() - radius, rect.Top() - radius},
                             {rect.Right() - radius, rect.Y + radius},
                             {rect.X + radius, rect.Y + radius}};
  for (uint32_t corner = 0; corner < 4; ++corner)
    for (uint32_t step = 0; step <= cornerSteps; ++step) {
      float angle = Pi - (static_cast<float>(corner) + static_cast<float>(step) / cornerSteps) * Pi / 2;
      addVertex(corners[corner] + Vector2(std::cos(angle), std::sin(angle)) * radius);
    }
  for (uint32_t i = 0; i < count; ++i)
    for (uint32_t vertex : {0u, i + 1, (i + 1) % count + 1}) Indices.push_back(center + vertex);
}

}  // namespace Engine
