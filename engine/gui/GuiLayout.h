#pragma once

#include <cstdint>
#include <unordered_map>
#include <vector>

#include "engine/core/Math.h"

namespace Engine {

// Lines up the controls of the developer's GUI in rows and columns, in a single pass: each group shares out
// its room by what it held in the pass before.
class GuiLayout {
 public:
  struct Request {
    Vector2 Size;
    float Margin = 0;
    // It takes a share of the room that is left, and so does every group around it.
    bool GrowsWide = false, GrowsHigh = false;
    // It keeps its width in a wider column.
    bool IsNarrow = false;
  };

  void BeginPass();

  // What the group of that identifier held in the last pass; null for a new one.
  const Vector2* FindContentSize(uint32_t identifier) const;
  // A column at a fixed place, which takes no room in the group around it. Its end answers what it held.
  void BeginFixed(uint32_t identifier, Rect rect, Vector2 padding);
  Vector2 EndFixed();
  Rect BeginGroup(bool isRow, Vector2 padding, float margin);
  void EndGroup();

  Rect Place(const Request& request);
  // One for each control, the same in every pass that draws the same.
  uint32_t NextIdentifier();
  bool IsInRow() const { return GetGroup().IsRow; }
  Rect GetInnerRect() const { return GetGroup().Inner; }
  Rect GetLastRect() const { return m_LastRect; }

 private:
  struct Content {
    Vector2 Size;
    int Growers = 0;
    bool GrowsWide = false, GrowsHigh = false;
  };
  struct Group {
    uint32_t Identifier;
    bool IsRow;
    Rect Outer, Inner;
    Vector2 Padding;
    float Margin;
    Content Before, Now{};
    float Cursor = 0;
    uint32_t Count = 0;
  };
  const Group& GetGroup() const;
  Group& GetGroup();
  void Push(uint32_t identifier, bool isRow, Rect outer, Vector2 padding, float margin);
  Group Pop();
  Content FindContent(uint32_t identifier) const;
  static Request MakeRequest(const Content& content, Vector2 padding, float margin);
  // Where it would go, with its margin.
  Rect FindRoom(const Request& request) const;

  std::vector<Group> m_Groups;
  std::unordered_map<uint32_t, Content> m_Before, m_Now;
  Rect m_LastRect;
};

}  // namespace Engine
