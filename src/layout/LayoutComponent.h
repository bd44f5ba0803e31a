#pragma once

#include "engine/scene/Component.h"

namespace KippoLayout {

// Base of what fits scenes to the screen. It does so once, when its object is first activated, unless it is
// told otherwise, and again when the window goes to full screen or back.
class LayoutComponent : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Lays the object out now. Call it after the screen has changed.
  virtual void Apply() {}
  // Whether it lays the object out in every frame.
  void SetApplyOnUpdate(bool applyOnUpdate) { m_ApplyOnUpdate = applyOnUpdate; }

  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnStart() override;
  void OnFrame() override;

 private:
  void OnReshape();

  bool m_ApplyOnAwake = true;
  bool m_ApplyOnStart = false;
  bool m_ApplyOnUpdate = false;
  // The screen's when it was switched off; 0 if it never was.
  int m_LastWidth = 0;
};

}  // namespace KippoLayout
