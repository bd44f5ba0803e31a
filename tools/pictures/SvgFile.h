#pragma once

#include <cstddef>
#include <filesystem>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace Pictures {

// A parsed SVG file that knows where its elements stand, so that errors lead to them.
class SvgFile {
 public:
  // Deeper than anybody draws.
  static constexpr int MaxDepth = 100;
  // An element that was copied in from elsewhere says here what Locate answered for its original.
  static constexpr char OriginAttribute[] = "data-origin";

  // Throws `PictureError` when the file cannot be read or is not a whole SVG document.
  explicit SvgFile(const std::filesystem::path& file);

  std::filesystem::path GetPath() const { return m_Name; }
  pugi::xml_node GetRoot() const { return m_Document.document_element(); }
  pugi::xml_node FindById(std::string_view id) const;
  // All of them, in the order of the file.
  std::vector<pugi::xml_node> GetElements() const;
  // "bear.svg:12: <g id="arm">"
  std::string Locate(const pugi::xml_node& element) const;

  // Throws a `PictureError` that names the file, the line and the element.
  [[noreturn]] void Fail(const pugi::xml_node& element, std::string_view reason) const;

 private:
  void Check(const pugi::xml_node& element, int depth) const;
  std::string Locate(std::ptrdiff_t offset) const;

  std::string m_Name;
  std::string m_Text;
  pugi::xml_document m_Document;
};

// Elements that draw nothing: descriptions, definitions and the notes of drawing programs.
bool IsSilent(const pugi::xml_node& element);

}  // namespace Pictures
