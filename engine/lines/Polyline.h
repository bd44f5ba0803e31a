#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"

namespace Engine {

// Draws a line through points, with round ends, at the depth of its object. Width and colour change evenly
// along its length, from the first point to the last. Widths are scene units, whatever the object's scale.
class Polyline final : public Renderer {
 public:
  static void Declare(ClassBuilder& c);

  // In the object's own space, or in the scene's with InSceneSpace. Fewer than two show nothing.
  const std::vector<Vector2>& GetPoints() const { return m_Points; }
  void SetPoints(std::initializer_list<Vector2> points) { m_Points = points; }
  void AddPoint(Vector2 point) { m_Points.push_back(point); }
  // Drops the oldest, until no more than so many are left.
  void KeepNewest(size_t count);
  void SetWidths(float start, float end);

  Bounds GetBounds() const override;
  void AddTo(MeshBatch& batch) const override;
  uint64_t GetShapeVersion() const override { return m_Points.size() < 2 ? NoShape : EverChangingShape; }

 private:
  Vector2 ToScene(Vector2 point) const;

  std::vector<Vector2> m_Points;
  bool m_InSceneSpace = false;
  float m_StartWidth = 0.1f, m_EndWidth = 0.1f;
  Color m_StartColor, m_EndColor;
  // Built anew for each picture, in the same memory.
  mutable std::unique_ptr<Mesh> m_Mesh;
};

}  // namespace Engine
