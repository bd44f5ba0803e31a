#pragma once

#include "engine/scene/Component.h"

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
  void OnDisable() override;

 private:
  Layer* GetLayer();
  void UpdatePriority(Layer& layer);

  Engine::Ref<Layer> m_Layer;
  Engine::Ref<KippoTouch::TouchArea> m_TouchArea;
};

}  // namespace KippoUtils::Depth
