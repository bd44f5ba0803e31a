/*
 * Destroys the story when the navigator deactivates the content, after the base class has had its
 * turn.
 */
#include "playsets/kestrow/ContentInfo.h"

#include "playsets/kestrow/common/core/StoryManager.h"

namespace Kestrow {

void ContentInfo::OnProjectNavigatorDidDeactivateContent() {
  KippoApp::Content::ContentInfo::OnProjectNavigatorDidDeactivateContent();
  Core::StoryManager::Destroy();
}

}  // namespace Kestrow

ENGINE_CLASS(Kestrow::ContentInfo)
