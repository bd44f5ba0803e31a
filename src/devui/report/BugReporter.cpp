/*
 * Collects a report from its listeners, posts it as JSON and logs the outcome. SendBugReport
 * raises the event and turns the report into text before the upload task starts, so listeners must
 * add their sections during the event itself. The task runs under a single key, which is also how
 * a second upload is held off.
 */
#include "devui/report/BugReporter.h"

#include "devui/report/BugReporterSettings.h"
#include "engine/assets/Resources.h"
#include "engine/net/WebRequest.h"

using namespace Engine;

namespace KippoDebug {

std::string BugReporter::GetExportUrl() {
  const auto* settings = Resources::Load<BugReporterSettings>("BugReporterSettings");
  return Format("{0}/api/1.0/support/uploadConsoleLog", settings ? settings->Host : "");
}

BugReport BugReporter::CreateBugReport() const {
  BugReport report;
  OnCreateBugReport.Raise(report);
  return report;
}

void BugReporter::SendBugReport() {
  if (!IsSendingBugReport())
    m_Tasks.StartTask(CoKeyExport, ExportAsync(CreateBugReport().ToJsonString(), GetExportUrl()));
}

// Takes both strings by value, because the task goes on after the caller's temporaries are gone.
FrameTask BugReporter::ExportAsync(std::string data, std::string url) {
  Log::Message(this, "[Export] Starting upload to {0}...", url);
  WebPost post;
  post.Body = std::move(data);
  post.Headers.emplace_back("Content-Type", "application/json");
  WebRequest request(std::move(url), std::move(post));
  co_await Until(request);
  // Only a failed connection ends here; a reply with an HTTP error code goes to LogReply, as its
  // body may explain the error.
  if (request.IsNetworkError())
    Log::Warning(this, "[Export] Upload failed: status = {0}", request.GetError());
  else
    LogReply(request.GetResponseCode(), request.GetBody());
}

void BugReporter::LogReply(int64_t responseCode, const std::string& body) const {
  const Json reply = Json::Parse(body);
  // Both signs of success are needed: status 1 with code 500 still counts as failed.
  if (reply["status"].AsInteger() == 1 && responseCode == 200)
    Log::Message(this, "[Export] Upload complete");
  else if (reply["errorTitle"].AsText().empty())
    Log::Message(this, "[Export] Request failed: data = {0}", body);
  else
    Log::Message(this, "[Export] Request failed: error = {0}: {1}", reply["errorTitle"].AsText(),
                 reply["errorDescription"].AsText());
}

}  // namespace KippoDebug

ENGINE_CLASS(KippoDebug::BugReporter)
