/*
 * Starts the intro through the multiplexer, waits frame by frame until it ends, and then starts
 * the idle loop.
 */
#include "titles/TitleScreenAnimationController.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace Pellish::TitleScreen {

void TitleScreenAnimationController::Declare(ClassBuilder& c) {
  c.Field("Animator_Intro", &TitleScreenAnimationController::m_Animator_Intro);
  c.Field("Animator_Idle", &TitleScreenAnimationController::m_Animator_Idle);
  c.Method("Play_React", &TitleScreenAnimationController::Play_React);
}

void TitleScreenAnimationController::Play_React() {
  // Two waiting tasks would start the idle loop, and its sounds, twice.
  StopTask(m_IntroTask);
  // The handle is kept so that the next call can stop this task.
  m_IntroTask = StartTask(Task_Play_Intro());
}

FrameTask TitleScreenAnimationController::Task_Play_Intro() {
  // Play comes before the loop, which would otherwise find the intro idle and go straight on to
  // Play_Idle.
  m_Multiplexer->Play(m_Animator_Intro.Get(), 0);
  while (m_Animator_Intro->IsPlaying()) co_await NextFrame();
  Play_Idle();
}

}  // namespace Pellish::TitleScreen

ENGINE_CLASS(Pellish::TitleScreen::TitleScreenAnimationController)
