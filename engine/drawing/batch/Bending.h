#pragma once

#include "engine/core/Math.h"
#include "engine/drawing/Material.h"

namespace Engine {

class Paint;

// Deforms a mesh as its material's BendKind says, with the values that it has now. It works in the mesh's own
// space and on the processor, so meshes that are bent differently are still drawn in one call.
class Bending {
 public:
  // The box is that of the straight mesh.
  Bending(const Paint& paint, const Bounds& box);

  Vector3 Apply(Vector3 point) const;
  // The box around the bent mesh.
  Bounds GetBounds() const;
  // Into how many slices a mesh must be cut to bend smoothly, and whether they lie above each other or side
  // by side.
  int GetSliceCount() const;
  bool IsAlongY() const { return m_Kind == BendKind::Arc; }

 private:
  Bounds GetArcBounds() const;

  BendKind m_Kind;
  Bounds m_Box;
  float m_RadiansPerUnit = 0, m_Phase = 0, m_Amplitude = 0, m_Scale = 1, m_Offset = 0;
  // How far a flag reaches from its pole.
  float m_Reach = 0;
};

}  // namespace Engine
