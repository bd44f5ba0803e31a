/*
 * Checks which notifications the service keeps, how its list outlives a launch, and how the last
 * fired one is added to an analytics event. InitializeService has to come first: until then the
 * list is empty, although the stored one is still there. From then on the service also acts as an
 * analytics observer, with a priority that decides who sees its additions. The stored text is
 * changed between two launches to see how the service deals with entries it cannot use.
 */
#include "biz/analytics/AnalyticsController.h"
#include "biz/notifications/NotificationSchedulerBase.h"
#include "engine/device/Preferences.h"
#include "tests/biz/BizFixture.h"

using namespace Engine;
using namespace KippoBiz;
using namespace std::chrono_literals;
using KippoUtils::DateTimeUtil;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct NotificationServiceTest : BizFixture {
  static constexpr char Key[] = "Zimble.Notifications.NotificationService";
  // Taken once per test, so the same moment can be compared after a new launch.
  const KippoUtils::DateTime tomorrow = DateTimeUtil::Now() + 24h;

  static NotificationService& Notifications() { return *NotificationService::GetInstance(); }
  // Joins the IDs without anything between them, so "ab" tells both what is in the list and in
  // which order.
  static std::string ListIds() {
    std::string ids;
    for (const KippoNotification& one : Notifications().GetCurrentListOfKippoNotifications()) ids += one.ID;
    return ids;
  }
};

TEST_F(NotificationServiceTest, KeepsWhatIsStillToComeAcrossLaunches) {
  // A stored list that cannot be read must neither stop the service nor count as a problem.
  Preferences::SetText(Key, "{broken");
  Notifications().InitializeService("Zimble", "Opened");
  Notifications().ScheduleNotification({"a", tomorrow, "Come and play", {{"Action", "park"}}});
  // An ID that is already in the list is not scheduled again: the first time, without the extra
  // hour, is the one found later.
  Notifications().ScheduleNotification({"a", tomorrow + 1h, "Twice"});
  // Lies one hour in the past and is therefore not taken.
  Notifications().ScheduleNotification({"p", tomorrow - 25h, "Past"});
  Notifications().ScheduleNotification({"b", tomorrow, ""});
  EXPECT_EQ(ListIds(), "ab");
  std::string stored = Preferences::GetText(Key);
  // Puts two entries in front of the good ones: one with a time that cannot be read and one that
  // is long past. Both have to be gone after the next start.
  stored.insert(stored.find('[') + 1, R"({"ID": "x", "m_ScheduledTimeInvariantString": "soon"},
                                         {"ID": "y", "m_ScheduledTimeInvariantString": "01/31/2020 13:05:09"},)");
  Preferences::SetText(Key, stored);
  Quit();

  // Somebody looks, and the app resumes, before the service knows where its list is.
  EXPECT_EQ(ListIds(), "");
  // If this stored the list that is still empty, the notifications of the last launch would be
  // lost.
  Notifications().OnPause(false);
  Notifications().InitializeService("Zimble", "Opened");
  ASSERT_EQ(ListIds(), "ab");
  EXPECT_THAT(Preferences::GetText(Key), testing::Not(HasSubstr("soon")));
  KippoNotification first = Notifications().GetCurrentListOfKippoNotifications()[0];
  EXPECT_TRUE(first.GetScheduledTime() == tomorrow);
  // Day and month differ, so the text below shows that the day is written first.
  first.SetScheduledTime(DateTimeUtil::ToDateTime("2031-02-03 14:05:06Z"));
  EXPECT_EQ(first.GetScheduledTimeString(), "03-02-2031 14:05:06");

  Notifications().LastFiredNotification = first;
  // The first "Opened" takes the ID and the data of the last fired notification and uses them up,
  // so the second has none. "Other" neither gets them nor uses them up.
  for (const char* name : {"Other", "Opened", "Opened"}) AnalyticsController::TrackEvent(name, {});
  EXPECT_FALSE(GetTracked("Other").at(0).Find("Notification Campaign"));
  EXPECT_EQ(GetTracked("Opened").at(0)["Notification Campaign"], "a");
  EXPECT_EQ(GetTracked("Opened").at(0)["Notification Action"], "park");
  EXPECT_FALSE(GetTracked("Opened").at(1).Find("Notification Campaign"));
  EXPECT_THAT(problems, IsEmpty());
}

// Notes whether the campaign was already in the event when its own turn came.
struct Listener final : Component, virtual IAnalyticsObserver {
  int GetPriority() const override { return 5; }
  void OnTrackEvent(std::string_view, Json& eventInfo) override {
    knowsCampaign = eventInfo.Find("Notification Campaign") != nullptr;
  }
  bool knowsCampaign = false;
};

TEST_F(NotificationServiceTest, AddsToAnEventWhenItsPriorityComes) {
  Listener& listener = SceneObject::Create("Listener").AddComponent<Listener>();
  AnalyticsController::AddObserver(&listener);
  Notifications().InitializeService("Zimble", "Opened");
  // Lower numbers are asked first. With 4 the service adds the campaign before the listener with 5
  // looks, and with 6 only afterwards.
  for (int priority : {4, 6}) {
    Notifications().SetPriority(priority);
    // Needed in each round, because the event of the round before has used it up.
    Notifications().LastFiredNotification = KippoNotification{"a", tomorrow, ""};
    AnalyticsController::TrackEvent("Opened", {});
    EXPECT_EQ(listener.knowsCampaign, priority == 4);
  }
}

// Shares its ID with one of the notifications that the test schedules by hand.
struct Reminder final : virtual INotification<int> {
  bool OnFireNotificationCheck(const int&) override { return true; }
  KippoNotification GetNotification() override { return {}; }
  std::string GetUniqueID() override { return "b"; }
};
struct ReminderScheduler final : NotificationSchedulerBase<int> {};

TEST_F(NotificationServiceTest, ASchedulerTakesBackOnlyItsOwn) {
  Notifications().InitializeService("Zimble", "Opened");
  for (const char* id : {"a", "b", "c"}) Notifications().ScheduleNotification({id, tomorrow, ""});
  auto& scheduler = SceneObject::Create("Scheduler").AddComponent<ReminderScheduler>();
  scheduler.Notifications.push_back(std::make_shared<Reminder>());
  Run(1);
  // Finds what to remove by the unique IDs of its own notifications, so "a" and "c" have to stay.
  scheduler.RemovePreviouslyScheduledNotifications();
  EXPECT_EQ(ListIds(), "ac");
}

}  // namespace
