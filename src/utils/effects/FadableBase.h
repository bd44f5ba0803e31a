#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Lookup.h"

namespace KippoUtils {

// Base of the components that set the opacity of the first mesh on their object or below. The material stays
// shared.
class FadableBase : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void SetOpacity(float opacity);

 private:
  Engine::InChildren<Engine::MeshRenderer> m_MeshRenderer{this};
};

}  // namespace KippoUtils
