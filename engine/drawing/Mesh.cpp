/*
 * Holds a shape either as triangles of its own or as pieces, which are other meshes with a
 * placement and an opacity. Pieces stay apart until GetTriangles merges them into m_Triangles,
 * where the result is kept; Raycast works on them unmerged. The setters for triangle data go
 * through Change, which drops the pieces and takes a new version number, by which a change can be
 * noticed.
 */
#include "engine/drawing/Mesh.h"

#include <atomic>
#include <cstring>
#include <limits>

#include "engine/core/Fields.h"
#include "engine/drawing/MeshFormat.h"

namespace Engine {
namespace {

Bounds FindBounds(const std::vector<Vector3>& positions) {
  if (positions.empty()) return {};
  Vector3 min = positions[0], max = min;
  for (const Vector3& p : positions) {
    min = {std::min(min.X, p.X), std::min(min.Y, p.Y), std::min(min.Z, p.Z)};
    max = {std::max(max.X, p.X), std::max(max.Y, p.Y), std::max(max.Z, p.Z)};
  }
  return Bounds::FromMinMax(min, max);
}

Bounds FindBounds(const std::vector<Mesh::Piece>& pieces) {
  if (pieces.empty()) return {};
  constexpr float far = std::numeric_limits<float>::infinity();
  Vector3 min{far, far, far}, max{-far, -far, -far};
  for (const Mesh::Piece& piece : pieces) {
    const auto [a, b, c, d, e, f] = piece.Placement;
    for (const Vector3& p : piece.Shape->GetPositions()) {
      // The same sums as in GetMatrix, or the box would not fit: {2, 0, 0, 2, 5, 0} takes the
      // point (1, 1) to (7, 2).
      const float x = a * p.X + c * p.Y + e, y = b * p.X + d * p.Y + f;
      min = {std::min(min.X, x), std::min(min.Y, y), std::min(min.Z, p.Z)};
      max = {std::max(max.X, x), std::max(max.Y, y), std::max(max.Z, p.Z)};
    }
  }
  return Bounds::FromMinMax(min, max);
}

// Reads values one after the other; the size was checked before.
class Bytes {
 public:
  explicit Bytes(const uint8_t* position) : m_Position(position) {}
  void Take(void* target, size_t size) {
    std::memcpy(target, m_Position, size);
    m_Position += size;
  }

