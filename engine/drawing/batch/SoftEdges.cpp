/*
 * Copies triangle indices into a list of its own and puts a fading rim behind each shape. Begin
 * must come first, as it sets the scale and the vertex list that the other steps use. Add splits
 * the triangles into shapes; AddShape skips those it finds out of view, finds outer edges through
 * ToggleEdge and notes large opaque ranges; AddRim then appends the rim. The vertex vector and its
 * count stay the caller's and must outlive the calls to Add.
 */
#include "engine/drawing/batch/SoftEdges.h"

#include <algorithm>
#include <cmath>

namespace Engine {
namespace {

// Twice the area; above 0 when the three turn counter-clockwise.
float GetTurn(const Vector3& a, const Vector3& b, const Vector3& c) {
  return (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
}

}  // namespace

void SoftEdges::Begin(const Matrix4& sceneToScreen, float width, std::vector<BatchVertex>& vertices,
                      size_t& vertexCount) {
  m_SceneToScreen = sceneToScreen;
  // The view is 2 units wide after projection, and the root is how many of those one scene unit
  // covers. With 0.2 and a width of 1000, a pixel is 2 / (1000 * 0.2) = 0.01 scene units.
  m_NearPixel = 2 / (width * std::hypot(sceneToScreen.M[0], sceneToScreen.M[4], sceneToScreen.M[8]));
  m_Vertices = &vertices;
  m_VertexCount = &vertexCount;
  m_Indices.clear();
}

void SoftEdges::AddAsTheyAre(std::span<const uint32_t> indices) {
  m_Indices.insert(m_Indices.end(), indices.begin(), indices.end());
}

std::span<const SoftEdges::IndexRange> SoftEdges::Add(std::span<const uint32_t> indices) {
  m_Opaque.clear();
  const size_t count = indices.size() / 3;
  m_LowestFromHere.resize(count + 1);
  m_LowestFromHere[count] = None;
  for (size_t i = count; i-- > 0;)
    m_LowestFromHere[i] =
        std::min({m_LowestFromHere[i + 1], indices[3 * i], indices[3 * i + 1], indices[3 * i + 2]});
  // A shape ends where all later vertices are higher than those so far. For triangles 0 1 2, 2 1 3
  // and 4 5 6, the first cannot end one, as 1 still follows; after the second, the highest is 3
  // and the lowest to come is 4. The highest needs no reset, since the next shape lies above it.
  uint32_t highest = 0;
  for (size_t first = 0, i = 0; i < count; ++i) {
    highest = std::max({highest, indices[3 * i], indices[3 * i + 1], indices[3 * i + 2]});
    if (m_LowestFromHere[i + 1] <= highest) continue;
    AddShape(indices.subspan(3 * first, 3 * (i + 1 - first)), m_LowestFromHere[first], highest);
    first = i + 1;
  }
  return m_Opaque;
}

void SoftEdges::AddShape(std::span<const uint32_t> indices, uint32_t lowest, uint32_t highest) {
  // Not to be used after AddRim, which may resize the vector and so move the vertices.
  const std::span vertices(m_Vertices->data() + lowest, highest - lowest + 1);
  Vector2 min = vertices[0].Position.XY(), max = min;
  bool isOpaque = true, hasOneColor = true;
  for (const BatchVertex& vertex : vertices) {
    min = {std::min(min.X, vertex.Position.X), std::min(min.Y, vertex.Position.Y)};
    max = {std::max(max.X, vertex.Position.X), std::max(max.Y, vertex.Position.Y)};
    isOpaque &= vertex.Color.A == 255;
    hasOneColor &= vertex.Color == vertices[0].Color;
  }
  const float* m = m_SceneToScreen.M;
  const Vector3 center = Vector3((min + max) / 2) + Vector3(0, 0, vertices[0].Position.Z);
  m_Pixel = m_NearPixel * std::abs(m[3] * center.X + m[7] * center.Y + m[11] * center.Z + m[15]);
  // Culling: most of a wide backdrop is out of view.
  if (const bool isOrthographic = m[3] == 0 && m[7] == 0 && m[11] == 0; isOrthographic) {
    // One pixel is added on each side, so that a shape stays while its rim may still be in view.
    const auto [middle, extents] =
        Bounds{center, (max - min) / 2 + Vector2(m_Pixel, m_Pixel)}.Transformed(m_SceneToScreen);
    if (std::abs(middle.X) > 1 + extents.X || std::abs(middle.Y) > 1 + extents.Y) return;
  }

  m_EdgeCount = 0;
  if (m_Edges.size() < indices.size()) m_Edges.resize(indices.size());
  m_Joints.assign(vertices.size(), {None, None, {}});
  float turn = 0;
  for (size_t i = 0; i < indices.size(); i += 3) {
    const uint32_t a = indices[i] - lowest, b = indices[i + 1] - lowest, c = indices[i + 2] - lowest;
    turn += GetTurn(vertices[a].Position, vertices[b].Position, vertices[c].Position);
    ToggleEdge(a, b, c);
    ToggleEdge(b, c, a);
    ToggleEdge(c, a, b);
  }
  // Below this many pixels, a call of its own costs more than it saves.
  constexpr float large = 10000;
  // Noted before the indices are added, so the range starts at the right place and leaves out the
  // rim, which must be blended.
  if (isOpaque && std::abs(turn) / 2 > large * m_Pixel * m_Pixel)
    m_Opaque.push_back({m_Indices.size(), m_Indices.size() + indices.size(), hasOneColor});
  AddAsTheyAre(indices);
  AddRim(lowest, turn < 0);
}

// Leaves the edges that an odd number of triangles have. Within one list the higher vertex is the
// same, so equal sums mean equal edges: 2 to 5 and 5 to 2 both stand at 5 with the sum 7.
inline void SoftEdges::ToggleEdge(uint32_t from, uint32_t to, uint32_t opposite) {
  uint32_t& first = m_Joints[std::max(from, to)].FirstEdge;
  for (uint32_t* link = &first; *link != None; link = &m_Edges[*link].Next) {
    Edge& edge = m_Edges[*link];
    if (edge.From + edge.To != from + to) continue;
    edge.Opposite = None;
    *link = edge.Next;
    return;
  }
  m_Edges[m_EdgeCount] = {from, to, opposite, first};
  first = m_EdgeCount++;
}

void SoftEdges::AddRim(uint32_t lowest, bool isClockwise) {
  // Each vertex gets at most one rim vertex, so after this the vector need not grow, and the
  // pointers below hold.
  if (const size_t needed = *m_VertexCount + m_Joints.size(); m_Vertices->size() < needed)
    m_Vertices->resize(needed * 2);
  BatchVertex* const all = m_Vertices->data();
  const BatchVertex* const vertices = all + lowest;
  auto getRimVertex = [&](uint32_t vertex, Vector2 normal) {
    Joint& joint = m_Joints[vertex];
    joint.NormalSum += normal;
    if (joint.RimVertex == None) joint.RimVertex = static_cast<uint32_t>((*m_VertexCount)++);
    return joint.RimVertex;
  };
  // Room for all triangles at once: to add their indices one by one would take a third of the time here.
  const size_t first = m_Indices.size();
  m_Indices.resize(first + 6 * m_EdgeCount);
  uint32_t* end = m_Indices.data() + first;
  for (const Edge& edge : std::span(m_Edges).first(m_EdgeCount)) {
    if (edge.Opposite == None) continue;
    const Vector3 &from = vertices[edge.From].Position, &to = vertices[edge.To].Position;
    const float length = (to - from).XY().Length();
    if (!(length > 0)) continue;
    // A sliver's own turn is mere rounding.
    const float turn = GetTurn(from, to, vertices[edge.Opposite].Position);
    // The turn divided by the length is the triangle's height over this edge. Up to a twentieth of
    // a pixel, the whole shape's direction decides instead.
    const bool isInsideRight = std::abs(turn) > 0.05f * m_Pixel * length ? turn < 0 : isClockwise;
    const Vector2 normal = Vector2(to.Y - from.Y, from.X - to.X) * ((isInsideRight ? -1 : 1) / length);
    const uint32_t a = lowest + edge.From, b = lowest + edge.To;
    const uint32_t outerA = getRimVertex(edge.From, normal), outerB = getRimVertex(edge.To, normal);
    const uint32_t rim[] = {a, outerA, b, b, outerA, outerB};
    end = std::copy(std::begin(rim), std::end(rim), end);
  }
  m_Indices.resize(static_cast<size_t>(end - m_Indices.data()));
  // Only now are the normals complete. On a straight line they add up to 2n, and 2n * 2 / 4 moves
  // the vertex by one pixel; at a right angle the sum (1, 1) stays as it is, one pixel from both
  // edges.
  for (size_t i = 0; i < m_Joints.size(); ++i) {
    const Joint& joint = m_Joints[i];
    if (joint.RimVertex == None) continue;
    // A mitre, which stays short at sharp points.
    const Vector2 mitre = joint.NormalSum * (2 / std::max(joint.NormalSum.LengthSquared(), 1.5f));
    BatchVertex& outer = all[joint.RimVertex] = vertices[i];
    outer.Position += Vector3(mitre * m_Pixel);
    outer.Coverage = 0;
  }
}

}  // namespace Engine
