/*
 * Reads, verifies, merges and writes bundles, which are zip files with an index, JSON documents
 * and data files. Open and Unpack both lead to Read, which compares a hash of the whole content
 * with the one in the zip's comment before it uses the index. Files from a bundle stay packed in a
 * shared Zip until ReadFile wants them, while added ones lie unpacked in memory; hashing and
 * saving treat both alike. Opening reports trouble as text and a null pointer, but a later
 * ReadFile throws if a packed file is damaged.
 */
#include "engine/assets/AssetArchive.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <zip.h>
#include <zlib.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <mutex>
#include <stdexcept>
#include <utility>

#include "engine/assets/BackgroundJob.h"
#include "engine/core/Format.h"
#include "engine/device/Files.h"

namespace Engine {
namespace {

constexpr char IndexFile[] = "index.json";
// ReadIndex refuses a bundle with any other number, so a change to the layout of the index needs a
// new one here.
constexpr int IndexVersion = 2;
// No bundle comes near these; a damaged size would, and so would a small one that unpacks to hours of work
// (zip bomb).
constexpr zip_uint64_t MaxSize = 1u << 30, MaxGrowth = 20, AnyGrowth = 16 << 20;

// Background jobs may still be hashing while the program ends. Left to itself, the library would tidy up
// before their threads are done.
[[maybe_unused]] const bool s_IsHashingSetUp = OPENSSL_init_crypto(OPENSSL_INIT_NO_ATEXIT, nullptr);

// The library converts the date of each packed file. While the time zone has no name, each conversion costs a
// system call.
[[maybe_unused]] const int s_IsTimeZoneNamed = setenv("TZ", ":/etc/localtime", 0);

// At its first archive the library works out, without a lock, what it needs of a file. Of two threads that
// begin together, one would be told that its new file is read-only.
[[maybe_unused]] const bool s_IsZipSetUp = [] {
  zip_discard(zip_open_from_source(zip_source_buffer_create(nullptr, 0, 0, nullptr), ZIP_TRUNCATE, nullptr));
  return true;
}();

struct ZipCloser {
  // Discarding closes without writing. Save therefore has to call zip_close itself when it wants
  // its changes kept.
  void operator()(zip_t* zip) const { zip_discard(zip); }
};
struct ZipFileCloser {
  void operator()(zip_file_t* file) const { zip_fclose(file); }
};

std::string GetDocumentFile(const AssetRecord& record) { return "documents/" + record.Identifier + ".json"; }

// Returns nullptr so that a caller can fill in the error and leave in one statement.
std::nullptr_t Fail(const std::string& file, std::string_view reason, std::string& error) {
  error = Format("Cannot open \"{0}\": {1}.", file, reason);
  return nullptr;
}

std::vector<std::string> ReadTexts(const Json& list) {
  std::vector<std::string> texts;
  for (const Json& text : list.Elements()) texts.push_back(text.AsText());
  return texts;
}

Json MakeTexts(const std::vector<std::string>& texts) { return Json::Array(texts.begin(), texts.end()); }

// "content/scenes/title.yaml" -> "scenes/title"
std::string_view GetScenePath(std::string_view path) {
  // Without a slash, find gives npos, and adding 1 wraps round to 0, so nothing is removed.
  path.remove_prefix(std::min(path.find('/') + 1, path.size()));
  size_t dot = path.rfind('.');
  // A dot with a slash behind it belongs to a folder: "content/v1.2/title" gives "v1.2/title", not
  // "v1".
  return dot != std::string_view::npos && path.find('/', dot) == std::string_view::npos ? path.substr(0, dot)
                                                                                        : path;
}

}  // namespace

// A zip file in memory. Thread-safe.
class AssetArchive::Zip {
 public:
  explicit Zip(std::string packed) : m_Packed(std::move(packed)) {
    // The source reads straight from m_Packed, without a copy and without owning it.
    zip_source_t* source = zip_source_buffer_create(m_Packed.data(), m_Packed.size(), 0, nullptr);
    if (source && !m_Packed.empty())
      m_Handle.reset(zip_open_from_source(source, ZIP_RDONLY | ZIP_CHECKCONS, nullptr));
    if (!m_Handle) {
      // The handle takes over the source only when opening succeeds. After a failure it still has
      // to be freed here.
      zip_source_free(source);
      throw std::runtime_error("it is no whole bundle");
    }
    m_Entries.resize(static_cast<size_t>(zip_get_num_entries(m_Handle.get(), 0)));
    // A bundle of 10 MiB may unpack to 16 + 20 * 10 = 216 MiB. From about 50 MiB on, the limit of
    // 1 GiB applies instead.
    const zip_uint64_t largest = std::min(MaxSize, AnyGrowth + m_Packed.size() * MaxGrowth);
    zip_uint64_t size = 0;
    for (size_t i = 0; i < m_Entries.size(); ++i) {
      constexpr zip_uint64_t needed = ZIP_STAT_NAME | ZIP_STAT_SIZE;
      zip_stat_t& entry = m_Entries[i];
      if (zip_stat_index(m_Handle.get(), i, 0, &entry) != 0 || (entry.valid & needed) != needed)
        throw std::runtime_error("it is damaged");
      // size never exceeds largest, so the subtraction cannot wrap. Adding entry.size to size
      // first could overflow with a huge damaged value and pass.
      if (entry.size > largest - size) throw std::runtime_error("it would unpack to too much");
      size += entry.size;
    }
  }

