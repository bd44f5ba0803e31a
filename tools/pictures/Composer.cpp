/*
 * Builds one SVG document that needs no other file: either a whole picture, or a single part of it
 * with the groups around it. Elements that are used from elsewhere are copied into the result, and
 * the links to them are turned to the copies. The constructor does all the work and recolours
 * last, so that copied elements get the new colours too. Opened files are kept, because their
 * nodes tell which elements have been copied already.
 */
#include "tools/pictures/Composer.h"

#include <stdexcept>
#include <string_view>

#include "tools/pictures/Animation.h"
#include "tools/pictures/TransformList.h"
#include "tools/pictures/ValueScanner.h"

namespace Pictures {

namespace {

bool IsNamed(const pugi::xml_node& element, std::string_view name) { return element.name() == name; }

pugi::xml_attribute GetLink(const pugi::xml_node& use) {
  const pugi::xml_attribute plain = use.attribute("href");
  return plain ? plain : use.attribute("xlink:href");
}

void SetAttribute(pugi::xml_node element, const char* name, const std::string& value) {
  element.remove_attribute(name);
  element.append_attribute(name) = value.c_str();
}

// Without its children. An id would be there twice, or be taken for that of a frame.
pugi::xml_node CopyAlone(const SvgFile& source, const pugi::xml_node& element, pugi::xml_node parent) {
  pugi::xml_node copy = parent.append_child(element.name());
  for (const pugi::xml_attribute& attribute : element.attributes()) copy.append_copy(attribute);
  copy.remove_attribute("id");
  SetAttribute(copy, SvgFile::OriginAttribute, source.Locate(element));
  return copy;
}

// People hide what would cover something else in the whole picture, such as a second face.
void Show(pugi::xml_node element) {
  // The last declaration in a style wins, so the old text can stay in front. The semicolon closes
  // it in case it had none.
  SetAttribute(element, "style", element.attribute("style").value() + std::string(";display:inline"));
}

}  // namespace

Composer::Composer(const std::filesystem::path& file, const Variant& variant) : m_Result(file) {
  if (!variant.Part.empty()) {
    CutOut(Open(file), variant.Part);
  } else {
    // Links within the file already work in the result, so they are left alone. A use element
    // without any href is passed to Link, which reports it.
    for (const pugi::xml_node& element : m_Result.GetElements())
      if (IsNamed(element, "use") && *GetLink(element).value() != '#') Link(m_Result, element, element);
  }
  Recolor(variant.Colors);
}

std::vector<std::filesystem::path> Composer::GetFiles() const {
  std::vector<std::filesystem::path> files{m_Result.GetPath()};
  for (const auto& [path, source] : m_Sources) files.push_back(path);
  return files;
}

std::optional<Point> Composer::FindPivot(const SvgFile& file, const pugi::xml_node& element) {
  const pugi::xml_attribute attribute = element.attribute("data-pivot");
  if (!attribute) return std::nullopt;
  pugi::xml_node around = element;
  try {
    ValueScanner scanner(attribute.value());
    const double x = scanner.ReadNumber();
    Point pivot{x, scanner.ReadNumber()};
    scanner.ExpectEnd();
    // Goes outwards from the element, its own transform first, to get from its coordinates to
    // those of the picture: 5,5 under translate(10,0) in a group with scale(2) becomes 15,5 and
    // then 30,10. The variable lives outside the try so that the error names the element whose
    // text is wrong.
    for (; around; around = around.parent())
      pivot = ReadTransform(around.attribute("transform").value()).Apply(pivot);
    return pivot;
  } catch (const std::invalid_argument& error) {
    file.Fail(around, error.what());
  }
}

const SvgFile& Composer::Open(const std::filesystem::path& file) {
  // The cleaned path is the key, so that a/../eye.svg and eye.svg are one file with one set of
  // nodes.
  std::unique_ptr<SvgFile>& source = m_Sources[file.lexically_normal()];
  if (!source) source = std::make_unique<SvgFile>(file.lexically_normal());
  return *source;
}

void Composer::CutOut(const SvgFile& source, const std::string& id) {
  const pugi::xml_node part = source.FindById(id);
  pugi::xml_node root = m_Result.GetRoot();
  if (!part || part == source.GetRoot()) m_Result.Fail(root, "there is no part \"" + id + "\"");
  // The source was loaded separately from the result, so the part outlives this.
  root.remove_children();
  // Each part would play them.
  root.remove_attribute("data-sounds");
  if (const std::optional<Point> pivot = FindPivot(source, part))
    SetAttribute(root, "data-anchor", std::to_string(pivot->X) + " " + std::to_string(pivot->Y));

  // The groups around it give it their place and colours, but not their motion: that is their own part's.
  std::vector<pugi::xml_node> groups;
  for (pugi::xml_node group = part.parent(); group != source.GetRoot(); group = group.parent())
    if (IsNamed(group, "g")) groups.insert(groups.begin(), group);
  pugi::xml_node parent = root;
  for (const pugi::xml_node& group : groups) Show(parent = CopyAlone(source, group, parent));
  pugi::xml_node copy = CopyAlone(source, part, parent);
  Show(copy);
  if (IsNamed(part, "use")) Link(source, part, copy);

  // What has a pivot of its own inside it is another part.
  auto copyInside = [&](auto& self, const pugi::xml_node& from, pugi::xml_node to) -> void {
    for (const pugi::xml_node& child : from.children()) {
      if (IsSilent(child) || child.attribute("data-pivot")) continue;
      // Groups are entered one by one so that a pivot deeper down is noticed. Copy takes
      // everything else whole and does not look for pivots.
      if (IsNamed(child, "g"))
        self(self, child, CopyAlone(source, child, to));
      else
        Copy(source, child, to);
    }
  };
  copyInside(copyInside, part, copy);
  if (!root.find_node(Animation::IsAnimation)) root.remove_attribute("data-duration");
}

pugi::xml_node Composer::Copy(const SvgFile& source, const pugi::xml_node& element, pugi::xml_node parent) {
  pugi::xml_node copy = CopyAlone(source, element, parent);
  if (IsNamed(element, "use")) Link(source, element, copy);
  for (const pugi::xml_node& child : element.children())
    if (!IsSilent(child)) Copy(source, child, copy);
  return copy;
}

// The original is read for the link and for errors, and its counterpart in the result is changed.
// They are the same node when a whole picture is linked.
void Composer::Link(const SvgFile& source, const pugi::xml_node& original, pugi::xml_node use) {
  const std::string target = GetLink(original).value();
  const std::size_t mark = target.find('#');
  if (mark == target.npos) source.Fail(original, "href must name an element: #eye, or face.svg#eye");
  const std::filesystem::path file = source.GetPath().parent_path() / target.substr(0, mark);
  if (mark > 0 && !std::filesystem::is_regular_file(file))
    source.Fail(original, "there is no file \"" + target.substr(0, mark) + "\"");
  const SvgFile& other = mark == 0 ? source : Open(file);
  const pugi::xml_node used = other.FindById(target.substr(mark + 1));
  if (!used) source.Fail(original, "there is no element \"" + target + "\" to use");

  // Known before it is copied, so that elements which use each other come to an end here.
  const auto [known, isNew] = m_Copies.emplace(used, "copy " + std::to_string(m_Copies.size()));
  if (isNew) SetAttribute(Copy(other, used, m_Result.GetRoot().append_child("defs")), "id", known->second);
  GetLink(use) = ("#" + known->second).c_str();
}

void Composer::Recolor(const ColorMap& colors) {
  for (const pugi::xml_node& element : m_Result.GetElements()) {
    for (const char* name : {"fill", "stroke", "style"}) {
      pugi::xml_attribute attribute = element.attribute(name);
      std::string value = attribute.value();
      // In "fill:#fff;stroke:#000" the first colour begins at 5 and ends at the semicolon at 9, so
      // its length is 4. After a replacement the search goes on behind the new #, so a new colour
      // is not replaced again and two colours can be swapped.
      for (std::size_t begin = 0; (begin = value.find('#', begin)) != value.npos; ++begin) {
        const std::size_t length = std::min(value.find_first_of("; ", begin), value.size()) - begin;
        const std::string color = NormalizeColor(value.substr(begin, length));
        // Colours are noted as they were before the replacement, and in the normalized form that
        // the keys of the given map must have too.
        m_Colors.insert(color);
        if (const auto other = colors.find(color); other != colors.end())
          attribute = value.replace(begin, length, other->second).c_str();
      }
    }
  }
}

}  // namespace Pictures
