#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "tools/pictures/Geometry.h"
#include "tools/pictures/SvgFile.h"
#include "tools/pictures/Variant.h"

namespace Pictures {

// Makes a variant of a picture into one plain SVG document before anything is painted: what it uses of other
// files is copied in, a part is cut out, and colours are replaced. Throws `PictureError`.
class Composer {
 public:
  Composer(const std::filesystem::path& file, const Variant& variant);

  const SvgFile& GetResult() const { return m_Result; }
  // The file itself and those that it uses.
  std::vector<std::filesystem::path> GetFiles() const;
  // The colours that are written as #hex, before any was replaced.
  const std::set<std::string>& GetColors() const { return m_Colors; }

  // The `data-pivot` of an element in the units of the whole drawing, if it has one.
  static std::optional<Point> FindPivot(const SvgFile& file, const pugi::xml_node& element);

 private:
  const SvgFile& Open(const std::filesystem::path& file);
  void CutOut(const SvgFile& source, const std::string& id);
  // Copies the element to the end of `parent`, with all that it uses.
  pugi::xml_node Copy(const SvgFile& source, const pugi::xml_node& element, pugi::xml_node parent);
  // Turns a `use` of the result, which was written as `original`, to a copy among the result's definitions.
  void Link(const SvgFile& source, const pugi::xml_node& original, pugi::xml_node use);
  void Recolor(const ColorMap& colors);

  SvgFile m_Result;
  std::map<std::filesystem::path, std::unique_ptr<SvgFile>> m_Sources;
  // The ids of the copies, by their originals.
  std::map<pugi::xml_node, std::string> m_Copies;
  std::set<std::string> m_Colors;
};

}  // namespace Pictures
