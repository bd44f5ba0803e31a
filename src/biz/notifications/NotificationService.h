#pragma once

#include <optional>
#include <string>
#include <vector>

#include "biz/analytics/IAnalyticsObserver.h"
#include "biz/notifications/KippoNotification.h"
#include "engine/core/Callback.h"
#include "engine/scene/Singleton.h"

namespace KippoBiz {

// A persistent singleton that keeps the scheduled notifications in a preference, and tells analytics which of
// them opened the app. Until it is initialised it neither loads nor saves. Nothing in the app starts it.
class NotificationService final : public Engine::PersistentSingleton<NotificationService>,
                                  public virtual IAnalyticsObserver {
 public:
  // The platform sets the notification that opened the app. It goes with the next event of the chosen name.
  std::optional<KippoNotification> LastFiredNotification;
  // For the platform to call.
  Engine::Callback<void(std::string_view)> HandleDeepLinkAction;

  void InitializeService(std::string_view preferencePrefix, std::string analyticsEvent);
  const std::vector<KippoNotification>& GetCurrentListOfKippoNotifications() const {
    return m_Scheduled.notifications;
  }
  // Does nothing when its time has passed, or its ID is in the list.
  void ScheduleNotification(const KippoNotification& notification);
  // The one with its ID. The answer is whether that was in the list, which is not saved.
  bool RemoveAndCancelNotification(const KippoNotification& notification);
  // Drops those whose time has passed, and saves. It also runs at each resume.
  void PerformNotificationsCheck();

  int GetPriority() const override { return m_Priority; }
  void SetPriority(int priority) { m_Priority = priority; }
  void OnTrackEvent(std::string_view eventName, Engine::Json& eventInfo) override;
  void OnCreate() override { SetName("[ Notification Service - Singleton ]"); }
  void OnPause(bool isPaused) override;

 private:
  void Load();
  void Save() const;

  int m_Priority = 0;
  std::string m_PreferenceKey, m_AnalyticsEventName;
  KippoNotificationData m_Scheduled;
};

}  // namespace KippoBiz
