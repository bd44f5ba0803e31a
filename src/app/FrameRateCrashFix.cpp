#include "app/FrameRateCrashFix.h"

#include "engine/frame/Clock.h"
#include "engine/frame/LoadHook.h"

using namespace Engine;

namespace KippoApp {
namespace {

constexpr int PausedFrameRate = 30;

const LoadHook s_Create(LoadHook::AfterFirstScene, &FrameRateCrashFix::TryGettingInstance);

}  // namespace

void FrameRateCrashFix::OnPause(bool isPaused) {
  if (isPaused) {
    m_TargetFrameRate = Time::GetTargetFrameRate();
    Time::SetTargetFrameRate(PausedFrameRate);
  } else if (Time::GetTargetFrameRate() == PausedFrameRate) {
    Time::SetTargetFrameRate(m_TargetFrameRate);
  }
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::FrameRateCrashFix)
