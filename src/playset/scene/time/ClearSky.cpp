/*
 * Shifts its object sideways to where a round target is least hidden from the camera. OnFrame
 * glides towards m_Goal in every frame, but renews it through FindClearPosition only at intervals,
 * as a search can take many occlusion tests. The search works in scene coordinates, while the goal
 * is a local x.
 */
#include "playset/scene/time/ClearSky.h"

#include "engine/core/Fields.h"
#include "engine/drawing/Occlusion.h"
#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoPlayset::Time {
namespace {

// Seconds between two searches, seconds for the smoothing, and the distance in the scene between
// places tried.
constexpr float Interval = 0.2f, SmoothTime = 0.35f, Stride = 0.5f;
// Hysteresis: it leaves a place of which this share is hidden, for one that is all but clear.
constexpr float MaxHidden = 0.25f, ClearEnough = 0.05f;

// It looks no further once the share has come to the limit.
float GetHiddenShare(const Occlusion& occlusion, const Camera& camera, Vector2 center, float radius,
                     float limit) {
  // Each point weighs 0.05, so five hidden ones are put up with, the sixth starts a search, and a
  // place with one is clear enough.
  constexpr int Points = 20;
  int hidden = 0;
  for (int i = 0; i < Points && static_cast<float>(hidden) / Points < limit; ++i) {
    // A sunflower's seeds are spread evenly over its disc.
    const float angle = static_cast<float>(i) * 2.4f,
                way = radius * std::sqrt((static_cast<float>(i) + 0.5f) / Points);
    // The root spreads the points evenly by area: half of them lie within 0.71 of the radius.
    const Vector2 point = center + Vector2(std::cos(angle), std::sin(angle)) * way;
    hidden += occlusion.IsOccluded(camera.SceneToScreen(point).XY());
  }
  return static_cast<float>(hidden) / Points;
}

}  // namespace

void ClearSky::Declare(ClassBuilder& c) {
  c.Field("Camera", &ClearSky::m_Camera);
  c.Field("Target", &ClearSky::m_Target);
  c.Field("Radius", &ClearSky::m_Radius);
  c.Field("Margin", &ClearSky::m_Margin);
}

void ClearSky::OnFrame() {
  const float seconds = Engine::Time::GetFrameStep();
  if ((m_SecondsToLook -= seconds) <= 0) {
    m_SecondsToLook = Interval;
    FindClearPosition();
  }
  Vector3 position = GetTransform().GetLocalPosition();
  position.X = SmoothTowards(position.X, m_Goal, m_Velocity, SmoothTime, seconds);
  GetTransform().SetLocalPosition(position);
}

void ClearSky::FindClearPosition() {
  const Rect view = m_Camera->GetSceneRect();
  const float margin = m_Margin * view.Height;
  const float left = view.X + margin, right = view.Right() - margin;
  const float scale = GetTransform().VectorToScene({1, 0, 0}).X;
  const Vector2 position = m_Target->GetPosition().XY();
  // Where it stands with a goal of 0.
  const float home = position.X - GetTransform().GetLocalPosition().X * scale;
  const Occlusion occlusion(GetSceneObject(), *m_Camera);
  auto getHidden = [&](float x, float limit) {
    return GetHiddenShare(occlusion, *m_Camera, {x, position.Y}, m_Radius * scale, limit);
  };
  // Unlike clamp, this allows left to exceed right, which a wide margin can cause; right then
  // wins.
  float best = std::min(std::max(home + m_Goal * scale, left), right), least = getHidden(best, 1);
  if (least > MaxHidden) {
    // Best changes during the search, but the distances are measured from here.
    const float start = best;
    for (float way = Stride; way < view.Width && least > ClearEnough; way += Stride) {
      for (float x : {start - way, start + way}) {
        if (x < left || x > right) continue;
        // The count stops once the place can no longer win. Among equals the first one tried
        // stays, which is the nearest.
        if (const float hidden = getHidden(x, least); hidden < least) {
          least = hidden;
          best = x;
        }
      }
    }
  }
  // With home at 5, best at 8 and a scale of 2, the goal is 1.5.
  m_Goal = (best - home) / scale;
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::ClearSky)
