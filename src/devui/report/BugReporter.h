#pragma once

#include "devui/report/BugReport.h"
#include "engine/core/Event.h"
#include "engine/scene/Singleton.h"
#include "utils/components/FrameTaskHelper.h"

namespace KippoDebug {

// Collects a bug report and uploads it, once and only when a developer asks for it. The log tells how it
// went.
class BugReporter final : public Engine::PersistentSingleton<BugReporter> {
 public:
  static std::string GetExportUrl();

  BugReport CreateBugReport() const;
  // Does nothing while one is being sent.
  void SendBugReport();
  bool IsSendingBugReport() const { return m_Tasks.IsRunningTask(CoKeyExport); }

  // Listeners add their sections.
  Engine::Event<BugReport&> OnCreateBugReport;

 private:
  static constexpr std::string_view CoKeyExport = "Export";
  Engine::FrameTask ExportAsync(std::string data, std::string url);
  void LogReply(int64_t responseCode, const std::string& body) const;

  KippoUtils::FrameTaskHelper m_Tasks{*this};
};

}  // namespace KippoDebug
