/*
 * Scatters a cloud once at the start, then moves it left each frame and adds the width of the wrap
 * area once it has passed the left edge.
 */
#include "playsets/kestrow/story/garage/CloudController.h"

#include "engine/core/Random.h"
#include "engine/frame/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Kestrow::Garage {

void CloudController::OnStart() {
  Transform& transform = GetTransform();
  transform.SetLocalPosition(transform.GetLocalPosition() +
                             Vector3{Random::Range(-1.5f, 1.5f), Random::Range(0.0f, 0.25f)});
  // Parallax: what is larger seems nearer, and goes faster.
  float nearness = Random::Value();
  // One random number sets both speed and scale: 0.5 gives a speed of 0.075 and a scale of 1.
  m_Speed = Lerp(0.05f, 0.1f, nearness);
  transform.SetLocalScale(transform.GetLocalScale() * Lerp(0.75f, 1.25f, nearness));
  m_WrapArea = InParents<BoxCollider>(this)->GetBounds();
  // Wraps at once, since the random shift may have put the cloud past the left edge.
  OnFrame();
}

void CloudController::OnFrame() {
  Vector3 position = GetTransform().GetLocalPosition();
  position.X -= m_Speed * Time::GetFrameStep();
  if (position.X < m_WrapArea.Min().X) position.X += m_WrapArea.Size().X;
  GetTransform().SetLocalPosition(position);
}

}  // namespace Kestrow::Garage

ENGINE_CLASS(Kestrow::Garage::CloudController)
