#pragma once

#include <string_view>

#include "engine/core/Event.h"
#include "engine/gui/GuiSkin.h"

// The immediate-mode GUI for developers, on top of everything. Children never see it.
//
//   void Meter::OnStart() { Gui::OnDraw().Add<&Meter::OnGui>(*this); }
//   void Meter::OnGui() {
//     Gui::Scale scale(2);
//     Gui::Area area(this, {0, 0, 300, 50}, Gui::GetSkin().Box);
//     Gui::Row row;
//     Gui::Label("Frogs: 3");
//     Gui::Stretch();
//     if (Gui::Button("More")) AddFrog();
//   }
//
// Rectangles are GUI units, which are pixels divided by the scale, from the top left of the screen. Controls
// lie in an Area or a Window. They are told apart by their order, so a text may hold anything. The classes
// are scope guards (RAII): an exception leaves the GUI in good order.
//
// Rows and columns are laid out by what they held in the frame before. The pointer is the first finger, or
// the mouse; the app sees it too, unless somebody swallows it. A frame that draws nothing costs nothing.
namespace Engine::Gui {

// Raised once a frame, after the scene was drawn. All of the following belongs inside it.
Event<>& OnDraw();

// ---- Settings that hold while they live ----

struct Settings {
  float Scale = 1;
  Color Tint;
  bool IsEnabled = true;
  const GuiSkin* Skin = &GuiSkin::GetDefault();
};

class Scope {
 public:
  Scope(const Scope&) = delete;
  Scope& operator=(const Scope&) = delete;

 protected:
  Scope();
  ~Scope();

 private:
  Settings m_Before;
};

// Pixels to a unit. Set it outside of areas.
struct Scale : Scope {
  explicit Scale(float scale);
};
// Multiplies all colours.
struct Tint : Scope {
  explicit Tint(Color color);
};
// Controls that are not enabled are pale and do not answer.
struct Enabled : Scope {
  explicit Enabled(bool isEnabled);
};
// Null for the default skin.
struct Skin : Scope {
  explicit Skin(const GuiSkin* skin);
};

const GuiSkin& GetSkin();
Vector2 GetScreenSize();

// ---- Areas and groups ----

// A column at a fixed place. Later areas lie in front. The key is any address that is its own.
class Area : Scope {
 public:
  Area(const void* key, Rect rect, const GuiStyle& style = {});
  ~Area();
};

// An area with a title, in front of all others. It grows with what it holds, and the pointer drags it: the
// rectangle is changed. Of two windows, that of the lower depth is in front.
class Window : Scope {
 public:
  Window(const void* key, Rect& rect, std::string_view title, const GuiStyle& style, int depth = 0);
  ~Window();
  // Whether the pointer holds it.
  bool IsHeld() const { return m_IsHeld; }

 private:
  Rect& m_Rect;
  Vector2 m_Padding;
  uint32_t m_Identifier;
  bool m_IsHeld;
};

// What it holds stands side by side, and shrinks when the room does not do.
struct Row : Scope {
  explicit Row(const GuiStyle& style = {});
  ~Row();
};
// What it holds stands one below the other, as wide as the column.
struct Column : Scope {
  explicit Column(const GuiStyle& style = {});
  ~Column();
};

// A column that takes all the room that is left, and that the pointer scrolls. The position is changed.
class ScrollView : Scope {
 public:
  explicit ScrollView(Vector2& position);
  ~ScrollView();
  // Where its content can be seen.
  Rect GetView() const { return m_View; }

 private:
  Vector2& m_Position;
  Rect m_Outer, m_View;
  uint32_t m_Identifier;
};

// Wishes for the width of a control; 0 for none.
struct Size {
  float Width = 0, MinWidth = 0, MaxWidth = 0;
};

void Gap(float length);
// Flexible space: a share of the room that is left.
void Stretch();
// Room for something that is drawn by hand.
Rect Reserve(Vector2 size, float margin = 0);
// Of the last control, row or column.
Rect GetLastRect();
// With the style's padding. The width is where words wrap, if they do.
Vector2 Measure(std::string_view text, const GuiStyle& style, float width = 0);

// ---- Controls: in the row or column, or at a rectangle ----

void Label(std::string_view text, const GuiStyle& style = GetSkin().Label, Size size = {});
void Label(Rect rect, std::string_view text, const GuiStyle& style = GetSkin().Label);
// True in the frame in which the pointer lets go of it.
bool Button(std::string_view text, const GuiStyle& style = GetSkin().Button, Size size = {});
bool Button(Rect rect, std::string_view text, const GuiStyle& style = GetSkin().Button);
// A button that stays lit. It answers with the new value.
bool Toggle(bool isOn, std::string_view text, const GuiStyle& style = GetSkin().Button, Size size = {});
bool Toggle(Rect rect, bool isOn, std::string_view text, const GuiStyle& style = GetSkin().Button);
float Slider(float value, float lowest, float highest);

void DrawLine(Vector2 from, Vector2 to, Color color);
void DrawRect(Rect rect, Color color);

// ---- The pointer ----

// It went down in the rectangle and is still there: an invisible repeat button, which needs no area.
bool IsHeld(Rect rect);
// It is in the rectangle, and has come some way since it went down.
bool IsDragged(Rect rect);
// It went up in this frame, and no button has used that so far.
bool IsReleased();

// Whether the last frame drew something at that point, in pixels from the top left. Ask it at any time.
bool Covers(Vector2 point);

}  // namespace Engine::Gui
