#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/frame/FrameTask.h"

namespace Engine {

class AssetArchive;

// An asset that is being loaded; wait for it with Until.
class AssetLoad : public Awaitable {
 public:
  // The loaded asset, or null.
  virtual Asset* GetAsset() = 0;
  virtual float GetProgress() const = 0;
  // Empty when all went well.
  virtual const std::string& GetError() const = 0;
};

// An archive of assets and scenes that is open: they can be loaded by identifier or path, and scenes by their
// path, until the last reference to the bundle goes. What was loaded stays.
class AssetBundle final : public Referable {
 public:
  ~AssetBundle() override;

  const std::string& GetFile() const;
  bool Contains(std::string_view identifierOrPath) const;
  // The live asset if there is one, else a newly loaded one. Null when the bundle has none of that type; what
  // is broken is logged.
  Asset* Load(std::string_view identifierOrPath, const ClassInfo& type);
  std::shared_ptr<AssetLoad> LoadAsync(std::string_view identifierOrPath, const ClassInfo& type);

 private:
  friend class BundleDownload;
  friend class BundleLoad;
  explicit AssetBundle(std::shared_ptr<const AssetArchive> archive);
  std::shared_ptr<const AssetArchive> m_Archive;
};

// A bundle file that is being opened: it is read and checked on another thread.
class BundleLoad final : public Awaitable {
 public:
  static std::shared_ptr<BundleLoad> Start(std::string file);
  ~BundleLoad() override;

  bool IsDone() override;
  float GetProgress() const;
  // Null until it is done, and when it failed.
  std::shared_ptr<AssetBundle> GetBundle() const;
  const std::string& GetError() const;

 private:
  struct State;
  std::shared_ptr<State> m_State;
  std::shared_ptr<AssetBundle> m_Bundle;
};

}  // namespace Engine
