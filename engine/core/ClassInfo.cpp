#include "engine/core/ClassInfo.h"

#include <atomic>
#include <deque>
#include <unordered_map>

#include "engine/core/TypeName.h"

namespace Engine {
namespace {

struct Registry {
  // A deque keeps the addresses.
  std::deque<ClassInfo> Classes;
  std::unordered_map<std::string_view, const ClassInfo*> ByName;
};
Registry& GetRegistry() {
  static Registry registry;
  return registry;
}

}  // namespace

const ClassInfo& ClassInfo::Register(ClassInfo info) {
  Registry& registry = GetRegistry();
  const ClassInfo& kept = registry.Classes.emplace_back(std::move(info));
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
  if (interface >= m_Offsets.size()) m_Offsets.resize(interface + 1, UnknownOffset);
  return m_Offsets[interface];
}

uint32_t NextInterfaceNumber() {
  static std::atomic<uint32_t> next{0};
  return next++;
}

}  // namespace Engine
