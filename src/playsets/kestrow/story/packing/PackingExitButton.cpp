/*
 * On a tap, asks the packing scene above it to end, and takes no more touches once that has begun.
 */
#include "playsets/kestrow/story/packing/PackingExitButton.h"

#include "playsets/kestrow/story/packing/PackingSceneController.h"
#include "touch/TouchArea.h"

namespace Kestrow::Packing {

void PackingExitButton::OnTap() {
  PlayTapFeedback();
  auto* scene = GetComponentInParents<PackingSceneController>();
  if (scene && scene->Navigate()) GetTouchArea().SetEnabled(false);
}

}  // namespace Kestrow::Packing

ENGINE_CLASS(Kestrow::Packing::PackingExitButton)
