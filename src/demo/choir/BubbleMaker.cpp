/*
 * Tests each new touch against the colliders in the scene and clones the bubble template where
 * none of them contains it.
 */
#include "demo/choir/BubbleMaker.h"

#include <algorithm>

#include "demo/choir/Touches.h"
#include "engine/core/Fields.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Demo {

void BubbleMaker::Declare(ClassBuilder& c) { c.Field("Bubble", &BubbleMaker::m_Bubble); }

void BubbleMaker::OnFrame() {
  for (const SceneTouch& touch : GetTouches()) {
    // A held finger is in the list in every frame; without this it would leave a bubble in each.
    if (!touch.IsNew) continue;
    auto isHit = [&](const Collider* collider) { return collider->Contains(touch.Position); };
    if (std::ranges::any_of(FindComponents<Collider>(), isHit)) continue;
    Clone(m_Bubble->GetRoot(), &GetSceneObject()).GetTransform().SetPosition(touch.Position);
  }
}

}  // namespace Demo

ENGINE_CLASS(Demo::BubbleMaker)
