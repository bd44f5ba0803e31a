#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

#include "engine/assets/AssetArchive.h"
#include "engine/assets/AssetBundle.h"
#include "engine/assets/AssetHandle.h"
#include "engine/frame/WorldSystem.h"

namespace Engine {

// A load that goes on between frames, a few milliseconds at a time.
class LoadInSteps {
 public:
  virtual ~LoadInSteps() = default;
  // Does at least one piece of the work, and more until the time is up. True when there is nothing left to
  // do.
  virtual bool Step(const std::function<bool()>& isTimeUp) = 0;
};

// Turns the records of all open archives into live assets. Everything else that loads assets ends up here.
class AssetLibrary final : public WorldSystem {
 public:
  using Archive = std::shared_ptr<const AssetArchive>;
  struct Found {
    Archive From;
    const AssetRecord* Record = nullptr;
  };

  static AssetLibrary& Get();

  // The archive that ships with the app. Opened at first use; an empty one when it is missing or broken.
  const Archive& GetBuiltIn();
  // Opens and checks all of it now. The answer says what is wrong with the file, or is empty.
  std::string OpenBuiltIn();
  // From now on the scenes for developers and all that they use count as built in. The same kind of answer.
  std::string AddDeveloperContent();
  void SetBuiltIn(Archive archive) { m_BuiltIn = std::move(archive); }
  // The archive is searched for as long as somebody else holds it.
  void AddArchive(const Archive& archive);
  // Those that are open, the built-in one first.
  std::vector<Archive> GetArchives();

  // The live asset if there is one, else a newly loaded one. Null when no archive has one of that type, or
  // when it is broken: that is logged.
  Asset* Load(std::string_view identifierOrPath, const ClassInfo& type);
  // The same for candidates of one archive.
  Asset* LoadFrom(const Archive& archive, const std::vector<const AssetRecord*>& candidates,
                  const ClassInfo& type);
  Asset* Load(const Found& found);
  // Counts up with each load of an asset that was broken.
  int GetFailureCount() const { return m_FailureCount; }
  // All that these assets need and that is not loaded yet, each after what it uses itself.
  std::vector<Found> FindMissing(const std::vector<std::string>& identifiers);

  void Start(std::shared_ptr<LoadInSteps> load) { m_Loads.push_back(std::move(load)); }
  bool IsLoading() const { return !m_Loads.empty(); }
  void OnFrameEnd() override;

  // For the content builder: from now on, notes for each asset and scene that is read which assets it holds.
  // While it checks, fields may look harder at their values than the running app has time for.
  using Uses = std::map<std::string, std::vector<std::string>>;
  void StartChecking(Uses& uses) { m_Uses = &uses; }
  bool IsChecking() const { return m_Uses; }
  void NoteUses(const std::string& identifier, const std::vector<std::string>& uses) {
    if (m_Uses) (*m_Uses)[identifier] = uses;
  }

 private:
  static void AddMissing(std::string_view identifier, const std::vector<Archive>& archives,
                         std::vector<Found>& missing, std::unordered_set<std::string_view>& seen);

  Archive m_BuiltIn;
  std::vector<std::weak_ptr<const AssetArchive>> m_Archives;
  std::vector<std::shared_ptr<LoadInSteps>> m_Loads;
  Uses* m_Uses = nullptr;
  int m_FailureCount = 0;
};

// Loads a list of assets one by one and holds them as long as it lives.
class AssetListLoad {
 public:
  explicit AssetListLoad(std::vector<AssetLibrary::Found> assets) : m_Assets(std::move(assets)) {}
  bool Step(const std::function<bool()>& isTimeUp);
  float GetProgress() const {
    return m_Assets.empty() ? 1 : static_cast<float>(m_Uses.size()) / static_cast<float>(m_Assets.size());
  }

 private:
  std::vector<AssetLibrary::Found> m_Assets;
  std::vector<AssetUse> m_Uses;
};

}  // namespace Engine
