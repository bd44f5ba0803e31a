/*
 * Keeps its items in a plain vector and searches it from the front, so adding and removing take
 * longer as it grows.
 */
#pragma once

#include <algorithm>
#include <utility>
#include <vector>

namespace KippoApp::ContentDownloader {

// A queue that holds no item twice. Where there is no item, the answer is T().
template <class T>
class DownloadQueue {
 public:
  void AddFirst(const T& item) {
    // An item that is already queued keeps its place: with a and b queued, AddFirst(b) changes
    // nothing. Remove it first to move it.
    if (!Contains(item)) m_Items.insert(m_Items.begin(), item);
  }
  void AddLast(const T& item) {
    if (!Contains(item)) m_Items.push_back(item);
  }
  T GetFirst() const { return IsEmpty() ? T() : m_Items.front(); }
  T GetLast() const { return IsEmpty() ? T() : m_Items.back(); }
  T RemoveFirst() { return Take(GetFirst()); }
  T RemoveLast() { return Take(GetLast()); }
  void Remove(const T& item) { std::erase(m_Items, item); }
  void Clear() { m_Items.clear(); }

  bool Contains(const T& item) const { return std::ranges::find(m_Items, item) != m_Items.end(); }
  bool IsEmpty() const { return m_Items.empty(); }
  std::vector<T> ToArray() const { return m_Items; }

 private:
  T Take(T item) {
    // The item is a copy, so it outlives its removal. On an empty queue it is T(), and nothing is
    // removed.
    Remove(item);
    return item;
  }

  std::vector<T> m_Items;
};

}  // namespace KippoApp::ContentDownloader
