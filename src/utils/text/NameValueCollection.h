#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace KippoUtils {

// Names with one or more values each, in the order in which the names first came. Case does not tell names
// apart.
class NameValueCollection {
 public:
  struct Entry {
    // As it was first written. None for values without a name.
    std::optional<std::string> Name;
    std::vector<std::string> Values;
    // All values, with commas between them.
    std::string GetValue() const;
  };

  void Add(std::optional<std::string> name, std::string value);
  auto begin() const { return m_Entries.begin(); }
  auto end() const { return m_Entries.end(); }
  // The joined values of a name, or null.
  std::optional<std::string> Get(std::string_view name) const;

 private:
  const Entry* Find(const std::optional<std::string>& name) const;

  std::vector<Entry> m_Entries;
};

}  // namespace KippoUtils
