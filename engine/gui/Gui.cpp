/*
 * Draws an immediate-mode GUI on top of Dear ImGui: each control is placed, drawn and asked for
 * input in a single call. Callers give lengths in units that ToPixels multiplies by the present
 * scale, while ImGui, the pointer and the covered regions work in pixels. An Area or Window opens
 * a layout, in which rows, columns and scroll views nest; constructors open and destructors close,
 * so they must end in reverse order. Settings, layout and pointer are shared through GuiSystem.
 * Its Dragged and IsReleaseUsed settle which control a drag or release belongs to.
 */
#include "engine/gui/Gui.h"

#include <imgui/imgui.h>
#include <imgui/imgui_internal.h>

#include "engine/device/Device.h"
#include "engine/gui/GuiSystem.h"

namespace Engine::Gui {
namespace {

// In units before scaling.
constexpr float Rounding = 3, TitleHeight = 20, ScrollBarWidth = 14, SliderHeight = 28, SliderKnobWidth = 22;
// The height of a line over the font's size.
constexpr float LineSpacing = 1.17f;
constexpr float ItalicSlant = 0.2f;
// One text is one draw call, whose indices have 16 bits.
constexpr size_t MaxTextLength = 16000;
// The lowest rank there is. Windows rank by -depth, so a smaller depth gives a higher rank.
constexpr int AreaRank = INT32_MIN;

Settings& GetSettings() { return GuiSystem::Get().Settings; }
GuiLayout& GetLayout() { return GuiSystem::Get().Layout; }

ImVec2 ToPixels(Vector2 point) { return {point.X * GetSettings().Scale, point.Y * GetSettings().Scale}; }
ImRect ToPixels(Rect rect) {
  // Corners are rounded down, not sizes, so rectangles that share an edge leave no gap: at scale
  // 1.5 an edge at 5 becomes 7 for both. Top() is the edge with the larger Y, which is the lower
  // one on the screen.
  return {ImFloor(ToPixels(Vector2(rect.X, rect.Y))), ImFloor(ToPixels(Vector2(rect.Right(), rect.Top())))};
}
Rect ToRect(const ImRect& box) { return {box.Min.x, box.Min.y, box.GetWidth(), box.GetHeight()}; }

ImU32 Tinted(Color color) {
  const Settings& settings = GetSettings();
  // Disabled controls keep 0.4 of their alpha: 0.5 becomes 0.2.
  color = color * settings.Tint;
  return ImGui::ColorConvertFloat4ToU32(
      {color.R, color.G, color.B, color.A * (settings.IsEnabled ? 1 : 0.4f)});
}

ImDrawList& GetDrawList() {
  GetLayout().GetInnerRect();  // throws outside of an area
  return *ImGui::GetWindowDrawList();
}

void DrawBackground(Rect rect, Color color) {
  // A fully transparent background does not count as covering anything either.
  if (color.A <= 0) return;
  ImRect box = ToPixels(rect);
  GetDrawList().AddRectFilled(box.Min, box.Max, Tinted(color), Rounding * GetSettings().Scale);
  GuiSystem::Get().Cover(ToRect(box));
}

// A style's font at the present scale. All its lengths are pixels.
struct Typeface {
  // Whole pixels, at least one: size 16 at scale 1.5 gives 28.08 and so 28. Height must stay
  // declared before Font, whose lookup uses it.
  explicit Typeface(const GuiStyle& style)
      : Height(std::max(std::round(style.FontSize * LineSpacing * GetSettings().Scale), 1.0f)),
        Font(GuiSystem::Get().Fonts.Find(static_cast<int>(Height), style.IsBold)) {}
  ImVec2 Measure(std::string_view text, float wrapWidth = 0) const {
    // An empty line still takes up its height, which DrawText needs to move on past it.
    if (text.empty()) return {0, Height};
    return Font.CalcTextSizeA(Height, FLT_MAX, wrapWidth, text.data(), text.data() + text.size());
  }
  float Height;
  ImFont& Font;
};

// In pixels; 0 for never.
float GetWrapWidth(const GuiStyle& style, float width) {
  if (!style.WrapsWords || width <= 0) return 0;
  // At least 1, because 0 would turn wrapping off: a width of 10 with a padding of 8 leaves -6 and
  // becomes 1.
  return std::max(std::ceil((width - 2 * style.Padding.X) * GetSettings().Scale), 1.0f);
}

void DrawText(Rect rect, std::string_view text, const GuiStyle& style) {
  ImDrawList& list = GetDrawList();
  const ImRect box = ToPixels(rect);
  if (text.empty() || !ImGui::IsRectVisible(box.Min, box.Max)) return;
  text = text.substr(0, MaxTextLength);
  const Typeface face(style);
  const float wrapWidth = GetWrapWidth(style, rect.Width), padding = ToPixels(style.Padding).x;
  const ImVec4 clip = box.ToVec4();
  // Centres the whole text vertically. In a box of 40 pixels a text of 28 starts 6 down; one
  // taller than the box starts at its top.
  float y = std::floor(box.Min.y + std::max(box.GetHeight() - face.Measure(text, wrapWidth).y, 0.0f) / 2);
  // ImGui expects the font's atlas to be the current texture when text is added.
  list.PushTextureID(face.Font.ContainerAtlas->TexID);
  // Splits at line breaks, so that each line is aligned by itself. The loop also runs with start
  // at the very end, so a text that ends in a line break gets an empty last line.
  for (size_t start = 0, end; start <= text.size(); start = end + 1) {
    end = std::min(text.find('\n', start), text.size());
    const std::string_view line = text.substr(start, end - start);
    const ImVec2 size = face.Measure(line, wrapWidth);
    // A text that is too wide gives up its padding first, and then its end.
    const float spare = std::max(box.GetWidth() - size.x, 0.0f), inset = std::min(padding, spare / 2);
    // In a box of 100 with a padding of 15, a line of 60 leaves 40 spare and starts at 15, 20 or
    // 25 for left, centre and right. A line of 80 leaves 20, the inset shrinks to 10, and all
    // three start at 10.
    const float x = box.Min.x + (style.Alignment == TextAlignment::Left     ? inset
                                 : style.Alignment == TextAlignment::Center ? spare / 2
                                                                            : spare - inset);
    const int firstVertex = list.VtxBuffer.Size;
    if (!line.empty())
      list.AddText(&face.Font, face.Height, {x, y}, Tinted(style.TextColor), line.data(),
                   line.data() + line.size(), wrapWidth, &clip);
    // Leans the line's vertices about its middle: with a height of 20, those at the top move 2
    // pixels right and those at the bottom 2 left.
    if (style.IsItalic)
      for (int i = firstVertex; i < list.VtxBuffer.Size; ++i)
        list.VtxBuffer[i].pos.x += (y + face.Height / 2 - list.VtxBuffer[i].pos.y) * ItalicSlant;
    y += size.y;
  }
  list.PopTextureID();
}

// Makes the rectangle a control. False when it cannot be touched.
bool AddControl(Rect rect, uint32_t identifier) {
  GuiSystem::Get().Cover(ToRect(ToPixels(rect)));
  // ImGui drops an active control that is not reported in a frame. Reporting it before the test
  // below keeps a hold alive while the control is disabled or clipped.
  ImGui::KeepAliveID(identifier);
  return GetSettings().IsEnabled && ImGui::ItemAdd(ToPixels(rect), identifier);
}

bool DrawButton(Rect rect, bool isOn, std::string_view text, const GuiStyle& style) {
  const uint32_t identifier = GetLayout().NextIdentifier();
  bool isHeld = false, isUnder = false;
  const bool isPressed =
      AddControl(rect, identifier) && ImGui::ButtonBehavior(ToPixels(rect), identifier, &isUnder, &isHeld);
  // Drawn after the input was asked for, so the press already shows in this frame.
  DrawBackground(rect, isOn || (isHeld && isUnder) ? style.ActiveBackground : style.Background);
  DrawText(rect, text, style);
  // Keeps IsReleased from reporting the same release a second time.
  GuiSystem::Get().IsReleaseUsed |= isPressed;
  return isPressed;
}

Rect PlaceText(std::string_view text, const GuiStyle& style, Size wish) {
  GuiLayout& layout = GetLayout();
  // Only a text in a column without a wished width wraps to the space there is. It then asks for
  // no more than MinWidth and is stretched by the layout.
  const bool wraps = style.WrapsWords && !layout.IsInRow() && wish.Width == 0 && wish.MaxWidth == 0;
  Vector2 size = Measure(text, style, wraps ? layout.GetInnerRect().Width - 2 * style.Margin : wish.Width);
  size.X = wish.Width > 0 ? wish.Width : std::max(wraps ? 0 : size.X, wish.MinWidth);
  // MaxWidth has the last word: a text of 80 with MinWidth 100 and MaxWidth 90 gets 90.
  if (wish.MaxWidth > 0) size.X = std::min(size.X, wish.MaxWidth);
  return layout.Place({size, style.Margin, wraps, false, wish.Width > 0 || wish.MaxWidth > 0});
}

void BeginGroup(bool isRow, const GuiStyle& style) {
  DrawBackground(GetLayout().BeginGroup(isRow, style.Padding, style.Margin), style.Background);
}

void DrawScrollBar(Rect rect, ImGuiAxis axis, float& position, float view, float content) {
  // Taken before the early return, so that the same number of identifiers is used whether or not
  // the bar shows.
  const uint32_t identifier = GetLayout().NextIdentifier();
  if (rect.Width <= 0 || rect.Height <= 0 || content <= view) return;
  AddControl(rect, identifier);
  // ImGui scrolls in whole numbers. The position is written back only when the bar moved, which
  // otherwise keeps its fraction.
  auto whole = static_cast<ImS64>(position);
  ImGui::GetStyle().GrabMinSize = 2 * ScrollBarWidth * GetSettings().Scale;
  if (ImGui::ScrollbarEx(ToPixels(rect), identifier, axis, &whole, static_cast<ImS64>(view),
                         static_cast<ImS64>(content), ImDrawFlags_RoundCornersAll)) {
    position = static_cast<float>(whole);
    GuiSystem::Get().Dragged = identifier;
  }
}

Vector2 ClampScroll(Vector2 position, Vector2 content, Vector2 view) {
  // Content of 300 in a view of 100 scrolls from 0 to 200; content that fits stays at 0.
  return {std::clamp(position.X, 0.0f, std::max(content.X - view.X, 0.0f)),
          std::clamp(position.Y, 0.0f, std::max(content.Y - view.Y, 0.0f))};
}

}  // namespace

Event<>& OnDraw() { return GuiSystem::Get().OnGui; }

// ---- Settings ----

Scope::Scope() : m_Before(GetSettings()) {}
Scope::~Scope() { GetSettings() = m_Before; }
// Replaces the scale around it, whereas Tint and Enabled combine with theirs: Enabled(true) inside
// Enabled(false) stays off.
Scale::Scale(float scale) { GetSettings().Scale = scale; }
Tint::Tint(Color color) { GetSettings().Tint = GetSettings().Tint * color; }
Enabled::Enabled(bool isEnabled) { GetSettings().IsEnabled &= isEnabled; }
Skin::Skin(const GuiSkin* skin) { GetSettings().Skin = skin ? skin : &GuiSkin::GetDefault(); }

const GuiSkin& GetSkin() { return *GetSettings().Skin; }

Vector2 GetScreenSize() {
  return Vector2(static_cast<float>(Screen::GetWidth()), static_cast<float>(Screen::GetHeight())) /
         GetSettings().Scale;
}

// ---- Areas and groups ----

Area::Area(const void* key, Rect rect, const GuiStyle& style) {
  GetLayout().BeginFixed(GuiSystem::Get().BeginArea(key, ToRect(ToPixels(rect)), AreaRank), rect,
                         style.Padding);
  DrawBackground(rect, style.Background);
}

Area::~Area() {
  GetLayout().EndFixed();
  GuiSystem::Get().EndArea();
}

Window::Window(const void* key, Rect& rect, std::string_view title, const GuiStyle& style, int depth)
    : m_Rect(rect), m_Padding(style.Padding) {
  const uint32_t area = GuiSystem::Get().BeginArea(key, ToRect(ToPixels(rect)), -depth);
  GetLayout().BeginFixed(area, {rect.X, rect.Y + TitleHeight, rect.Width, rect.Height - TitleHeight},
                         style.Padding);
  // Taken before the contents take theirs, although the control itself is added only in the
  // destructor. The hold is therefore read from ImGui's active identifier.
  m_Identifier = GetLayout().NextIdentifier();
  m_IsHeld = ImGui::GetActiveID() == m_Identifier;
  DrawBackground(rect, m_IsHeld ? style.ActiveBackground : style.Background);
  DrawText({rect.X, rect.Y, rect.Width, TitleHeight}, title, style);
}

Window::~Window() {
  // As the last control, it gets what the others leave.
  bool isHeld = false;
  if (AddControl(m_Rect, m_Identifier))
    ImGui::ButtonBehavior(ToPixels(m_Rect), m_Identifier, nullptr, &isHeld);
  // The window grows to fit and never shrinks. Contents of 200 by 100 with a padding of 10 need
  // 220 by 120, and 20 more for the title; a window of 180 by 160 becomes 220 by 160.
  const Vector2 size = GetLayout().EndFixed() + m_Padding * 2;
  const Vector2 step = isHeld ? GuiSystem::Get().Pointer.Step / GetSettings().Scale : Vector2();
  m_Rect = {m_Rect.X + step.X, m_Rect.Y + step.Y, std::max(m_Rect.Width, size.X),
            std::max(m_Rect.Height, size.Y + TitleHeight)};
  GuiSystem::Get().EndArea();
}

Row::Row(const GuiStyle& style) { BeginGroup(true, style); }
Row::~Row() { GetLayout().EndGroup(); }
Column::Column(const GuiStyle& style) { BeginGroup(false, style); }
Column::~Column() { GetLayout().EndGroup(); }

ScrollView::ScrollView(Vector2& position) : m_Position(position) {
  GuiLayout& layout = GetLayout();
  m_Identifier = layout.NextIdentifier();
  // The contents come only after this constructor, so their size is the one noted earlier. Without
  // one, the view starts out with no bars.
  const Vector2* known = layout.FindContentSize(m_Identifier);
  const Vector2 content = known ? *known : Vector2();
  m_View = m_Outer = layout.Place({{4 * ScrollBarWidth, 4 * ScrollBarWidth}, 0, true, true});
  // One bar can call for the other: in a place of 200 by 100, contents of 190 by 300 need the
  // vertical bar, which leaves a width of 186, so the horizontal one comes too and leaves a height
  // of 86.
  if (content.Y > m_View.Height) m_View.Width -= ScrollBarWidth;
  if (content.X > m_View.Width) m_View.Height -= ScrollBarWidth;
  const Vector2 shown = ClampScroll(position, content, m_View.Size());
  // Scrolling moves the origin of the contents: at a position of 40 they begin 40 above the view,
  // and the clip below hides that part.
  layout.BeginFixed(m_Identifier,
                    {m_View.X - shown.X, m_View.Y - shown.Y, std::max(content.X, m_View.Width),
                     std::max(content.Y, m_View.Height)},
                    {});
  const ImRect clip = ToPixels(m_View);
  ImGui::PushClipRect(clip.Min, clip.Max, true);
  GuiSystem::Get().Cover(ToRect(clip));
}

ScrollView::~ScrollView() {
  GuiSystem& system = GuiSystem::Get();
  const GuiPointer& pointer = system.Pointer;
  // Read before the pop, while the clip is still that of this view.
  const bool beganHere = ToRect(ImGui::GetCurrentWindow()->ClipRect).Contains(pointer.Start);
  ImGui::PopClipRect();
  const Vector2 content = system.Layout.EndFixed(), view = m_View.Size();
  m_Position = ClampScroll(m_Position, content, view);
  // The bars lie beside the view and need the outer clip. They come before the test for a drag, so
  // that a moved bar has claimed it already.
  DrawScrollBar({m_View.Right(), m_View.Y, m_Outer.Width - view.X, view.Y}, ImGuiAxis_Y, m_Position.Y, view.Y,
                content.Y);
  DrawScrollBar({m_View.X, m_View.Top(), view.X, m_Outer.Height - view.Y}, ImGuiAxis_X, m_Position.X, view.X,
                content.X);
  // The innermost view that can scroll takes a drag, away from the button on which it began.
  if (pointer.IsDown && pointer.IsDragging && !system.Dragged && beganHere &&
      GImGui->ActiveIdWindow == ImGui::GetCurrentWindow() && (content.X > view.X || content.Y > view.Y)) {
    // Inner views close first and so claim before outer ones. Without the active identifier, the
    // button under the pointer is not pressed on release.
    system.Dragged = m_Identifier;
    ImGui::ClearActiveID();
  }
  // The contents follow the pointer: 12 pixels down at scale 1.5 lower the position by 8.
  if (pointer.IsDown && system.Dragged == m_Identifier)
    m_Position = ClampScroll(m_Position - pointer.Step / system.Settings.Scale, content, view);
}

void Gap(float length) {
  GetLayout().Place({GetLayout().IsInRow() ? Vector2(length, 0) : Vector2(0, length)});
}
void Stretch() { GetLayout().Place({{}, 0, GetLayout().IsInRow(), !GetLayout().IsInRow()}); }
Rect Reserve(Vector2 size, float margin) { return GetLayout().Place({size, margin, false, false, true}); }
Rect GetLastRect() { return GetLayout().GetLastRect(); }

Vector2 Measure(std::string_view text, const GuiStyle& style, float width) {
  const ImVec2 pixels = Typeface(style).Measure(text.substr(0, MaxTextLength), GetWrapWidth(style, width));
  // The width is rounded up to whole pixels, so the box is not narrower than its text. FixedHeight
  // is a least height; a taller text keeps its own.
  const Vector2 size = Vector2(std::ceil(pixels.x), pixels.y) / GetSettings().Scale + style.Padding * 2;
  return {size.X, std::max(size.Y, style.FixedHeight)};
}

// ---- Controls ----

void Label(std::string_view text, const GuiStyle& style, Size size) {
  Label(PlaceText(text, style, size), text, style);
}
void Label(Rect rect, std::string_view text, const GuiStyle& style) {
  DrawBackground(rect, style.Background);
  DrawText(rect, text, style);
}

bool Button(std::string_view text, const GuiStyle& style, Size size) {
  return Button(PlaceText(text, style, size), text, style);
}
bool Button(Rect rect, std::string_view text, const GuiStyle& style) {
  return DrawButton(rect, false, text, style);
}

bool Toggle(bool isOn, std::string_view text, const GuiStyle& style, Size size) {
  return Toggle(PlaceText(text, style, size), isOn, text, style);
}
bool Toggle(Rect rect, bool isOn, std::string_view text, const GuiStyle& style) {
  // Returns the new state, which the caller must store: a press flips isOn, and without one it
  // comes back unchanged.
  return isOn != DrawButton(rect, isOn, text, style);
}

float Slider(float value, float lowest, float highest) {
  const GuiStyle& style = GetSkin().Button;
  const Rect rect = GetLayout().Place({{4 * SliderKnobWidth, SliderHeight}, style.Margin, true});
  const uint32_t identifier = GetLayout().NextIdentifier();
  // The way the knob can travel, at least 1 because it is divided by below.
  const float way = std::max(rect.Width - SliderKnobWidth, 1.0f);
  bool isHeld = false;
  if (AddControl(rect, identifier)) ImGui::ButtonBehavior(ToPixels(rect), identifier, nullptr, &isHeld);
  if (isHeld) {
    GuiSystem& system = GuiSystem::Get();
    // Claims the drag, so that a scroll view around the slider does not move with it.
    system.Dragged = identifier;
    // Puts the middle of the knob under the pointer. With a width of 222 the way is 200; a pointer
    // 61 from the left gives 50, a quarter, which is 2.5 between 0 and 10.
    const float x = system.Pointer.Position.X / system.Settings.Scale - rect.X - SliderKnobWidth / 2;
    value = Lerp(lowest, highest, Clamp01(x / way));
  }
  DrawBackground({rect.X, rect.Center().Y - Rounding, rect.Width, 2 * Rounding}, style.Background);
  // Only the knob's place is clamped; a value outside the range is returned as it came unless the
  // slider is held. The two limits must differ.
  DrawBackground(
      {rect.X + way * Clamp01((value - lowest) / (highest - lowest)), rect.Y, SliderKnobWidth, rect.Height},
      style.ActiveBackground);
  return value;
}

void DrawLine(Vector2 from, Vector2 to, Color color) {
  GetDrawList().AddLine(ToPixels(from), ToPixels(to), Tinted(color), 2 * GetSettings().Scale);
}

void DrawRect(Rect rect, Color color) {
  // Unlike DrawBackground, this does not cover what lies beneath.
  const ImRect box = ToPixels(rect);
  GetDrawList().AddRectFilled(box.Min, box.Max, Tinted(color));
}

// ---- The pointer ----

bool IsHeld(Rect rect) {
  const GuiSystem& system = GuiSystem::Get();
  const GuiPointer& pointer = system.Pointer;
  // The press must have begun inside as well; IsDragged asks only where the pointer is now.
  return pointer.IsDown && rect.Contains(pointer.Start / system.Settings.Scale) &&
         rect.Contains(pointer.Position / system.Settings.Scale);
}

bool IsDragged(Rect rect) {
  const GuiPointer& pointer = GuiSystem::Get().Pointer;
  return pointer.IsDown && pointer.IsDragging && rect.Contains(pointer.Position / GetSettings().Scale);
}

// Ask after the buttons that may use the release, since they mark it as they are drawn.
bool IsReleased() { return GuiSystem::Get().Pointer.IsReleased && !GuiSystem::Get().IsReleaseUsed; }

bool Covers(Vector2 point) { return GuiSystem::Get().Covers(point); }

}  // namespace Engine::Gui
