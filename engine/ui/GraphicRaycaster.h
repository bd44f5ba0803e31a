#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Lets presses into a canvas that lies inside another one; without it, all that is in there is only to be
// looked at. The outermost canvas needs none.
class GraphicRaycaster final : public Component {
 public:
  // Whether presses get into the nearest canvas of the object.
  static bool Reaches(const SceneObject& object);
};

}  // namespace Engine
