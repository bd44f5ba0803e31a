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

Layer* LayerRankedTouchPriority::GetLayer() {
  if (!m_Layer) m_Layer = GetComponentInParents<Layer>();
  return m_Layer.Get();
}

void LayerRankedTouchPriority::OnEnable() {
  Layer* layer = GetLayer();
  if (!layer) return;
  UpdatePriority(*layer);
  layer->OnDepthDidChange.Add<&LayerRankedTouchPriority::UpdatePriority>(*this);
}

void LayerRankedTouchPriority::OnDisable() {
  if (Layer* layer = m_Layer.Get())
    layer->OnDepthDidChange.Remove<&LayerRankedTouchPriority::UpdatePriority>(*this);
}

void LayerRankedTouchPriority::UpdatePriority(Layer& layer) {
  if (!m_TouchArea) m_TouchArea = GetComponentInParents<KippoTouch::TouchArea>();
  if (KippoTouch::TouchArea* area = m_TouchArea.Get()) area->SetPriority(layer.GetRank());
}

}  // namespace KippoUtils::Depth

ENGINE_CLASS(KippoUtils::Depth::LayerRankedTouchPriority)
