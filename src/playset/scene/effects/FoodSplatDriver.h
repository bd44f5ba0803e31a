#pragma once

#include <vector>

#include "playset/characters/eating/IEater.h"
#include "playset/scene/rain/Raindrop.h"

namespace KippoPlayset::Eating {

// Throws a ring of crumbs in the colours of a food, at the depth of the eater's splat layer. They are the
// drops of the RaindropPool on its object or below. Speeds are units per frame.
class FoodSplatDriver final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Nothing flies from an eater without a splat layer.
  void CreateBurst(IEater& eater, IEdible& edible);

  void OnFrame() override;

 private:
  struct Splat {
    Engine::Ref<Effects::Rain::Raindrop> Drop;
    Engine::Ref<KippoUtils::Depth::Layer> Layer;
  };

  void CreateSplat(IEater& eater, IEdible& edible, int index);
  void UpdateSplat(const Splat& splat) const;

  // Splats for each bite.
  int m_Density = 10;
  // The share of the way from the food to the mouth that is added to each velocity.
  float m_Directionality = 0;
  // The speed, and the share by which it varies.
  float m_Impact = 0.09f, m_ImpactDeviation = 0;
  // In shares of the angle between two splats.
  float m_AngleDeviation = 0;
  float m_Gravity = 0.005f;
  // For so many frames a splat keeps its size; then it loses that share in each.
  int m_Hold = 14;
  float m_Decay = 0.15f;
  Engine::Ref<Effects::Rain::RaindropPool> m_Pool;
  std::vector<Splat> m_Splats;
};

// Lets the FoodSplatDriver on its object or below answer each bite of the eaters below it.
class SplattingEatObserver final : public Engine::Component, public virtual IEatObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnDidEat(IEater& eater, IEdible& edible) override;

 private:
  Engine::InChildren<FoodSplatDriver> m_SplatLayer{this};
};

}  // namespace KippoPlayset::Eating
