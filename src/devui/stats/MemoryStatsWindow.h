#pragma once

#include <vector>

#include "devui/stats/StatsWindow.h"
#include "engine/assets/AssetHandle.h"
#include "engine/drawing/textures/Texture.h"

namespace KippoDebug {

// Shows the memory in use, frees unused assets, and takes memory on purpose.
class MemoryStatsWindow final : public StatsWindow {
 public:
  // "1.5 KB"
  static std::string ByteFormat(uint64_t numBytes);

  void OnStart() override;
  void OnDisable() override;

 private:
  std::string GetTitle() const override { return "Memory"; }
  void DrawContents() override;
  Engine::FrameTask UnloadUnusedAssets();

  bool m_IsUnloading = false;
  std::vector<Engine::AssetHandle<Engine::Texture>> m_TestTextures;
};

}  // namespace KippoDebug
