/*
 * Runs one pass of the developer's GUI at each call of OnDeveloperGui. The pointer is read first,
 * then the handlers of OnGui open and close areas, each a window of the library, and at last the
 * windows are put in order of rank and drawn as meshes over the screen. The library's frame begins
 * with the first area and ends after the handlers, so a pass without areas has none. BeginArea and
 * EndArea pair up like brackets, and Cover needs an open area.
 */
#include "engine/gui/GuiSystem.h"

#include <imgui/imgui.h>
#include <imgui/imgui_internal.h>

#include <bit>

#include "engine/device/Device.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/frame/World.h"

namespace Engine {

GuiSystem& GuiSystem::Get() { return World::Current().GetSystem<GuiSystem>(); }
GuiSystem::GuiSystem() = default;
GuiSystem::~GuiSystem() {
  if (m_Context) ImGui::DestroyContext(m_Context);
}

void GuiSystem::OnDeveloperGui() {
  Pointer.Follow();
  if (Pointer.IsPressed) {
    // Comes before the panes are cleared, as the press is judged by the pixels that the previous
    // pass covered.
    m_IsPressForGui = Covers(Pointer.Position);
    Dragged = 0;
  }
  IsReleaseUsed = false;
  m_Panes.clear();
  Layout.BeginPass();
  OnGui.Raise();
  // Without an area BeginFrame did not run, so there is no frame to end. The press is forgotten
  // too, so that an area opened later in it does not take it over.
  if (m_Panes.empty())
    m_IsPressForGui = false;
  else
    EndFrame();
}

void GuiSystem::StartLibrary() {
  m_Context = ImGui::CreateContext();
  ImGuiIO& io = ImGui::GetIO();
  // Without file names the library writes neither its settings nor a log to disk.
  io.IniFilename = io.LogFilename = nullptr;
  // Allows draw commands with a vertex offset, which DrawTriangles adds when it reads the
  // vertices.
  io.BackendFlags |= ImGuiBackendFlags_RendererHasVtxOffset;
  // Its own atlas serves for shapes only.
  m_PlainTexture = GuiFonts::MakeTexture(*io.Fonts);
  m_Mesh = Make<Mesh>();
  ImGuiStyle& style = ImGui::GetStyle();
  style.WindowMinSize = {1, 1};
  style.WindowBorderSize = 0;
  style.Colors[ImGuiCol_ScrollbarGrab] = {0.45f, 0.47f, 0.55f, 1};
  style.Colors[ImGuiCol_ScrollbarGrabActive] = {0.6f, 0.62f, 0.7f, 1};
}

void GuiSystem::BeginFrame() {
  if (!m_Context) StartLibrary();
  ImGuiIO& io = ImGui::GetIO();
  io.DisplaySize = {static_cast<float>(Screen::GetWidth()), static_cast<float>(Screen::GetHeight())};
  // The library wants a step above zero, also when two passes fall into the same instant.
  io.DeltaTime = std::max(Time::GetRealFrameStep(), 0.001f);
  // The frame of the release counts as well: the library must see the button go up at the
  // pointer's place, or no click would come of it.
  const bool isThere = m_IsPressForGui && (Pointer.IsDown || Pointer.IsReleased);
  io.MouseDown[0] = isThere && Pointer.IsDown;
  io.MousePos = isThere ? ImVec2(Pointer.Position.X, Pointer.Position.Y) : ImVec2(-FLT_MAX, -FLT_MAX);
  // Also when it was let go while there were no frames.
  if (!isThere) ImGui::ClearActiveID();
  ImGui::NewFrame();
}

uint32_t GuiSystem::BeginArea(const void* key, Rect pixels, int rank) {
  if (m_Panes.empty()) BeginFrame();
  ImGui::SetNextWindowPos({pixels.X, pixels.Y});
  ImGui::SetNextWindowSize({std::max(pixels.Width, 1.0f), std::max(pixels.Height, 1.0f)});
  // The key's address is the window's name, so an area keeps its state between passes only as long
  // as its key stays the same.
  ImGui::Begin(Format("{0:x}", reinterpret_cast<uintptr_t>(key)).c_str(), nullptr,
               ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoBackground | ImGuiWindowFlags_NoMove |
                   ImGuiWindowFlags_NoNav | ImGuiWindowFlags_NoSavedSettings |
                   ImGuiWindowFlags_NoFocusOnAppearing | ImGuiWindowFlags_NoBringToFrontOnFocus);
  // False replaces the window's own clipping instead of narrowing it, so that the content may fill
  // the whole area.
  ImGui::PushClipRect({pixels.X, pixels.Y}, {pixels.Right(), pixels.Top()}, false);
  ImGuiWindow* window = ImGui::GetCurrentWindow();
  // An index and not a pointer, because an area opened inside this one may make m_Panes move in
  // memory.
  m_OpenPanes.push_back(m_Panes.size());
  m_Panes.push_back({window, rank});
  // The first pass of an area only measures it.
  if (!Layout.FindContentSize(window->ID)) window->Hidden = true;
  return window->ID;
}

// Closes the innermost open area and narrows the window's hit box to what Cover gathered. If that
// is nothing, the pointer goes through to the areas behind.
void GuiSystem::EndArea() {
  const Pane& pane = m_Panes[m_OpenPanes.back()];
  m_OpenPanes.pop_back();
  ImGui::PopClipRect();
  ImGui::End();
  // The library's hit test goes by this.
  pane.Window->OuterRectClipped = {pane.Covered.X, pane.Covered.Y, pane.Covered.Right(), pane.Covered.Top()};
}

// Keeps a single box around all that is covered: after x from 0 to 10 and from 30 to 40, the gap
// between them is taken too.
void GuiSystem::Cover(Rect pixels) {
  Pane& pane = m_Panes[m_OpenPanes.back()];
  ImRect box(pixels.X, pixels.Y, pixels.Right(), pixels.Top());
  // Clamps both corners, so a box wholly outside shrinks to area 0 and is dropped below. ClipWith
  // could leave it inverted on both axes, with a positive area.
  box.ClipWithFull(pane.Window->ClipRect);
  if (box.GetArea() <= 0) return;
  if (const Rect& old = pane.Covered; old.Width > 0) box.Add(ImRect(old.X, old.Y, old.Right(), old.Top()));
  pane.Covered = {box.Min.x, box.Min.y, box.GetWidth(), box.GetHeight()};
}

bool GuiSystem::Covers(Vector2 point) const {
  return std::ranges::any_of(m_Panes, [&](const Pane& pane) { return pane.Covered.Contains(point); });
}

void GuiSystem::EndFrame() {
  // Stable, so that areas of equal rank keep the order in which they were opened. It reorders what
  // m_OpenPanes points into, so all areas have to be closed by now.
  std::ranges::stable_sort(m_Panes, {}, &Pane::Rank);
  for (const Pane& pane : m_Panes) ImGui::BringWindowToDisplayFront(pane.Window);
  ImGui::Render();
  if (DrawingSystem::Get().IsScreenDrawn()) DrawTriangles();
  Fonts.ReleaseUnused();
}

void GuiSystem::DrawTriangles() {
  std::vector<Vector3> positions;
  std::vector<Color32> colors;
  std::vector<Vector2> coordinates;
  std::vector<uint32_t> indices;
  const ImDrawData& data = *ImGui::GetDrawData();
  // An array or a vector, depending on the library's version.
  for (int i = 0; i < data.CmdListsCount; ++i) {
    const ImDrawList* list = data.CmdLists[i];
    for (const ImDrawCmd& command : list->CmdBuffer) {
      // The minimum and maximum of an empty range are undefined.
      if (command.ElemCount == 0) continue;
      std::span used(list->IdxBuffer.Data + command.IdxOffset, command.ElemCount);
      // Only the stretch of vertices that this command uses is copied, and its indices are shifted
      // to match. With indices from 100 to 103 four vertices are copied, and index 102 becomes 2.
      const auto [first, last] = std::ranges::minmax(used);
      positions.clear();
      colors.clear();
      coordinates.clear();
      indices.clear();
      for (const ImDrawVert& vertex :
           std::span(list->VtxBuffer.Data + command.VtxOffset + first, last - first + 1u)) {
        positions.emplace_back(vertex.pos.x, vertex.pos.y);
        colors.push_back(std::bit_cast<Color32>(vertex.col));
        coordinates.emplace_back(vertex.uv.x, vertex.uv.y);
      }
      for (ImDrawIdx index : used) indices.push_back(index - first);
      m_Mesh->Assign(positions, colors, coordinates, indices);
      // The library gives two corners, the call below takes a corner and a size: (10, 20, 110, 60)
      // becomes (10, 20, 100, 40).
      const ImVec4& clip = command.ClipRect;
      DrawingSystem::Get().DrawOverScreen(*m_Mesh, *static_cast<const Texture*>(command.GetTexID()),
                                          {clip.x, clip.y, clip.z - clip.x, clip.w - clip.y});
    }
  }
}

}  // namespace Engine
