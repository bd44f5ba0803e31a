#pragma once

#include "engine/scene/Lookup.h"
#include "playset/core/motion/IForceable.h"
#include "playset/core/sockets/Socket.h"
#include "playset/scene/effects/FoodSplatDriver.h"
#include "playset/scene/effects/ParallaxParticles.h"

namespace Glimmet::Effects {

// A sink that smashes the piece in a socket: food bursts into crumbs, litter goes in a puff, and all else
// stays. It is an eater only to tell the crumbs where to fly.
class SplatOnForce final : public Engine::Component,
                           public virtual KippoPlayset::Core::IForceable,
                           public virtual KippoPlayset::Eating::IEater {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void ApplyForce(Engine::Vector2 force) override;

  Engine::Vector2 GetPosition() const override { return m_SourceSocket->GetPosition(); }
  KippoUtils::Depth::Layer* GetMouthLayer() const override { return m_MouthLayer.Get(); }
  KippoUtils::Depth::Layer* GetSplatLayer() const override { return m_SplatLayer.Get(); }
  void Eat(KippoPlayset::Eating::IEdible&) override {}

 private:
  Engine::InParents<KippoPlayset::Sockets::Socket> m_SourceSocket{this};
  // A force must be greater.
  float m_MinForce = 0;
  Engine::InScenes<KippoPlayset::Eating::FoodSplatDriver> m_FoodSplatDriver{this};
  Engine::Ref<KippoUtils::Depth::Layer> m_MouthLayer, m_SplatLayer;
  Engine::Ref<Engine::SceneObject> m_FoodSplatAudio, m_TrashAudio;
  Engine::Ref<KippoPlayset::Effects::ParallaxParticles> m_TrashParticles;
};

}  // namespace Glimmet::Effects
