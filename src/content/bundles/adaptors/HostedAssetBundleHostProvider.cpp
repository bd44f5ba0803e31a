/*
 * Asks a web service for the bundle host and remembers for how long the answer counts. The
 * constructor starts two tasks: Request sends the question and passes the reply to Read, while
 * TimeOut cancels when the reply takes too long. Whichever ends the Running state first decides,
 * and the other then leaves the state alone.
 */
#include "content/bundles/adaptors/HostedAssetBundleHostProvider.h"

#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"
#include "engine/net/WebRequest.h"

using namespace Engine;
using namespace std::chrono_literals;

namespace KippoCore::AssetBundles {
namespace {

using Provider = HostedAssetBundleHostProvider;

constexpr std::chrono::seconds MaxWait = 30s, AnswerLifetime = 15s;

PerWorld<std::function<void(Provider::AppInfo&)>> s_CollectAppInfo;
PerWorld<std::function<Provider::TimePoint()>> s_Clock{[] { return std::chrono::system_clock::now(); }};

Provider::TimePoint GetNow() { return (*s_Clock)(); }

}  // namespace

void Provider::SetCollectAppInfo(std::function<void(AppInfo&)> collectAppInfo) {
  s_CollectAppInfo = std::move(collectAppInfo);
}
void Provider::SetClock(std::function<TimePoint()> clock) { s_Clock = std::move(clock); }

std::string Provider::GetRequestUrl(const std::string& serverUrl) {
  // The empty address travels on to Request, which ends in Error without sending anything.
  if (serverUrl.empty()) return {};
  AppInfo info;
  if (*s_CollectAppInfo) (*s_CollectAppInfo)(info);
  // A key that was not filled in is added with an empty value, so these four parameters are always
  // sent. The product line is left out when empty.
  auto get = [&](const char* key) { return WebRequest::Escape(info[key]); };
  std::string query =
      Format("/config/hab?appVersion={0}&locale={1}&platform={2}&bundleId={3}", get(AppInfoAppVersionKey),
             get(AppInfoLocaleKey), get(AppInfoPlatformKey), get(AppInfoBundleIdKey));
  if (!info[AppProductLineKey].empty()) query += "&productLine=" + get(AppProductLineKey);
  // Slashes at the end are cut because the query brings its own: "s//" gives "s/config/hab?...".
  return serverUrl.substr(0, serverUrl.find_last_not_of('/') + 1) + query;
}

Provider::TimePoint Provider::GetExpiresAt(HostProviderState state) {
  switch (state) {
    case HostProviderState::Running:
      return GetNow() + MaxWait;
    case HostProviderState::Complete:
    case HostProviderState::Error:
      return GetNow() + AnswerLifetime;
    default:
      return TimePoint::min();
  }
}

Provider::HostedAssetBundleHostProvider(Component& runner, std::string url) {
  runner.StartTask(Request(std::move(url)));
  // Request may already have finished in its first step, and TimeOut then ends at once. The end
  // time is passed by value, since Finish moves m_ExpiresAt.
  runner.StartTask(TimeOut(m_ExpiresAt));
}

bool Provider::HasExpiredData() const {
  // The comparison is strict, so an answer still counts at the exact moment of its expiry.
  return m_State != HostProviderState::Running && m_ExpiresAt < GetNow();
}

void Provider::Cancel() {
  if (IsDone()) return;
  Log::Warning(nullptr, "[HostedAssetBundleHostProvider] Cancelled state set");
  // Leaves m_ExpiresAt at the start plus 30 seconds. After a time-out that moment has passed, so
  // GetHostProvider asks anew on its next call.
  m_State = HostProviderState::Error;
}

FrameTask Provider::TimeOut(TimePoint end) {
  while (!IsDone() && GetNow() <= end) co_await NextFrame();
  if (IsDone()) co_return;
  Log::Warning(nullptr, "[HostedAssetBundleHostProvider] Cancelling due to timeout...");
  Cancel();
}

FrameTask Provider::Request(std::string url) {
  if (url.empty()) {
    Finish(HostProviderState::Error);
    Log::Warning(nullptr, "[HostedAssetBundleHostProvider] Url is empty.");
    co_return;
  }
  // The time-out comes first, unless somebody puts the clock back.
  WebRequest request(url, {.Timeout = MaxWait + 5s});
  Log::Message(nullptr, "[HostedAssetBundleHostProvider] Sending request: url = {0}", url);
  co_await Until(request);
  Read(request);
}

void Provider::Read(const WebRequest& request) {
  // A reply that comes after Cancel must not turn Error back into Complete.
  if (IsDone()) {
    Log::Warning(nullptr,
                 "[HostedAssetBundleHostProvider] Operation was cancelled. Ignoring web request return.");
  } else if (!request.GetError().empty() || request.GetResponseCode() != 200) {
    Finish(HostProviderState::Error);
    Log::Warning(nullptr, "[HostedAssetBundleHostProvider] Request failed: status = {0}, error='{1}'",
                 request.GetResponseCode(), request.GetError());
  } else if (const Json answer = Json::Parse(request.GetBody()); !answer.IsObject()) {
    Finish(HostProviderState::Error);
    Log::Warning(nullptr, "[HostedAssetBundleHostProvider] Request response parsing failed: data = {0}",
                 request.GetBody());
  } else {
    // An answer with an empty host still counts as Complete, and the default host is then used.
    m_HostName = answer["hab"]["host"].AsText();
    Log::Message(nullptr, "[HostedAssetBundleHostProvider] Request complete: hostname = {0} (rawdata = {1})",
                 m_HostName, request.GetBody());
    Finish(HostProviderState::Complete);
  }
}

void Provider::Finish(HostProviderState state) {
  m_State = state;
  // Counts from the end of the request, not its start: asked at second 0 and answered at second 4,
  // it holds until second 19.
  m_ExpiresAt = GetExpiresAt(state);
}

}  // namespace KippoCore::AssetBundles
