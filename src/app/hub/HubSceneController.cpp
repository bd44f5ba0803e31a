/*
 * Sets the playset before the title's start handling runs, then reports whether that made the
 * scene begin to leave.
 */
#include "app/hub/HubSceneController.h"

namespace KippoApp {

bool HubSceneController::Enter(Content::ContentInfo* playset, KippoTouch::TouchArea& door,
                               KippoTouch::Touch& touch) {
  if (IsLeaving()) return false;
  SetContentInfo(playset);
  OnTouchStartButton(door, touch);
  return IsLeaving();
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::HubSceneController)
