#include "playset/scene/effects/FoodSplatDriver.h"

#include "engine/core/Fields.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoPlayset::Eating {

void FoodSplatDriver::Declare(ClassBuilder& c) {
  c.Field("Density", &FoodSplatDriver::m_Density);
  c.Field("Directionality", &FoodSplatDriver::m_Directionality);
  c.Field("Impact", &FoodSplatDriver::m_Impact);
  c.Field("ImpactDeviation", &FoodSplatDriver::m_ImpactDeviation);
  c.Field("AngleDeviation", &FoodSplatDriver::m_AngleDeviation);
  c.Field("Gravity", &FoodSplatDriver::m_Gravity);
  c.Field("Hold", &FoodSplatDriver::m_Hold);
  c.Field("Decay", &FoodSplatDriver::m_Decay);
  c.Field("Pool", &FoodSplatDriver::m_Pool);
}

void FoodSplatDriver::CreateBurst(IEater& eater, IEdible& edible) {
  if (!m_Pool) m_Pool = GetComponentInChildren<Effects::Rain::RaindropPool>(WithInactive);
  if (!m_Pool || !eater.GetSplatLayer()) return;
  for (int i = 0; i < m_Density; ++i) CreateSplat(eater, edible, i);
}

void FoodSplatDriver::CreateSplat(IEater& eater, IEdible& edible, int index) {
  Effects::Rain::Raindrop* drop = m_Pool->Depool();
  if (!drop) return;
  float angle = (float(index) + m_AngleDeviation * Random::Range(-1.0f, 1.0f)) * 2 * Pi / float(m_Density);
  float speed = m_Impact * (1 + m_ImpactDeviation * Random::Range(-1.0f, 1.0f));
  drop->GetMoveable()->SetPosition(eater.GetPosition());
  drop->GetMoveable()->SetVelocity(Vector2(std::cos(angle), std::sin(angle)) * speed +
                                   (eater.GetPosition() - edible.GetMoveable()->GetPosition()) *
                                       m_Directionality);
  const std::vector<Color>& colors = edible.GetEdibleColors();
  drop->GetColorer().SetColor(colors.empty() ? Color{1, 1, 1, 1} : colors[size_t(index) % colors.size()]);
  m_Splats.push_back({drop, eater.GetSplatLayer()});
  UpdateSplat(m_Splats.back());
}

void FoodSplatDriver::UpdateSplat(const Splat& splat) const {
  splat.Drop->UpdateRaindrop({0, -m_Gravity});
  // Layers change their depth whenever a piece changes its socket.
  Transform& drop = splat.Drop->GetTransform();
  if (splat.Layer) drop.SetPosition({drop.GetPosition().XY(), splat.Layer->GetTransform().GetPosition().Z});
}

void FoodSplatDriver::OnFrame() {
  std::erase_if(m_Splats, [&](const Splat& splat) {
    if (!splat.Drop) return true;
    UpdateSplat(splat);
    if (splat.Drop->GetFrameCount() > m_Hold) splat.Drop->SetScale(splat.Drop->GetScale() * (1 - m_Decay));
    if (splat.Drop->GetScale() >= 0.01f) return false;
    splat.Drop->Repool();
    return true;
  });
}

void SplattingEatObserver::Declare(ClassBuilder& c) {
  c.Field("SplatLayer", &SplattingEatObserver::m_SplatLayer);
}

void SplattingEatObserver::OnDidEat(IEater& eater, IEdible& edible) {
  if (m_SplatLayer) m_SplatLayer->CreateBurst(eater, edible);
}

}  // namespace KippoPlayset::Eating

ENGINE_CLASS(KippoPlayset::Eating::FoodSplatDriver)
ENGINE_CLASS(KippoPlayset::Eating::SplattingEatObserver)
