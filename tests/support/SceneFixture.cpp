/*
 * Turns scene text into living objects and drives the frames for tests of components. The text is
 * parsed as if it were a file of content/, built into a document by the content builder, and read
 * into objects, which are then attached to the world. Archives that the text needs are opened
 * first and belong to a system of the current world, so a world must exist before a tree is built.
 */
#include "tests/support/SceneFixture.h"

#include <cmath>
#include <utility>

#include "engine/assets/AssetLibrary.h"
#include "engine/device/Folders.h"
#include "engine/scene/SceneReader.h"
#include "tools/contentbuilder/TreeBuilder.h"

namespace Engine::Testing {
namespace {

// Reading content/ takes a while, so only a text that names a file gets the real one.
Content::ContentFolder& GetFolderFor(std::string_view text) {
  static Content::ContentFolder s_Empty;
  bool namesFile = false;
  for (const char* extension : {".yaml", ".svg", ".sound", ".abc", ".wav", ".ogg", ".json", ".txt"})
    namesFile |= text.find(extension) != std::string_view::npos;
  if (!namesFile) return s_Empty;
  std::vector<std::string> reportedByTheBuild;
  // Read when a text first names a file and kept until the process ends, so later tests share it.
  static Content::ContentFolder s_Content("content", reportedByTheBuild);
  return s_Content;
}

// Keeps the bundles of playsets, and the developers' content, open until the world ends.
class OpenBundles final : public WorldSystem {
 public:
  void Open(const Content::Playset& playset) {
    // A playset seen for the first time gets an empty entry here, which Open below fills.
    AssetLibrary::Archive& archive = m_Archives[playset.Folder];
    if (archive) return;
    std::string error;
    archive = AssetArchive::Open(Folders::GetShipped() + "/" + playset.Folder + "-resources.zip", error);
    if (!archive) throw std::runtime_error(error);
    AssetLibrary::Get().AddArchive(archive);
  }

  void OpenDeveloperContent() {
    // exchange sets the flag and answers its old value, so a second call in the same world adds
    // nothing.
    if (std::exchange(m_HasDeveloperContent, true)) return;
    if (std::string error = AssetLibrary::Get().AddDeveloperContent(); !error.empty())
      throw std::runtime_error(error);
  }

 private:
  std::map<std::string, AssetLibrary::Archive> m_Archives;
  bool m_HasDeveloperContent = false;
};

}  // namespace

SceneObject& BuildTree(std::string_view text, SceneObject* parent) {
  Content::ContentFolder& folder = GetFolderFor(text);
  std::string name = "scene text";
  for (const Content::Playset& playset : folder.GetPlaysets()) {
    // "pictures/glimmet/frog.svg" contains "/glimmet/" and so opens the playset with the folder
    // glimmet.
    if (text.find("/" + playset.Folder + "/") == std::string_view::npos) continue;
    World::Current().GetSystem<OpenBundles>().Open(playset);
    // As one of the playset's files it may use the playset's names of layers.
    name = "content/scenes/" + playset.Folder + "/scene text";
  }
  if (text.find("/demo/") != std::string_view::npos)
    World::Current().GetSystem<OpenBundles>().OpenDeveloperContent();

  const Content::ContentFile file{
      Content::FileKind::Scene, name, {}, {}, "Top", Content::ParseYaml(std::string(text), name)};
  const Json document = Content::TreeBuilder(folder, file).BuildTree();
  SceneReader reader(document);
  reader.MakeObjects();
  // The tree is owned here until AttachNew takes it, so the throw below destroys it before it
  // joins a scene.
  std::unique_ptr<SceneObject> top = reader.TakeRoot();
  reader.ReadFields();
  std::string problems;
  for (const std::string& problem : reader.GetProblems()) problems += problem + "\n";
  if (!problems.empty()) throw std::invalid_argument(problems);
  return SceneObject::AttachNew(std::move(top), parent);
}

SceneFixture::SceneFixture() { Folders::SetPersistent(folder.GetPath()); }
// The members still exist here, so what is logged while the world is destroyed comes too late for
// this check.
SceneFixture::~SceneFixture() { EXPECT_THAT(log.Take(), testing::IsEmpty()) << "This was logged."; }

SceneObject& SceneFixture::Build(std::string_view text, SceneObject* parent) {
  SceneObject& top = BuildTree(text, parent);
  if (!parent) m_Top = &top;
  return top;
}

SceneObject& SceneFixture::At(std::string_view path) const {
  if (SceneObject* object = path.empty() ? &*m_Top : m_Top->FindChild(path)) return *object;
  throw std::invalid_argument("There is no object \"" + std::string(path) + "\".");
}

void SceneFixture::RunFrames(int count) {
  for (; count > 0; --count) world.RunFrame(FrameTime);
}

// Rounded, since 0.7f is slightly less than 0.7: it gives 41.9999993 frames, which a plain cast
// would make 41 and not 42.
void SceneFixture::Wait(float seconds) { RunFrames(static_cast<int>(std::lround(seconds / FrameTime))); }

void SceneFixture::RunUntil(const std::function<bool()>& condition) {
  // The condition is asked before the first frame, so none runs when it already holds.
  for (int frame = 0; !condition(); ++frame) {
    if (frame * FrameTime > 60) throw std::runtime_error("What the test waits for never comes.");
    RunFrames();
  }
}

}  // namespace Engine::Testing
