#pragma once

#include "engine/scene/Singleton.h"

namespace KippoApp {

// The back key, which is Escape here. It ends the app in a scene that is built into it, and leads back to the
// hub from a playset's scene, and from the one that says why a playset did not open. On the way it does
// nothing.
class BackButtonController final : public Engine::PersistentSingleton<BackButtonController> {
 public:
  // The key does nothing until a scene's controller has switched it on.
  bool GetShouldEnable() const { return m_ShouldEnable; }
  void SetShouldEnable(bool shouldEnable) { m_ShouldEnable = shouldEnable; }

  void OnFrame() override;

 private:
  bool m_ShouldEnable = false;
};

}  // namespace KippoApp
