#pragma once

#include <cstddef>
#include <filesystem>
#include <pugixml.hpp>
#include <string>
#include <string_view>

namespace Pictures {

// A parsed SVG file that knows where its elements stand, so that errors lead to them.
class SvgFile {
 public:
  // Deeper than anybody draws.
  static constexpr int MaxDepth = 100;

  // Throws `PictureError` when the file cannot be read or is not a whole SVG document.
  explicit SvgFile(const std::filesystem::path& file);

  pugi::xml_node GetRoot() const { return m_Document.document_element(); }
  pugi::xml_node FindById(std::string_view id) const;

  // Throws a `PictureError` that names the file, the line and the element.
  [[noreturn]] void Fail(const pugi::xml_node& element, std::string_view reason) const;

 private:
  void Check(const pugi::xml_node& element, int depth) const;
  [[noreturn]] void Fail(std::ptrdiff_t offset, std::string_view reason) const;

  std::string m_Name;
  std::string m_Text;
  pugi::xml_document m_Document;
};

// Elements that draw nothing: descriptions, definitions and the notes of drawing programs.
bool IsSilent(const pugi::xml_node& element);

}  // namespace Pictures
