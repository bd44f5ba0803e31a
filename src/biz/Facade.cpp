/*
 * Forwards static calls to objects that may not exist. Start-up and scene calls go to the
 * Controller, event calls to the Analytics that Analytics::Find gets from it. Each of these looks
 * its target up afresh and drops out silently on null, so no pointer is held between calls. The
 * fetch delegate goes straight to the Service's static setter and needs neither object.
 */
#include "biz/Facade.h"

#include "biz/Controller.h"
#include "biz/analytics/Analytics.h"
#include "biz/title/Service.h"

using namespace Engine;

namespace KippoBiz {

void Facade::OnApplicationStart() {
  if (Controller* controller = Controller::GetInstance()) controller->OnApplicationStart();
}
// The flag stops here in all four scene calls: the Controller's methods take no argument.
void Facade::OnSceneWillAppear(bool) {
  if (Controller* controller = Controller::GetInstance()) controller->OnSceneWillAppear();
}
void Facade::OnSceneDidAppear(bool) {
  if (Controller* controller = Controller::GetInstance()) controller->OnSceneDidAppear();
}
void Facade::OnSceneWillDisappear(bool) {
  if (Controller* controller = Controller::GetInstance()) controller->OnSceneWillDisappear();
}
void Facade::OnSceneDidDisappear(bool) {
  if (Controller* controller = Controller::GetInstance()) controller->OnSceneDidDisappear();
}

void Facade::TrackEvent(std::string_view eventName, const Json& eventInfo) {
  if (Analytics* analytics = Analytics::Find()) analytics->TrackEvent(eventName, eventInfo);
}
void Facade::TimeEvent(std::string_view eventName) {
  if (Analytics* analytics = Analytics::Find()) analytics->TimeEvent(eventName);
}
void Facade::ArchiveEvents() {
  if (Analytics* analytics = Analytics::Find()) analytics->ArchiveEvents();
}
void Facade::SaveEventInfoToNative(std::string_view eventName, const Json& eventInfo) {
  if (Analytics* analytics = Analytics::Find()) analytics->SaveEventInfoToNative(eventName, eventInfo);
}

void Facade::SetFetchAppDataDelegate(Service::FetchAppData fetch) {
  Service::SetFetchAppDataDelegate(std::move(fetch));
}

}  // namespace KippoBiz