  const std::vector<zip_stat_t>& GetEntries() const { return m_Entries; }
  std::string_view GetComment() const {
    int length = 0;
    const char* comment = zip_get_archive_comment(m_Handle.get(), &length, ZIP_FL_ENC_RAW);
    return comment ? std::string_view(comment, static_cast<size_t>(length)) : "";
  }
  // Unpacks a file stretch by stretch. Throws when it is damaged.
  template <class Take>
  void Read(size_t index, const Take& take) {
    // The handle has one state for all threads, so the lock is held for the whole file, including
    // the calls of take. A take that read from the same Zip would block forever.
    std::lock_guard lock(m_Mutex);
    std::unique_ptr<zip_file_t, ZipFileCloser> file(zip_fopen_index(m_Handle.get(), index, 0));
    uint8_t stretch[1 << 16];
    // Starts at -1 so that a file that could not be opened, and never enters the loop, counts as
    // damaged below. An empty file ends with 0 and passes.
    zip_int64_t count = -1;
    zip_uint64_t size = 0;
    // Reading to the very end makes the library compare the checksum.
    while (file && size <= m_Entries[index].size &&
           (count = zip_fread(file.get(), stretch, sizeof stretch)) > 0) {
      BackgroundJob::ThrowIfAppEnds();
      take(std::span<const uint8_t>(stretch, static_cast<size_t>(count)));
      size += static_cast<zip_uint64_t>(count);
    }
    // The loop stops as soon as more bytes come than the entry declares, so a wrong size costs at
    // most one stretch of 64 KiB too many.
    if (count != 0 || size != m_Entries[index].size)
      throw std::runtime_error(Format("the packed file \"{0}\" is damaged", m_Entries[index].name));
  }

