#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "utils/dates/DateTimeUtil.h"

namespace KippoBiz {

// A local notification, as it is stored.
class KippoNotification {
 public:
  using ExtraData = std::map<std::string, std::string>;
  static void Declare(Engine::ClassBuilder& c);

  KippoNotification() = default;
  // The date is in local time.
  KippoNotification(std::string id, KippoUtils::DateTime date, std::string bodyText,
                    const ExtraData& extraData = {});

  // The smallest date when the stored one is unreadable.
  KippoUtils::DateTime GetScheduledTime() const;
  // To the second.
  void SetScheduledTime(KippoUtils::DateTime date);
  // "31-01-2020 13:05:09"
  std::string GetScheduledTimeString() const;
  // None, and an error in the log, when the stored keys and values do not pair up.
  std::optional<ExtraData> GetExtraData() const;

  std::string ID, BodyText, ImageFile, SoundFile;

 private:
  std::string m_ScheduledTimeInvariantString;
  std::vector<std::string> m_Keys, m_Values;
};

struct KippoNotificationData {
  static void Declare(Engine::ClassBuilder& c) {
    c.Field("notifications", &KippoNotificationData::notifications);
  }

  std::vector<KippoNotification> notifications;
};

}  // namespace KippoBiz
