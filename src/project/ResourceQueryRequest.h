#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/core/PerWorld.h"
#include "engine/scene/Component.h"

namespace KippoApp::Project {

// Asks the app store's service whether bundles that it fetches on demand are on the device already. Wait for
// it with Until. Where there is no such service, the answer is no, in the next frame.
class ResourceQueryRequest final : public Engine::Awaitable {
 public:
  // The service calls it with its answer. An identifier that nobody waits for any more does no harm.
  static void ResourceQueryCallback(int queryId, bool available);

  // The tags are the names of the bundles. Without a host the answer is no.
  ResourceQueryRequest(Engine::Component* host, const std::vector<std::string>& tags);
  ~ResourceQueryRequest() override;

  int GetQueryId() const { return m_QueryId; }
  bool IsDone() override { return m_IsDone; }
  bool IsResourceAvailable() const { return m_IsResourceAvailable; }

  void OnResourceQueryComplete(bool available);
  void Complete() { m_IsDone = true; }
  // Nobody waits for the answer any more.
  void Dispose();

 private:
  static Engine::FrameTask AnswerInNextFrame(int queryId);

  inline static Engine::PerWorld<std::map<int, Engine::Ref<ResourceQueryRequest>>> s_ResourceQueryContainer{
      {}};
  inline static Engine::PerWorld<int> s_LastQueryId{0};

  int m_QueryId = 0;
  bool m_IsDone = false;
  bool m_IsResourceAvailable = false;
};

}  // namespace KippoApp::Project
