#include "engine/assets/AssetArchive.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <zip.h>
#include <zlib.h>

#include <algorithm>
#include <mutex>
#include <stdexcept>

#include "engine/core/Format.h"

namespace Engine {
namespace {

constexpr char IndexFile[] = "index.json";
constexpr int IndexVersion = 1;
// No bundle comes near it; a damaged size would.
constexpr zip_uint64_t LargestFile = 1u << 30;

// Background jobs may still be hashing while the program ends. Left to itself, the library would tidy up
// before their threads are done.
[[maybe_unused]] const bool s_IsHashingSetUp = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);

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

std::nullptr_t Fail(const std::string& file, std::string_view reason, std::string& error) {
  error = Format("Cannot open \"{0}\": {1}.", file, reason);
  return nullptr;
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
  // The files that were not unpacked yet.
  std::map<std::string, zip_stat_t, std::less<>> Packed;
  std::unique_ptr<std::mutex> Mutex = std::make_unique<std::mutex>();
};

std::shared_ptr<AssetArchive> AssetArchive::Open(const std::string& file, std::string& error,
                                                 std::atomic<float>* progress) {
  Zip zip;
  zip.Handle.reset(zip_open(file.c_str(), ZIP_RDONLY | ZIP_CHECKCONS, &zip.Error));
  return Read(std::move(zip), file, {}, error, progress);
}

std::shared_ptr<AssetArchive> AssetArchive::OpenIndex(const std::string& file, std::string& error) {
  Zip zip;
  zip.Handle.reset(zip_open(file.c_str(), ZIP_RDONLY, &zip.Error));
  std::shared_ptr<AssetArchive> archive = List(std::move(zip), file, error);
  if (!archive) return nullptr;
  try {
    std::string problem = archive->ReadIndex();
    return problem.empty() ? archive : Fail(file, problem, error);
  } catch (const std::runtime_error& damage) {
    return Fail(file, damage.what(), error);
  }
}

std::shared_ptr<AssetArchive> AssetArchive::Unpack(std::string_view packed, const std::string& name,
                                                   std::string_view hash, std::string& error) {
  Zip zip;
  if (zip_source_t* source = zip_source_buffer_create(packed.data(), packed.size(), 0, nullptr)) {
    zip.Handle.reset(zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, nullptr));
    if (!zip.Handle) zip_source_free(source);
  }
  return Read(std::move(zip), name, hash, error, nullptr);
}

uint32_t AssetArchive::GetChecksum(std::string_view packed) {
  return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(packed.data()), packed.size()));
}

std::shared_ptr<AssetArchive> AssetArchive::List(Zip zip, const std::string& file, std::string& error) {
  if (!zip.Handle)
    return Fail(file, zip.Error == ZIP_ER_NOENT ? "there is no such file" : "it is no whole bundle", error);
  auto archive = std::make_shared<AssetArchive>();
  archive->m_File = file;
  for (zip_int64_t i = 0; i < zip_get_num_entries(zip.Handle.get(), 0); ++i) {
    constexpr zip_uint64_t needed = ZIP_STAT_NAME | ZIP_STAT_SIZE | ZIP_STAT_INDEX;
    zip_stat_t entry;
    if (zip_stat_index(zip.Handle.get(), static_cast<zip_uint64_t>(i), 0, &entry) != 0 ||
        (entry.valid & needed) != needed || entry.size > LargestFile)
      return Fail(file, "it is damaged", error);
    zip.Packed[entry.name] = entry;
    archive->m_Files[entry.name] = {};
  }
  archive->m_Zip = std::make_shared<Zip>(std::move(zip));
  return archive;
}

std::shared_ptr<AssetArchive> AssetArchive::Read(Zip zip, const std::string& file, std::string_view hash,
                                                 std::string& error, std::atomic<float>* progress) {
  std::shared_ptr<AssetArchive> archive = List(std::move(zip), file, error);
  if (!archive) return nullptr;
  double total = 1, done = 0;
  for (const auto& [name, entry] : archive->m_Zip->Packed) total += static_cast<double>(entry.size);
  try {
    for (const auto& [name, bytes] : archive->m_Files) {
      done += static_cast<double>(archive->GetBytes(name).size());
      if (progress) *progress = static_cast<float>(done / total);
    }
  } catch (const std::runtime_error& damage) {
    return Fail(file, damage.what(), error);
  }
  std::string saved(GetComment(archive->m_Zip->Handle.get()));
  archive->m_Zip.reset();
  std::string found = archive->GetHash(archive->GetBytes(IndexFile));
  if (!hash.empty() && found != hash) return Fail(file, "its content is not the expected one", error);
  if (std::string problem = archive->ReadIndex(); !problem.empty()) return Fail(file, problem, error);
  // The checksums of the files are right again after somebody has packed it anew.
  if (found != saved) return Fail(file, "it was altered", error);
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
  for (const auto& [name, bytes] : GetFiles()) {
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
    // Sounds are compressed already.
    const bool isSound = name.ends_with(".ogg");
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

const std::map<std::string, AssetArchive::Bytes, std::less<>>& AssetArchive::GetFiles() const {
  for (const auto& [name, bytes] : m_Files) GetBytes(name);
  return m_Files;
}

std::span<const uint8_t> AssetArchive::GetBytes(std::string_view file) const {
  auto found = m_Files.find(file);
  if (found == m_Files.end()) return {};
  if (!m_Zip) return found->second;
  std::lock_guard lock(*m_Zip->Mutex);
  if (auto packed = m_Zip->Packed.find(file); packed != m_Zip->Packed.end()) {
    if (!ReadFile(m_Zip->Handle.get(), packed->second.index, packed->second.size, found->second))
      throw std::runtime_error(Format("the packed file \"{0}\" is damaged", file));
    m_Zip->Packed.erase(packed);
  }
  return found->second;
}

}  // namespace Engine
