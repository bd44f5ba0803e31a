/*
 * Gives each Referable a pooled slot and remembers the slot's generation at that moment; a Ref
 * compares the two to tell whether its target is still there. Ending the references raises the
 * slot's number, so the slot can serve a new object.
 */
#include "engine/core/Ref.h"

#include <deque>
#include <mutex>
#include <stdexcept>
#include <string>

#include "engine/core/TypeName.h"

namespace Engine {
namespace {

struct SlotPool {
  std::mutex Mutex;
  // A deque, since growing it at the end leaves existing slots at their addresses.
  std::deque<Slot> Slots;
  Slot* Free = nullptr;
};

// Never destroyed: references in statics are read until the very end of the program.
SlotPool& Pool() {
  static SlotPool& pool = *new SlotPool;
  return pool;
}

}  // namespace

Referable::Referable() {
  SlotPool& pool = Pool();
  std::lock_guard lock(pool.Mutex);
  if (pool.Free) {
    m_Slot = pool.Free;
    pool.Free = m_Slot->Next;
  } else {
    m_Slot = &pool.Slots.emplace_back();
  }
  m_Generation = m_Slot->Generation.load(std::memory_order_relaxed);
}

void Referable::EndReferences() {
  // Makes a repeated call harmless, as when the destructor follows an earlier one.
  if (m_Slot->Generation.load(std::memory_order_relaxed) == m_Generation)
    m_Slot->Generation.store(m_Generation + 1, std::memory_order_release);
}

Referable::~Referable() {
  // Must precede the return to the pool, or a new object could take the slot with the old number.
  EndReferences();
  SlotPool& pool = Pool();
  std::lock_guard lock(pool.Mutex);
  m_Slot->Next = pool.Free;
  pool.Free = m_Slot;
}

void ThrowMissingReference(const char* type) {
  std::string name = FullTypeName(type);
  constexpr std::string_view Reference = "Engine.Ref<";
  if (name.starts_with(Reference)) name = name.substr(Reference.size(), name.size() - Reference.size() - 1);
  throw std::logic_error("Missing reference: " + name + " is none or was destroyed.");
}

}  // namespace Engine
