/*
 * Plays out a download or a refresh on the host by waiting, then completes like a real request.
 */
#include "project/downloads/MockRequests.h"

#include "engine/frame/Clock.h"

using namespace Engine;

namespace KippoApp::ContentDownloader {

MockDownloadRequest::MockDownloadRequest(Component* host, float mockDownloadTime,
                                         ContentDownloadError mockError) {
  Start(host, Pretend(mockDownloadTime, mockError));
}

FrameTask MockDownloadRequest::Pretend(float duration, ContentDownloadError error) {
  m_DownloadError = error;
  m_ProgressReport = {.Count = 1, .Index = 0, .Item = std::make_unique<MockProgressReport>()};
  // With a duration of 0 the loop is skipped, and so is the division. With 2 seconds and frames of
  // 0.5 the progress shown is 0, 0.25, 0.5 and 0.75.
  for (float time = 0; error == ContentDownloadError::None && time < duration;) {
    static_cast<MockProgressReport&>(*m_ProgressReport.Item).UpdateProgress(time / duration);
    time += Time::GetFrameStep();
    co_await NextFrame();
  }
  Complete();
}

MockRefreshRequest::MockRefreshRequest(Component* host, float mockRefreshTime) {
  Start(host, Pretend(mockRefreshTime));
}

FrameTask MockRefreshRequest::Pretend(float duration) {
  co_await Seconds(duration);
  // The state is still Unknown, which is the answer for not found.
  Complete();
}

}  // namespace KippoApp::ContentDownloader
