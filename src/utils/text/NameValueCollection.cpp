#include "utils/text/NameValueCollection.h"

#include <algorithm>

namespace KippoUtils {
namespace {

bool EqualWithoutCase(std::string_view a, std::string_view b) {
  auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
  return std::ranges::equal(a, b, {}, lower, lower);
}

}  // namespace

std::string NameValueCollection::Entry::GetValue() const {
  std::string joined;
  for (const std::string& value : Values) joined += (&value == &Values.front() ? "" : ",") + value;
  return joined;
}

const NameValueCollection::Entry* NameValueCollection::Find(const std::optional<std::string>& name) const {
  for (const Entry& entry : m_Entries)
    if (entry.Name.has_value() == name.has_value() && (!name || EqualWithoutCase(*entry.Name, *name)))
      return &entry;
  return nullptr;
}

void NameValueCollection::Add(std::optional<std::string> name, std::string value) {
  const Entry* entry = Find(name);
  if (!entry) entry = &m_Entries.emplace_back(Entry{std::move(name), {}});
  const_cast<Entry*>(entry)->Values.push_back(std::move(value));
}

std::optional<std::string> NameValueCollection::Get(std::string_view name) const {
  const Entry* entry = Find(std::string(name));
  return entry ? std::optional(entry->GetValue()) : std::nullopt;
}

}  // namespace KippoUtils
