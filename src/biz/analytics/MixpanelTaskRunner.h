#pragma once

#include <string>
#include <vector>

#include "engine/net/WebRequest.h"
#include "engine/scene/Singleton.h"

// Sees the requests of the Mixpanel web client to their end, and logs those that fail.
class MixpanelTaskRunner final : public Engine::PersistentSingleton<MixpanelTaskRunner> {
 public:
  // More are dropped: each has a thread, and an exception may be reported in every frame.
  static constexpr size_t MaxRequests = 32;

  void Send(std::string url);

  void OnCreate() override { SetName("Mixpanel Tasks"); }
  // Gives the last events a moment to leave; "App Exit" was tracked only just before.
  void OnQuit() override;

 private:
  Engine::FrameTask SendAsync(std::string url);

  // Weak references: each belongs to its task.
  std::vector<Engine::Ref<Engine::WebRequest>> m_Requests;
};
