/*
 * Lets a JSON text through only when it has the form of an identifier, and otherwise reports the
 * failure to the reader and gives an empty text.
 */
#include "content/IdentifierField.h"

#include "engine/assets/AssetLibrary.h"
#include "engine/core/Format.h"

namespace KippoCore {

std::string ReadIdentifier(const Engine::Json& json, Engine::FieldReader& reader, std::string_view kind,
                           bool (*isInMap)(std::string_view)) {
  if (json.IsNull()) return {};
  const std::string& text = json.AsText();
  // Capital hex digits are refused too. The map is asked only while the library is checking.
  if (text.size() != 32 || text.find_first_not_of("0123456789abcdef") != std::string::npos)
    reader.Fail("\"" + text + "\" is neither the path of a file nor an identifier");
  else if (Engine::AssetLibrary::Get().IsChecking() && !isInMap(text))
    reader.Fail(Engine::Format("there is no {0} \"{1}\"", kind, text));
  else
    return text;
  return {};
}

}  // namespace KippoCore
