/*
 * Answers the downloader's calls for requests with ones that only let time pass, as long as its
 * fields say.
 */
#include "project/downloads/MockContentDownloader.h"

#include "project/downloads/MockRequests.h"

using namespace Engine;

namespace KippoApp::ContentDownloader {

void MockContentDownloader::Declare(ClassBuilder& c) {
  c.Field("MockError", &MockContentDownloader::MockError);
  c.Field("MockQueuedTime", &MockContentDownloader::MockQueuedTime);
  c.Field("MockDownloadTime", &MockContentDownloader::MockDownloadTime);
  c.Field("UseMockDownloader", &MockContentDownloader::UseMockDownloader);
}

MockContentDownloader::Request MockContentDownloader::CreateRefreshRequest(const std::string&,
                                                                           const std::string&) {
  // The bundle names are ignored, so all playsets behave alike. The time is handed over by value:
  // changing the field later affects only requests made after that.
  return std::make_shared<MockRefreshRequest>(this, MockQueuedTime);
}

MockContentDownloader::Request MockContentDownloader::CreateDownloadRequest(const std::string&,
                                                                            const std::string&) {
  // Time and error are likewise fixed at this point, so a running download keeps those it began
  // with.
  return std::make_shared<MockDownloadRequest>(this, MockDownloadTime, MockError);
}

}  // namespace KippoApp::ContentDownloader

ENGINE_CLASS(KippoApp::ContentDownloader::MockContentDownloader)
