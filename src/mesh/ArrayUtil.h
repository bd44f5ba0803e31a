#pragma once

#include <algorithm>
#include <vector>

namespace KippoMesh::Internal::ArrayUtil {

// The element at the index, or null when there is none.
template <class T>
const T* Find(const std::vector<T>& array, int index) {
  return index >= 0 && static_cast<size_t>(index) < array.size() ? &array[static_cast<size_t>(index)]
                                                                 : nullptr;
}

// Each different element once, in the order in which they first occur.
template <class T>
std::vector<T> Unique(const std::vector<T>& array) {
  std::vector<T> unique;
  for (const T& element : array)
    if (std::ranges::find(unique, element) == unique.end()) unique.push_back(element);
  return unique;
}

// The same, without those that are null.
template <class T>
std::vector<T> UniqueAndNotNull(std::vector<T> array) {
  std::erase_if(array, [](const T& element) { return element == nullptr; });
  return Unique(array);
}

}  // namespace KippoMesh::Internal::ArrayUtil
