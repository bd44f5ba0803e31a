#pragma once

#include "engine/scene/Lookup.h"

namespace KippoTouch {
class TouchArea;
}

namespace KippoUtils::Depth {

class Layer;

// Lets the piece that is drawn in front also be asked first for a touch: the rank of its layer is the
// priority of its touch area. Both are the nearest ones on the object or above, unless they are set.
class LayerRankedTouchPriority final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnEnable() override;

 private:
  void UpdatePriority(Layer& layer);

  Engine::InParents<Layer> m_Layer{this};
  Engine::InParents<KippoTouch::TouchArea> m_TouchArea{this};
};

}  // namespace KippoUtils::Depth
