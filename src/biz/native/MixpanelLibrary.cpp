#include "biz/native/MixpanelLibrary.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "biz/DebugContext.h"
#include "biz/analytics/Mixpanel.h"
#include "engine/core/Log.h"
#include "engine/device/Files.h"
#include "engine/device/Folders.h"
#include "engine/frame/Clock.h"
#include "utils/dates/DateTimeUtil.h"

using namespace Engine;
using KippoUtils::DateTimeUtil;

namespace KippoBiz {
namespace {

void SetAll(Json& target, const Json& properties) {
  for (const auto& [name, value] : properties.GetMembers()) target.Set(name, value);
}

// Half of it goes at a time, so that the file is seldom written anew.
void DropOldestEvents(const std::string& path) {
  const std::optional<std::string> lines = Files::Read(path);
  // A later event finds it readable again.
  if (!lines) return;
  size_t kept = std::min(lines->size(), MixpanelLibrary::MaxFileSize / 2);
  size_t end = lines->find('\n', lines->size() - kept);
  Files::Replace(path, end == lines->npos ? "" : lines->substr(end + 1));
}

// False after a kill in the middle of a line.
bool EndsWithWholeLine(const std::string& path) {
  std::ifstream file(path, std::ios::ate);
  return !file || file.tellg() == 0 || (file.seekg(-1, std::ios::end) && file.get() == '\n');
}

// A full disk loses the event, and troubles nobody.
void AppendEvent(const std::string& path, const Json& record) {
  const std::string line = record.ToText() + "\n";
  // It would push all others out, and then itself.
  if (line.size() > MixpanelLibrary::MaxFileSize / 2) return;
  const char* separator = EndsWithWholeLine(path) ? "" : "\n";
  std::ofstream(path, std::ios::app) << separator + line;
  std::error_code missing;
  if (std::filesystem::file_size(path, missing) > MixpanelLibrary::MaxFileSize && !missing)
    DropOldestEvents(path);
}

}  // namespace

std::string MixpanelLibrary::GetEventFilePath() { return Folders::GetPersistent() + "/events.jsonl"; }

void MixpanelLibrary::RegisterSuperProperties(const Json& properties) {
  SetAll(m_SuperProperties, properties);
}

void MixpanelLibrary::TimeEvent(std::string_view name) {
  m_StartTimes[std::string(name)] = Time::GetRealTime();
}

void MixpanelLibrary::TrackEvent(std::string_view name, const Json& properties) {
  Json own = Json::MakeObject();
  SetAll(own, m_SuperProperties);
  if (auto start = m_StartTimes.find(name); start != m_StartTimes.end()) {
    own.Set("$duration", Time::GetRealTime() - start->second);
    m_StartTimes.erase(start);
  }
  SetAll(own, properties);
  if (LogsEvents) Log::Message(DebugContext::GetKippoBiz(), "{0}: {1}", name, own.ToText());
  // The token stays out of the file.
  std::string now = DateTimeUtil::ToIso8601String(
      DateTimeUtil::ToUtcDateTime(DateTimeUtil::UtcNowMillisecondsSinceEpoch()));
  AppendEvent(GetEventFilePath(), Json::Members{{"event", name}, {"time", now}, {"properties", own}});

  // The service could not tell whose event it is.
  if (m_Token.empty()) return;
  Json all = Json::Members{{"distinct_id", m_DistinctID}, {"token", m_Token}};
  SetAll(all, own);
  Mixpanel::SendRecord(name, std::move(all));
}

void MixpanelLibrary::ArchiveEvents() {
  int file = open(GetEventFilePath().c_str(), O_WRONLY | O_CLOEXEC);
  if (file < 0) return;
  // It only starts the writing, since an exception may be reported in every frame.
  sync_file_range(file, 0, 0, SYNC_FILE_RANGE_WRITE);
  close(file);
}

}  // namespace KippoBiz
