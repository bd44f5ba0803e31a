#pragma once

#include <cstdint>
#include <initializer_list>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {
class Mesh;
}

namespace KippoDrawing {

// Gathers the triangles of strokes until they are drawn.
struct LineGeometry {
  struct Vertex {
    Engine::Vector2 Position;
    Engine::Color Color;
  };

  // The triangles name the new vertices, from 0 on.
  void Add(std::initializer_list<Vertex> vertices, std::initializer_list<uint32_t> triangles);
  // Empties it, and keeps its memory for the next frame.
  void Reset();
  void CopyToMesh(Engine::Mesh& mesh) const;

  std::vector<Engine::Color> Colors;
  // Three vertices for each.
  std::vector<uint32_t> Triangles;
  std::vector<Engine::Vector3> Vertices;
};

}  // namespace KippoDrawing
