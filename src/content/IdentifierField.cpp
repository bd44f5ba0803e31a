#include "content/IdentifierField.h"

#include <algorithm>

namespace KippoCore {

std::string ReadIdentifier(const Engine::Json& json, Engine::FieldReader& reader) {
  if (json.IsNull()) return {};
  const std::string& text = json.AsText();
  if (text.size() == 32 && text.find_first_not_of("0123456789abcdef") == std::string::npos) return text;
  reader.Fail("\"" + text + "\" is neither the path of a file nor an identifier");
  return {};
}

}  // namespace KippoCore
