#include "biz/crashes/MixpanelCrashReporter.h"

#include "biz/crashes/MixpanelCrashReporterAndroidPlatform.h"
#include "engine/frame/World.h"

namespace KippoBiz {

void MixpanelCrashReporter::Initialize() {
  auto& reporter = Engine::World::Current().GetSystem<MixpanelCrashReporter>().m_CrashReporter;
  if (reporter) return;
  // Stored before it starts, against re-entry: its start may track an event, which may lead back here.
  reporter = std::make_unique<MixpanelCrashReporterAndroidPlatform>();
  reporter->StartTracker();
}

}  // namespace KippoBiz
