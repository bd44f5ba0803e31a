/*
 * Keeps entries sorted by falling priority and walks a snapshot of them, so that visitors may add
 * and remove members. Nested walks stack their snapshots in m_Walked, and Remove reaches into
 * those too.
 */
#include "playset/collections/SortedSet.h"

#include <algorithm>

#include "engine/core/Event.h"

namespace KippoPlayset::Utils::Collections {

void SortedSetBase::Add(const Owner& owner, void* item, int priority) {
  if (Contains(owner)) return;
  // Dead entries go before the insertion index is computed, since erasing shifts positions.
  std::erase_if(m_Contents, [](const Entry& entry) { return !entry.Member; });
  m_Contents.insert(m_Contents.begin() + static_cast<ptrdiff_t>(GetInsertionIndex(priority)),
                    {owner, item, priority});
}

void SortedSetBase::Remove(const Owner& owner) {
  std::erase_if(m_Contents, [&](const Entry& entry) { return entry.Member == owner; });
  // Cleared rather than erased, since walks under way hold indices into this list.
  for (Entry& entry : m_Walked)
    if (entry.Member == owner) entry.Member = nullptr;
}

bool SortedSetBase::Contains(const Owner& owner) const {
  return std::ranges::any_of(m_Contents, [&](const Entry& entry) { return entry.Member == owner; });
}

size_t SortedSetBase::GetCount() const {
  return static_cast<size_t>(
      std::ranges::count_if(m_Contents, [](const Entry& entry) { return static_cast<bool>(entry.Member); }));
}

// No std::lower_bound: this stops at the first equal that it probes, and that is the order among equals.
size_t SortedSetBase::GetInsertionIndex(int priority) const {
  size_t low = 0, end = m_Contents.size();
  while (low < end) {
    // Takes the lower middle: among three equals it probes index 1, and the newcomer goes in
    // before that one.
    size_t middle = low + (end - 1 - low) / 2;
    if (m_Contents[middle].Priority == priority) return middle;
    if (m_Contents[middle].Priority > priority)
      low = middle + 1;
    else
      end = middle;
  }
  return low;
}

void SortedSetBase::Walk(bool (*visit)(void* item, const void* data), const void* data) {
  const size_t begin = m_Walked.size(), end = begin + m_Contents.size();
  m_Walked.insert(m_Walked.end(), m_Contents.begin(), m_Contents.end());
  for (size_t i = begin; i < end; ++i) {
    // A copy, since a nested walk may grow m_Walked and move its storage.
    const Entry entry = m_Walked[i];
    try {
      if (entry.Member && visit(entry.Item, data)) break;
    } catch (...) {
      Engine::LogListenerException(entry.Member);
    }
  }
  // Drops this walk's snapshot only; those of outer walks lie before begin.
  m_Walked.resize(begin);
}

}  // namespace KippoPlayset::Utils::Collections
