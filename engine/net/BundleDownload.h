#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/assets/AssetBundle.h"
#include "engine/net/BundleCache.h"
#include "engine/net/WebRequest.h"

namespace Engine {

class BackgroundJob;

// A bundle of a host on its way into the app; wait for it with Until. Wherever it comes from, it is checked
// against its checksum and its hash first, on another thread. It is cancelled when it goes.
class BundleDownload final : public Awaitable {
 public:
  // The copy in the cache. It fails when there is none, or a damaged one, which is deleted.
  static std::unique_ptr<BundleDownload> FromCache(const BundleVersion& version);
  // Only a whole and sound download gets into the cache.
  static std::unique_ptr<BundleDownload> IntoCache(std::string url, const BundleVersion& version);
  // Any bundle that lies there. The cache has no part in it.
  static std::unique_ptr<BundleDownload> Uncached(std::string url);

  bool IsDone() override;
  // From 0 to 1: how much of it was downloaded.
  float GetProgress() const { return m_Progress; }
  // Empty when all went well.
  const std::string& GetError() const { return m_Error; }
  // Once it is done: opens the bundle. Null when it failed, and the second time.
  std::shared_ptr<AssetBundle> TakeBundle();

 private:
  struct Work;

  BundleDownload(const BundleVersion& version, std::string cacheFile);
  void Request(std::string url);
  void StartJob(void (Work::*step)());

  // One after the other.
  std::optional<WebRequest> m_Request;
  std::shared_ptr<BackgroundJob> m_Job;
  uint64_t m_JobFrame = 0;
  // The job's, while there is one.
  std::shared_ptr<Work> m_Work;
  float m_Progress = 0;
  std::string m_Error;
};

}  // namespace Engine
