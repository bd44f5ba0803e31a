#include "tools/contentbuilder/ContentBuilder.h"

#include <algorithm>
#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <thread>

#include "engine/core/ClassInfo.h"
#include "engine/device/Files.h"
#include "tools/contentbuilder/AssetConverter.h"
#include "tools/contentbuilder/ContentChecker.h"
#include "tools/contentbuilder/ContentError.h"
#include "tools/contentbuilder/ContentFolder.h"
#include "tools/contentbuilder/Hash.h"
#include "tools/contentbuilder/Parameters.h"
#include "tools/contentbuilder/TreeBuilder.h"

namespace Content {
namespace {

namespace fs = std::filesystem;
using Engine::AssetArchive;
using Engine::AssetRecord;
using Engine::Json;

constexpr char BuiltIn[] = "built-in.zip", ForDevelopers[] = "developers.zip";
constexpr char ScenesSuffix[] = "-scenes.zip", ResourcesSuffix[] = "-resources.zip";

// How the bundle map marks a bundle that ships with the app, and one that is downloaded.
constexpr int ShippedBundle = 1, HostedBundle = 3;

class Builder {
 public:
  explicit Builder(const BuildOptions& options)
      : m_Options(options),
        m_Folder(options.Source, m_Problems),
        m_Converter(m_Folder, options.Results, options.Code) {}

  std::vector<std::string> Run() {
    // A file that cannot be read would seem to be missing wherever it is used.
    if (!m_Problems.empty()) return std::move(m_Problems);
    m_Archives[BuiltIn] = std::make_shared<AssetArchive>();
    // What is written in YAML comes first: it tells which variants of the pictures are needed.
    AddAll(false);
    ConvertAll();
    AddAll(true);
    FindDoubleNames();
    if (m_Problems.empty()) AddMaps();
    if (m_Problems.empty()) CheckAll();
    if (m_Problems.empty()) Save();
    std::ranges::sort(m_Problems);
    m_Problems.erase(std::unique(m_Problems.begin(), m_Problems.end()), m_Problems.end());
    return std::move(m_Problems);
  }

 private:
  template <class Work>
  void Attempt(const ContentFile& file, const Work& work) {
    try {
      work();
    } catch (const std::exception& exception) {
      m_Problems.push_back(
          Describe(exception, file.File, file.Path.substr(0, file.Path.find_first_of("#~"))));
    }
  }

  void AddAll(bool isConverted) {
    const std::deque<ContentFile>& files = m_Folder.GetFiles();
    for (size_t i = 0; i < files.size(); ++i)
      if ((files[i].Kind >= FileKind::Picture) == isConverted) Attempt(files[i], [&] { Add(i); });
  }

  // Pictures and sounds take long when they are new.
  void ConvertAll() {
    const std::deque<ContentFile>& files = m_Folder.GetFiles();
    m_Converted.resize(files.size());
    std::vector<std::exception_ptr> failures(files.size());
    std::atomic<size_t> next = 0;
    std::mutex mutex;
    size_t ready = 0;
    const size_t all = std::ranges::count(files, FileKind::Sound, &ContentFile::Kind);
    std::vector<std::thread> threads(std::clamp(std::thread::hardware_concurrency(), 1u, 4u));
    for (std::thread& thread : threads)
      thread = std::thread([&] {
        for (size_t i; (i = next++) < files.size();) {
          try {
            if (files[i].Kind >= FileKind::Picture) m_Converted[i] = m_Converter.Convert(files[i]);
          } catch (...) {
            failures[i] = std::current_exception();
          }
          std::lock_guard lock(mutex);
          if (files[i].Kind == FileKind::Sound) ++ready;
          if (m_Options.OnProgress) m_Options.OnProgress(ready, all);
        }
      });
    for (std::thread& thread : threads) thread.join();
    for (size_t i = 0; i < files.size(); ++i)
      if (failures[i]) Attempt(files[i], [&] { std::rethrow_exception(failures[i]); });
  }

  std::string GetBundleName(const ContentFile& file) const {
    const Playset* playset = m_Folder.FindPlayset(file);
    if (!playset) return {};
    return playset->Folder + (file.Kind == FileKind::Scene ? ScenesSuffix : ResourcesSuffix);
  }

  AssetArchive& GetArchive(const ContentFile& file) {
    // The scenes for developers count as built in once they are opened.
    std::string name = m_Folder.GetOwner(file) == DevelopersFolder ? ForDevelopers : GetBundleName(file);
    if (const Playset* playset = m_Folder.FindPlayset(file); playset && playset->IsHosted)
      m_Hosted.insert(name);
    std::shared_ptr<AssetArchive>& archive = m_Archives[name.empty() ? BuiltIn : name];
    if (!archive) archive = std::make_shared<AssetArchive>();
    return *archive;
  }

