#pragma once

#include <memory>

#include "biz/notifications/KippoNotification.h"
#include "engine/core/Log.h"
#include "engine/core/PerWorld.h"

namespace KippoBiz {

// The adapter to the device's notifications.
class INotificationUtilPlatform {
 public:
  virtual ~INotificationUtilPlatform() = default;
  virtual void RequestAuthorizationWithOptions() = 0;
  virtual void ScheduleNotification(const KippoNotification& notification) = 0;
  virtual void CancelNotification(std::string_view notificationID) = 0;
};

// It shows nothing.
class NotificationUtilMockPlatform final : public virtual INotificationUtilPlatform {
 public:
  void RequestAuthorizationWithOptions() override {
    Engine::Log::Message(nullptr, "Request Authorization With Options - Mock Platform");
  }
  void ScheduleNotification(const KippoNotification&) override {}
  void CancelNotification(std::string_view) override {}
};

struct NotificationUtil {
  inline static Engine::PerWorld<std::shared_ptr<INotificationUtilPlatform>> Platform{
      std::make_shared<NotificationUtilMockPlatform>()};
};

}  // namespace KippoBiz
