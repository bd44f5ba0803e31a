#pragma once

#include <cstdint>
#include <vector>

#include "engine/core/Ref.h"

namespace Engine {

class Component;
class World;

// Who wants which per-frame callback, in the order of the classes' CallbackOrder, then of switching on. A
// steady frame allocates nothing.
class CallbackLists {
 public:
  enum List { Frame, LateFrame, FixedStep, ListCount };

  void Add(Component& component);
  void Remove(Component& component);
  // Calls everybody who was on the list when the pass began.
  void Run(World& world, List list);
  // Runs the start callbacks that are due, until none is left.
  void RunStarts(World& world);

 private:
  struct Bucket {
    int Order;
    std::vector<Component*> Components;
    size_t Limit = 0;
    bool HasGaps = false;
  };
  void AddTo(List list, Component& component, int order);
  void TidyUp(List list);
  template <List ListToRun>
  void RunPass(World& world);

  std::vector<Bucket> m_Lists[ListCount];
  bool m_IsRunning[ListCount] = {};
  std::vector<Ref<Component>> m_WaitingForStart;
};

}  // namespace Engine
