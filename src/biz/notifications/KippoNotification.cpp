/*
 * Holds a local notification as plain texts and lists, the form in which its fields are stored.
 * The time is kept as text and parsed at each reading. Extra data comes and goes as a map, but is
 * kept as two parallel lists.
 */
#include "biz/notifications/KippoNotification.h"

#include "engine/core/Log.h"

using namespace Engine;
using namespace KippoUtils;

namespace KippoBiz {
namespace {

// {0} is the year, {1} the month, {2} the day, {3} the time of day and {4} its milliseconds.
std::string WriteDate(std::string_view format, DateTime date) {
  // The cuts rely on fixed positions: in "2020-01-31T13:05:09.123" the month starts at 5, the day
  // at 8, the time at 11 and the milliseconds at 20.
  const std::string iso = DateTimeUtil::ToIso8601String(date);
  return Format(format, iso.substr(0, 4), iso.substr(5, 2), iso.substr(8, 2), iso.substr(11, 8),
                iso.substr(20, 3));
}

}  // namespace

void KippoNotification::Declare(ClassBuilder& c) {
  c.Field("ID", &KippoNotification::ID);
  c.Field("BodyText", &KippoNotification::BodyText);
  c.Field("ImageFile", &KippoNotification::ImageFile);
  c.Field("SoundFile", &KippoNotification::SoundFile);
  c.Field("m_ScheduledTimeInvariantString", &KippoNotification::m_ScheduledTimeInvariantString);
  c.Field("m_Keys", &KippoNotification::m_Keys);
  c.Field("m_Values", &KippoNotification::m_Values);
}

// Four zeros follow the milliseconds, so .123 is stored as .1230000.
KippoNotification::KippoNotification(std::string id, DateTime date, std::string bodyText,
                                     const ExtraData& extraData)
    : ID(std::move(id)),
      BodyText(std::move(bodyText)),
      m_ScheduledTimeInvariantString(WriteDate("{0}-{1}-{2}T{3}.{4}0000", date)) {
  for (const auto& [key, value] : extraData) {
    m_Keys.push_back(key);
    m_Values.push_back(value);
  }
}

DateTime KippoNotification::GetScheduledTime() const {
  DateTime date;
  DateTimeUtil::TryParse(m_ScheduledTimeInvariantString, date);
  return date;
}

void KippoNotification::SetScheduledTime(DateTime date) {
  // Unlike the constructor's format, this puts the month first: "01/31/2020 13:05:09".
  // GetScheduledTime has to read both.
  m_ScheduledTimeInvariantString = WriteDate("{1}/{2}/{0} {3}", date);
}

std::string KippoNotification::GetScheduledTimeString() const {
  return WriteDate("{2}-{1}-{0} {3}", GetScheduledTime());
}

std::optional<KippoNotification::ExtraData> KippoNotification::GetExtraData() const {
  // They are stored as separate fields, so loaded lists may differ in length.
  if (m_Keys.size() != m_Values.size()) {
    Log::Error(nullptr, "[KippoNotification] incorrect number of keys ({0}) and values ({1})", m_Keys.size(),
               m_Values.size());
    return std::nullopt;
  }
  ExtraData data;
  // If a key occurs twice, its last value wins.
  for (size_t i = 0; i < m_Keys.size(); ++i) data[m_Keys[i]] = m_Values[i];
  return data;
}

}  // namespace KippoBiz
