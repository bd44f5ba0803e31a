#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/drawing/batch/BatchVertex.h"

namespace Engine {

// Anti-aliasing without multisampling, for software renderers: each shape gets a rim of one pixel that fades
// out. A shape is a range of triangles that shares no vertex with those before and after it, and its edges
// are those that only one of them has. The rim lies outside, so that no gap opens between shapes that touch.
class SoftEdges {
 public:
  // From the first index up to the last, not including it.
  struct IndexRange {
    size_t First, End;
    bool HasOneColor = false;
  };

  // For a view of that many pixels across. The vertices are those of all triangles that will be added; the
  // rims' vertices are put behind them, and the count follows.
  void Begin(const Matrix4& sceneToScreen, float width, std::vector<BatchVertex>& vertices,
             size_t& vertexCount);
  // Adds the triangles that are in view, each shape followed by its rim. Answers the ranges of GetIndices
  // that are large and have no see-through vertex: a software renderer is much quicker where it need not
  // blend.
  std::span<const IndexRange> Add(std::span<const uint32_t> indices);
  void AddAsTheyAre(std::span<const uint32_t> indices);
  void Reserve(size_t indexCount) { m_Indices.assign(indexCount, 0); }
  std::vector<uint32_t>& GetIndices() { return m_Indices; }

 private:
  // Listed at the higher of its two vertices.
  struct Edge {
    uint32_t From, To;
    // The third vertex of its triangle; None once a second triangle has it.
    uint32_t Opposite;
    uint32_t Next;
  };
  // What is known of a vertex of the shape.
  struct Joint {
    uint32_t FirstEdge, RimVertex;
    Vector2 NormalSum;
  };
  static constexpr uint32_t None = ~0u;

  void AddShape(std::span<const uint32_t> indices, uint32_t lowest, uint32_t highest);
  void ToggleEdge(uint32_t from, uint32_t to, uint32_t opposite);
  void AddRim(uint32_t lowest, bool isClockwise);

  Matrix4 m_SceneToScreen;
  // In the scene's units: at a distance of 1, and where the shape is. Only perspective makes them differ.
  float m_NearPixel = 1, m_Pixel = 1;
  std::vector<BatchVertex>* m_Vertices = nullptr;
  size_t* m_VertexCount = nullptr;
  std::vector<uint32_t> m_Indices;
  std::vector<IndexRange> m_Opaque;
  // For each triangle, the lowest vertex of it and all later ones.
  std::vector<uint32_t> m_LowestFromHere;
  // Of one shape, whose vertices they count from its lowest. The list of edges only grows; the count says how
  // many are in use.
  std::vector<Edge> m_Edges;
  uint32_t m_EdgeCount = 0;
  std::vector<Joint> m_Joints;
};

}  // namespace Engine
