/*
 * Gets a bundle from the cache or the web and unpacks it in a background job. The owner has to
 * keep calling IsDone, which drives it all: it waits for the request, starts the job with the body
 * and collects the outcome. TakeBundle then hands over the bundle. Object and job share one Work,
 * whose result is read only when the job is over.
 */
#include "engine/net/BundleDownload.h"

#include <filesystem>
#include <mutex>

#include "engine/assets/AssetArchive.h"
#include "engine/assets/BackgroundJob.h"
#include "engine/assets/LoadPace.h"
#include "engine/core/Format.h"
#include "engine/device/Files.h"
#include "engine/frame/Clock.h"

namespace Engine {
namespace {

// 536,870,912 bytes. The shift is done in int, which 2048 << 20 would overflow.
constexpr size_t MaxBundleSize = 512 << 20;

// Two downloads may be after the same bundle.
std::mutex s_CacheFiles;

}  // namespace

struct BundleDownload::Work {
  void ReadCache() {
    // Held until the end, so that no other download replaces the file between the reading and the
    // removal, which would then delete the new copy.
    std::lock_guard lock(s_CacheFiles);
    std::string reason;
    std::optional<std::string> bytes = Files::Read(CacheFile, &reason);
    if (!bytes) {
      Error = Format("Cannot read \"{0}\": {1}.", CacheFile, reason);
      return;
    }
    Unpack(std::move(*bytes));
    std::error_code ignored;
    // A copy that cannot be unpacked goes away, so that Contains does not offer it again.
    if (!Archive) std::filesystem::remove(CacheFile, ignored);
  }

  void KeepDownload() {
    const std::string bytes = std::move(Download);
    // Hands over a copy, because the bytes are still to be written below.
    Unpack(bytes);
    if (!Archive || CacheFile.empty()) return;
    std::lock_guard lock(s_CacheFiles);
    std::error_code ignored;
    std::filesystem::create_directories(std::filesystem::path(CacheFile).parent_path(), ignored);
    if (std::string reason = Files::Replace(CacheFile, bytes); !reason.empty()) {
      Error = Format("Cannot write \"{0}\": {1}.", CacheFile, reason);
      // A bundle that could not be stored counts as failed, although it was unpacked.
      Archive.reset();
    }
  }

  void Unpack(std::string bytes) {
    // A checksum of 0 skips the test.
    if (Version.Crc != 0 && AssetArchive::GetChecksum(bytes) != Version.Crc)
      Error = Format("Cannot open \"{0}\": its checksum is wrong.", Version.Name);
    else
      Archive = AssetArchive::Unpack(std::move(bytes), Version.Name, Version.Hash, Error);
  }

  BundleVersion Version;
  // Empty for none.
  std::string CacheFile;
  std::string Download;
  std::shared_ptr<const AssetArchive> Archive;
  // Stays when the work is ended by an exception.
  std::string Error = "The bundle cannot be read.";
};

BundleDownload::BundleDownload(const BundleVersion& version, std::string cacheFile)
    : m_Work(std::make_shared<Work>()) {
  m_Work->Version = version;
  m_Work->CacheFile = std::move(cacheFile);
}

std::unique_ptr<BundleDownload> BundleDownload::FromCache(const BundleVersion& version) {
  std::unique_ptr<BundleDownload> download(new BundleDownload(version, BundleCache::GetFile(version)));
  download->StartJob(&Work::ReadCache);
  return download;
}

std::unique_ptr<BundleDownload> BundleDownload::IntoCache(std::string url, const BundleVersion& version) {
  std::unique_ptr<BundleDownload> download(new BundleDownload(version, BundleCache::GetFile(version)));
  download->Request(std::move(url));
  return download;
}

// Has neither hash, checksum nor cache file, so KeepDownload stops after unpacking. The name is
// what follows the last slash; without a slash npos + 1 wraps to 0 and the whole address is taken.
std::unique_ptr<BundleDownload> BundleDownload::Uncached(std::string url) {
  // The folders of an address may be a secret, and the name is shown in errors.
  std::unique_ptr<BundleDownload> download(new BundleDownload({url.substr(url.rfind('/') + 1), {}}, {}));
  download->Request(std::move(url));
  return download;
}

void BundleDownload::Request(std::string url) {
  m_Request.emplace(std::move(url), WebRequestOptions{.MaxResponseSize = MaxBundleSize});
}

void BundleDownload::StartJob(void (Work::*step)()) {
  // The job holds its own share of the Work, which therefore outlives this object if need be.
  m_Job = BackgroundJob::Start([work = m_Work, step] { (*work.*step)(); });
  m_JobFrame = Time::GetFrameCount();
}

bool BundleDownload::IsDone() {
  if (m_Request) {
    bool isDone = m_Request->IsDone();
    m_Progress = m_Request->GetProgress();
    if (!isDone) return false;
    m_Error = m_Request->GetError();
    m_Work->Download = m_Request->TakeBody();
    m_Request.reset();
    // After a failed request no job starts, and the call ends below as done, with the request's
    // error.
    if (m_Error.empty()) StartJob(&Work::KeepDownload);
  }
  if (!m_Job) return true;
  // At a steady pace the job is never done in the frame that started it, and is waited for in a
  // later one. The frame of the result then does not hang on the thread's speed.
  if (GetLoadPace() == LoadPace::Steady) {
    if (Time::GetFrameCount() == m_JobFrame) return false;
    m_Job->Wait();
  }
  if (!m_Job->IsDone()) return false;
  m_Job.reset();
  if (m_Work->Archive)
    m_Progress = 1;
  else
    m_Error = m_Work->Error;
  return true;
}

std::shared_ptr<AssetBundle> BundleDownload::TakeBundle() {
  // The job is checked first, as it may be writing Archive. Null also after a failure or a second
  // call, since the archive is moved out below.
  if (m_Job || !m_Work->Archive) return nullptr;
  return std::shared_ptr<AssetBundle>(new AssetBundle(std::exchange(m_Work->Archive, nullptr)));
}

}  // namespace Engine
