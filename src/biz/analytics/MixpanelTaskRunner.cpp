/*
 * Runs each event's request as a frame task that owns it, while m_Requests only watches the
 * requests, to count those under way and to wait for them at quit.
 */
#include "biz/analytics/MixpanelTaskRunner.h"

#include "biz/Settings.h"
#include "biz/analytics/Mixpanel.h"
#include "engine/core/Log.h"

using namespace Engine;

namespace {

// White space is dropped first, so "0\n" is a rejection too.
bool IsRejection(std::string answer) {
  std::erase_if(answer, [](unsigned char letter) { return std::isspace(letter); });
  return answer == "0";
}

}  // namespace

void MixpanelTaskRunner::Send(std::string url) {
  // The reference of a finished task is null; if kept, such entries would use up the 32 places.
  std::erase_if(m_Requests, [](const Ref<WebRequest>& request) { return !request; });
  if (m_Requests.size() < MaxRequests) StartTask(SendAsync(std::move(url)));
}

FrameTask MixpanelTaskRunner::SendAsync(std::string url) {
  WebRequest request(std::move(url), KippoBiz::Settings::Get().RequestOptions);
  m_Requests.push_back(&request);
  co_await Until(request);
  if (!request.GetError().empty())
    Log::Warning(nullptr, "Error sending mixpanel event: {0}", request.GetError());
  else if (IsRejection(request.GetBody()))
    Log::Warning(nullptr, "Error on mixpanel processing event: {0}", request.GetBody());
  else if (*Mixpanel::EnableLogging)
    Log::Message(nullptr, "Mixpanel processed event: {0}", request.GetBody());
}

void MixpanelTaskRunner::OnQuit() {
  // One deadline for the whole list: two seconds in total, not for each request.
  const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(2);
  for (const Ref<WebRequest>& request : m_Requests)
    if (request) request->Block(deadline);
}

ENGINE_CLASS(MixpanelTaskRunner)
