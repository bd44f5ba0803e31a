#include "tools/contentbuilder/ContentBuilder.h"

#include <algorithm>
#include <memory>

#include "engine/assets/AssetArchive.h"
#include "tools/contentbuilder/ContentChecker.h"
#include "tools/contentbuilder/ContentError.h"
#include "tools/contentbuilder/ContentFolder.h"
#include "tools/contentbuilder/TreeBuilder.h"

namespace Content {
namespace {

using Engine::AssetArchive;
using Engine::AssetRecord;

// What Resources calls a built-in asset: its path without the extension, and without the folder for those
// that the app asks for by name.
std::string GetResourceName(const ContentFolder& folder, const ContentFile& file) {
  std::string name = file.Path.substr(folder.GetLongPath("").size());
  name.resize(name.rfind('.'));
  constexpr std::string_view ByName = "Resources/";
  return name.starts_with(ByName) ? name.substr(ByName.size()) : name;
}

class Builder {
 public:
  explicit Builder(const BuildOptions& options)
      : m_Options(options), m_Folder(options.Source, m_Problems), m_Trees(m_Folder) {}

  std::vector<std::string> Run() {
    for (const ContentFile& file : m_Folder.GetFiles()) {
      try {
        Add(file);
      } catch (const ContentError& error) {
        m_Problems.emplace_back(error.what());
      }
    }
    if (m_Problems.empty()) m_Problems = Check({m_BuiltIn});
    if (m_Problems.empty()) {
      std::filesystem::create_directories(m_Options.Target);
      if (std::string problem = m_BuiltIn->Save((m_Options.Target / "built-in.zip").string());
          !problem.empty())
        m_Problems.push_back(problem);
    }
    std::ranges::sort(m_Problems);
    auto [first, last] = std::ranges::unique(m_Problems);
    m_Problems.erase(first, last);
    return std::move(m_Problems);
  }

 private:
  void Add(const ContentFile& file) {
    AssetRecord record{
        file.Identifier, file.Path, file.Name, {}, GetResourceName(m_Folder, file), {}, {}, {}};
    switch (file.Kind) {
      case FileKind::Scene: {
        std::string document = file.Path + ".json";
        m_BuiltIn->AddFile(document, m_Trees.BuildTree(file).ToText());
        m_BuiltIn->AddScene({file.Identifier, file.Path, document, {}});
        return;
      }
      case FileKind::Template:
        record.Type = "Engine.Template";
        record.Document = m_Trees.BuildTree(file);
        break;
      case FileKind::Settings:
        record.Type = file.Yaml.Find("Type")->Text;
        record.Document = m_Trees.BuildSettings(file);
        break;
      default:
        return;
    }
    m_BuiltIn->AddAsset(std::move(record));
  }

  BuildOptions m_Options;
  std::vector<std::string> m_Problems;
  ContentFolder m_Folder;
  TreeBuilder m_Trees;
  std::shared_ptr<AssetArchive> m_BuiltIn = std::make_shared<AssetArchive>();
};

}  // namespace

std::vector<std::string> Build(const BuildOptions& options) { return Builder(options).Run(); }

}  // namespace Content
