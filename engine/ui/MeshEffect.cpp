#include "engine/ui/MeshEffect.h"

#include "engine/ui/Graphic.h"

namespace Engine {

void MeshEffect::Invalidate() const {
  if (Graphic* graphic = GetComponent<Graphic>()) graphic->Invalidate();
}

}  // namespace Engine
