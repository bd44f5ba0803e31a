/*
 * Tries out archives by loading them into an engine world made for this, and gathers what goes
 * wrong. Check puts a ProblemLog in place of the log handler, loads the assets and has CheckScene
 * read each scene into a tree of objects. The uses noted on the way lead CheckCopies to the
 * templates that a scene can copy. Problems from the log, the scene reader and the copies end up
 * in one list, which KeepCauses can shorten afterwards.
 */
#include "tools/contentbuilder/ContentChecker.h"

#include <set>

#include "engine/assets/AssetLibrary.h"
#include "engine/assets/AssetStore.h"
#include "engine/assets/Template.h"
#include "engine/core/Log.h"
#include "engine/frame/World.h"
#include "engine/scene/SceneReader.h"
#include "engine/scene/SceneReferences.h"

namespace Content {
namespace {

using namespace Engine;

// Collects what the engine logs as wrong.
class ProblemLog final : public ILogHandler {
 public:
  // CheckScene adds to this list directly, and Check moves it out at the end.
  std::vector<std::string> Problems;

  // Other types of message are dropped, because any entry in the list keeps the builder from
  // saving.
  void OnLog(LogType type, const Object*, std::string_view format,
             std::span<const FormatArgument> arguments) override {
    if (type == LogType::Error || type == LogType::Assert) Problems.push_back(FormatList(format, arguments));
  }
  void OnException(const std::exception& exception, const Object*) override {
    Problems.emplace_back(exception.what());
  }
};

// A template that the scene can copy, also by way of other assets, must find in it what it refers to.
void CheckCopies(const SceneRecord& scene, SceneObject& root, const AssetLibrary::Uses& uses,
                 std::vector<std::string>& problems) {
  // Assets may use each other in a circle. The walk still ends, as each identifier is handled only
  // once.
  std::set<std::string> seen;
  for (std::vector<std::string> open{scene.Identifier}; !open.empty();) {
    const std::string identifier = std::move(open.back());
    open.pop_back();
    if (!seen.insert(identifier).second) continue;
    // Uses are followed through assets of any type: if the scene uses settings that use a
    // template, that template is tried too.
    if (auto used = uses.find(identifier); used != uses.end())
      open.insert(open.end(), used->second.begin(), used->second.end());
    if (const Template* copied = Cast<Template>(AssetStore::Get().Find(identifier)))
      for (const std::string& problem : TryCopy(*copied, root)) problems.push_back(problem);
  }
}

void CheckScene(const AssetArchive& archive, const SceneRecord& scene, const AssetLibrary::Uses& uses,
                std::vector<std::string>& problems) {
  const Json document = archive.ReadJson(scene.File);
  SceneReader reader(document);
  reader.MakeObjects();
  // It never becomes part of a scene, so no callback runs.
  std::unique_ptr<SceneObject> root = reader.TakeRoot();
  reader.ReadFields();
  // Has to come before CheckCopies, which starts its walk at the scene's identifier.
  AssetLibrary::Get().NoteUses(scene.Identifier, reader.GetUses());
  problems.insert(problems.end(), reader.GetProblems().begin(), reader.GetProblems().end());
  CheckCopies(scene, *root, uses, problems);
}

// "a.yaml:3: Park/Frog, Frog.Size: number expected" -> "a.yaml:3, Frog.Size: number expected"
std::string WithoutObject(const std::string& problem) {
  size_t begin = problem.find(": ");
  if (begin == std::string::npos) return problem;
  // In the example the first ": " is at 8, and the search from 10 on finds ", " at 19, ahead of
  // the next ": ". As npos is the largest value, min takes whichever was found.
  size_t end = std::min(problem.find(", ", begin + 2), problem.find(": ", begin + 2));
  // A line number puts a colon ahead of the first ": ". A problem without one, such as "a.yaml:
  // not found", stays whole.
  bool hasLine = problem.find(':') < begin;
  return !hasLine || end == std::string::npos ? problem : problem.substr(0, begin) + problem.substr(end);
}

}  // namespace

// Of problems that differ only in the object, one stays, with its full text. The shortened form
// serves only for comparing.
void KeepCauses(std::vector<std::string>& problems) {
  std::set<std::string> seen;
  std::erase_if(problems, [&](const std::string& problem) {
    return problem.ends_with(ContentReader::IsBroken) || !seen.insert(WithoutObject(problem)).second;
  });
}

std::vector<std::string> Check(const std::shared_ptr<AssetArchive>& builtIn,
                               const std::vector<std::shared_ptr<AssetArchive>>& archives) {
  auto log = std::make_shared<ProblemLog>();
  std::shared_ptr<ILogHandler> before = Log::GetHandler();
  Log::SetHandler(log);
  AssetLibrary::Uses uses;
  {
    // The world goes at the end of this block, while the ProblemLog is still in place, so errors
    // logged on the way out count too.
    World world;
    AssetLibrary& library = AssetLibrary::Get();
    library.StartChecking(uses);
    // Without builtIn the first archive takes its place, so the list must not be empty then.
    library.SetBuiltIn(builtIn ? builtIn : archives.front());
    // All archives are added before anything is loaded, so that a playset's scenes can find assets
    // in its resources.
    for (const auto& archive : archives) library.AddArchive(archive);
    for (const auto& archive : archives) {
      for (const auto& record : archive->GetAssets()) library.Load({archive, record.get()});
      for (const SceneRecord& scene : archive->GetScenes()) CheckScene(*archive, scene, uses, log->Problems);
    }
  }
  Log::SetHandler(before);
  // Every archive in the list gets the same uses, complete only after the loops. A builtIn that
  // was passed separately gets none here.
  for (const auto& archive : archives) archive->SetUses(uses);
  return std::move(log->Problems);
}

}  // namespace Content
