/*
 * Hangs the runner's scene object below the Controller's on creation; without a Controller it
 * leaves the parent alone.
 */
#include "biz/FrameTaskRunner.h"

#include "biz/Controller.h"

void KippoBiz::FrameTaskRunner::OnCreate() {
  if (Controller* controller = Controller::GetInstance())
    GetSceneObject().SetParent(&controller->GetSceneObject());
}

ENGINE_CLASS(KippoBiz::FrameTaskRunner)
