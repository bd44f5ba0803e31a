#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"

namespace Engine {

// Triangles with a colour and a texture place for each corner. It may be changed at any time; the next
// picture shows it. Missing colours count as white, missing texture places as 0, 0.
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
  void Clear();
  void CopyFrom(const Mesh& other);

  const Bounds& GetBounds() const { return m_Bounds; }
  void SetBounds(const Bounds& bounds) { m_Bounds = bounds; }
  // Counts up with every change.
  uint32_t GetVersion() const { return m_Version; }

  // Where the ray meets the nearest triangle, as a distance along its direction, or a negative number. The
  // matrix places the mesh in the scene.
  float Raycast(const Matrix4& placement, const Ray& ray) const;

 private:
  std::vector<Vector3> m_Positions;
  std::vector<Color32> m_Colors;
  std::vector<Vector2> m_TextureCoordinates;
  std::vector<uint32_t> m_Indices;
  Bounds m_Bounds;
  uint32_t m_Version = 1;
};

}  // namespace Engine
