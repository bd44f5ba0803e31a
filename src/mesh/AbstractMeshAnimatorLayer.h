#pragma once

#include <string>
#include <string_view>

#include "engine/core/Math.h"
#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace KippoMesh {

// Shows one layer of a mesh animator, on a child object of it that is named after the layer's index.
class AbstractMeshAnimatorLayer : public Engine::Component {
 public:
  // "L0012" for 12; empty for a negative index.
  static std::string IndexToName(int index);
  // -1 for any other name.
  static int NameToIndex(std::string_view name);

  // Whether a camera saw it in the last frame; in a canvas, whether it is switched on.
  virtual bool IsVisible() const = 0;
  // In the scene, unless it lies in a canvas. Of no size when there is nothing to see.
  virtual Engine::Bounds GetBounds() const = 0;
  // Null for a frame that lacks the layer.
  virtual void ApplyMesh(Engine::Mesh* mesh) = 0;
};

}  // namespace KippoMesh
