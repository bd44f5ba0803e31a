#pragma once

#include <optional>
#include <string>

#include "devui/BuildManifest.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

// A hidden overlay for testers: three fingers that rest on the screen for three seconds show the app's
// version for ten. A touch on it unfolds the build's manifest, if there is one.
class VersionDisplayUtil final : public Engine::Component {
 public:
  static constexpr size_t MinTouchCount = 3;
  // In seconds of game time.
  static constexpr float TouchDuration = 3, DisplayDuration = 10, ExtendedDisplayDuration = 20;

  bool IsDisplayed() const;
  const std::string& GetVersionText() const { return m_VersionText; }

  void OnEnable() override;
  void OnStart() override;
  void OnFrame() override;

 private:
  Engine::FrameTask DisplayAfterHold();
  void ExtendDisplayExpiryTime(float minExtension);
  void OnGui();
  void DrawCloudBuildInfo() const;

  std::string m_VersionText;
  std::optional<KippoDebug::BuildManifest::Entries> m_CloudBuildInfo;
  float m_DisplayExpiryTime = 0;
  bool m_ShowExtendedInfo = false;
  // It stays after the task has ended, until the fingers are lifted: one hold shows the overlay once.
  std::optional<Engine::TaskHandle> m_TouchingTask;
};

}  // namespace KippoBiz
