#pragma once

#include <cstdint>
#include <string>

namespace Engine {

// One version of a bundle, and how to tell that a file is it.
struct BundleVersion {
  std::string Name;
  // Of its content; see AssetArchive::GetHash.
  std::string Hash;
  // Of its file; 0 for any.
  uint32_t Crc = 0;
};

// Where downloaded bundles stay between two runs of the app: the folder "bundles" among its own files, which
// may be deleted at any time. BundleDownload fills it.
namespace BundleCache {

// Where that version lies, or would.
std::string GetFile(const BundleVersion& version);
// Whether there is a copy. Only opening it tells whether it is sound.
bool Contains(const BundleVersion& version);
// False when one of them could not be deleted.
bool RemoveOtherVersions(const BundleVersion& kept);

}  // namespace BundleCache
}  // namespace Engine
