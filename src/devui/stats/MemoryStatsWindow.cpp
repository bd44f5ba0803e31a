/*
 * Measures the process's memory anew in each GUI pass and lists the figures, with buttons that
 * change them. Unloading runs as a task beside the drawing, and a flag shared by both keeps a
 * second one from being started meanwhile. Test textures stay referenced through a list of handles
 * until they are released.
 */
#include "devui/stats/MemoryStatsWindow.h"

#include <bit>

#include "engine/assets/AssetStore.h"
#include "engine/device/MemoryUse.h"
#include "engine/gui/Gui.h"

using namespace Engine;

namespace KippoDebug {
namespace {

constexpr int TestTextureSide = 1024;
constexpr size_t TestTexturePixels = TestTextureSide * TestTextureSide;

void DrawBytes(std::string_view caption, uint64_t bytes) {
  Gui::Row row;
  GuiStyle style = Gui::GetSkin().Label;
  style.WrapsWords = true;
  Gui::Label(caption, style, {.Width = 120});
  Gui::Label(MemoryStatsWindow::ByteFormat(bytes));
}

}  // namespace

std::string MemoryStatsWindow::ByteFormat(uint64_t numBytes) {
  constexpr std::string_view Suffixes[] = {"B", "KB", "MB", "GB", "TB", "PB", "EB"};
  // The highest set bit divided by 10 gives the power of 1024: 1536 has bit 10, so power 1 and
  // "1.5 KB". The largest value has bit 63 and ends at "EB". Rounding comes after the choice of
  // suffix, so 1048575 shows as "1024 KB".
  const int power = numBytes == 0 ? 0 : static_cast<int>(std::bit_width(numBytes) - 1) / 10;
  const double value = std::ldexp(static_cast<double>(numBytes), -10 * power);
  return Format("{0:0.##} {1}", std::nearbyint(value * 10) / 10, Suffixes[power]);
}

void MemoryStatsWindow::OnStart() { AddClient("Memory Stats", {0, 0, 300, 200}); }

// Otherwise only the end of UnloadUnusedAssets resets the flag, and a task cut short at its wait
// would leave the button disabled.
void MemoryStatsWindow::OnDisable() { m_IsUnloading = false; }

void MemoryStatsWindow::DrawContents() {
  const MemoryUse use = MemoryUse::Measure();
  DrawBytes("Total Allocated", use.Allocated);
  DrawBytes("Total Reserved", use.Reserved);
  DrawBytes("Total Unreserved", use.Reserved - use.Allocated);
  DrawBytes("Used Heap Size", use.UsedHeap);
  DrawBytes("Address Space", use.AddressSpace);
  DrawBytes("Resident Size", use.Resident);
  {
    Gui::Enabled enabled(!m_IsUnloading);
    if (Gui::Button("UnloadUnusedAssets")) StartTask(UnloadUnusedAssets());
  }
  Gui::Column box(Gui::GetSkin().Box);
  DrawBytes("Test Memory (approx)", m_TestTextures.size() * TestTexturePixels);
  Gui::Row row;
  if (Gui::Button("Allocate")) {
    Texture& texture = AssetStore::Get().Create<Texture>("Test Memory");
    texture.SetPixels(TestTextureSide, TestTextureSide, std::vector<Color32>(TestTexturePixels));
    m_TestTextures.emplace_back(&texture);
  }
  // This only drops the handles; it does not call ReleaseUnused.
  if (Gui::Button("Release")) m_TestTextures.clear();
}

FrameTask MemoryStatsWindow::UnloadUnusedAssets() {
  Log::Message(nullptr, "UnloadUnusedAssets: start: {0}", ByteFormat(MemoryUse::Measure().Allocated));
  // Set before the wait, so that the button is already disabled while the release is pending.
  m_IsUnloading = true;
  // Not in the middle of the GUI's pass.
  co_await NextFrame();
  AssetStore::Get().ReleaseUnused();
  m_IsUnloading = false;
  Log::Message(nullptr, "UnloadUnusedAssets: complete: {0}", ByteFormat(MemoryUse::Measure().Allocated));
}

}  // namespace KippoDebug

ENGINE_CLASS(KippoDebug::MemoryStatsWindow)
