/*
 * Bursts on the first splash only, then shrinks the box to nothing and switches off its touch
 * area.
 */
#include "playsets/kestrow/road/surprises/Present.h"

#include "engine/core/Fields.h"
#include "engine/scene/Transform.h"
#include "playsets/kestrow/common/helpers/UtilityExtensions.h"

using namespace Engine;

namespace Kestrow::Driving::Interactive {

void Present::Splash(float x) {
  if (std::exchange(m_HasVanished, true)) return;
  Splasher::Splash(x);
  // Visibility is asked before the scale goes to zero, while the box still has a size.
  if (m_AudioSet && Utility::IsVisible(GetSceneObject())) m_AudioSet->Play("Poof");
  GetTransform().SetLocalScale(Vector3());
  GetTouchArea().SetEnabled(false);
}

}  // namespace Kestrow::Driving::Interactive

ENGINE_CLASS(Kestrow::Driving::Interactive::Present)
