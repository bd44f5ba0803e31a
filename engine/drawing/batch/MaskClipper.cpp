/*
 * Cuts triangles to masks and collects the indices of what remains. AddMask stores the masks'
 * triangles, Begin turns them into edges on the screen for one camera, and Add then cuts
 * triangles, first to a mask and then to those around it. New corners go into the caller's vertex
 * array, to which Begin keeps a pointer, so the array and its count must live until the last Add.
 */
#include "engine/drawing/batch/MaskClipper.h"

#include <algorithm>
#include <utility>

namespace Engine {
namespace {

// A point of a triangle: how much it has of each vertex (barycentric coordinates).
using Shares = std::array<double, 3>;

BatchVertex Mix(const BatchVertex& a, const BatchVertex& b, const BatchVertex& c, const Shares& shares) {
  auto mix = [&](double x, double y, double z) {
    return static_cast<float>(x * shares[0] + y * shares[1] + z * shares[2]);
  };
  auto mixBytes = [&](uint8_t x, uint8_t y, uint8_t z) { return static_cast<uint8_t>(mix(x, y, z) + 0.5f); };
  return {{mix(a.Position.X, b.Position.X, c.Position.X), mix(a.Position.Y, b.Position.Y, c.Position.Y),
           mix(a.Position.Z, b.Position.Z, c.Position.Z)},
          {mixBytes(a.Color.R, b.Color.R, c.Color.R), mixBytes(a.Color.G, b.Color.G, c.Color.G),
           mixBytes(a.Color.B, b.Color.B, c.Color.B), mixBytes(a.Color.A, b.Color.A, c.Color.A)},
          {mix(a.TextureCoordinate.X, b.TextureCoordinate.X, c.TextureCoordinate.X),
           mix(a.TextureCoordinate.Y, b.TextureCoordinate.Y, c.TextureCoordinate.Y)},
          mix(a.Coverage, b.Coverage, c.Coverage)};
}

}  // namespace

// The product of two points is the line through them; the sign of its dot product with a third
// tells on which side that one lies.
MaskClipper::ScreenPoint MaskClipper::Cross(ScreenPoint a, ScreenPoint b) {
  return {a.Y * b.W - a.W * b.Y, a.W * b.X - a.X * b.W, a.X * b.Y - a.Y * b.X};
}

// Depth, row 2, is left out, as it has no say in which side of an edge a point is on. Nothing is
// divided by W, so shares computed from these points hold in the scene too, not just in the
// picture.
MaskClipper::ScreenPoint MaskClipper::ToScreen(Vector3 position) const {
  const double x = position.X, y = position.Y, z = position.Z;
  const float* m = m_SceneToScreen.M;
  auto row = [&](int i) { return m[i] * x + m[i + 4] * y + m[i + 8] * z + m[i + 12]; };
  return {row(0), row(1), row(3)};
}

void MaskClipper::Clear() {
  m_Masks.clear();
  m_Triangles.clear();
}

// Positions are copied, so the caller may overwrite its vertices afterwards. Without triangles the
// mask lets nothing through.
int MaskClipper::AddMask(std::span<const BatchVertex> vertices, std::span<const uint32_t> indices,
                         int outer) {
  const size_t first = m_Triangles.size();
  for (size_t i = 0; i < indices.size(); i += 3)
    m_Triangles.push_back({{vertices[indices[i]].Position, vertices[indices[i + 1]].Position,
                            vertices[indices[i + 2]].Position},
                           {}});
  m_Masks.push_back({first, m_Triangles.size(), outer});
  return static_cast<int>(m_Masks.size()) - 1;
}

void MaskClipper::Begin(const Matrix4& sceneToScreen, std::vector<BatchVertex>& vertices,
                        size_t& vertexCount) {
  m_SceneToScreen = sceneToScreen;
  m_Vertices = &vertices;
  m_VertexCount = &vertexCount;
  m_Indices.clear();
  for (MaskTriangle& mask : m_Triangles) {
    ScreenPoint a = ToScreen(mask.Vertices[0]), b = ToScreen(mask.Vertices[1]),
                c = ToScreen(mask.Vertices[2]);
    // Makes the inside positive whichever way the triangle turns: with W = 1, the points (0,0),
    // (1,0), (0,1) give 1; with the first two exchanged they give -1 and are swapped back.
    if (Dot(Cross(a, b), c) < 0) std::swap(a, b);
    mask.Edges = {Cross(a, b), Cross(b, c), Cross(c, a)};
  }
}

void MaskClipper::Add(std::span<const uint32_t> indices, int mask) {
  if (mask == NoMask) {
    m_Indices.insert(m_Indices.end(), indices.begin(), indices.end());
    return;
  }
  m_Parts.assign(indices.begin(), indices.end());
  // What one mask leaves is the input for the next one outward, so the result lies in all of them.
  while (mask != NoMask) {
    const auto [first, end, outer] = m_Masks[static_cast<size_t>(mask)];
    m_CutParts.clear();
    for (size_t i = 0; i < m_Parts.size(); i += 3) {
      Piece piece{{m_Parts[i], m_Parts[i + 1], m_Parts[i + 2]}, {}};
      for (size_t j = 0; j < 3; ++j) piece.Points[j] = ToScreen((*m_Vertices)[piece.Vertices[j]].Position);
      for (size_t j = first; j < end; ++j) AddCommonPart(piece, m_Triangles[j]);
    }
    std::swap(m_Parts, m_CutParts);
    mask = outer;
  }
  m_Indices.insert(m_Indices.end(), m_Parts.begin(), m_Parts.end());
}

// The algorithm of Sutherland and Hodgman: edge by edge, what lies outside is cut off.
void MaskClipper::AddCommonPart(const Piece& piece, const MaskTriangle& mask) {
  // An edge adds one vertex at most; where it runs along another, rounding may make it half as many again.
  std::array<Shares, 9> vertices{{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}}, kept;
  size_t count = 3;
  bool isWhole = true;
  for (const ScreenPoint& edge : mask.Edges) {
    const Shares depths{Dot(edge, piece.Points[0]), Dot(edge, piece.Points[1]), Dot(edge, piece.Points[2])};
    // Depth is linear over the triangle, so its corners decide: none inside means that nothing
    // remains, none outside that this edge cuts nothing.
    if (std::ranges::max(depths) <= 0) return;
    if (std::ranges::min(depths) >= 0) continue;
    isWhole = false;
    auto getDepth = [&](const Shares& s) { return s[0] * depths[0] + s[1] * depths[1] + s[2] * depths[2]; };
    size_t keptCount = 0;
    for (size_t i = 0; i < count; ++i) {
      const Shares &from = vertices[i], &to = vertices[(i + 1) % count];
      const double before = getDepth(from), after = getDepth(to);
      if (before >= 0) kept[keptCount++] = from;
      if ((before >= 0) == (after >= 0)) continue;
      Shares& crossing = kept[keptCount++];
      // Depths of 3 and -1 put the crossing three quarters of the way along. The signs differ
      // here, so the divisor is not 0.
      for (size_t j = 0; j < 3; ++j) crossing[j] = from[j] + (to[j] - from[j]) * (before / (before - after));
    }
    std::swap(vertices, kept);
    count = keptCount;
  }
  if (isWhole) {
    m_CutParts.insert(m_CutParts.end(), piece.Vertices.begin(), piece.Vertices.end());
    return;
  }
  // The array must grow before its pointer is taken, since growing may move it.
  if (const size_t needed = *m_VertexCount + count; m_Vertices->size() < needed)
    m_Vertices->resize(needed * 2);
  const auto first = static_cast<uint32_t>(*m_VertexCount);
  BatchVertex* const all = m_Vertices->data();
  const auto [a, b, c] = piece.Vertices;
  for (size_t i = 0; i < count; ++i) all[(*m_VertexCount)++] = Mix(all[a], all[b], all[c], vertices[i]);
  // A fan around the first corner: five corners give three triangles, fewer than three give none.
  for (uint32_t i = 2; i < count; ++i) m_CutParts.insert(m_CutParts.end(), {first, first + i - 1, first + i});
}

}  // namespace Engine
