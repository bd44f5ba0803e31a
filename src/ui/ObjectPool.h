#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace KippoUI {

// Keeps objects that were given back, to hand them out again: the last one first.
template <class T>
class ObjectPool {
 public:
  using Action = std::function<void(T&)>;

  // The actions run for each object that is handed out, or given back.
  explicit ObjectPool(Action actionOnGet = nullptr, Action actionOnPut = nullptr)
      : m_ActionOnGet(std::move(actionOnGet)), m_ActionOnPut(std::move(actionOnPut)) {}

  // A new one when it has none.
  std::shared_ptr<T> Get() {
    std::shared_ptr<T> element = m_Stack.empty() ? std::make_shared<T>() : m_Stack.back();
    if (!m_Stack.empty()) m_Stack.pop_back();
    if (m_ActionOnGet) m_ActionOnGet(*element);
    return element;
  }
  // One that is given back twice in a row is kept once.
  void Put(std::shared_ptr<T> element) {
    if (m_ActionOnPut) m_ActionOnPut(*element);
    if (m_Stack.empty() || m_Stack.back() != element) m_Stack.push_back(std::move(element));
  }

 private:
  std::vector<std::shared_ptr<T>> m_Stack;
  Action m_ActionOnGet, m_ActionOnPut;
};

}  // namespace KippoUI
