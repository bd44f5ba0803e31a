#include "engine/drawing/Mesh.h"

#include <atomic>
#include <cstring>
#include <limits>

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
float MeetTriangle(const Ray& ray, Vector3 a, Vector3 b, Vector3 c) {
  Vector3 ab = b - a, ac = c - a;
  Vector3 p = Vector3::Cross(ray.Direction, ac);
  float determinant = Vector3::Dot(ab, p);
  if (determinant == 0) return -1;
  Vector3 toOrigin = ray.Origin - a;
  float u = Vector3::Dot(toOrigin, p) / determinant;
  Vector3 q = Vector3::Cross(toOrigin, ab);
  float v = Vector3::Dot(ray.Direction, q) / determinant;
  if (!(u >= 0 && v >= 0 && u + v <= 1)) return -1;
  return Vector3::Dot(ac, q) / determinant;
}

}  // namespace

uint64_t Mesh::NextVersion() {
  static std::atomic<uint64_t> s_Version;
  return ++s_Version;
}

void Mesh::SetPositions(std::vector<Vector3> positions) {
  m_Positions = std::move(positions);
  m_Bounds = FindBounds(m_Positions);
  m_Version = NextVersion();
}

void Mesh::SetColors(std::vector<Color32> colors) {
  m_Colors = std::move(colors);
  m_Version = NextVersion();
}

void Mesh::SetTextureCoordinates(std::vector<Vector2> coordinates) {
  m_TextureCoordinates = std::move(coordinates);
  m_Version = NextVersion();
}

void Mesh::SetIndices(std::vector<uint32_t> indices) {
  m_Indices = std::move(indices);
  m_IndexEnd = 0;
  for (uint32_t index : m_Indices) m_IndexEnd = std::max<size_t>(m_IndexEnd, size_t{index} + 1);
  m_Version = NextVersion();
}

void Mesh::SetBounds(const Bounds& bounds) {
  m_Bounds = bounds;
  m_Version = NextVersion();
}

void Mesh::Assign(std::span<const Vector3> positions, std::span<const Color32> colors,
                  std::span<const Vector2> coordinates, std::span<const uint32_t> indices) {
  auto refill = [](auto& own, auto values) {
    own.assign(values.begin(), values.end());
    return std::move(own);
  };
  SetPositions(refill(m_Positions, positions));
  SetColors(refill(m_Colors, colors));
  SetTextureCoordinates(refill(m_TextureCoordinates, coordinates));
  SetIndices(refill(m_Indices, indices));
}

void Mesh::Clear() {
  SetPositions({});
  SetColors({});
  SetTextureCoordinates({});
  SetIndices({});
}

void Mesh::CopyFrom(const Mesh& other) {
  m_Positions = other.m_Positions;
  m_Colors = other.m_Colors;
  m_TextureCoordinates = other.m_TextureCoordinates;
  m_Indices = other.m_Indices;
  m_IndexEnd = other.m_IndexEnd;
  m_Bounds = other.m_Bounds;
  m_Version = NextVersion();
}

bool Mesh::ReadData(std::span<const uint8_t> data) {
  if (data.size() < MeshFormat::HeaderSize || std::memcmp(data.data(), "MSH", 3) != 0) return false;
  Bytes bytes(data.data() + 3);
  uint8_t flags;
  uint32_t cornerCount, indexCount;
  bytes.Take(&flags, 1);
  bytes.Take(&cornerCount, 4);
  bytes.Take(&indexCount, 4);
  if (flags > (MeshFormat::HasDepth | MeshFormat::HasColors | MeshFormat::HasPlaces)) return false;
  size_t positionSize = flags & MeshFormat::HasDepth ? 12 : 8;
  size_t cornerSize =
      positionSize + (flags & MeshFormat::HasColors ? 4 : 0) + (flags & MeshFormat::HasPlaces ? 8 : 0);
  size_t indexSize = MeshFormat::GetIndexSize(cornerCount);
  if (data.size() != MeshFormat::HeaderSize + cornerCount * cornerSize + indexCount * indexSize) return false;

  std::vector<Vector3> positions(cornerCount);
  for (Vector3& position : positions) {
    // Sizes that the compiler knows spare a call for each number.
    bytes.Take(&position, 8);
    if (flags & MeshFormat::HasDepth) bytes.Take(&position.Z, 4);
    if (!std::isfinite(position.X + position.Y + position.Z)) return false;
  }
  std::vector<Color32> colors(flags & MeshFormat::HasColors ? cornerCount : 0);
  for (Color32& color : colors) bytes.Take(&color, 4);
  std::vector<Vector2> places(flags & MeshFormat::HasPlaces ? cornerCount : 0);
  for (Vector2& place : places) bytes.Take(&place, 8);
  std::vector<uint32_t> indices(indexCount);
  for (uint32_t& index : indices) {
    indexSize == 2 ? bytes.Take(&index, 2) : bytes.Take(&index, 4);
    if (index >= cornerCount) return false;
  }
  SetPositions(std::move(positions));
  SetColors(std::move(colors));
  SetTextureCoordinates(std::move(places));
  SetIndices(std::move(indices));
  return true;
}

float Mesh::Raycast(const Matrix4& placement, const Ray& ray) const {
  if (!IsDrawable()) return -1;
  float nearest = std::numeric_limits<float>::infinity();
  // The corners are moved, not the ray: a mesh that is scaled flat has no way back.
  for (size_t i = 0; i + 2 < m_Indices.size(); i += 3) {
    float t = MeetTriangle(ray, placement.Point(m_Positions[m_Indices[i]]),
                           placement.Point(m_Positions[m_Indices[i + 1]]),
                           placement.Point(m_Positions[m_Indices[i + 2]]));
    if (t >= 0 && t < nearest) nearest = t;
  }
  return std::isinf(nearest) ? -1 : nearest * ray.Direction.Length();
}

}  // namespace Engine

ENGINE_CLASS(Engine::Mesh)
