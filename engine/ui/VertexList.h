#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {

struct UIVertex {
  Vector3 Position;
  Color32 Color;
  Vector2 TextureCoordinate;
};

// The triangles of a graphic while it is being built.
struct VertexList {
  std::vector<UIVertex> Vertices;
  // Three for each triangle.
  std::vector<uint32_t> Indices;

  void Clear();
  // Three vertices for each triangle.
  void AddTriangles(std::span<const UIVertex> stream);
  void AddRect(const Rect& rect, Color32 color, const Rect& texture = {0, 0, 1, 1});
  // A rectangle with round corners.
  void AddRoundRect(const Rect& rect, float radius, Color32 color, const Rect& texture = {0, 0, 1, 1});
};

}  // namespace Engine
