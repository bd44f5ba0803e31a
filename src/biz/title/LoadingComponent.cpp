#include "biz/title/LoadingComponent.h"

using namespace Engine;

namespace KippoBiz {

void LoadingComponent::Load() {
  if (m_State == LoadState::Unknown) StartTask(LoadAndReport());
}

void LoadingComponent::Clear() {
  StopAllTasks();
  m_Error.clear();
  m_State = LoadState::Unknown;
}

void LoadingComponent::Fail(std::string error) {
  m_Error = std::move(error);
  m_State = LoadState::Error;
}

FrameTask LoadingComponent::LoadAndReport() {
  m_State = LoadState::Loading;
  TaskHandle load = StartTask(LoadAsync());
  while (load.IsRunning()) co_await load;
  if (!IsLoaded()) Fail("The load was broken off.");
  (m_State == LoadState::Complete ? OnComplete : OnError).Raise(*this);
}

}  // namespace KippoBiz
