#pragma once

#include <memory>
#include <vector>

#include "engine/drawing/Mesh.h"
#include "engine/frame/WorldSystem.h"
#include "engine/gui/Gui.h"
#include "engine/gui/GuiFonts.h"
#include "engine/gui/GuiLayout.h"
#include "engine/gui/GuiPointer.h"

struct ImGuiContext;
struct ImGuiWindow;

namespace Engine {

// Runs the pass of the developer's GUI, on Dear ImGui; see Gui.h, which is all that others need. The library
// is started lazily, and gets a frame only when an area is opened.
class GuiSystem final : public WorldSystem {
 public:
  static GuiSystem& Get();
  GuiSystem();
  ~GuiSystem() override;

  void OnDeveloperGui() override;

  // Opens an area at these pixels, and answers its identifier. One of a higher rank lies in front.
  uint32_t BeginArea(const void* key, Rect pixels, int rank);
  void EndArea();
  // These pixels of the open area take the pointer from the areas behind it.
  void Cover(Rect pixels);
  bool Covers(Vector2 point) const;

  Event<> OnGui;
  Gui::Settings Settings;
  GuiPointer Pointer;
  GuiLayout Layout;
  GuiFonts Fonts;
  // The control that the pointer is dragging, or 0.
  uint32_t Dragged = 0;
  bool IsReleaseUsed = false;

 private:
  struct Pane {
    ImGuiWindow* Window;
    int Rank;
    Rect Covered{};
  };
  void StartLibrary();
  void BeginFrame();
  void EndFrame();
  void DrawTriangles();

  ImGuiContext* m_Context = nullptr;
  std::unique_ptr<Texture> m_PlainTexture;
  std::unique_ptr<Mesh> m_Mesh;
  // The areas of this pass, and which of them are open.
  std::vector<Pane> m_Panes;
  std::vector<size_t> m_OpenPanes;
  // The pointer went down on what was to be seen already. A button that appears under a finger is not
  // pressed.
  bool m_IsPressForGui = false;
};

}  // namespace Engine
