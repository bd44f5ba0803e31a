/*
 * Moves falling drops and their splashes in the layer's own space, where height 0 is the ground. A
 * drop that gets below it goes back to its pool, and that same pool supplies the splashes, which
 * shrink until they go back as well. Drops and splashes are kept in separate sets, so a splash
 * never bursts again.
 */
#include "playset/scene/rain/RainLayer.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "playset/core/audio/AudioUtil.h"

using namespace Engine;

namespace KippoPlayset::Effects::Rain {

void RainLayer::Declare(ClassBuilder& c) {
  c.Field("Gravity", &RainLayer::m_Gravity);
  c.Field("SplashImpact", &RainLayer::m_SplashImpact);
  c.Field("SplashDensity", &RainLayer::m_SplashDensity);
  c.Field("SplashSpread", &RainLayer::m_SplashSpread);
  c.Field("SplashDeviation", &RainLayer::m_SplashDeviation);
  c.Field("SplashDecay", &RainLayer::m_SplashDecay);
  c.Field("SplashAudio", &RainLayer::m_SplashAudio);
}

void RainLayer::Add(Raindrop& drop) {
  Adopt(drop);
  m_Drops.Add(drop);
}

void RainLayer::Adopt(Raindrop& drop) {
  drop.GetMoveable()->SetParent(&GetSceneObject());
  // At the layer's own depth.
  drop.GetTransform().SetLocalPosition(drop.GetMoveable()->GetLocalPosition());
}

// Impact and UpdateSplash take elements out of the set that is being walked, so ForEach has to
// bear removal.
void RainLayer::UpdateLayer() {
  m_Drops.ForEach([&](Raindrop& drop) {
    drop.UpdateRaindrop({0, -m_Gravity});
    if (drop.GetMoveable()->GetLocalPosition().Y < 0) Impact(drop);
  });
  m_Splashes.ForEach([&](Raindrop& splash) { UpdateSplash(splash); });
}

void RainLayer::Impact(Raindrop& drop) {
  // Colour, point, rebound and pool are read before Repool, which clears the velocity and frees
  // the drop to come out again as one of its own splashes.
  Engine::Color color = drop.GetColorer().GetColor();
  Vector2 point(drop.GetMoveable()->GetLocalPosition().X, 0);
  // The minus turns both axes: a velocity of (0.1, -0.5) at an impact of 0.4 rebounds as (-0.04,
  // 0.2).
  Vector2 rebound = drop.GetMoveable()->GetLocalVelocity() * -m_SplashImpact;
  RaindropPool* pool = drop.GetPool();
  m_Drops.Remove(drop);
  drop.Repool();

  for (int i = 0; pool && i < m_SplashDensity; ++i) {
    Raindrop* splash = pool->Depool();
    // A pool that yields nothing just makes for fewer splashes; the sound and the event still
    // follow, once for each drop.
    if (!splash) continue;
    Adopt(*splash);
    splash->GetColorer().SetColor(color);
    auto turn =
        Quaternion::FromAxis({0, 0, 1}, static_cast<float>(m_SplashSpread) * Random::Range(-1.0f, 1.0f));
    splash->GetMoveable()->SetLocalVelocity((turn * Vector3(rebound)).XY() *
                                            (1 - m_SplashDeviation * Random::Value()));
    splash->GetMoveable()->SetLocalPosition(point);
    m_Splashes.Add(*splash);
    UpdateSplash(*splash);
  }
  Audio::AudioUtil::PlayAudio(m_SplashAudio.Get());
  OnImpact.Raise(GetTransform().PointToScene(point).XY());
}

void RainLayer::UpdateSplash(Raindrop& splash) {
  splash.UpdateRaindrop({0, -m_Gravity});
  // At a decay of 0.15, a splash of scale 1 falls below 0.01 in its 29th step. The decay must be
  // above 0, or the splash would never go back to its pool.
  splash.SetScale(splash.GetScale() * (1 - m_SplashDecay));
  if (splash.GetScale() >= 0.01f) return;
  m_Splashes.Remove(splash);
  splash.Repool();
}

}  // namespace KippoPlayset::Effects::Rain

ENGINE_CLASS(KippoPlayset::Effects::Rain::RainLayer)
