/*
 * Answers each query with no, a frame later. The constructor files the request under a new number,
 * and a task on the host passes that number to the static callback, which looks the request up and
 * completes it.
 */
#include "project/ResourceQueryRequest.h"

#include "engine/core/Log.h"
#include "project/DebugContext.h"

using namespace Engine;

namespace KippoApp::Project {

ResourceQueryRequest::ResourceQueryRequest(Component* host, const std::vector<std::string>&) {
  if (!host) {
    Log::Error(DebugContext::GetKippoApp(), "ResourceQueryRequest-> The host reference passed is null.");
    Complete();
    return;
  }
  // Numbers start at 1, so 0 stays with requests that had no host and were never filed.
  m_QueryId = ++*s_LastQueryId;
  (*s_ResourceQueryContainer)[m_QueryId] = this;
  host->StartTask(AnswerInNextFrame(m_QueryId));
}

ResourceQueryRequest::~ResourceQueryRequest() { s_ResourceQueryContainer->erase(m_QueryId); }

FrameTask ResourceQueryRequest::AnswerInNextFrame(int queryId) {
  co_await NextFrame();
  ResourceQueryCallback(queryId, false);
}

void ResourceQueryRequest::ResourceQueryCallback(int queryId, bool available) {
  auto found = s_ResourceQueryContainer->find(queryId);
  if (found == s_ResourceQueryContainer->end()) return;
  // The copy comes before the erase, because erasing makes the iterator invalid.
  Ref<ResourceQueryRequest> query = found->second;
  s_ResourceQueryContainer->erase(found);
  if (query) query->OnResourceQueryComplete(available);
}

void ResourceQueryRequest::OnResourceQueryComplete(bool available) {
  m_IsResourceAvailable = available;
  Complete();
}

void ResourceQueryRequest::Dispose() {
  Log::Message(DebugContext::GetKippoApp(), "ResourceQueryRequest-> Dispose");
  s_ResourceQueryContainer->erase(m_QueryId);
  Complete();
}

}  // namespace KippoApp::Project