  // What Resources calls a built-in asset: its path without the extension, and without the folder for those
  // that the app asks for by name.
  std::string GetResourceName(const ContentFile& file) const {
    if (m_Folder.FindPlayset(file)) return {};
    std::string name = file.Path.substr(m_Folder.GetLongPath("").size());
    const std::string extension = file.File.extension().string();
    name.erase(name.rfind(extension), extension.size());
    constexpr std::string_view ByName = "Resources/";
    return name.starts_with(ByName) ? name.substr(ByName.size()) : name;
  }

  void Add(size_t index) {
    const ContentFile& file = m_Folder.GetFiles()[index];
    AssetArchive& archive = GetArchive(file);
    AssetRecord record{file.Identifier, file.Path, file.Name, {}, GetResourceName(file), {}, {}, {}};
    switch (file.Kind) {
      case FileKind::Scene: {
        std::string document = file.Path + ".json";
        archive.AddFile(document, TreeBuilder(m_Folder, file).BuildTree().ToText());
        archive.AddScene({file.Identifier, file.Path, document, {}});
        break;
      }
      case FileKind::Template:
        if (NeedsArguments(file.Yaml)) break;
        record.Type = "Engine.Template";
        record.Document = TreeBuilder(m_Folder, file).BuildTree();
        archive.AddAsset(std::move(record));
        break;
      case FileKind::Settings:
        record.Type = file.Yaml.Find("Type")->Text;
        record.Document = TreeBuilder(m_Folder, file).BuildSettings();
        archive.AddAsset(std::move(record));
        break;
      default:
        if (m_Converted[index]) AddConverted(*m_Converted[index], record.ResourceName, archive);
    }
  }

  void AddConverted(const AssetArchive& converted, const std::string& resourceName, AssetArchive& archive) {
    for (const auto& asset : converted.GetAssets()) {
      // Animations are the app's: without its classes a picture is only a mesh.
      if (!Engine::ClassInfo::Find(asset->Type)) continue;
      AssetRecord record = *asset;
      record.ResourceName = resourceName;
      record.Document = m_Folder.Resolve(converted.ReadDocument(record));
      if (!record.DataFile.empty()) archive.AddFile(record.DataFile, converted.ReadFile(record.DataFile));
      archive.AddAsset(std::move(record));
    }
  }

  // Of two built-in assets with the same name and type, Resources would only ever find one.
  void FindDoubleNames() {
    std::map<std::pair<std::string, std::string>, std::string> paths;
    for (const auto& asset : m_Archives[BuiltIn]->GetAssets())
      if (auto [other, isNew] = paths.emplace(std::pair(asset->ResourceName, asset->Type), asset->Path);
          !isNew)
        m_Problems.push_back(asset->Path + ": without folder and extension, its name is that of " +
                             other->second);
  }

  // Adds an asset that no file was written for. The classes belong to the app: without it there is no map.
  void AddSettings(const std::string& name, const std::string& type, const char* field, Json values) {
    if (!Engine::ClassInfo::Find(type)) return;
    std::string path = m_Folder.GetLongPath("Resources/" + name);
    Json document;
    document.AddMember("Sources", Json::Array{path});
    document.AddMember("Type", type);
    document.AddMember("Fields", Json::MakeObject()).AddMember(field, std::move(values));
    m_Archives[BuiltIn]->AddAsset({Hash(path), path, name, type, name, {}, {}, std::move(document)});
  }

  // The maps by which the app finds assets, scenes and modules.
  void AddMaps() {
    Json resources = Json::MakeArray(), scenes = Json::MakeArray(), modules = Json::MakeArray();
    for (const ContentFile& file : m_Folder.GetFiles()) {
      bool isScene = file.Kind == FileKind::Scene;
      if (NeedsArguments(file.Yaml)) continue;
      Json& value = (isScene ? scenes : resources).Append(Json::MakeObject());
      value.AddMember("AssetPath", file.Path);
      value.AddMember("Guid", file.Identifier);
      value.AddMember("AssetBundleName", GetBundleName(file));
      if (!isScene) value.AddMember("ResourcePath", GetResourceName(file));
    }
    auto addModule = [&](const std::string& name, const std::string& folder, const std::string& type) {
      Json& value = modules.Append(Json::MakeObject());
      value.AddMember("SubmoduleName", name);
      value.AddMember("SubmodulePath", folder);
      value.AddMember("SubmoduleType", type);
    };
    for (const Playset& playset : m_Folder.GetPlaysets())
      addModule(playset.Name, m_Folder.GetLongPath("scenes/" + playset.Folder), playset.Module);
    for (const auto& [type, folder] : m_Folder.GetModules())
      addModule(type.substr(0, type.find('.')), folder, type);
    AddSettings("ResourceMap", "KippoCore.Resources.ResourceMap", "Values", std::move(resources));
    AddSettings("SceneMap", "KippoCore.Scenes.SceneMap", "Values", std::move(scenes));
    AddSettings("SubmoduleMap", "KippoCore.Submodules.SubmoduleMap", "Elements", std::move(modules));
  }

