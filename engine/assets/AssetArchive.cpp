#include "engine/assets/AssetArchive.h"

#include <openssl/evp.h>
#include <zip.h>
#include <zlib.h>

#include <algorithm>

#include "engine/core/Format.h"

namespace Engine {
namespace {

constexpr char IndexFile[] = "index.json";
constexpr int IndexVersion = 1;
// No bundle comes near it; a damaged size would.
constexpr zip_uint64_t LargestFile = 1u << 30;

struct ZipCloser {
  void operator()(zip_t* zip) const { zip_discard(zip); }
};
struct ZipFileCloser {
  void operator()(zip_file_t* file) const { zip_fclose(file); }
};

// Reading to the very end makes the library compare the checksum.
bool ReadFile(zip_t* zip, zip_uint64_t index, size_t size, AssetArchive::Bytes& bytes) {
  std::unique_ptr<zip_file_t, ZipFileCloser> file(zip_fopen_index(zip, index, 0));
  if (!file) return false;
  bytes.resize(size);
  size_t done = 0;
  while (done < size) {
    zip_int64_t count = zip_fread(file.get(), bytes.data() + done, size - done);
    if (count <= 0) return false;
    done += static_cast<size_t>(count);
  }
  char end;
  return zip_fread(file.get(), &end, 1) == 0;
}

std::string_view GetComment(zip_t* zip) {
  int length = 0;
  const char* comment = zip_get_archive_comment(zip, &length, ZIP_FL_ENC_RAW);
  return comment ? std::string_view(comment, static_cast<size_t>(length)) : "";
}

std::vector<std::string> ReadTexts(const Json& list) {
  std::vector<std::string> texts;
  for (const Json& text : list.Elements()) texts.push_back(text.AsText());
  return texts;
}

Json MakeTexts(const std::vector<std::string>& texts) { return Json::Array(texts.begin(), texts.end()); }

// "content/scenes/title.yaml" -> "scenes/title"
std::string_view GetScenePath(std::string_view path) {
  path.remove_prefix(std::min(path.find('/') + 1, path.size()));
  size_t dot = path.rfind('.');
  return dot != std::string_view::npos && path.find('/', dot) == std::string_view::npos ? path.substr(0, dot)
                                                                                        : path;
}

}  // namespace

// An open zip file, or null and why.
struct AssetArchive::Zip {
  std::unique_ptr<zip_t, ZipCloser> Handle;
  int Error = 0;
};

std::shared_ptr<AssetArchive> AssetArchive::Open(const std::string& file, std::string& error,
                                                 std::atomic<float>* progress) {
  Zip zip;
  zip.Handle.reset(zip_open(file.c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &zip.Error));
  return Read(zip, file, {}, error, progress);
}

std::shared_ptr<AssetArchive> AssetArchive::Unpack(std::string_view packed, const std::string& name,
                                                   std::string_view hash, std::string& error) {
  Zip zip;
  if (zip_source_t* source = zip_source_buffer_create(packed.data(), packed.size(), 0, nullptr)) {
    zip.Handle.reset(zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, nullptr));
    if (!zip.Handle) zip_source_free(source);
  }
  return Read(zip, name, hash, error, nullptr);
}

uint32_t AssetArchive::GetChecksum(std::string_view packed) {
  return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(packed.data()), packed.size()));
}

std::shared_ptr<AssetArchive> AssetArchive::Read(const Zip& opened, const std::string& file,
                                                 std::string_view hash, std::string& error,
                                                 std::atomic<float>* progress) {
  auto fail = [&](std::string_view reason) {
    error = Format("Cannot open \"{0}\": {1}.", file, reason);
    return nullptr;
  };
  const auto& zip = opened.Handle;
  if (!zip) return fail(opened.Error == ZIP_ER_NOENT ? "there is no such file" : "it is no whole bundle");

  auto archive = std::make_shared<AssetArchive>();
  archive->m_File = file;
  zip_uint64_t count = static_cast<zip_uint64_t>(std::max<zip_int64_t>(zip_get_num_entries(zip.get(), 0), 0));
  zip_uint64_t total = 1, done = 0;
  std::vector<zip_stat_t> files(count);
  for (zip_uint64_t i = 0; i < count; ++i) {
    constexpr zip_uint64_t needed = ZIP_STAT_NAME | ZIP_STAT_SIZE;
    if (zip_stat_index(zip.get(), i, 0, &files[i]) != 0 || (files[i].valid & needed) != needed ||
        files[i].size > LargestFile)
      return fail("it is damaged");
    total += files[i].size;
  }
  for (zip_uint64_t i = 0; i < count; ++i) {
    Bytes& bytes = archive->m_Files[files[i].name];
    if (!ReadFile(zip.get(), i, files[i].size, bytes))
      return fail(Format("\"{0}\" in it is damaged", files[i].name));
    done += files[i].size;
    if (progress) *progress = static_cast<float>(static_cast<double>(done) / static_cast<double>(total));
  }
  std::string found = archive->GetHash(archive->GetBytes(IndexFile));
  if (!hash.empty() && found != hash) return fail("its content is not the expected one");
  if (std::string problem = archive->ReadIndex(); !problem.empty()) return fail(problem);
  // The checksums of the files are right again after somebody has packed it anew.
  if (found != GetComment(zip.get())) return fail("it was altered");
  if (progress) *progress = 1;
  return archive;
}

