/*
 * Keeps the list of scheduled notifications in step with the platform and with a preference that
 * holds it as JSON. InitializeService comes first: it sets the key, loads the list and drops what
 * has passed, a check that is repeated when the app resumes. ScheduleNotification saves at once,
 * while RemoveAndCancelNotification leaves that to its caller. As an observer of analytics, the
 * service also adds the last fired notification to one chosen event.
 */
#include "biz/notifications/NotificationService.h"

#include <algorithm>

#include "biz/analytics/AnalyticsController.h"
#include "biz/notifications/NotificationUtil.h"
#include "engine/device/Preferences.h"
#include "utils/text/JsonConvert.h"

using namespace Engine;
using namespace KippoUtils;

namespace KippoBiz {
namespace {

// An unreadable time reads as the smallest date and so counts as passed: the next check removes
// such a notification.
bool HasPassed(const KippoNotification& notification) {
  return notification.GetScheduledTime() < DateTimeUtil::Now();
}

}  // namespace

void NotificationService::InitializeService(std::string_view preferencePrefix, std::string analyticsEvent) {
  m_PreferenceKey = Format("{0}.Notifications.NotificationService", preferencePrefix);
  m_AnalyticsEventName = std::move(analyticsEvent);
  AnalyticsController::AddObserver(this);
  Load();
  (*NotificationUtil::Platform)->RequestAuthorizationWithOptions();
  PerformNotificationsCheck();
}

void NotificationService::ScheduleNotification(const KippoNotification& notification) {
  // The first notification with an ID wins. To change its time or text, it has to be removed
  // before it is scheduled again.
  if (HasPassed(notification) ||
      std::ranges::count(m_Scheduled.notifications, notification.ID, &KippoNotification::ID))
    return;
  m_Scheduled.notifications.push_back(notification);
  Save();
  (*NotificationUtil::Platform)->ScheduleNotification(notification);
}

bool NotificationService::RemoveAndCancelNotification(const KippoNotification& notification) {
  // A copy: the argument may be one of the list.
  const std::string id = notification.ID;
  size_t count = std::erase_if(m_Scheduled.notifications,
                               [&](const KippoNotification& other) { return other.ID == id; });
  (*NotificationUtil::Platform)->CancelNotification(id);
  // Tells only whether the list held it; the platform is asked to cancel in either case.
  return count > 0;
}

void NotificationService::PerformNotificationsCheck() {
  // A copy, because the loop's calls erase from the list itself.
  const std::vector<KippoNotification> all = m_Scheduled.notifications;
  for (auto notification = all.rbegin(); notification != all.rend(); ++notification)
    if (HasPassed(*notification)) RemoveAndCancelNotification(*notification);
  Save();
}

void NotificationService::OnPause(bool isPaused) {
  if (!isPaused) PerformNotificationsCheck();
}

void NotificationService::OnTrackEvent(std::string_view eventName, Json& eventInfo) {
  if (eventName != m_AnalyticsEventName || !LastFiredNotification) return;
  eventInfo.Set("Notification Campaign", LastFiredNotification->ID);
  if (auto extra = LastFiredNotification->GetExtraData(); extra && extra->contains("Action"))
    eventInfo.Set("Notification Action", extra->at("Action"));
  // Cleared, so that one notification is credited to one event only.
  LastFiredNotification.reset();
}

void NotificationService::Load() {
  try {
    m_Scheduled =
        JsonConvert::DeserializeObject<KippoNotificationData>(Preferences::GetText(m_PreferenceKey));
  } catch (const std::exception&) {
    // There is no list yet, or it is unreadable.
    m_Scheduled = {};
  }
}

void NotificationService::Save() const {
  // Empty until InitializeService has run; a list changed before that stays in memory only.
  if (m_PreferenceKey.empty()) return;
  Preferences::SetText(m_PreferenceKey, JsonConvert::SerializeObject(m_Scheduled));
  Preferences::Save();
}

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::NotificationService)
