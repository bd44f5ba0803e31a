/*
 * Loads an SVG file with pugixml and finds elements and their line numbers in it. The constructor
 * reads the text, parses it and checks the whole tree once, so an SvgFile that exists has an svg
 * root and bounded nesting. The text is kept beside the parsed document because Locate counts its
 * line breaks up to an offset.
 */
#include "tools/pictures/SvgFile.h"

#include <algorithm>
#include <fstream>
#include <sstream>

#include "tools/pictures/PictureReader.h"

namespace Pictures {

SvgFile::SvgFile(const std::filesystem::path& file) : m_Name(file.string()) {
  std::ifstream stream(file, std::ios::binary);
  std::ostringstream text;
  // Inserting a stream buffer that yields no characters sets the fail bit, so this catches an
  // empty file as well as one that did not open.
  if (!(text << stream.rdbuf())) throw PictureError(m_Name + ": the file is empty or cannot be read");
  m_Text = std::move(text).str();
  const pugi::xml_parse_result result = m_Document.load_buffer(m_Text.data(), m_Text.size());
  if (!result) throw PictureError(Locate(result.offset) + ": " + result.description());
  if (std::string_view(GetRoot().name()) != "svg") Fail(GetRoot(), "an svg element must stand here");
  Check(GetRoot(), 0);
}

void SvgFile::Check(const pugi::xml_node& element, int depth) const {
  // Tested before going down, which also bounds this recursion. The root has depth 0.
  if (depth > MaxDepth) Fail(element, "it is nested too deeply");
  // Also among the definitions, where nothing else is looked at until it is used.
  if (std::string_view(element.name()) == "style")
    Fail(element, "style sheets are not supported; give each shape its own fill and stroke");
  for (const pugi::xml_node& child : element.children()) Check(child, depth + 1);
}

pugi::xml_node SvgFile::FindById(std::string_view id) const {
  // The first match in file order, or a null node. A missing attribute reads as empty text, so an
  // empty `id` matches a node without one.
  return m_Document.find_node([&](const pugi::xml_node& node) { return node.attribute("id").value() == id; });
}

std::vector<pugi::xml_node> SvgFile::GetElements() const {
  std::vector<pugi::xml_node> elements;
  m_Document.find_node([&](const pugi::xml_node& node) {
    if (node.type() == pugi::node_element) elements.push_back(node);
    // Never satisfied, so that the search walks through the whole tree.
    return false;
  });
  return elements;
}

std::string SvgFile::Locate(const pugi::xml_node& element) const {
  // Comes first, as a copy's own offset would not lead to its original.
  if (const pugi::xml_attribute origin = element.attribute(OriginAttribute)) return origin.value();
  std::string name = "<" + std::string(element.name());
  if (const pugi::xml_attribute id = element.attribute("id"))
    name += " id=\"" + std::string(id.value()) + "\"";
  return Locate(element.offset_debug()) + ": " + name + ">";
}

std::string SvgFile::Locate(std::ptrdiff_t offset) const {
  const auto end = m_Text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, std::ssize(m_Text));
  return m_Name + ":" + std::to_string(1 + std::count(m_Text.begin(), end, '\n'));
}

void SvgFile::Fail(const pugi::xml_node& element, std::string_view reason) const {
  throw PictureError(Locate(element) + ": " + std::string(reason));
}

bool IsSilent(const pugi::xml_node& element) {
  const std::string_view name = element.name();
  // Elements with a foreign prefix, such as the notes of an editor.
  const bool isForeign = name.find(':') != name.npos && !name.starts_with("svg:");
  return element.type() != pugi::node_element || isForeign || name == "title" || name == "desc" ||
         name == "metadata" || name == "defs";
}

}  // namespace Pictures
