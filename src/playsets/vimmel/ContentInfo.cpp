/*
 * Forwards the navigator's two calls, before the content is activated and after it is deactivated,
 * to the static functions of LayerRootHelper.
 */
#include "playsets/vimmel/ContentInfo.h"

#include "depth/LayerRootHelper.h"

using namespace Engine;

namespace Vimmel {

using KippoUtils::Depth::LayerRootHelper;

void ContentInfo::OnProjectNavigatorWillActivateContent() {
  LayerRootHelper::OnProjectNavigatorWillActivateContent();
}

void ContentInfo::OnProjectNavigatorDidDeactivateContent() {
  LayerRootHelper::OnProjectNavigatorDidDeactivateContent();
}

}  // namespace Vimmel

ENGINE_CLASS(Vimmel::ContentInfo)
