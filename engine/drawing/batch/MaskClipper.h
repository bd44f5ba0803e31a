#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

#include "engine/drawing/batch/BatchVertex.h"

namespace Engine {

// Clips triangles to the shapes of masks, as a camera sees both (polygon clipping). A stencil buffer would do
// so too, but a software renderer pays for having one in all of a picture, also where there is no mask.
class MaskClipper {
 public:
  static constexpr int NoMask = -1;

  void Clear();
  bool IsEmpty() const { return m_Masks.empty(); }
  // A mask of these triangles, which is itself cut to the outer one. Answers its number.
  int AddMask(std::span<const BatchVertex> vertices, std::span<const uint32_t> indices, int outer);

  // The vertices are those of all triangles that will be added; new ones are put behind them, and the count
  // follows.
  void Begin(const Matrix4& sceneToScreen, std::vector<BatchVertex>& vertices, size_t& vertexCount);
  // Adds what of the triangles lies in the mask.
  void Add(std::span<const uint32_t> indices, int mask);
  void Reserve(size_t indexCount) { m_Indices.assign(indexCount, 0); }
  std::vector<uint32_t>& GetIndices() { return m_Indices; }

 private:
  // On the screen, in homogeneous coordinates. With single precision, parts that touch would not quite meet,
  // and what lies behind them would shine through.
  struct ScreenPoint {
    double X, Y, W;
  };
  struct Mask {
    size_t FirstTriangle, EndTriangle;
    int Outer;
  };
  struct MaskTriangle {
    std::array<Vector3, 3> Vertices;
    // What lies inside of an edge has a product with it above 0.
    std::array<ScreenPoint, 3> Edges;
  };
  // A triangle that is cut.
  struct Piece {
    std::array<uint32_t, 3> Vertices;
    std::array<ScreenPoint, 3> Points;
  };
  static ScreenPoint Cross(ScreenPoint a, ScreenPoint b);
  static double Dot(ScreenPoint a, ScreenPoint b) { return a.X * b.X + a.Y * b.Y + a.W * b.W; }
  ScreenPoint ToScreen(Vector3 position) const;
  void AddCommonPart(const Piece& piece, const MaskTriangle& mask);

  Matrix4 m_SceneToScreen;
  std::vector<Mask> m_Masks;
  std::vector<MaskTriangle> m_Triangles;
  std::vector<BatchVertex>* m_Vertices = nullptr;
  size_t* m_VertexCount = nullptr;
  std::vector<uint32_t> m_Indices;
  // Of the triangles that are being added: what the last mask has left of them, and what the next one does.
  std::vector<uint32_t> m_Parts, m_CutParts;
};

}  // namespace Engine
