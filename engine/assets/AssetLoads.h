/*
 * Declares a load that its caller watches through AssetLoad while the library drives it through
 * Step. The asset and the error stay unset until the last step.
 */
#pragma once

#include <optional>

#include "engine/assets/AssetLibrary.h"

namespace Engine {

// Loads one asset between frames, after all that it uses.
class QueuedAssetLoad final : public AssetLoad, public LoadInSteps {
 public:
  // Candidates as for AssetLibrary::LoadFrom.
  static std::shared_ptr<AssetLoad> Start(AssetLibrary::Archive archive,
                                          std::vector<const AssetRecord*> candidates, const ClassInfo& type,
                                          std::string_view name);

  // True after a failure too; GetError then holds the reason.
  bool IsDone() override { return m_IsDone; }
  Asset* GetAsset() override { return m_Asset.Get(); }
  float GetProgress() const override;
  const std::string& GetError() const override { return m_Error; }
  bool Step(const std::function<bool()>& isTimeUp) override;

 private:
  AssetLibrary::Archive m_Archive;
  std::vector<const AssetRecord*> m_Candidates;
  const ClassInfo* m_Type = nullptr;
  // Empty before the first Step and again after the last. In between it holds the list being
  // loaded.
  std::optional<AssetListLoad> m_Needed;
  AssetHandle<Asset> m_Asset;
  bool m_IsDone = false;
  std::string m_Name, m_Error;
};

}  // namespace Engine
