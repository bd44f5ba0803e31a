#include "engine/net/BundleCache.h"

#include <filesystem>

#include "engine/device/Folders.h"
#include "engine/net/WebRequest.h"

namespace Engine::BundleCache {

namespace fs = std::filesystem;

std::string GetFile(const BundleVersion& version) {
  // Whatever a bundle is called, it stays inside the cache.
  return fs::path(Folders::GetPersistent()) / "bundles" / (WebRequest::Escape(version.Name) + ".versions") /
         WebRequest::Escape(version.Hash);
}

bool Contains(const BundleVersion& version) {
  std::error_code error;
  return fs::is_regular_file(GetFile(version), error);
}

bool RemoveOtherVersions(const BundleVersion& kept) {
  const fs::path file = GetFile(kept);
  std::error_code error;
  for (fs::directory_iterator other(file.parent_path(), error), end; !error && other != end;
       other.increment(error))
    // With an extension, it is the same version that is being written once more.
    if (other->path().stem() != file.filename() && (fs::remove(other->path(), error), error)) return false;
  return !error;
}

}  // namespace Engine::BundleCache