 private:
  // Declared before the handle, so that it is destroyed after it: the handle reads from these
  // bytes as long as it lives.
  std::string m_Packed;
  std::unique_ptr<zip_t, ZipCloser> m_Handle;
  std::vector<zip_stat_t> m_Entries;
  std::mutex m_Mutex;
};

std::shared_ptr<AssetArchive> AssetArchive::Open(const std::string& file, std::string& error,
                                                 std::atomic<float>* progress) {
  std::string reason;
  std::optional<std::string> packed = Files::Read(file, &reason);
  if (packed) return Read(std::move(*packed), file, {}, error, progress);
  std::error_code ignored;
  // A missing file gets its own message; otherwise the reason from reading is passed on.
  return Fail(file, std::filesystem::exists(file, ignored) ? reason : "there is no such file", error);
}

std::shared_ptr<AssetArchive> AssetArchive::Unpack(std::string packed, const std::string& name,
                                                   std::string_view hash, std::string& error) {
  return Read(std::move(packed), name, hash, error, nullptr);
}

uint32_t AssetArchive::GetChecksum(std::string_view packed) {
  // A CRC-32 of the packed bytes as they are. Unlike GetHash, it can change when the same content
  // is packed again.
  return static_cast<uint32_t>(crc32_z(0, reinterpret_cast<const Bytef*>(packed.data()), packed.size()));
}

std::shared_ptr<AssetArchive> AssetArchive::Read(std::string packed, const std::string& name,
                                                 std::string_view hash, std::string& error,
                                                 std::atomic<float>* progress) {
  try {
    auto zip = std::make_shared<Zip>(std::move(packed));
    const std::string_view noted = zip->GetComment();
    // Comparing the noted hash with the expected one costs nothing, so it comes before the long
    // hashing below. An empty hash accepts any bundle whose content matches its own note.
    if (!hash.empty() && noted != hash) return Fail(name, "its content is not the expected one", error);
    auto archive = std::make_shared<AssetArchive>();
    archive->m_File = name;
    // Each file keeps a share of the Zip, which therefore lives as long as some archive still
    // refers to it.
    for (size_t i = 0; i < zip->GetEntries().size(); ++i)
      archive->m_Files[zip->GetEntries()[i].name] = {{}, zip, i};
    const Bytes index = archive->ReadFile(IndexFile);
    // The index is hashed apart from the files and rebuilt on saving, so it must not stay among
    // them; it would be hashed twice and written twice.
    archive->m_Files.erase(IndexFile);
    // The checksums of the files are right again after somebody has packed it anew.
    if (archive->GetHash(index, progress) != noted)
      return Fail(name, noted.empty() ? "it is no bundle" : "it was altered", error);
    // The index is parsed only now that the hash has matched.
    if (std::string problem = archive->ReadIndex(index); !problem.empty()) return Fail(name, problem, error);
    if (progress) *progress = 1;
    return archive;
  } catch (const std::runtime_error& damage) {
    return Fail(name, damage.what(), error);
  }
}

// Answers with the problem, or with an empty text. The version is compared before any record is
// read, since another layout might not have these fields.
std::string AssetArchive::ReadIndex(std::span<const uint8_t> bytes) {
  Json index = Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
  if (!index.IsObject() || index["Assets"].IsNull()) return "it is no bundle";
  if (index["Format"].AsInteger() != IndexVersion) return "it was made for another version of the app";
  auto hasFile = [this](const std::string& name) { return m_Files.contains(name); };
  for (const Json& asset : index["Assets"].Elements()) {
    AssetRecord record{asset["Identifier"].AsText(),   asset["Path"].AsText(),
                       asset["Name"].AsText(),         asset["Type"].AsText(),
                       asset["ResourceName"].AsText(), asset["DataFile"].AsText(),
                       ReadTexts(asset["Uses"]),       {}};
    // Found out here, a missing file stops the bundle from opening, instead of surfacing when the
    // asset is used.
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
  return {};
}

// The text of this index goes into the hash. Other member names, or another order of members or
// records, would give the same content a new hash. Empty members are left out.
Json AssetArchive::MakeIndex() const {
  Json index, assets = Json::MakeArray(), scenes = Json::MakeArray();
  for (const auto& record : m_Assets) {
    Json& asset = assets.Append(Json::MakeObject());
    asset.AddMember("Identifier", record->Identifier);
    asset.AddMember("Path", record->Path);
    asset.AddMember("Name", record->Name);
    asset.AddMember("Type", record->Type);
    if (!record->ResourceName.empty()) asset.AddMember("ResourceName", record->ResourceName);
    if (!record->DataFile.empty()) asset.AddMember("DataFile", record->DataFile);
    if (!record->Uses.empty()) asset.AddMember("Uses", MakeTexts(record->Uses));
  }
  for (const SceneRecord& record : m_Scenes) {
    Json& scene = scenes.Append(Json::MakeObject());
    scene.AddMember("Identifier", record.Identifier);
    scene.AddMember("Path", record.Path);
    scene.AddMember("File", record.File);
    if (!record.Uses.empty()) scene.AddMember("Uses", MakeTexts(record.Uses));
  }
  index.AddMember("Format", IndexVersion);
  index.AddMember("Assets", std::move(assets));
  index.AddMember("Scenes", std::move(scenes));
  return index;
}

std::string AssetArchive::GetHash() const {
  std::string index = MakeIndex().ToText();
  // Serialized just as Save does it, so the result equals the hash that Read computes from the
  // stored index.
  return GetHash({reinterpret_cast<const uint8_t*>(index.data()), index.size()});
}

std::string AssetArchive::GetHash(std::span<const uint8_t> index, std::atomic<float>* progress) const {
  std::unique_ptr<EVP_MD_CTX, void (*)(EVP_MD_CTX*)> digest(EVP_MD_CTX_new(), EVP_MD_CTX_free);
  EVP_DigestInit_ex(digest.get(), EVP_sha256(), nullptr);
  // Each piece is preceded by its size. Otherwise a file "ab" with the content "c" and a file "a"
  // with "bc" would feed the same bytes to the digest.
  auto addSize = [&](uint64_t size) { EVP_DigestUpdate(digest.get(), &size, sizeof size); };
  auto add = [&](const auto& bytes) { EVP_DigestUpdate(digest.get(), bytes.data(), bytes.size()); };
  addSize(index.size());
  add(index);
  float done = 0;
  // The hash depends on the order in which m_Files is walked.
  for (const auto& [name, file] : m_Files) {
    addSize(name.size());
    add(name);
    // The unpacked size and bytes count in both cases, so an archive has the same hash before it
    // is saved and after it is opened again.
    addSize(file.Packed ? file.Packed->GetEntries()[file.Index].size : file.Unpacked.size());
    file.Packed ? file.Packed->Read(file.Index, add) : add(file.Unpacked);
    // The extra 1 keeps the value below 1 until Read has finished the index too: with three files
    // it stops at 0.75.
    if (progress) *progress = ++done / static_cast<float>(m_Files.size() + 1);
  }
  unsigned char hash[EVP_MAX_MD_SIZE];
  EVP_DigestFinal_ex(digest.get(), hash, nullptr);
  std::string digits;
  // Half of the 32 bytes of the SHA-256 are kept, which makes 32 hex digits.
  for (size_t i = 0; i < 16; ++i) digits += Format("{0:x2}", hash[i]);
  return digits;
}

std::string AssetArchive::Save(const std::string& file) const {
  std::string index = MakeIndex().ToText(), hash = GetHash();
  std::string ignored;
  // Leaves the file untouched when it already holds the same content. Open verifies the old bundle
  // in full, so a damaged one does not count as the same and is replaced.
  if (std::shared_ptr<AssetArchive> old = Open(file, ignored); old && old->GetHash() == hash) return {};
  int code = ZIP_ER_OK;
  // The library writes beside the old file and then renames.
  std::unique_ptr<zip_t, ZipCloser> zip(zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code));
  auto add = [&](const std::string& name, const void* bytes, size_t size) {
    // The source does not copy the bytes. They have to stay alive and in place until zip_close.
    zip_source_t* source = zip_source_buffer(zip.get(), bytes, size, 0);
    zip_int64_t index = zip_file_add(zip.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8);
    if (index < 0) {
      // After a successful add the archive owns the source; only a failed one leaves it to be
      // freed here.
      zip_source_free(source);
      return false;
    }
    zip_uint64_t entry = static_cast<zip_uint64_t>(index);
    // One fixed day, so that the bytes depend on the content alone.
    constexpr zip_uint16_t NewYear1980 = 1 << 5 | 1;
    // Sounds are compressed already.
    const bool isSound = name.ends_with(".ogg");
    // Setting the date and the compression counts as part of adding, so a failure in either one
    // makes the whole Save fail.
    return zip_file_set_dostime(zip.get(), entry, 0, NewYear1980, 0) == 0 &&
           zip_set_file_compression(zip.get(), entry, isSound ? ZIP_CM_STORE : ZIP_CM_DEFLATE,
                                    isSound ? 0 : 6) == 0;
  };
  bool isGood =
      zip && zip_set_archive_comment(zip.get(), hash.data(), static_cast<zip_uint16_t>(hash.size())) == 0 &&
      add(IndexFile, index.data(), index.size());
  // The library takes the bytes only when it closes.
  std::vector<Bytes> contents;
  for (const auto& [name, stored] : m_Files) {
    // Packed files are unpacked into contents, which keeps them until zip_close; the others are
    // used where they lie.
    const Bytes& bytes = stored.Packed ? contents.emplace_back(ReadFile(name)) : stored.Unpacked;
    isGood = isGood && add(name, bytes.data(), bytes.size());
  }
  if (isGood && zip_close(zip.get()) == 0) {
    // A successful zip_close has freed the handle, so the pointer must let go of it without
    // discarding it again. After a failure it stays valid, for the message and for ZipCloser.
    zip.release();
    return {};
  }
  zip_error_t opening;
  zip_error_init_with_code(&opening, code);
  // If the archive was never opened, there is no handle to ask, and only the code from zip_open
  // tells the reason.
  std::string reason = zip ? zip_strerror(zip.get()) : zip_error_strerror(&opening);
  zip_error_fini(&opening);
  return Format("Cannot write \"{0}\": {1}.", file, reason);
}

void AssetArchive::AddAsset(AssetRecord added) {
  // Parsed, the documents of a bundle would take more memory than its pictures.
  if (!added.Document.IsNull()) AddFile(GetDocumentFile(added), std::exchange(added.Document, {}).ToText());
  // Records are held by pointer so that they stay in place when m_Assets grows; the lookups below
  // point straight at them.
  const AssetRecord& record = *m_Assets.emplace_back(std::make_unique<AssetRecord>(std::move(added)));
  m_ByIdentifier.emplace(record.Identifier, &record);
  m_ByPath.emplace(record.Path, &record);
  if (!record.ResourceName.empty()) m_ByResourceName.emplace(record.ResourceName, &record);
}

void AssetArchive::AddScene(SceneRecord record) { m_Scenes.push_back(std::move(record)); }

void AssetArchive::AddAll(const AssetArchive& other) {
  // The records carry no parsed documents any more, since AddAsset turned those into files. They
  // come along with m_Files below.
  for (const auto& asset : other.m_Assets) AddAsset(*asset);
  m_Scenes.insert(m_Scenes.end(), other.m_Scenes.begin(), other.m_Scenes.end());
  // Where both have a file of the same name, insert keeps the one that is already here.
  m_Files.insert(other.m_Files.begin(), other.m_Files.end());
}

void AssetArchive::SetUses(const std::map<std::string, std::vector<std::string>>& uses) {
  auto set = [&](auto& record) {
    // Records that the map does not mention keep their uses; for the others the list is replaced,
    // not extended.
    if (auto found = uses.find(record.Identifier); found != uses.end()) record.Uses = found->second;
  };
  for (const auto& asset : m_Assets) set(*asset);
  for (SceneRecord& scene : m_Scenes) set(scene);
}

const AssetRecord* AssetArchive::FindAsset(std::string_view identifier) const {
  auto found = m_ByIdentifier.find(identifier);
  return found == m_ByIdentifier.end() ? nullptr : found->second;
}

std::vector<const AssetRecord*> AssetArchive::FindAssets(std::string_view identifierOrPath) const {
  std::vector<const AssetRecord*> found;
  const AssetRecord* named = FindAsset(identifierOrPath);
  if (named) found.push_back(named);
  // Several assets can share a path. Given an identifier, the asset itself comes first and then
  // the others of its path; given a path, all that have it.
  auto [first, last] = m_ByPath.equal_range(named ? named->Path : identifierOrPath);
  for (auto entry = first; entry != last; ++entry)
    if (entry->second != named) found.push_back(entry->second);
  return found;
}

std::vector<const AssetRecord*> AssetArchive::FindResources(std::string_view name) const {
  std::vector<const AssetRecord*> found;
  auto [first, last] = m_ByResourceName.equal_range(name);
  for (auto entry = first; entry != last; ++entry) found.push_back(entry->second);
  return found;
}

const SceneRecord* AssetArchive::FindScene(std::string_view name) const {
  // "content/scenes/title.yaml" can be named by its identifier, by that full path or as
  // "scenes/title". The first match wins.
  for (const SceneRecord& scene : m_Scenes)
    if (scene.Identifier == name || scene.Path == name || GetScenePath(scene.Path) == name) return &scene;
  return nullptr;
}

AssetArchive::Bytes AssetArchive::ReadFile(std::string_view name) const {
  auto found = m_Files.find(name);
  // An unknown name gives no bytes, just as an empty file does, so callers cannot tell the two
  // apart.
  if (found == m_Files.end()) return {};
  const File& file = found->second;
  Bytes bytes = file.Unpacked;
  if (file.Packed) {
    // The size was read when the Zip was opened, so the bytes can grow stretch by stretch without
    // being moved.
    bytes.reserve(file.Packed->GetEntries()[file.Index].size);
    file.Packed->Read(file.Index,
                      [&](auto stretch) { bytes.insert(bytes.end(), stretch.begin(), stretch.end()); });
  }
  return bytes;
}

Json AssetArchive::ReadJson(std::string_view name) const {
  const Bytes bytes = ReadFile(name);
  // A missing or empty file gives a null Json instead of a parse error.
  return bytes.empty() ? Json() : Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
}

// Parsed anew at each call, because the archive keeps documents as text. An asset that was added
// without one gives null.
Json AssetArchive::ReadDocument(const AssetRecord& record) const { return ReadJson(GetDocumentFile(record)); }

}  // namespace Engine
