#include "playsets/glimmet/LayerMask.h"

#include "engine/assets/Resources.h"
#include "playsets/glimmet/ContentInfo.h"

namespace Glimmet::LayerMask {

namespace Layers = KippoApp::Content::LayerMask;

Layers::Table GetMap() {
  const ContentInfo* content = Engine::Resources::Load<ContentInfo>("Glimmet/ContentInfo");
  const KippoApp::Content::TagManager* tags = content ? content->GetTagManager() : nullptr;
  return tags ? tags->GetLayers() : Layers::Table();
}

int NameToLayer(std::string_view name) { return Layers::NameToLayer(GetMap(), name); }
std::string LayerToName(int layer) { return Layers::LayerToName(GetMap(), layer); }
Engine::LayerMask GetMask(const std::vector<std::string>& names) { return Layers::GetMask(GetMap(), names); }

}  // namespace Glimmet::LayerMask