std::string AssetArchive::ReadIndex() {
  std::span<const uint8_t> bytes = GetBytes(IndexFile);
  Json index = Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  if (!index.IsObject() || index["Assets"].IsNull()) return "it is no bundle";
  if (index["Format"].AsInteger() != IndexVersion) return "it was made for another version of the app";
  auto hasFile = [this](const std::string& name) { return m_Files.contains(name); };
  for (Json& asset : const_cast<Json&>(index["Assets"]).Elements()) {
    AssetRecord record{asset["Identifier"].AsText(),   asset["Path"].AsText(),
                       asset["Name"].AsText(),         asset["Type"].AsText(),
                       asset["ResourceName"].AsText(), asset["DataFile"].AsText(),
                       ReadTexts(asset["Uses"]),       {}};
    if (const Json* document = asset.Find("Document"))
      record.Document = std::move(const_cast<Json&>(*document));
    if (!record.DataFile.empty() && !hasFile(record.DataFile))
      return Format("\"{0}\" in it is missing", record.DataFile);
    AddAsset(std::move(record));
  }
  for (const Json& scene : index["Scenes"].Elements()) {
    SceneRecord record{scene["Identifier"].AsText(), scene["Path"].AsText(), scene["File"].AsText(),
                       ReadTexts(scene["Uses"])};
    if (!hasFile(record.File)) return Format("\"{0}\" in it is missing", record.File);
    AddScene(std::move(record));
  }
  m_Files.erase(IndexFile);
  return {};
}

Json AssetArchive::MakeIndex() const {
  Json index, assets = Json::MakeArray(), scenes = Json::MakeArray();
  for (const auto& record : m_Assets) {
    Json& asset = assets.Add(Json::MakeObject());
    asset.Append("Identifier", record->Identifier);
    asset.Append("Path", record->Path);
    asset.Append("Name", record->Name);
    asset.Append("Type", record->Type);
    if (!record->ResourceName.empty()) asset.Append("ResourceName", record->ResourceName);
    if (!record->DataFile.empty()) asset.Append("DataFile", record->DataFile);
    if (!record->Uses.empty()) asset.Append("Uses", MakeTexts(record->Uses));
    if (!record->Document.IsNull()) asset.Append("Document", record->Document);
  }
  for (const SceneRecord& record : m_Scenes) {
    Json& scene = scenes.Add(Json::MakeObject());
    scene.Append("Identifier", record.Identifier);
    scene.Append("Path", record.Path);
    scene.Append("File", record.File);
    if (!record.Uses.empty()) scene.Append("Uses", MakeTexts(record.Uses));
  }
  index.Append("Format", IndexVersion);
  index.Append("Assets", std::move(assets));
  index.Append("Scenes", std::move(scenes));
  return index;
}

std::string AssetArchive::GetHash() const {
  std::string index = MakeIndex().ToText();
  return GetHash({reinterpret_cast<const uint8_t*>(index.data()), index.size()});
}

