#pragma once

#include "playset/core/motion/IMoveable.h"
#include "playset/core/scaling/IStretchable.h"
#include "playset/core/scaling/StretchSpring.h"
#include "playset/scene/effects/MaterialColorer.h"
#include "utils/pools/AbstractComponentPool.h"
#include "utils/pools/AbstractComponentPoolElement.h"

namespace KippoPlayset::Effects::Rain {

class RaindropPool;

// A pooled drop that flies with its bottom ahead, and wobbles. Its object has a Moveable, a Stretchable with
// its StretchSpring, and a MaterialColorer; its size is the scale of another object below.
class Raindrop final : public KippoUtils::AbstractComponentPoolElement<RaindropPool>,
                       public virtual Core::IMoveable,
                       public virtual Core::IStretchable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Core::Moveable* GetMoveable() const override { return m_Moveable.Get(); }
  Core::Stretchable* GetStretchable() const override { return m_Stretchable.Get(); }
  Color::MaterialColorer& GetColorer() const { return *m_Colorer; }
  float GetScale() const;
  void SetScale(float scale);
  // Steps since it left its pool.
  int GetFrameCount() const { return m_FrameCount; }

  // One step.
  void UpdateRaindrop(Engine::Vector2 acceleration);
  void Repool();

  void OnDepool(RaindropPool& pool) override;
  void OnRepool(RaindropPool& pool) override;

 private:
  Engine::Ref<Engine::Transform> m_ScaleTransform;
  // The greatest share by which a new drop is smaller.
  float m_SizeDeviation = 0;
  // Starts its wobble.
  float m_StretchVelocity = 0;
  Engine::OnSelf<Color::MaterialColorer> m_Colorer{this};
  Engine::OnSelf<Core::Moveable> m_Moveable{this};
  Engine::OnSelf<Core::Stretchable> m_Stretchable{this};
  Engine::OnSelf<Core::StretchSpring> m_StretchSpring{this};
  int m_FrameCount = 0;
};

// The object pool of drops. It needs one drop as its child, and an active parent; it switches itself off.
class RaindropPool final : public KippoUtils::AbstractComponentPool<Raindrop> {
 public:
  void OnStart() override { GetSceneObject().SetActive(false); }
};

}  // namespace KippoPlayset::Effects::Rain
