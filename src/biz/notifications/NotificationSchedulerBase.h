#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "biz/notifications/NotificationService.h"

namespace KippoBiz {

// A notification that a scene may schedule. T is what it needs to know to decide.
template <class T>
class INotification {
 public:
  virtual ~INotification() = default;
  virtual bool OnFireNotificationCheck(const T& state) = 0;
  virtual KippoNotification GetNotification() = 0;
  virtual std::string GetUniqueID() = 0;
};

// Base of the components that schedule notifications. At its start it finds out which of its own are
// scheduled already.
template <class T>
class NotificationSchedulerBase : public Engine::Component {
 public:
  std::vector<std::shared_ptr<INotification<T>>> Notifications;
  std::vector<KippoNotification> ScheduledNotifications;

  // The service's list is not saved by this.
  void RemovePreviouslyScheduledNotifications() {
    NotificationService* service = NotificationService::GetInstance();
    for (; !ScheduledNotifications.empty(); ScheduledNotifications.pop_back())
      if (service) service->RemoveAndCancelNotification(ScheduledNotifications.back());
  }

  void OnStart() override { OnInitialize(); }

 protected:
  virtual void OnInitialize() {
    const NotificationService* service = NotificationService::GetInstance();
    if (!service) return;
    for (const KippoNotification& scheduled : service->GetCurrentListOfKippoNotifications())
      if (std::ranges::count(Notifications, scheduled.ID, &INotification<T>::GetUniqueID))
        ScheduledNotifications.push_back(scheduled);
  }
};

}  // namespace KippoBiz
