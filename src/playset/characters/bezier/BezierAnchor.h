#pragma once

#include "engine/scene/Lookup.h"
#include "playset/characters/bezier/BezierDock.h"
#include "playset/core/motion/IMoveable.h"
#include "playset/core/rotation/Rotatable.h"

namespace KippoPlayset::Rigs {

// Keeps the moveable on its object at a place on a dock's curve, and tilts a rotatable there by its slope.
class BezierAnchor final : public Engine::Component, public virtual Core::IMoveable {
 public:
  static void Declare(Engine::ClassBuilder& c);

  Core::Moveable* GetMoveable() const override { return m_Moveable.Get(); }
  // It hears the updates of the dock that it had when it was enabled; call ApplyAnchor for another.
  void SetDock(BezierDock* dock) { m_Dock = dock; }
  // 0 at the start of the curve, 1 at its end.
  float GetCurveProgress() const { return m_CurveProgress; }
  void SetCurveProgress(float progress) { m_CurveProgress = progress; }

  Engine::Event<BezierAnchor&> OnDidApplyAnchor;
  void ApplyAnchor();

  void OnEnable() override;

 private:
  Engine::Ref<BezierDock> m_Dock;
  Engine::OnSelf<Core::Moveable> m_Moveable{this};
  Engine::OnSelf<Core::Rotatable> m_Rotatable{this};
  float m_CurveProgress = 0;
  // The slope counts from the backward horizontal.
  bool m_InvertedRotation = false;
  // The share of the slope by which it tilts. Its sign alone says which way.
  float m_RotationAmount = 0;
};

}  // namespace KippoPlayset::Rigs
