/*
 * Loads a scene in small steps beside the running game. The constructor finds the scene's record
 * and starts parsing its document in a background job, while Step loads the missing assets, makes
 * the objects and reads their fields. What is finished stays in members, so that the next call to
 * Step goes on where the last one ran out of time. Both outcomes, Open and Fail, end in Finish.
 */
#include "engine/scene/SceneLoad.h"

#include <filesystem>
#include <optional>

#include "engine/assets/AssetLibrary.h"
#include "engine/assets/BackgroundJob.h"
#include "engine/assets/LoadPace.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneReader.h"

namespace Engine {
namespace {

class QueuedSceneLoad final : public SceneLoad, public LoadInSteps {
 public:
  explicit QueuedSceneLoad(std::string_view path) {
    // The first archive that knows the path wins; the later ones are no longer asked once a record
    // is found.
    for (const AssetLibrary::Archive& archive : AssetLibrary::Get().GetArchives())
      if (!m_Record && (m_Record = archive->FindScene(path))) m_Archive = archive;
    if (!m_Record) {
      Fail(Format("There is no scene \"{0}\".", path));
      return;
    }
    m_Document = std::make_shared<Json>();
    // The job gets its own handles to the archive and the document, so it does not depend on the
    // members, which Finish may reset.
    m_Parsing = BackgroundJob::Start([archive = m_Archive, record = m_Record, document = m_Document] {
      *document = archive->ReadJson(record->File);
    });
  }

  bool IsDone() override { return m_IsDone; }
  Scene* GetScene() override { return m_Scene.Get(); }
  const std::string& GetError() const override { return m_Error; }
  // Opening and activating the scene count as well.
  float GetProgress() const override {
    if (m_IsDone) return 1;
    // The shares add up to 0.95, and the rest comes with m_IsDone. With the assets half loaded and
    // no reader yet it gives 0.05 + 0.4 * 0.5 = 0.25.
    return 0.05f + 0.4f * (m_Assets ? m_Assets->GetProgress() : 0) +
           0.5f * (m_Reader ? m_Reader->GetProgress() : 0);
  }

  // Returns false to be called again and true when the load has ended, whether well or with an
  // error.
  bool Step(const std::function<bool()>& isTimeUp) override {
    if (m_IsDone) return true;
    try {
      if (!m_Assets) {
        m_Assets.emplace(AssetLibrary::Get().FindMissing(m_Record->Uses));
        if (isTimeUp()) return false;
      }
      if (!m_Assets->Step(isTimeUp)) return false;
      // The document was parsed in parallel with the loading of the assets.
      if (GetLoadPace() == LoadPace::Steady) m_Parsing->Wait();
      // The job writes into the document, so the reader must not be made before the job is done.
      if (!m_Parsing->IsDone()) return false;
      if (!m_Reader) m_Reader.emplace(*m_Document);
      if (!m_Root) {
        if (!m_Reader->MakeObjects(isTimeUp)) return false;
        // A filled m_Root also marks that the objects are made, so later calls go straight to
        // reading the fields.
        m_Root = m_Reader->TakeRoot();
      }
      if (!m_Reader->ReadFields(isTimeUp)) return false;
      AssetLibrary::Get().NoteUses(m_Record->Identifier, m_Reader->GetUses());
      // One problem is enough to give up the whole scene: the tree made so far is never added and
      // Finish frees it.
      if (m_Reader->GetProblems().empty())
        Open();
      else
        Fail(m_Reader->GetProblems());
    } catch (const std::exception& exception) {
      Fail(m_Record->Path + ": " + exception.what());
    }
    return true;
  }

 private:
  void Open() {
    Scene& scene = Scenes::Create(std::filesystem::path(m_Record->Path).stem().string());
    scene.SetPath(m_Record->Path);
    // The index is the record's position in the built-in archive's array, found by subtracting
    // pointers: the third record gives 2.
    if (m_Archive == AssetLibrary::Get().GetBuiltIn())
      scene.SetBuildIndex(static_cast<int>(m_Record - m_Archive->GetScenes().data()));
    m_Scene = &scene;
    // Activates the tree and runs its callbacks. Finish follows, so IsDone still reads false while
    // they run.
    scene.AddRoot(std::move(m_Root), true);
    Finish();
  }

  void Fail(const std::vector<std::string>& problems) {
    for (const std::string& problem : problems) Log::Error(nullptr, "{0}", problem);
    // Keeps the first problem as the error, so the list must not be empty.
    m_Error = problems.front();
    Finish();
  }
  void Fail(const std::string& problem) { Fail(std::vector{problem}); }

  void Finish() {
    m_IsDone = true;
    m_Reader.reset();
    m_Root.reset();
    m_Assets.reset();
    m_Archive.reset();
  }

  AssetLibrary::Archive m_Archive;
  const SceneRecord* m_Record = nullptr;
  std::shared_ptr<Json> m_Document;
  std::shared_ptr<BackgroundJob> m_Parsing;
  std::optional<AssetListLoad> m_Assets;
  std::optional<SceneReader> m_Reader;
  std::unique_ptr<SceneObject> m_Root;
  Ref<Scene> m_Scene;
  std::string m_Error;
  bool m_IsDone = false;
};

}  // namespace

std::shared_ptr<SceneLoad> Scenes::LoadAsync(std::string_view path) {
  auto load = std::make_shared<QueuedSceneLoad>(path);
  // A load that already failed in its constructor is not queued; the caller gets it finished, with
  // its error set.
  if (!load->IsDone()) AssetLibrary::Get().Start(load);
  return load;
}

}  // namespace Engine
