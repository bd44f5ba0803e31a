#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace KippoBiz {

enum class LoadState { Unknown = 0, Loading = 1, Complete = 2, Error = 3 };

// Base of the services that load something once, and again after they were cleared.
class LoadingComponent : public Engine::Component {
 public:
  // One of them is raised at the end of each load, with the service.
  Engine::Event<LoadingComponent&> OnComplete, OnError;

  LoadState GetState() const { return m_State; }
  bool IsLoaded() const { return m_State == LoadState::Complete || m_State == LoadState::Error; }
  // Why the last load failed.
  const std::string& GetError() const { return m_Error; }

  // Does nothing unless the state is Unknown.
  void Load();
  // Back to Unknown. A load that is under way stops, and raises nothing. Listeners stay.
  virtual void Clear();

 protected:
  // Ends with one of the two below. A task that ends without, as by an exception, has failed too.
  virtual Engine::FrameTask LoadAsync() = 0;
  void Complete() { m_State = LoadState::Complete; }
  void Fail(std::string error);

 private:
  Engine::FrameTask LoadAndReport();

  LoadState m_State = LoadState::Unknown;
  std::string m_Error;
};

}  // namespace KippoBiz
