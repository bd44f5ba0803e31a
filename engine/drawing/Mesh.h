#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/core/Math.h"

namespace Engine {

// Triangles with a colour and a texture coordinate for each vertex. It may be changed at any time; the next
// picture shows it. Missing colours count as white. Without texture coordinates, a texture is stretched
// over its bounds.
//
// The frames of a moving picture are made of pieces, which share their triangles. Such a mesh works out
// vertices of its own only when somebody asks for them (lazy), and is an ordinary one once it is changed.
class Mesh final : public Asset {
 public:
  static void Declare(ClassBuilder& c);

  // A rigid part of a picture, in its place.
  struct Piece {
    // Has no pieces itself, and never changes.
    std::shared_ptr<const Mesh> Shape;
    // x' = a x + c y + e, y' = b x + d y + f, from a to f.
    std::array<float, 6> Placement = {1, 0, 0, 1, 0, 0};
    float Opacity = 1;

    Matrix4 GetMatrix() const;
  };

  const std::vector<Vector3>& GetPositions() const { return GetTriangles().Positions; }
  const std::vector<Color32>& GetColors() const { return GetTriangles().Colors; }
  const std::vector<Vector2>& GetTextureCoordinates() const { return GetTriangles().TextureCoordinates; }
  // Three for each triangle, drawn in this order.
  const std::vector<uint32_t>& GetIndices() const { return GetTriangles().Indices; }
  // From the back to the front. None for an ordinary mesh.
  const std::vector<Piece>& GetPieces() const { return m_Pieces; }

  // The bounds follow the positions.
  void SetPositions(std::vector<Vector3> positions);
  void SetColors(std::vector<Color32> colors);
  void SetTextureCoordinates(std::vector<Vector2> coordinates);
  void SetIndices(std::vector<uint32_t> indices);
  // Sets all at once, in the memory that it has: for a mesh that is built again and again.
  void Assign(std::span<const Vector3> positions, std::span<const Color32> colors,
              std::span<const Vector2> coordinates, std::span<const uint32_t> indices);
  // In place of all that it had.
  void SetPieces(std::vector<Piece> pieces);
  void Clear();
  void CopyFrom(const Mesh& other);
  // Takes the form that MeshFormat.h describes. The mesh stays as it was when the data is broken.
  bool ReadData(std::span<const uint8_t> data) override;
  void OnLoaded() override;

  const Bounds& GetBounds() const { return m_Bounds; }
  void SetBounds(const Bounds& bounds);
  // Grows with every change. No other mesh ever has the same.
  uint64_t GetVersion() const { return m_Version; }
  // Whether there are triangles, all of them with existing vertices. Others are not drawn.
  bool IsDrawable() const {
    return !m_Pieces.empty() || (m_IndexEnd > 0 && m_IndexEnd <= m_Triangles.Positions.size());
  }

  // Where the ray meets the nearest triangle, as a distance along its direction, or a negative number. The
  // matrix places the mesh in the scene. Triangles have no back.
  float Raycast(const Matrix4& placement, const Ray& ray) const;

 private:
  struct Triangles {
    std::vector<Vector3> Positions;
    std::vector<Color32> Colors;
    std::vector<Vector2> TextureCoordinates;
    std::vector<uint32_t> Indices;
  };
  static uint64_t NextVersion();
  const Triangles& GetTriangles() const;
  // Before every change: from then on the pieces are no longer what it shows.
  Triangles& Change();

  // With pieces, empty until somebody asks.
  mutable Triangles m_Triangles;
  std::vector<Piece> m_Pieces;
  // While it is loaded: the mesh of a MeshSet that it stands for.
  AssetHandle<Mesh> m_Original;
  // One more than the highest index.
  size_t m_IndexEnd = 0;
  Bounds m_Bounds;
  uint64_t m_Version = NextVersion();
};

}  // namespace Engine
