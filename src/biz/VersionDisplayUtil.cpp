#include "biz/VersionDisplayUtil.h"

#include "engine/core/Log.h"
#include "platform/PlatformUtil.h"
#include "platform/ProductInfo.h"

using namespace KippoPlatform;

namespace KippoBiz {

void VersionDisplayUtil::OnStart() {
  if (const auto* product = PlatformUtil::GetSettings<ProductInfo>())
    Engine::Log::Message(nullptr, "[VersionDisplayUtil] {0} {1}", product->GetDisplayName(),
                         PlatformUtil::AppendVersion(product->GetVersion()));
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::VersionDisplayUtil)
