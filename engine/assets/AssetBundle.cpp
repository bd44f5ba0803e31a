/*
 * Lets a bundle file be opened on a background job and its contents be loaded through the asset
 * library. The job writes an archive or an error into a state that it shares with the load, and
 * IsDone, polled by the waiting side, turns a finished archive into a bundle. GetBundle stays null
 * until such a poll, even when the job has ended.
 */
#include "engine/assets/AssetBundle.h"

#include "engine/assets/AssetLoads.h"
#include "engine/assets/BackgroundJob.h"
#include "engine/assets/LoadPace.h"
#include "engine/core/Format.h"
#include "engine/frame/Clock.h"

namespace Engine {

AssetBundle::AssetBundle(std::shared_ptr<const AssetArchive> archive) : m_Archive(std::move(archive)) {
  // The library keeps only a weak reference, so m_Archive is what keeps the content findable
  // through this bundle.
  AssetLibrary::Get().AddArchive(m_Archive);
}
AssetBundle::~AssetBundle() = default;

const std::string& AssetBundle::GetFile() const { return m_Archive->GetFile(); }
bool AssetBundle::Contains(std::string_view identifierOrPath) const {
  return !m_Archive->FindAssets(identifierOrPath).empty() || m_Archive->FindScene(identifierOrPath);
}

Asset* AssetBundle::Load(std::string_view identifierOrPath, const ClassInfo& type) {
  // Candidates come from this archive alone, yet a live asset with the same identifier is returned
  // in place of a new one.
  return AssetLibrary::Get().LoadFrom(m_Archive, m_Archive->FindAssets(identifierOrPath), type);
}

std::shared_ptr<AssetLoad> AssetBundle::LoadAsync(std::string_view identifierOrPath, const ClassInfo& type) {
  return QueuedAssetLoad::Start(m_Archive, m_Archive->FindAssets(identifierOrPath), type, identifierOrPath);
}

struct BundleLoad::State {
  std::atomic<float> Progress{0};
  std::shared_ptr<const AssetArchive> Archive;
  std::string Error;
  std::shared_ptr<BackgroundJob> Job;
  uint64_t StartFrame = Time::GetFrameCount();
};

std::shared_ptr<BundleLoad> BundleLoad::Start(std::string file) {
  auto load = std::shared_ptr<BundleLoad>(new BundleLoad);
  load->m_State = std::make_shared<State>();
  // The job keeps the state, so that whoever started it may leave.
  load->m_State->Job = BackgroundJob::Start([state = load->m_State, file = std::move(file)] {
    try {
      state->Archive = AssetArchive::Open(file, state->Error, &state->Progress);
    } catch (const std::exception& exception) {
      state->Error = Format("Cannot open \"{0}\": {1}.", file, exception.what());
    }
  });
  return load;
}
BundleLoad::~BundleLoad() = default;

bool BundleLoad::IsDone() {
  // At the steady pace the answer comes in a fixed frame, however fast the disk is: started in
  // frame 10, it is false through frame 12, and from 13 on it blocks until the job ends.
  if (GetLoadPace() == LoadPace::Steady) {
    constexpr uint64_t SteadyFrames = 3;
    if (Time::GetFrameCount() < m_State->StartFrame + SteadyFrames) return false;
    m_State->Job->Wait();
  }
  if (!m_State->Job->IsDone()) return false;
  // The exchange empties the state, so later polls don't build and register a second bundle.
  if (m_State->Archive) m_Bundle.reset(new AssetBundle(std::exchange(m_State->Archive, nullptr)));
  return true;
}
float BundleLoad::GetProgress() const { return m_State->Progress; }
std::shared_ptr<AssetBundle> BundleLoad::GetBundle() const { return m_Bundle; }
const std::string& BundleLoad::GetError() const {
  static const std::string none;
  // The job may still be writing the text, so it is handed out only after the job has ended.
  return m_State->Job->IsDone() ? m_State->Error : none;
}

}  // namespace Engine
