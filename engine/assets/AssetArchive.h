#pragma once

#include <atomic>
#include <cstdint>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Json.h"

namespace Engine {

// What an archive knows of one asset.
struct AssetRecord {
  // 32 hex digits.
  std::string Identifier;
  // The file that a person edits: "content/pictures/title/sun.svg". A picture is several assets of one path,
  // a mesh and an animation; the type that is asked for decides, also where the identifier of one of them is
  // given.
  std::string Path;
  std::string Name;
  // Full class name.
  std::string Type;
  // What Resources calls it; empty for assets of a bundle.
  std::string ResourceName;
  // The file of the archive with its bytes; may be empty.
  std::string DataFile;
  // Identifiers of the assets that it holds. They are loaded before it.
  std::vector<std::string> Uses;
  // See ContentReader. An archive keeps it as a file, and gives it back through ReadDocument.
  Json Document;
};

struct SceneRecord {
  std::string Identifier;
  std::string Path;
  // The file of the archive with its document.
  std::string File;
  std::vector<std::string> Uses;
};

// All that a bundle holds, in memory and still packed: a file is unpacked for whoever asks, and not kept.
// Once it is opened its content does not change, so reading is thread-safe.
//
// Its file is an ordinary zip archive: "index.json" lists the assets and scenes, the other files are what
// they are made of.
class AssetArchive {
 public:
  using Bytes = std::vector<uint8_t>;

  // Reads and checks a whole file. Null when it is missing, cut short, altered or something else; then the
  // error says so.
  static std::shared_ptr<AssetArchive> Open(const std::string& file, std::string& error,
                                            std::atomic<float>* progress = nullptr);
  // The same as Open for the bytes of a file; the name is for messages. With a hash, which is what GetHash
  // answered when it was saved, any other content is refused.
  static std::shared_ptr<AssetArchive> Unpack(std::string packed, const std::string& name,
                                              std::string_view hash, std::string& error);
  // The CRC-32 of a file, as zip and others count it.
  static uint32_t GetChecksum(std::string_view packed);
  // Writes it in one step; a file that holds the same already is left alone. The same content gives the same
  // bytes. The answer says what went wrong, or is empty.
  std::string Save(const std::string& file) const;
  // 32 hex digits that stand for the content. The comment of the zip file has them too.
  std::string GetHash() const;

  void AddAsset(AssetRecord record);
  void AddScene(SceneRecord record);
  // The assets, scenes and files of another one.
  void AddAll(const AssetArchive& other);
  void AddFile(std::string name, Bytes bytes) { m_Files[std::move(name)] = {std::move(bytes), {}, 0}; }
  void RemoveFile(const std::string& name) { m_Files.erase(name); }
  void AddFile(std::string name, std::string_view text) {
    AddFile(std::move(name), Bytes(text.begin(), text.end()));
  }

  // Fills in which assets each asset and scene uses, by identifier.
  void SetUses(const std::map<std::string, std::vector<std::string>>& uses);

  const std::string& GetFile() const { return m_File; }
  const std::vector<std::unique_ptr<AssetRecord>>& GetAssets() const { return m_Assets; }
  // In the order of their build index.
  const std::vector<SceneRecord>& GetScenes() const { return m_Scenes; }
  // The asset of that identifier, or null.
  const AssetRecord* FindAsset(std::string_view identifier) const;
  // The assets that an identifier or path may mean, the likeliest first.
  std::vector<const AssetRecord*> FindAssets(std::string_view identifierOrPath) const;
  std::vector<const AssetRecord*> FindResources(std::string_view name) const;
  // By identifier, by path, or by the path without first folder and extension: "scenes/title".
  const SceneRecord* FindScene(std::string_view identifierOrPath) const;
  // Nothing when there is no such file.
  Bytes ReadFile(std::string_view name) const;
  // Null when there is no such file, or it is no JSON.
  Json ReadJson(std::string_view name) const;
  Json ReadDocument(const AssetRecord& record) const;

 private:
  class Zip;
  // Either its bytes, or its place in a zip file.
  struct File {
    Bytes Unpacked;
    std::shared_ptr<Zip> Packed;
    uint64_t Index;
  };
  static std::shared_ptr<AssetArchive> Read(std::string packed, const std::string& name,
                                            std::string_view hash, std::string& error,
                                            std::atomic<float>* progress);
  // Throws when a file is damaged.
  std::string GetHash(std::span<const uint8_t> index, std::atomic<float>* progress = nullptr) const;
  std::string ReadIndex(std::span<const uint8_t> bytes);
  Json MakeIndex() const;

  std::string m_File;
  std::vector<std::unique_ptr<AssetRecord>> m_Assets;
  std::vector<SceneRecord> m_Scenes;
  std::multimap<std::string, const AssetRecord*, std::less<>> m_ByPath, m_ByResourceName;
  // The texts are the records' own.
  std::unordered_map<std::string_view, const AssetRecord*> m_ByIdentifier;
  std::map<std::string, File, std::less<>> m_Files;
};

}  // namespace Engine