  // A playset may use what is built in and its own assets: nothing else is there when it is played.
  void CheckAll() {
    std::shared_ptr<AssetArchive> builtIn = m_Archives[BuiltIn];
    std::vector<std::string> problems;
    auto check = [&](const std::string& owner, const auto& alsoOpen, const auto& archives) {
      for (const std::string& problem : Check(alsoOpen, archives))
        problems.push_back(ShowPaths(problem, owner));
    };
    using Archives = std::vector<std::shared_ptr<AssetArchive>>;
    check("", nullptr, Archives{builtIn});
    if (auto found = m_Archives.find(ForDevelopers); found != m_Archives.end())
      check(DevelopersFolder, builtIn, Archives{found->second});
    for (const Playset& playset : m_Folder.GetPlaysets()) {
      Archives own;
      for (const auto& [name, archive] : m_Archives)
        if (name == playset.Folder + ScenesSuffix || name == playset.Folder + ResourcesSuffix)
          own.push_back(archive);
      check(playset.Folder, builtIn, own);
    }
    KeepCauses(problems);
    m_Problems.insert(m_Problems.end(), problems.begin(), problems.end());
  }

  // Authors know files by their paths, not by their identifiers. A file that is there may still be missing in
  // the archives of this owner.
  std::string ShowPaths(std::string problem, const std::string& owner) const {
    for (const ContentFile& file : m_Folder.GetFiles())
      if (size_t index = problem.find(file.Identifier); index != std::string::npos) {
        problem.replace(index, file.Identifier.size(), file.Path.substr(m_Folder.GetLongPath("").size()));
        if (std::string reason = m_Folder.ExplainOwner(file, owner); !reason.empty())
          problem += ": " + reason;
      }
    return problem;
  }

  void Save() {
    const fs::path host = (m_Options.Target / "").parent_path() += "-hosted";
    std::set<fs::path> folders;
    Json bundles = Json::MakeArray();
    for (const auto& [name, archive] : m_Archives) {
      if (name == ForDevelopers) SaveArchive(name, m_Options.Target);
      if (name == BuiltIn || name == ForDevelopers) continue;
      bool isHosted = m_Hosted.contains(name);
      // Each version has a folder of its own, so that one host serves old apps and new ones.
      std::string hash = archive->GetHash();
      fs::path folder = isHosted ? host / hash : m_Options.Target;
      SaveArchive(name, folder);
      std::string error;
      const std::optional<std::string> bytes = Engine::Files::Read((folder / name).string(), &error);
      if (!bytes && m_Problems.empty()) m_Problems.push_back((folder / name).string() + ": " + error);
      // The map, which is built in, would tell a wrong checksum.
      if (!m_Problems.empty()) return;
      folders.insert(folder);
      Json& bundle = bundles.Append(Json::MakeObject());
      bundle.AddMember("name", name);
      bundle.AddMember("hash", hash);
      bundle.AddMember("crc", static_cast<int64_t>(AssetArchive::GetChecksum(*bytes)));
      bundle.AddMember("path", isHosted ? hash : "");
      bundle.AddMember("adaptorType", isHosted ? HostedBundle : ShippedBundle);
    }
    Json map;
    map.AddMember("assetBundles", std::move(bundles));
    std::string path = m_Folder.GetLongPath("Resources/AssetBundleMap.json");
    m_Archives[BuiltIn]->AddAsset(
        {Hash(path), path, "AssetBundleMap", "Engine.TextAsset", "AssetBundleMap", path, {}, {}});
    m_Archives[BuiltIn]->AddFile(path, map.ToText(true));
    SaveArchive(BuiltIn, m_Options.Target);
    // Those of playsets that are gone, or ship no longer.
    for (const auto& entry : fs::directory_iterator(m_Options.Target)) {
      std::string name = entry.path().filename().string();
      if (name.ends_with(".zip") && (!m_Archives.contains(name) || m_Hosted.contains(name)))
        fs::remove(entry.path());
    }
    if (!fs::exists(host)) return;
    for (const auto& version : fs::directory_iterator(host))
      if (!folders.contains(version.path())) fs::remove_all(version.path());
  }

  void SaveArchive(const std::string& name, const fs::path& folder) {
    fs::create_directories(folder);
    std::string problem = m_Archives[name]->Save((folder / name).string());
    if (!problem.empty()) m_Problems.push_back(problem);
  }

  BuildOptions m_Options;
  std::vector<std::string> m_Problems;
  ContentFolder m_Folder;
  AssetConverter m_Converter;
  // For each file of the folder, or null.
  std::vector<std::shared_ptr<const AssetArchive>> m_Converted;
  std::map<std::string, std::shared_ptr<AssetArchive>> m_Archives;
  // The names of those that do not ship with the app.
  std::set<std::string> m_Hosted;
};

}  // namespace

std::vector<std::string> Build(const BuildOptions& options) {
  try {
    return Builder(options).Run();
  } catch (const std::filesystem::filesystem_error& error) {
    return {error.path1().string() + ": " + error.code().message()};
  }
}

}  // namespace Content
