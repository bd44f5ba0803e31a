#include "depth/LayerRankedTouchPriority.h"

#include "depth/Layer.h"
#include "engine/core/Fields.h"
#include "touch/TouchArea.h"

using namespace Engine;

namespace KippoUtils::Depth {

void LayerRankedTouchPriority::Declare(ClassBuilder& c) {
  c.Field("Layer", &LayerRankedTouchPriority::m_Layer);
  c.Field("TouchArea", &LayerRankedTouchPriority::m_TouchArea);
}

void LayerRankedTouchPriority::OnEnable() {
  if (m_Layer) UpdatePriority(*m_Layer);
  Subscribe<&Layer::OnDepthDidChange, &LayerRankedTouchPriority::UpdatePriority>(m_Layer);
}

void LayerRankedTouchPriority::UpdatePriority(Layer& layer) {
  if (m_TouchArea) m_TouchArea->SetPriority(layer.GetRank());
}

}  // namespace KippoUtils::Depth

ENGINE_CLASS(KippoUtils::Depth::LayerRankedTouchPriority)