 private:
  const uint8_t* m_Position;
};

// How far along the direction the ray meets the triangle, in lengths of the direction, or a negative number.
float RaycastTriangle(const Ray& ray, Vector3 a, Vector3 b, Vector3 c) {
  // The Möller-Trumbore method: u and v say how far the hit lies along ab and ac. Dividing by the
  // determinant cancels its sign, so both sides of a triangle can be hit.
  Vector3 ab = b - a, ac = c - a;
  Vector3 p = Vector3::Cross(ray.Direction, ac);
  float determinant = Vector3::Dot(ab, p);
  // The ray runs parallel to the triangle, or the triangle has no area.
  if (determinant == 0) return -1;
  Vector3 toOrigin = ray.Origin - a;
  float u = Vector3::Dot(toOrigin, p) / determinant;
  Vector3 q = Vector3::Cross(toOrigin, ab);
  float v = Vector3::Dot(ray.Direction, q) / determinant;
  // Written as a negation so that NaN counts as a miss too.
  if (!(u >= 0 && v >= 0 && u + v <= 1)) return -1;
  return Vector3::Dot(ac, q) / determinant;
}

}  // namespace

uint64_t Mesh::NextVersion() {
  // One counter for all meshes, so two different meshes never share a version either.
  static std::atomic<uint64_t> s_Version;
  return ++s_Version;
}

void Mesh::Declare(ClassBuilder& c) { c.Field("Original", &Mesh::m_Original); }

void Mesh::OnLoaded() {
  if (m_Original) CopyFrom(*m_Original);
  m_Original = {};
}

Matrix4 Mesh::Piece::GetMatrix() const {
  const auto [a, b, c, d, e, f] = Placement;
  return {{a, b, 0, 0, c, d, 0, 0, 0, 0, 1, 0, e, f, 0, 1}};
}

const Mesh::Triangles& Mesh::GetTriangles() const {
  Triangles& all = m_Triangles;
  // Either the mesh has triangles of its own, or the pieces were merged before.
  if (!all.Indices.empty()) return all;
  for (const Piece& piece : m_Pieces) {
    const Triangles& shape = piece.Shape->m_Triangles;
    // Moves the piece's indices behind the vertices already there: after 4 vertices, its index 2
    // becomes 6.
    const auto first = static_cast<uint32_t>(all.Positions.size());
    const Matrix4 matrix = piece.GetMatrix();
    for (size_t i = 0; i < shape.Positions.size(); ++i) {
      all.Positions.push_back(matrix.Point(shape.Positions[i]));
      Color32& color = all.Colors.emplace_back(i < shape.Colors.size() ? shape.Colors[i] : Color32());
      color.A = static_cast<uint8_t>(std::lround(color.A * piece.Opacity));
      if (i >= shape.TextureCoordinates.size()) continue;
      // Fills up for earlier pieces without coordinates, so that each coordinate keeps the place
      // of its vertex. Within a piece that has them, this changes nothing.
      all.TextureCoordinates.resize(first + i);
      all.TextureCoordinates.push_back(shape.TextureCoordinates[i]);
    }
    for (uint32_t index : shape.Indices) all.Indices.push_back(first + index);
  }
  return all;
}

Mesh::Triangles& Mesh::Change() {
  // SetPieces left m_IndexEnd at 0, and merged indices end where the positions do. This comes
  // before the clearing, after which GetTriangles would have nothing to merge.
  if (!m_Pieces.empty()) m_IndexEnd = GetPositions().size();
  m_Pieces.clear();
  m_Version = NextVersion();
  return m_Triangles;
}

void Mesh::SetPositions(std::vector<Vector3> positions) {
  m_Bounds = FindBounds(positions);
  Change().Positions = std::move(positions);
}

void Mesh::SetColors(std::vector<Color32> colors) { Change().Colors = std::move(colors); }

void Mesh::SetTextureCoordinates(std::vector<Vector2> coordinates) {
  Change().TextureCoordinates = std::move(coordinates);
}

void Mesh::SetIndices(std::vector<uint32_t> indices) {
  Change().Indices = std::move(indices);
  m_IndexEnd = 0;
  // One more than the largest index, so 0, 1, 2, 2, 1, 3 gives 4. The sum is made in size_t, as
  // the largest uint32_t would wrap to 0.
  for (uint32_t index : m_Triangles.Indices) m_IndexEnd = std::max<size_t>(m_IndexEnd, size_t{index} + 1);
}

void Mesh::SetPieces(std::vector<Piece> pieces) {
  // Each piece needs a Shape, as it is followed unchecked. The box is found now, so call this
  // again when a shape has changed.
  std::erase_if(pieces, [](const Piece& piece) { return !piece.Shape->IsDrawable(); });
  m_Pieces = std::move(pieces);
  m_Triangles = {};
  m_IndexEnd = 0;
  SetBounds(FindBounds(m_Pieces));
}

void Mesh::SetBounds(const Bounds& bounds) {
  m_Bounds = bounds;
  m_Version = NextVersion();
}

void Mesh::Assign(std::span<const Vector3> positions, std::span<const Color32> colors,
                  std::span<const Vector2> coordinates, std::span<const uint32_t> indices) {
  // The list's own memory travels through the setter and back, so refilling allocates only when it
  // must grow. The spans must not point into this mesh's own lists.
  auto refill = [](auto& own, auto values) {
    own.assign(values.begin(), values.end());
    return std::move(own);
  };
  m_Pieces.clear();
  SetPositions(refill(m_Triangles.Positions, positions));
  SetColors(refill(m_Triangles.Colors, colors));
  SetTextureCoordinates(refill(m_Triangles.TextureCoordinates, coordinates));
  SetIndices(refill(m_Triangles.Indices, indices));
}

void Mesh::Clear() { SetPieces({}); }

void Mesh::CopyFrom(const Mesh& other) {
  m_Triangles = other.m_Triangles;
  m_Pieces = other.m_Pieces;
  m_IndexEnd = other.m_IndexEnd;
  // The box is taken over, not found anew, so one given by SetBounds survives. The version is a
  // new one.
  SetBounds(other.m_Bounds);
}

bool Mesh::ReadData(std::span<const uint8_t> data) {
  if (data.size() < MeshFormat::HeaderSize || std::memcmp(data.data(), "MSH", 3) != 0) return false;
  Bytes bytes(data.data() + 3);
  uint8_t flags;
  uint32_t vertexCount, indexCount;
  bytes.Take(&flags, 1);
  bytes.Take(&vertexCount, 4);
  bytes.Take(&indexCount, 4);
  if (flags > (MeshFormat::HasDepth | MeshFormat::HasColors | MeshFormat::HasTextureCoordinates))
    return false;
  size_t positionSize = flags & MeshFormat::HasDepth ? 12 : 8;
  size_t vertexSize = positionSize + (flags & MeshFormat::HasColors ? 4 : 0) +
                      (flags & MeshFormat::HasTextureCoordinates ? 8 : 0);
  size_t indexSize = MeshFormat::GetIndexSize(vertexCount);
  // With colours but neither depth nor coordinates a vertex takes 8 + 4 = 12 bytes. The exact
  // match comes before the lists are allocated and keeps Take, which checks nothing, within the
  // data.
  if (data.size() != MeshFormat::HeaderSize + vertexCount * vertexSize + indexCount * indexSize) return false;

  std::vector<Vector3> positions(vertexCount);
  for (Vector3& position : positions) {
    // Sizes that the compiler knows spare a call for each number.
    bytes.Take(&position, 8);
    if (flags & MeshFormat::HasDepth) bytes.Take(&position.Z, 4);
    // One test for all three: an infinity or NaN in any of them spoils the sum.
    if (!std::isfinite(position.X + position.Y + position.Z)) return false;
  }
  std::vector<Color32> colors(flags & MeshFormat::HasColors ? vertexCount : 0);
  for (Color32& color : colors) bytes.Take(&color, 4);
  std::vector<Vector2> coordinates(flags & MeshFormat::HasTextureCoordinates ? vertexCount : 0);
  for (Vector2& coordinate : coordinates) bytes.Take(&coordinate, 8);
  std::vector<uint32_t> indices(indexCount);
  for (uint32_t& index : indices) {
    // The vector has zeroed the index, so on a little-endian machine two bytes fill its lower half
    // and the rest stays 0.
    indexSize == 2 ? bytes.Take(&index, 2) : bytes.Take(&index, 4);
    if (index >= vertexCount) return false;
  }
  // Nothing was changed until here, so data that is refused leaves the mesh as it was.
  SetPositions(std::move(positions));
  SetColors(std::move(colors));
  SetTextureCoordinates(std::move(coordinates));
  SetIndices(std::move(indices));
  return true;
}

float Mesh::Raycast(const Matrix4& placement, const Ray& ray) const {
  if (!IsDrawable()) return -1;
  float nearest = std::numeric_limits<float>::infinity();
  // The vertices are moved, not the ray: a mesh that is scaled flat has no way back.
  auto raycast = [&](const Triangles& triangles, const Matrix4& matrix) {
    auto vertex = [&](size_t i) { return matrix.Point(triangles.Positions[triangles.Indices[i]]); };
    for (size_t i = 0; i + 2 < triangles.Indices.size(); i += 3)
      if (float t = RaycastTriangle(ray, vertex(i), vertex(i + 1), vertex(i + 2)); t >= 0 && t < nearest)
        nearest = t;
  };
  // With pieces, m_Triangles may hold their merged copy, which would only repeat the work.
  if (m_Pieces.empty()) raycast(m_Triangles, placement);
  for (const Piece& piece : m_Pieces) raycast(piece.Shape->m_Triangles, placement * piece.GetMatrix());
  // From lengths of the direction to a distance: 2 along a direction of length 3 is 6.
  return std::isinf(nearest) ? -1 : nearest * ray.Direction.Length();
}

}  // namespace Engine

ENGINE_CLASS(Engine::Mesh)
