/*
 * Places controls in one pass by keeping a stack of open groups, each with a cursor and two
 * records of content: that of the last pass, which decides how room is shared, and that of this
 * pass, which is being gathered. Place moves the innermost group's cursor and adds to its record.
 * Closing a group stores the record under its identifier for the next pass, so each begin needs
 * its matching end.
 */
#include "engine/gui/GuiLayout.h"

#include <stdexcept>
#include <utility>

namespace Engine {
namespace {

Rect Shrink(Rect rect, Vector2 by) {
  return {rect.X + by.X, rect.Y + by.Y, std::max(rect.Width - 2 * by.X, 0.0f),
          std::max(rect.Height - 2 * by.Y, 0.0f)};
}

}  // namespace

void GuiLayout::BeginPass() {
  m_Before.swap(m_Now);
  m_Now.clear();
}

const GuiLayout::Group& GuiLayout::GetGroup() const {
  if (m_Groups.empty()) throw std::logic_error("A control of the GUI lies outside of all areas.");
  return m_Groups.back();
}
GuiLayout::Group& GuiLayout::GetGroup() { return const_cast<Group&>(std::as_const(*this).GetGroup()); }

const Vector2* GuiLayout::FindContentSize(uint32_t identifier) const {
  auto found = m_Before.find(identifier);
  return found == m_Before.end() ? nullptr : &found->second.Size;
}

GuiLayout::Content GuiLayout::FindContent(uint32_t identifier) const {
  auto found = m_Before.find(identifier);
  return found == m_Before.end() ? Content() : found->second;
}

uint32_t GuiLayout::NextIdentifier() {
  Group& group = GetGroup();
  // Mixes the parent's identifier with the running number in it, so an additional control shifts
  // the identifiers of those after it in the same group.
  uint32_t mixed = (group.Identifier + ++group.Count * 0x9e3779b9u) * 0x85ebca6bu;
  return mixed ^ mixed >> 15;
}

void GuiLayout::Push(uint32_t identifier, bool isRow, Rect outer, Vector2 padding, float margin) {
  m_Groups.push_back(
      {identifier, isRow, outer, Shrink(outer, padding), padding, margin, FindContent(identifier)});
}

GuiLayout::Group GuiLayout::Pop() {
  Group group = GetGroup();
  m_Groups.pop_back();
  m_Now[group.Identifier] = group.Now;
  return group;
}

void GuiLayout::BeginFixed(uint32_t identifier, Rect rect, Vector2 padding) {
  Push(identifier, false, rect, padding, 0);
}

Vector2 GuiLayout::EndFixed() { return Pop().Now.Size; }

GuiLayout::Request GuiLayout::MakeRequest(const Content& content, Vector2 padding, float margin) {
  return {content.Size + padding * 2, margin, content.GrowsWide, content.GrowsHigh};
}

Rect GuiLayout::BeginGroup(bool isRow, Vector2 padding, float margin) {
  uint32_t identifier = NextIdentifier();
  // The size is that of the last pass, since the content is not yet known; a new group starts with
  // only its padding and margin. The parent's cursor stays put until EndGroup places what was
  // really held.
  Rect outer = Shrink(FindRoom(MakeRequest(FindContent(identifier), padding, margin)), {margin, margin});
  Push(identifier, isRow, outer, padding, margin);
  return outer;
}

void GuiLayout::EndGroup() {
  Group group = Pop();
  Place(MakeRequest(group.Now, group.Padding, group.Margin));
}

Rect GuiLayout::FindRoom(const Request& request) const {
  const Group& group = GetGroup();
  const Rect& inner = group.Inner;
  Vector2 size = request.Size + Vector2(request.Margin, request.Margin) * 2;
  Vector2 spare = inner.Size() - group.Before.Size;
  // At least 1, because a grower that is new in this pass was not counted in the last one.
  auto growers = static_cast<float>(std::max(group.Before.Growers, 1));
  if (!group.IsRow) {
    // With 100 units of height, 60 held before and two growers, each gets 20 more.
    if (request.GrowsHigh && spare.Y > 0) size.Y += spare.Y / growers;
    return {inner.X, inner.Y + group.Cursor, request.IsNarrow ? std::min(size.X, inner.Width) : inner.Width,
            size.Y};
  }
  // In a row of 200 that held 250, a control of 50 gets 40. The divisor exceeds the inner width,
  // which is never negative, so it is not zero.
  if (spare.X < 0)
    size.X *= inner.Width / group.Before.Size.X;
  else if (request.GrowsWide)
    size.X += spare.X / growers;
  if (request.GrowsHigh) size.Y = std::max(size.Y, inner.Height);
  return {inner.X + group.Cursor, inner.Y + std::max(inner.Height - size.Y, 0.0f) / 2, size.X, size.Y};
}

Rect GuiLayout::Place(const Request& request) {
  Rect room = FindRoom(request);
  Group& group = GetGroup();
  Content& content = group.Now;
  // The record takes the size asked for, not the room given. Otherwise a grower's share would
  // count as content, and the next pass would find nothing left to share.
  Vector2 size = request.Size + Vector2(request.Margin, request.Margin) * 2;
  if (group.IsRow)
    content.Size = {content.Size.X + size.X, std::max(content.Size.Y, size.Y)};
  else
    content.Size = {std::max(content.Size.X, size.X), content.Size.Y + size.Y};
  content.Growers += group.IsRow ? request.GrowsWide : request.GrowsHigh;
  content.GrowsWide |= request.GrowsWide;
  content.GrowsHigh |= request.GrowsHigh;
  group.Cursor += group.IsRow ? room.Width : room.Height;
  return m_LastRect = Shrink(room, {request.Margin, request.Margin});
}

}  // namespace Engine
