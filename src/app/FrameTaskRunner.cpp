#include "app/FrameTaskRunner.h"

using namespace Engine;

namespace KippoApp {
namespace {

FrameTask CallLater(float seconds, Callback<void()> action) {
  co_await Seconds(seconds);
  action();
}

}  // namespace

void FrameTaskRunner::DelayForSeconds(float seconds, Callback<void()> action) {
  if (FrameTaskRunner* runner = GetInstance()) runner->StartTask(CallLater(seconds, std::move(action)));
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::FrameTaskRunner)
