/*
 * Builds a project record with one or two playsets and checks what the project says of itself.
 * Load registers both playsets and all four bundles each time; only the contents argument decides
 * which playsets the project names. It must run before GetInstance is expected to find anything,
 * as the first test shows.
 */
#include "project/ProjectInfo.h"

#include "tests/content/ContentFixture.h"

using KippoApp::Content::ContentInfo;
using KippoApp::Project::ProjectInfo;

namespace {

class Park final : public ContentInfo {};
class Farm final : public ContentInfo {};

struct ProjectInfoTest : ContentFixture {
  // A project of the given playsets, with the bundles of both.
  ProjectInfo* Load(const std::string& contents) {
    Add(*builtIn, Engine::ClassInfo::Of<Park>().GetFullName(), Guid('a'), "park", "",
        R"({"ResourceAssetBundleName": "park", "SceneAssetBundleName": "park-scenes"})");
    Add(*builtIn, Engine::ClassInfo::Of<Farm>().GetFullName(), Guid('b'), "farm", "",
        R"({"ResourceAssetBundleName": "farm", "SceneAssetBundleName": "farm-scenes"})");
    // Type 1 bundles count as local. Only farm-scenes has another type, so a project with the farm
    // is no longer all local.
    AddText("AssetBundleMap", R"({"assetBundles": [
        {"name": "park", "hash": "", "crc": 0, "path": "", "adaptorType": 1},
        {"name": "park-scenes", "hash": "", "crc": 0, "path": "", "adaptorType": 1},
        {"name": "farm", "hash": "", "crc": 0, "path": "", "adaptorType": 1},
        {"name": "farm-scenes", "hash": "", "crc": 0, "path": "", "adaptorType": 3}]})");
    Add(*builtIn, "KippoApp.Project.ProjectInfo", Guid('1'), "project", "ProjectInfo",
        R"({"ContentInfo": [)" + contents + "]}");
    return ProjectInfo::GetInstance();
  }
  // The quotes belong to the value, so that the guids can be joined with a comma into a JSON
  // array.
  const std::string park = '"' + Guid('a') + '"', farm = '"' + Guid('b') + '"';
};

TEST_F(ProjectInfoTest, IsNullWhenItIsMissing) { EXPECT_EQ(ProjectInfo::GetInstance(), nullptr); }

TEST_F(ProjectInfoTest, StandsAloneWithOnePlayset) {
  ProjectInfo* project = Load(park);
  ASSERT_TRUE(project);
  EXPECT_TRUE(project->IsStandaloneProject());
  EXPECT_TRUE(project->IsOnlyUsingLocalResources());
  // The farm's record exists, but this project does not name it.
  EXPECT_EQ(project->GetContentInfo<Farm>(), nullptr);
}

TEST_F(ProjectInfoTest, FindsPlaysetsByTheirClass) {
  ProjectInfo* project = Load(park + "," + farm);
  ASSERT_TRUE(project);
  EXPECT_TRUE(project->IsCompositeProject());
  EXPECT_FALSE(project->IsOnlyUsingLocalResources()) << "the farm's scenes are downloaded";
  // Counted from 0 in the order of the list.
  EXPECT_EQ(project->IndexOf(Engine::ClassInfo::Of<Farm>()), 1);
  ASSERT_TRUE(project->GetContentInfo<Farm>());
  EXPECT_EQ(project->GetContentInfo<Farm>()->GetSceneAssetBundleName(), "farm-scenes");
}

}  // namespace

ENGINE_CLASS(Park)
ENGINE_CLASS(Farm)
