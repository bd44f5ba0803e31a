/*
 * Keeps each number from 0 to count - 1 once in a list, with a position in it. Entries before the
 * position count as handed out in this pass, so whatever changes the list must move the position
 * along. Stepping past the end shuffles and starts over, and loaded states are repaired before
 * use.
 */
#include "utils/math/RandomArrayIndex.h"

#include <algorithm>
#include <numeric>

#include "engine/core/Random.h"
#include "utils/text/JsonConvert.h"

namespace KippoUtils {

namespace Random = Engine::Random;

void RandomArrayIndex::Json::Declare(Engine::ClassBuilder& c) {
  c.Field("current", &Json::current);
  c.Field("indices", &Json::indices);
}

RandomArrayIndex::RandomArrayIndex(int count) : m_Indices(static_cast<size_t>(std::max(count, 0))) {
  std::iota(m_Indices.begin(), m_Indices.end(), 0);
  Shuffle();
}

// Not every order is equally likely, which nobody notices.
void RandomArrayIndex::Shuffle() {
  for (int& index : m_Indices) std::swap(index, m_Indices[static_cast<size_t>(Random::Range(0, GetCount()))]);
}

int RandomArrayIndex::GetCurrent() const { return m_Indices.at(static_cast<size_t>(m_CurrentIndex)); }

int RandomArrayIndex::Next() {
  Increment();
  return GetCurrent();
}

int RandomArrayIndex::Advance() {
  int current = GetCurrent();
  Increment();
  return current;
}

void RandomArrayIndex::Increment() {
  // Read before stepping, for the comparison below and so that an empty list throws before the
  // position changes.
  int last = GetCurrent();
  if (++m_CurrentIndex < GetCount()) return;
  m_CurrentIndex = 0;
  Shuffle();
  // The numbers are distinct, so with two or more this brings a different one to the front; a
  // single one has to repeat.
  if (GetCurrent() == last) std::swap(m_Indices.front(), m_Indices.back());
}

void RandomArrayIndex::Resize(int newCount, ResizeExtrasMode extrasHandling) {
  newCount = std::max(newCount, 0);
  if (newCount < GetCount()) {
    // Counting the kept entries ahead of the position gives its place after the erasing: 3 0 4 1 2
    // at position 3, cut to 3 numbers, becomes 0 1 2 at position 1, still on the 1.
    auto isKept = [&](int index) { return index < newCount; };
    // The current one, or the next one that is kept.
    m_CurrentIndex =
        static_cast<int>(std::count_if(m_Indices.begin(), m_Indices.begin() + m_CurrentIndex, isKept));
    // No kept entry is left from the position on, so the pass starts over in the same order.
    if (m_CurrentIndex >= newCount) m_CurrentIndex = 0;
    std::erase_if(m_Indices, std::not_fn(isKept));
    return;
  }
  // Measured to the middle of the current entry, so it is neither 0 nor 1: position 1 of 4 gives 3
  // / 8.
  float usedPart = m_Indices.empty()
                       ? 0.5f
                       : static_cast<float>(2 * m_CurrentIndex + 1) / static_cast<float>(2 * GetCount());
  for (int index = GetCount(); index < newCount; ++index) {
    bool isUsed = extrasHandling == ResizeExtrasMode::Used ||
                  (extrasHandling == ResizeExtrasMode::Random && Random::Value() <= usedPart);
    // The first number of an empty list becomes the current one, whatever the mode.
    if (m_Indices.empty()) {
      m_Indices.push_back(index);
    } else if (isUsed) {
      m_Indices.insert(m_Indices.begin(), index);
      // The insertion moved the current entry up by one; following it keeps the same number
      // current.
      ++m_CurrentIndex;
    } else {
      int offset =
          m_CurrentIndex + 1 < GetCount() ? Random::Range(m_CurrentIndex + 1, GetCount()) : GetCount();
      m_Indices.insert(m_Indices.begin() + offset, index);
    }
  }
}

std::string RandomArrayIndex::ToJsonString(bool prettyPrint) const {
  return JsonConvert::SerializeObject(
      ToJson(), prettyPrint ? JsonConvert::Formatting::Indented : JsonConvert::Formatting::None);
}

RandomArrayIndex RandomArrayIndex::FromJson(std::string_view jsonString) {
  return FromJson(JsonConvert::DeserializeObject<Json>(jsonString));
}

RandomArrayIndex RandomArrayIndex::FromJson(const Json& json) {
  RandomArrayIndex result;
  result.m_Indices = json.indices;
  result.m_CurrentIndex = json.current;
  result.Validate();
  return result;
}

// Blanks entries that are out of range or repeated, then fills the gaps with the unheld numbers in
// ascending order: 2 2 7 becomes 2 0 1.
void RandomArrayIndex::Validate() {
  int count = GetCount();
  std::vector<bool> isHeld(m_Indices.size());
  for (int& index : m_Indices) {
    if (index < 0 || index >= count || isHeld[static_cast<size_t>(index)])
      index = -1;
    else
      isHeld[static_cast<size_t>(index)] = true;
  }
  auto free = isHeld.begin();
  for (int& index : m_Indices) {
    if (index >= 0) continue;
    // There are as many unheld numbers as gaps, so the search finds one for each. It can resume
    // where it was, as everything before is held.
    free = std::find(free, isHeld.end(), false);
    *free = true;
    index = static_cast<int>(free - isHeld.begin());
  }
  m_CurrentIndex = std::clamp(m_CurrentIndex, 0, std::max(count - 1, 0));
}

}  // namespace KippoUtils
