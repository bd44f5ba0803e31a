#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"

namespace Engine {

// Triangles with a colour and a texture place for each corner. It may be changed at any time; the next
// picture shows it. Missing colours count as white. Without texture places, a texture is stretched
// over its bounds.
class Mesh final : public Asset {
 public:
  const std::vector<Vector3>& GetPositions() const { return m_Positions; }
  const std::vector<Color32>& GetColors() const { return m_Colors; }
  const std::vector<Vector2>& GetTextureCoordinates() const { return m_TextureCoordinates; }
  // Three for each triangle, drawn in this order.
  const std::vector<uint32_t>& GetIndices() const { return m_Indices; }

  // The bounds follow the positions.
  void SetPositions(std::vector<Vector3> positions);
  void SetColors(std::vector<Color32> colors);
  void SetTextureCoordinates(std::vector<Vector2> coordinates);
  void SetIndices(std::vector<uint32_t> indices);
  // Sets all at once, in the memory that it has: for a mesh that is built again and again.
  void Assign(std::span<const Vector3> positions, std::span<const Color32> colors,
              std::span<const Vector2> coordinates, std::span<const uint32_t> indices);
  void Clear();
  void CopyFrom(const Mesh& other);
  // Takes the form that MeshFormat.h describes. The mesh stays as it was when the data is broken.
  bool ReadData(std::span<const uint8_t> data) override;

  const Bounds& GetBounds() const { return m_Bounds; }
  void SetBounds(const Bounds& bounds);
  // Grows with every change. No other mesh ever has the same.
  uint64_t GetVersion() const { return m_Version; }
  // Whether there are triangles, all of them with existing corners. Others are not drawn.
  bool IsDrawable() const { return m_IndexEnd > 0 && m_IndexEnd <= m_Positions.size(); }

  // Where the ray meets the nearest triangle, as a distance along its direction, or a negative number. The
  // matrix places the mesh in the scene. Triangles have no back.
  float Raycast(const Matrix4& placement, const Ray& ray) const;

 private:
  static uint64_t NextVersion();

  std::vector<Vector3> m_Positions;
  std::vector<Color32> m_Colors;
  std::vector<Vector2> m_TextureCoordinates;
  std::vector<uint32_t> m_Indices;
  // One more than the highest index.
  size_t m_IndexEnd = 0;
  Bounds m_Bounds;
  uint64_t m_Version = NextVersion();
};

}  // namespace Engine
