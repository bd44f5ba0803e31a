#pragma once

#include "utils/pools/AbstractComponentPool.h"

namespace Glimmet::Spots::BumperCars {

// A spark. It leaves its pool in a random direction, grows, shrinks, and goes back.
class Bolt final : public Engine::Component, public virtual KippoUtils::IComponentPoolElement {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnDepool(KippoUtils::IComponentPool& pool) override;
  void OnRepool(KippoUtils::IComponentPool&) override {}
  void OnFrame() override;

 private:
  // Units per step.
  float m_SpeedMin = 0, m_SpeedMax = 0, m_Gravity = 0;
  int m_GrowFrames = 0, m_ShrinkFrames = 0;
  float m_TargetScaleMin = 1, m_TargetScaleMax = 1;
  float m_Friction = 0;

  Engine::Ref<KippoUtils::IComponentPool> m_Pool;
  Engine::Vector2 m_LocalVelocity;
  int m_FrameCount = 0;
  float m_TargetScale = 0;
};

class BoltPool final : public KippoUtils::AbstractComponentPool<Bolt> {};

}  // namespace Glimmet::Spots::BumperCars
