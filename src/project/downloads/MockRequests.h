#pragma once

#include "project/downloads/AbstractDownloaderRequest.h"

namespace KippoApp::ContentDownloader {

// Has come as far as it is told.
class MockProgressReport final : public Project::ProgressReportItem {
 public:
  float GetProgress() const override { return m_Progress; }
  void UpdateProgress(float progress) { m_Progress = progress; }

 private:
  float m_Progress = 0;
};

// Takes that many seconds and brings nothing. With an error, it fails at once.
class MockDownloadRequest final : public AbstractDownloaderRequest {
 public:
  MockDownloadRequest(Engine::Component* host, float mockDownloadTime, ContentDownloadError mockError);

 private:
  Engine::FrameTask Pretend(float duration, ContentDownloadError error);
};

// Takes that many seconds and finds nothing.
class MockRefreshRequest final : public AbstractDownloaderRequest {
 public:
  MockRefreshRequest(Engine::Component* host, float mockRefreshTime);

 private:
  Engine::FrameTask Pretend(float duration);
};

}  // namespace KippoApp::ContentDownloader
