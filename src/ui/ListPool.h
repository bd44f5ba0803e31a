#pragma once

#include "ui/ObjectPool.h"

namespace KippoUI {

// Lends out empty lists that still have the memory of their last use. For the main thread.
template <class T>
class ListPool {
 public:
  using List = std::shared_ptr<std::vector<T>>;

  static List Get() { return s_Pool.Get(); }
  static void Put(List list) { s_Pool.Put(std::move(list)); }

 private:
  inline static ObjectPool<std::vector<T>> s_Pool{nullptr, [](std::vector<T>& list) { list.clear(); }};
};

}  // namespace KippoUI
