/*
 * Keeps the registered classes, looks them up by full name, makes objects of them and holds the
 * offsets that Cast uses. ClassInfo::Of builds an entry with Make and hands it to Register, which
 * moves it into one shared registry that Find and All then read. Cast asks OffsetOf first; when
 * dynamic_cast fails on a first try, FindAmbiguousBase walks the type information to tell a
 * doubled base from a missing one.
 */
#include "engine/core/ClassInfo.h"

#include <cxxabi.h>

#include <atomic>
#include <deque>
#include <unordered_map>

#include "engine/core/Log.h"
#include "engine/core/TypeName.h"

namespace Engine {
namespace {

struct Registry {
  // A deque keeps the addresses.
  std::deque<ClassInfo> Classes;
  // The keys are views into m_FullName of the entries in Classes, so an entry must neither move
  // nor change its name.
  std::unordered_map<std::string_view, const ClassInfo*> ByName;
};
Registry& GetRegistry() {
  // Built on first use, because ENGINE_CLASS registers during static initialisation, whose order
  // across source files is not fixed.
  static Registry registry;
  return registry;
}

// Depth first through the public bases, as the compiler's type information lists them.
void* FindBase(char* part, const std::type_info& type, const std::type_info& wanted) {
  if (type == wanted) return part;
  if (auto* single = dynamic_cast<const abi::__si_class_type_info*>(&type))
    return FindBase(part, *single->__base_type, wanted);
  auto* multiple = dynamic_cast<const abi::__vmi_class_type_info*>(&type);
  if (!multiple) return nullptr;
  for (const auto& base : std::span(&multiple->__base_info[0], multiple->__base_count)) {
    if (!base.__is_public_p()) continue;
    ptrdiff_t offset = base.__offset();
    // The offset of a virtual base stands in the table of virtual functions.
    if (base.__is_virtual_p())
      offset = *reinterpret_cast<ptrdiff_t*>(*reinterpret_cast<char**>(part) + offset);
    if (void* found = FindBase(part + offset, *base.__base_type, wanted)) return found;
  }
  return nullptr;
}

}  // namespace

void* FindAmbiguousBase(Object& object, const std::type_info& type) {
  // The cast to void* gives the start of the complete object, which is what the offsets in its
  // dynamic type's information count from.
  void* base = FindBase(static_cast<char*>(dynamic_cast<void*>(&object)), typeid(object), type);
  if (base)
    Log::Error(&object, "{0} inherits {1} more than once. Interfaces inherit \"public virtual\".",
               FullTypeName(typeid(object)), FullTypeName(type));
  return base;
}

const ClassInfo& ClassInfo::Register(ClassInfo info) {
  Registry& registry = GetRegistry();
  const ClassInfo& kept = registry.Classes.emplace_back(std::move(info));
  // For a name that is taken, emplace keeps the earlier entry, so Find returns the class
  // registered first.
  registry.ByName.emplace(kept.m_FullName, &kept);
  return kept;
}

void ClassInfo::SetName(const std::type_info& type) { m_FullName = FullTypeName(type); }

const ClassInfo* ClassInfo::Find(std::string_view fullName) {
  const auto& classes = GetRegistry().ByName;
  auto found = classes.find(fullName);
  return found == classes.end() ? nullptr : found->second;
}

std::vector<const ClassInfo*> ClassInfo::All() {
  std::vector<const ClassInfo*> all;
  for (const ClassInfo& info : GetRegistry().Classes) all.push_back(&info);
  return all;
}

std::string_view ClassInfo::GetShortName() const {
  // Without a dot rfind gives npos, and npos + 1 wraps to 0, which yields the whole name.
  return std::string_view(m_FullName).substr(m_FullName.rfind('.') + 1);
}

const FieldInfo* ClassInfo::FindField(std::string_view name) const {
  for (const FieldInfo& field : m_Fields)
    if (field.Name == name) return &field;
  return nullptr;
}

const MethodInfo* ClassInfo::FindMethod(std::string_view name) const {
  for (const MethodInfo& method : m_Methods)
    if (method.Name == name) return &method;
  return nullptr;
}

std::unique_ptr<Object> ClassInfo::Create() const {
  if (!m_Create) return nullptr;
  std::unique_ptr<Object> object = m_Create();
  SetClass(*object, *this);
  return object;
}

int32_t& ClassInfo::OffsetOf(uint32_t interface) const {
  // Number 5 on an empty table makes six entries. Growing moves them, so a returned reference
  // holds only until the next call.
  if (interface >= m_Offsets.size()) m_Offsets.resize(interface + 1, UnknownOffset);
  return m_Offsets[interface];
}

uint32_t NextInterfaceNumber() {
  static std::atomic<uint32_t> next{0};
  return next++;
}

}  // namespace Engine
