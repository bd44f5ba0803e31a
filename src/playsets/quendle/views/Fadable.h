#pragma once

#include "engine/drawing/MeshRenderer.h"
#include "engine/scene/Lookup.h"

namespace Quendle::Components {

// Sets the opacity of the first mesh on its object or below. The material stays shared.
class Fadable final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void SetOpacity(float opacity);

 private:
  Engine::InChildren<Engine::MeshRenderer> m_MeshRenderer{this};
};

class IFadable {
 public:
  virtual ~IFadable() = default;
  virtual Fadable* GetFadable() const = 0;
};

}  // namespace Quendle::Components