std::string AssetArchive::GetHash(std::span<const uint8_t> index) const {
  std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> digest(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  EVP_DigestInit_ex(digest.get(), EVP_sha256(), nullptr);
  auto add = [&](const void* bytes, size_t size) {
    EVP_DigestUpdate(digest.get(), &size, sizeof size);
    EVP_DigestUpdate(digest.get(), bytes, size);
  };
  add(index.data(), index.size());
  for (const auto& [name, bytes] : m_Files) {
    if (name == IndexFile) continue;
    add(name.data(), name.size());
    add(bytes.data(), bytes.size());
  }
  unsigned char hash[EVP_MAX_MD_SIZE];
  EVP_DigestFinal_ex(digest.get(), hash, nullptr);
  std::string digits;
  for (size_t i = 0; i < 16; ++i) digits += Format("{0:x2}", hash[i]);
  return digits;
}

std::string AssetArchive::Save(const std::string& file) const {
  std::string index = MakeIndex().ToText(), hash = GetHash();
  std::string ignored;
  if (std::shared_ptr<AssetArchive> old = Open(file, ignored); old && old->GetHash() == hash) return {};
  int code = 0;
  // The library writes beside the old file and then renames.
  std::unique_ptr<zip_t, ZipCloser> zip(zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code));
  auto add = [&](const std::string& name, const void* bytes, size_t size) {
    zip_source_t* source = zip_source_buffer(zip.get(), bytes, size, 0);
    zip_int64_t place = zip_file_add(zip.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8);
    if (place < 0) {
      zip_source_free(source);
      return false;
    }
    zip_uint64_t entry = static_cast<zip_uint64_t>(place);
    // One fixed day, so that the bytes depend on the content alone.
    constexpr zip_uint16_t NewYear1980 = 1 << 5 | 1;
    // Sounds hardly shrink, and unpacking them would take most of the time of opening.
    const bool isSound = name.ends_with(".wav");
    return zip_file_set_dostime(zip.get(), entry, 0, NewYear1980, 0) == 0 &&
           zip_set_file_compression(zip.get(), entry, isSound ? ZIP_CM_STORE : ZIP_CM_DEFLATE,
                                    isSound ? 0 : 6) == 0;
  };
  bool isGood =
      zip && zip_set_archive_comment(zip.get(), hash.data(), static_cast<zip_uint16_t>(hash.size())) == 0 &&
      add(IndexFile, index.data(), index.size());
  for (const auto& [name, bytes] : m_Files) isGood = isGood && add(name, bytes.data(), bytes.size());
  if (isGood && zip_close(zip.get()) == 0) {
    zip.release();
    return {};
  }
  return Format("Cannot write \"{0}\".", file);
}

void AssetArchive::AddAsset(AssetRecord added) {
  const AssetRecord& record = *m_Assets.emplace_back(std::make_unique<AssetRecord>(std::move(added)));
  m_ByIdentifier.emplace(record.Identifier, &record);
  m_ByPath.emplace(record.Path, &record);
  if (!record.ResourceName.empty()) m_ByResourceName.emplace(record.ResourceName, &record);
}

void AssetArchive::AddScene(SceneRecord record) { m_Scenes.push_back(std::move(record)); }

void AssetArchive::SetUses(const std::map<std::string, std::vector<std::string>>& uses) {
  auto set = [&](auto& record) {
    if (auto found = uses.find(record.Identifier); found != uses.end()) record.Uses = found->second;
  };
  for (const auto& asset : m_Assets) set(*asset);
  for (SceneRecord& scene : m_Scenes) set(scene);
}

std::vector<const AssetRecord*> AssetArchive::FindAssets(std::string_view identifierOrPath) const {
  std::vector<const AssetRecord*> found;
  auto named = m_ByIdentifier.find(identifierOrPath);
  if (named != m_ByIdentifier.end()) found.push_back(named->second);
  auto [first, last] = named == m_ByIdentifier.end() ? m_ByPath.equal_range(identifierOrPath)
                                                     : m_ByPath.equal_range(named->second->Path);
  for (auto place = first; place != last; ++place)
    if (found.empty() || place->second != found.front()) found.push_back(place->second);
  return found;
}

std::vector<const AssetRecord*> AssetArchive::FindResources(std::string_view name) const {
  std::vector<const AssetRecord*> found;
  auto [first, last] = m_ByResourceName.equal_range(name);
  for (auto place = first; place != last; ++place) found.push_back(place->second);
  return found;
}

const SceneRecord* AssetArchive::FindScene(std::string_view name) const {
  for (const SceneRecord& scene : m_Scenes)
    if (scene.Identifier == name || scene.Path == name || GetScenePath(scene.Path) == name) return &scene;
  return nullptr;
}

std::span<const uint8_t> AssetArchive::GetBytes(std::string_view file) const {
  auto found = m_Files.find(file);
  return found == m_Files.end() ? std::span<const uint8_t>() : found->second;
}

}  // namespace Engine
