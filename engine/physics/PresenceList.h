#pragma once

#include <vector>

namespace Engine {

// The components of one kind that are switched on, in no particular order. Each keeps its place in the list
// in its `m_ListIndex`, so that coming and going take constant time.
template <class T>
class PresenceList {
 public:
  void Set(T& part, bool isPresent) {
    if (isPresent) {
      part.m_ListIndex = m_Parts.size();
      m_Parts.push_back(&part);
    } else {
      m_Parts[part.m_ListIndex] = m_Parts.back();
      m_Parts.back()->m_ListIndex = part.m_ListIndex;
      m_Parts.pop_back();
    }
  }
  bool IsEmpty() const { return m_Parts.empty(); }
  auto begin() const { return m_Parts.begin(); }
  auto end() const { return m_Parts.end(); }

 private:
  std::vector<T*> m_Parts;
};

}  // namespace Engine
