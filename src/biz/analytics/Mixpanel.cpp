/*
 * Sends each event as a web request of its own. SendEvent joins the identity, the super properties
 * and the event's own properties into one JSON object; SendRecord puts it in Base64 into the query
 * of an address on the TrackHost and gives that to the MixpanelTaskRunner. The Token must be set
 * before the first event, which Analytics does when it configures.
 */
#include "biz/analytics/Mixpanel.h"

#include <stdexcept>

#include "biz/Settings.h"
#include "biz/analytics/MixpanelTaskRunner.h"
#include "biz/native/StoredIdentifier.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "utils/text/Base64.h"

using namespace Engine;
using KippoBiz::Settings;

namespace {

// A name that is already there throws instead of replacing the value. So neither an event nor the
// super properties may bring "distinct_id" or "token", and an event may not repeat a super
// property. The exception leaves SendEvent before anything is sent.
void AddDistinct(Json& all, const Json& properties) {
  for (const auto& [name, value] : properties.GetMembers()) {
    if (all.Find(name))
      throw std::invalid_argument(Format("The event has the property \"{0}\" twice.", name));
    all.AddMember(name, value);
  }
}

std::string WriteRecord(std::string_view eventName, const Json& properties) {
  return Json(Json::Members{{"event", eventName}, {"properties", properties}}).ToText();
}

// In a query, a server would read "+" as a blank.
std::string ToQueryValue(std::string_view record) {
  std::string value;
  for (char letter : KippoUtils::Base64::Encode(record))
    value += letter == '+' ? "%2B" : std::string(1, letter);
  return value;
}

}  // namespace

void Mixpanel::SendEvent(std::string_view eventName, const Json& properties) {
  if (Token->empty())
    return Log::Error(nullptr, "Attempted to send an event without setting the Mixpanel.Token variable.");
  if (DistinctID->empty())
    DistinctID =
        KippoBiz::GetStoredIdentifier("mixpanel_distinct_id", "xxxxxxxx-xxxx-4xxx-8xxx-xxxxxxxxxxxx");
  Json all = Json::Members{{"distinct_id", *DistinctID}, {"token", *Token}};
  AddDistinct(all, *SuperProperties);
  AddDistinct(all, properties);
  SendRecord(eventName, std::move(all));
}

void Mixpanel::SendRecord(std::string_view eventName, Json properties) {
  std::string url = Settings::MakeUrl(Settings::Get().TrackHost, "/track/?data=");
  // Without a TrackHost the runner is not even asked for, and the event is dropped without a
  // message.
  MixpanelTaskRunner* runner = url.empty() ? nullptr : MixpanelTaskRunner::GetInstance();
  if (!runner) return;
  runner->Send(url + ToQueryValue(WriteRecord(eventName, properties)));
  if (!*EnableLogging) return;
  // The address was built and handed over above, so this masks the token in the log only. Done any
  // earlier, it would send the mask to the server.
  properties.Set("token", "(hidden)");
  Log::Message(nullptr, "Sending mixpanel event: {0}", WriteRecord(eventName, properties));
}
