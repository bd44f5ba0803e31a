/*
 * Finds asset records in the open archives and turns them into live assets, which the store of the
 * world then owns. Searches by name narrow down to one record, and Load of that record creates the
 * object, registers it, reads its data and document, and takes it out again if anything failed.
 * Reading a document can load further assets through the same path. Larger loads first get an
 * ordered list from FindMissing and then work through it in OnFrameEnd, a slice per frame.
 */
#include "engine/assets/AssetLibrary.h"

#include <chrono>
#include <filesystem>

#include "engine/assets/AssetStore.h"
#include "engine/assets/ContentReader.h"
#include "engine/assets/LoadPace.h"
#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneReader.h"

namespace Engine {
namespace {

constexpr char BuiltInFile[] = "built-in.zip", DevelopersFile[] = "developers.zip";
// The last piece of a frame may take a millisecond more.
constexpr std::chrono::microseconds TimePerPlayedFrame(500), TimePerAwaitedFrame(10'000);
// Counts pieces, not time, so that a load takes the same number of frames on any machine.
constexpr int PiecesPerSteadyFrame = 100;

// Archives never change, so one that was opened serves all worlds until its file is replaced.
AssetLibrary::Archive OpenOnce(const std::string& file, std::string& error) {
  static std::string openFile;
  static std::filesystem::file_time_type openTime;
  static AssetLibrary::Archive open;
  std::error_code missing;
  auto time = std::filesystem::last_write_time(file, missing);
  // A failed open leaves null behind, so the next call tries again even if the file is unchanged.
  if (!open || openFile != file || openTime != time) open = AssetArchive::Open(file, error);
  openFile = file;
  openTime = time;
  return open;
}

void ReadDocument(Asset& asset, const Json& document, std::vector<std::string>& problems,
                  std::vector<std::string>& uses) {
  // All objects are made before any field is read, because a field may name an object further down
  // in the same file. The root is handed over early too, since a field can load an asset that
  // refers back to this template.
  if (Template* target = Cast<Template>(&asset)) {
    SceneReader reader(document, SceneReader::Kind::Template);
    reader.MakeObjects();
    target->SetRoot(reader.TakeRoot());
    reader.ReadFields();
    target->SetSceneReferences(reader.TakeSceneReferences());
    problems = reader.GetProblems();
    uses = reader.GetUses();
  } else if (!document.IsNull()) {
    ContentReader reader(document);
    reader.Read(asset, document);
    reader.Check(asset, document);
    problems = reader.GetProblems();
    uses = reader.GetUses();
  }
}

}  // namespace

AssetLibrary& AssetLibrary::Get() { return World::Current().GetSystem<AssetLibrary>(); }

// Only the call that really tries to open the file can return an error. After a failure the empty
// archive takes its place, so later calls return an empty text.
std::string AssetLibrary::OpenBuiltIn() {
  std::string error;
  if (!m_BuiltIn) m_BuiltIn = OpenOnce(Folders::GetShipped() + "/" + BuiltInFile, error);
  if (!m_BuiltIn) m_BuiltIn = std::make_shared<AssetArchive>();
  return error;
}

const AssetLibrary::Archive& AssetLibrary::GetBuiltIn() {
  OpenBuiltIn();
  return m_BuiltIn;
}

std::string AssetLibrary::AddDeveloperContent() {
  std::string error;
  const Archive added = AssetArchive::Open(Folders::GetShipped() + "/" + DevelopersFile, error);
  if (!added) return error;
  // A new archive is filled because the opened one may be shared with other worlds and must not
  // change. When the developers' file fails to open, the built-in archive stays as it was.
  auto both = std::make_shared<AssetArchive>();
  both->AddAll(*GetBuiltIn());
  both->AddAll(*added);
  m_BuiltIn = std::move(both);
  return {};
}

void AssetLibrary::AddArchive(const Archive& archive) {
  std::erase_if(m_Archives, [](const auto& other) { return other.expired(); });
  m_Archives.push_back(archive);
}

// The returned references keep the archives alive while a caller works with plain pointers to
// their records.
std::vector<AssetLibrary::Archive> AssetLibrary::GetArchives() {
  std::vector<Archive> archives{GetBuiltIn()};
  for (const auto& reference : m_Archives)
    if (Archive archive = reference.lock()) archives.push_back(std::move(archive));
  return archives;
}

Asset* AssetLibrary::Load(std::string_view identifierOrPath, const ClassInfo& type) {
  // A live asset of another type doesn't end the search, as one path can stand for several assets.
  if (Asset* live = AssetStore::Get().Find(identifierOrPath); live && type.IsInstance(live)) return live;
  for (const Archive& archive : GetArchives())
    if (Asset* asset = LoadFrom(archive, archive->FindAssets(identifierOrPath), type)) return asset;
  return nullptr;
}

Asset* AssetLibrary::LoadFrom(const Archive& archive, const std::vector<const AssetRecord*>& candidates,
                              const ClassInfo& type) {
  // An exact type match decides at once: if that record is broken, the answer is null and no other
  // candidate of this archive is tried. Without a match, candidates are loaded in turn until one
  // fits, and those that don't fit have been loaded as well.
  for (const AssetRecord* record : candidates)
    if (record->Type == type.GetFullName()) return Load({archive, record});
  // The type may be a base class, which only a live asset can tell.
  for (const AssetRecord* record : candidates)
    if (Asset* asset = Load({archive, record}); asset && type.IsInstance(asset)) return asset;
  return nullptr;
}

Asset* AssetLibrary::Load(const Found& found) {
  const AssetRecord& record = *found.Record;
  AssetStore& store = AssetStore::Get();
  // This also ends circles: if A uses B and B uses A, the inner request for A gets the object that
  // is still being read.
  if (Asset* live = store.Find(record.Identifier)) return live;

  const ClassInfo* type = ClassInfo::Find(record.Type);
  std::unique_ptr<Object> object = type ? type->Create() : nullptr;
  Asset* asset = Cast<Asset>(object.get());
  if (!asset) {
    Log::Error(nullptr, "{0}: there is no asset class \"{1}\".", record.Path, record.Type);
    ++m_FailureCount;
    return nullptr;
  }
  // The store takes ownership below, through the Asset pointer to the same object.
  object.release();
  asset->SetIdentifier(record.Identifier);
  asset->SetName(record.Name);
  // It is known before it is complete: assets may refer to each other in a circle.
  store.Add(std::unique_ptr<Asset>(asset));
  // Counts as used during the nested loads. The use ends on return, so a caller that wants to keep
  // the asset has to hold its own.
  AssetUse use(asset);
  std::vector<std::string> problems, uses;
  // Each step runs only if those before it found no problem, so OnLoaded sees only data and fields
  // that were read in full.
  try {
    if (!record.DataFile.empty() && !asset->ReadData(found.From->ReadFile(record.DataFile)))
      problems.push_back(record.Path + ": its data is broken");
    if (problems.empty()) ReadDocument(*asset, found.From->ReadDocument(record), problems, uses);
    if (problems.empty()) asset->OnLoaded();
  } catch (const std::exception& exception) {
    problems.push_back(record.Path + ": " + exception.what());
  }
  NoteUses(record.Identifier, uses);
  if (problems.empty()) return asset;
  for (const std::string& problem : problems) Log::Error(nullptr, "{0}", problem);
  ++m_FailureCount;
  // Once removed, the half-read asset can't be found as live, and a later request tries again.
  store.Remove(*asset);
  return nullptr;
}

std::vector<AssetLibrary::Found> AssetLibrary::FindMissing(const std::vector<std::string>& identifiers) {
  std::vector<Found> missing;
  const std::vector<Archive> archives = GetArchives();
  // One set serves all identifiers, so an asset that several of them need is listed once. Its
  // views point into the argument and the records, which the archives above keep alive.
  std::unordered_set<std::string_view> seen;
  for (const std::string& identifier : identifiers) AddMissing(identifier, archives, missing, seen);
  return missing;
}

void AssetLibrary::AddMissing(std::string_view identifier, const std::vector<Archive>& archives,
                              std::vector<Found>& missing, std::unordered_set<std::string_view>& seen) {
  // Marking comes before the descent, which stops endless recursion in a circle. For a live asset,
  // what it uses is not looked at either.
  if (!seen.insert(identifier).second || AssetStore::Get().Find(identifier)) return;
  for (const Archive& archive : archives) {
    const AssetRecord* record = archive->FindAsset(identifier);
    if (!record) continue;
    // If A uses B and B uses C, the result is C, B, A. In a circle of A and B, starting from A, it
    // is B, A. An identifier that no archive knows is left out silently.
    for (const std::string& used : record->Uses) AddMissing(used, archives, missing, seen);
    missing.push_back({archive, record});
    return;
  }
}

void AssetLibrary::OnFrameEnd() {
  auto end =
      std::chrono::steady_clock::now() + (LoadHurry::IsOn() ? TimePerAwaitedFrame : TimePerPlayedFrame);
  int pieces = 0;
  // At the steady pace each call counts as a piece, including the one after each Step: a list of
  // three assets that finishes uses up four.
  auto isTimeUp = [&] {
    if (GetLoadPace() == LoadPace::Steady) return ++pieces >= PiecesPerSteadyFrame;
    return std::chrono::steady_clock::now() >= end;
  };
  // Callbacks of a new scene may start further loads.
  for (size_t i = 0; i < m_Loads.size();) {
    // Step can append to m_Loads and move its elements, hence the index and a reference of its
    // own.
    std::shared_ptr<LoadInSteps> load = m_Loads[i];
    if (load->Step(isTimeUp))
      m_Loads.erase(m_Loads.begin() + static_cast<ptrdiff_t>(i));
    else
      ++i;
    // Checked after the step, so the first load gets on by at least one piece in each frame,
    // however short the time.
    if (isTimeUp()) break;
  }
}

bool AssetListLoad::Step(const std::function<bool()>& isTimeUp) {
  while (m_Uses.size() < m_Assets.size()) {
    // The number of uses is also the position in the list. A broken asset adds an empty use, so
    // the load goes on past it and still ends.
    m_Uses.emplace_back(AssetLibrary::Get().Load(m_Assets[m_Uses.size()]));
    if (isTimeUp()) break;
  }
  return m_Uses.size() == m_Assets.size();
}

}  // namespace Engine
