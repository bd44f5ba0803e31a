/*
 * Keeps a list of buckets for each per-frame callback, one bucket for each order, and a queue of
 * components that are still to start. Add notes a component's place in m_ListIndex, so that Remove
 * need not search for it. Both may be called by a callback in the middle of a pass, so nothing
 * moves until the pass is over: Remove leaves a null, a new bucket waits at the end, and TidyUp
 * then puts things straight.
 */
#include "engine/frame/CallbackLists.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/scene/Component.h"

namespace Engine {

void CallbackLists::Add(Component& component) {
  const ClassInfo& type = *component.GetClass();
  uint32_t callbacks = type.GetCallbacks();
  if (!component.m_IsStarted) {
    if (!(callbacks & ClassInfo::Start)) {
      component.m_IsStarted = true;
    } else if (!component.m_IsWaitingForStart) {
      // Remove does not touch this queue, so one switched off and on before its start is still in
      // it. The flag keeps it from entering twice.
      component.m_IsWaitingForStart = true;
      m_WaitingForStart.push_back(&component);
    }
  }
  if (callbacks & ClassInfo::Frame) AddTo(Frame, component, type.GetOrder());
  if (callbacks & ClassInfo::LateFrame) AddTo(LateFrame, component, type.GetOrder());
  if (callbacks & ClassInfo::FixedStep) AddTo(FixedStep, component, type.GetOrder());
}

void CallbackLists::AddTo(List list, Component& component, int order) {
  auto& buckets = m_Lists[list];
  auto found = std::ranges::find(buckets, order, &Bucket::Order);
  if (found == buckets.end()) {
    // A running pass knows the buckets by their index, so a new one stays at the end until the pass is over.
    if (!m_IsRunning[list]) found = std::ranges::upper_bound(buckets, order, {}, &Bucket::Order);
    found = buckets.insert(found, Bucket{order, {}});
  }
  // The component must not be on the list yet: the index of its first entry would be lost, and
  // Remove would miss that entry.
  component.m_ListIndex[list] = static_cast<int32_t>(found->Components.size());
  found->Components.push_back(&component);
}

void CallbackLists::Remove(Component& component) {
  int order = component.GetClass()->GetOrder();
  for (int list = 0; list < ListCount; ++list) {
    int32_t& index = component.m_ListIndex[list];
    if (index < 0) continue;
    auto bucket = std::ranges::find(m_Lists[list], order, &Bucket::Order);
    // Erasing would shift the components behind it, and a running pass would skip one.
    bucket->Components[static_cast<size_t>(index)] = nullptr;
    bucket->HasGaps = true;
    index = -1;
  }
}

void CallbackLists::TidyUp(List list) {
  auto& buckets = m_Lists[list];
  if (!std::ranges::is_sorted(buckets, {}, &Bucket::Order)) std::ranges::sort(buckets, {}, &Bucket::Order);
  for (Bucket& bucket : buckets) {
    if (!bucket.HasGaps) continue;
    std::erase(bucket.Components, nullptr);
    // Closing the gaps moved the components, so their indices are written anew.
    for (size_t i = 0; i < bucket.Components.size(); ++i)
      bucket.Components[i]->m_ListIndex[list] = static_cast<int32_t>(i);
    bucket.HasGaps = false;
  }
}

template <CallbackLists::List ListToRun>
void CallbackLists::RunPass(World& world) {
  auto& buckets = m_Lists[ListToRun];
  size_t count = buckets.size();
  // Taken before the first callback. Where a bucket has 3 components and a callback adds 2, the
  // limit stays 3 and the new ones wait for the next pass.
  for (Bucket& bucket : buckets) bucket.Limit = bucket.Components.size();
  World::Running running(world, nullptr);
  for (size_t b = 0; b < count; ++b) {
    size_t index = 0, limit = buckets[b].Limit;
    // The index has moved on before the call, so after an exception this loop goes on with the
    // next component.
    while (index < limit) {
      Component* component = nullptr;
      try {
        while (index < limit) {
          // Callbacks may add buckets and components, so both are looked up afresh.
          component = buckets[b].Components[index++];
          if (!component) continue;
          running.Set(component);
          if constexpr (ListToRun == Frame)
            component->OnFrame();
          else if constexpr (ListToRun == LateFrame)
            component->OnLateFrame();
          else
            component->OnFixedStep();
        }
      } catch (...) {
        Log::CurrentException(component);
      }
    }
  }
}

void CallbackLists::Run(World& world, List list) {
  m_IsRunning[list] = true;
  if (list == Frame)
    RunPass<Frame>(world);
  else if (list == LateFrame)
    RunPass<LateFrame>(world);
  else
    RunPass<FixedStep>(world);
  m_IsRunning[list] = false;
  TidyUp(list);
}

void CallbackLists::RunStarts(World& world) {
  while (!m_WaitingForStart.empty()) {
    std::vector<Ref<Component>> starting;
    // What start callbacks add goes into the emptied queue and gets its turn in the next round.
    starting.swap(m_WaitingForStart);
    // Stable, so that equal orders start in the order they were added. One that is gone has no
    // class to ask and counts as 0.
    std::ranges::stable_sort(starting, {}, [](const Ref<Component>& component) {
      return component ? component->GetClass()->GetOrder() : 0;
    });
    for (const Ref<Component>& reference : starting) {
      Component* component = reference.Get();
      if (!component) continue;
      component->m_IsWaitingForStart = false;
      // One that is off waits until it is switched on again.
      if (!component->m_IsOn || component->m_IsStarted) continue;
      // Set before the call, so that a component that switches itself off and on in OnStart is not
      // queued again.
      component->m_IsStarted = true;
      world.Call(*component, &Component::OnStart);
    }
  }
}

}  // namespace Engine
