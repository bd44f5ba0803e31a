/*
 * Runs whole navigations of ProjectNavigator between the hub, playsets and the error scene, with
 * scene files and bundles that the fixture makes up. Start lays out the maps, the bundles and the
 * project, loads the hub, makes two playsets, attaches listeners and then calls Init. A test
 * starts a navigation, and Finish runs frames until the navigator is ready again. Events and the
 * playset's own hooks write into one list through Note, so their order across both can be
 * compared. Faults come from bundleErrors, the reachability set on Network and scene files that
 * are left out.
 */
#include "project/ProjectNavigator.h"

#include "content/bundles/adaptors/AssetBundleAdaptorError.h"
#include "content/bundles/adaptors/LowDiskSpaceAssetBundleAdaptor.h"
#include "engine/assets/AssetStore.h"
#include "engine/device/Network.h"
#include "engine/frame/Clock.h"
#include "layout/Scale.h"
#include "mesh/frames/MeshLoader.h"
#include "project/NavigateToErrorSceneController.h"
#include "project/ProjectInfo.h"
#include "tests/content/TestAdaptor.h"
#include "tests/engine/SetFields.h"
#include "tests/navigation/NavigationFixture.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using namespace KippoApp::Project;
using namespace KippoCore::AssetBundles;
using KippoApp::LoadingSpinner;
using KippoApp::Content::ContentInfo;
using KippoNavigation::SceneNavigator;
using KippoNavigation::Testing::TestController;
using KippoTouch::TouchDispatcher;
using testing::ElementsAre;

namespace ProjectNavigatorTests {

// What happened on the navigations, in order.
PerWorld<std::vector<std::string>> s_Events{{}};
// Marks each event that happens while touches are off, as in "will activate (no touches)", so the
// lists also show when touches were blocked and given back.
void Note(const std::string& event) {
  s_Events->push_back(event + (TouchDispatcher::GetInstance()->IsEnabled() ? "" : " (no touches)"));
}

class Park final : public ContentInfo {
 public:
  // Notes itself before it throws, so the list shows that the hook ran. The rotations it clears
  // are what an error has to give back.
  void OnProjectNavigatorWillActivateContent() override {
    Note("will activate");
    Screen::SetAllowedRotations({});
    throw std::runtime_error("a playset's fault must not stop the navigation");
  }
  void OnProjectNavigatorDidActivateContent() override { Note("did activate"); }
  void OnProjectNavigatorWillDeactivateContent() override { Note("will deactivate"); }
  void OnProjectNavigatorDidDeactivateContent() override { Note("did deactivate"); }
};
class Town final : public ContentInfo {};

// Scene files have their own top objects, which are named like the scene. The bundles only pretend.
struct ProjectNavigatorTest : ContentFixture {
  // A scene's name is also that of its file, its top object and, for playsets, the ContentInfo
  // made for it.
  const std::map<std::string, std::string> scenes = {
      {"Hub", Guid('1')},   {"To", Guid('2')},   {"Back", Guid('3')},
      {"Error", Guid('4')}, {"Park", Guid('5')}, {"Town", Guid('6')},
  };
  // By the name of the bundle.
  std::map<std::string, std::string> bundleErrors;
  // Pasted into the project's JSON behind its last field, so it must begin with a comma and be set
  // before Start.
  std::string projectFields;
  AssetHandle<ContentInfo> park, town;

  // Another component type in place of the controller makes a scene that loads but has none to
  // take part in a navigation.
  void AddSceneFile(const std::string& name,
                    const std::string& controller = "KippoNavigation.Testing.TestController") {
    std::string path = GetPath(name);
    builtIn->AddFile(name, R"({"Sources": [")" + path + R"("], "Root": {"Name": ")" + name +
                               R"(", "Components": [{"Type": ")" + controller + R"("}]}})");
    builtIn->AddScene({scenes.at(name), path, name, {}});
  }
  static std::string GetPath(const std::string& name) { return "content/scenes/" + name + "/main.yaml"; }

  // Without the scene files that are named.
  void Start(const std::set<std::string>& missing = {}) {
    // A missing scene still stands in the map: its guid leads to a path, but no file is behind it.
    std::string map;
    for (const auto& [name, guid] : scenes) {
      map += (map.empty() ? "" : ",") + Format(R"({"Guid": "{0}", "AssetPath": "{1}"})", guid, GetPath(name));
      if (!missing.contains(name)) AddSceneFile(name);
    }
    Add(*builtIn, "KippoCore.Scenes.SceneMap", Guid('a'), "scenes", "SceneMap",
        R"({"Values": [)" + map + "]}");
    // Names the class as text, so it must follow the namespace and the name of Park.
    Add(*builtIn, "KippoCore.Submodules.SubmoduleMap", Guid('b'), "modules", "SubmoduleMap",
        R"({"Elements": [{"SubmodulePath": "content/scenes/Park",
                          "SubmoduleType": "ProjectNavigatorTests.Park"}]})");
    // One pair of bundles for each adaptor type from 1 to 3. Playsets of types 2 and 3 are checked
    // against the network first, those of type 1 are not.
    AddText("AssetBundleMap", R"({"assetBundles": [
        {"name": "shipped", "adaptorType": 1}, {"name": "shipped-scenes", "adaptorType": 1},
        {"name": "fetched", "adaptorType": 2}, {"name": "fetched-scenes", "adaptorType": 2},
        {"name": "hosted", "adaptorType": 3}, {"name": "hosted-scenes", "adaptorType": 3}]})");
    // The fault is looked up when an adaptor is made, so a test may change bundleErrors between
    // navigations. A bundle that is not listed gets an empty error, which means that it loads.
    AssetBundleReference::SetCreateAdaptor(
        [this](const std::string& name) { return std::make_shared<TestAdaptor>(name, bundleErrors[name]); });
    Add(*builtIn, "KippoApp.Project.ProjectInfo", Guid('c'), "project", "ProjectInfo",
        Format(R"({"MainScene": "{0}", "NavigateToContentScene": "{1}", "NavigateToProjectScene": "{2}",
                   "NavigateToErrorScene": "{3}")",
               scenes.at("Hub"), scenes.at("To"), scenes.at("Back"), scenes.at("Error")) +
            projectFields + "}");
    std::shared_ptr<SceneLoad> load = Scenes::LoadAsync("scenes/Hub/main");
    RunUntil([&] { return load->IsDone(); });
    park = &Make<Park>("shipped", "Park");
    town = &Make<Town>("shipped", "Town");
    Listen();
    ProjectNavigator::Init();
  }
  template <class T>
  ContentInfo& Make(const std::string& bundle, const std::string& scene) {
    T& content = AssetStore::Get().Create<T>(scene);
    Json fields = Json::MakeObject();
    fields.AddMember("ResourceAssetBundleName", bundle);
    // An empty bundle leaves both names empty; "shipped" gives "shipped" and "shipped-scenes".
    fields.AddMember("SceneAssetBundleName", bundle.empty() ? "" : bundle + "-scenes");
    fields.AddMember("MainScene", scenes.at(scene));
    Testing::SetFields(content, fields);
    return content;
  }
  static bool IsShown(const std::string& name) { return FindSceneObject(name); }
  // Counts switched-off scenes as well, so it tells a scene that is hidden from one that is
  // unloaded.
  static bool IsThere(const std::string& name) {
    return std::ranges::any_of(FindComponents<TestController>(true),
                               [&](TestController* controller) { return controller->GetName() == name; });
  }

  static ProjectNavigator& Project() { return *ProjectNavigator::GetInstance(); }
  // Waits for the end of a navigation, good or bad, and makes sure that it left touches on.
  void Finish() {
    RunUntil([] { return Project().IsReady(); });
    EXPECT_TRUE(TouchDispatcher::GetInstance()->IsEnabled());
  }
  static std::vector<std::string> TakeEvents() { return std::exchange(s_Events.Get(), {}); }
  // A refusal has to throw a logic_error with the whole message and leave the state as it was.
  static void ExpectRefused(const std::function<void()>& navigation, const std::string& message) {
    ProjectNavigatorState state = Project().GetState();
    try {
      navigation();
      ADD_FAILURE() << "It was not refused.";
    } catch (const std::logic_error& error) {
      EXPECT_EQ(error.what(), message);
    }
    EXPECT_EQ(Project().GetState(), state);
  }

 private:
  void Listen() {
    ProjectNavigator& project = Project();
    auto add = [](ProjectNavigator::ContentEvent& event, const std::string& name) {
      // The name is copied into the listener, which outlives the argument. A null playset is
      // written as a dash.
      event.Add([name](ContentInfo* content) { Note(name + " " + (content ? content->GetName() : "-")); });
    };
    add(project.WillNavigateToContent, "will go to");
    add(project.DidNavigateToContent, "went to");
    add(project.WillExitFromContent, "will exit from");
    add(project.DidExitFromContent, "exited from");
    add(project.WillNavigateToProject, "will go home from");
    add(project.DidNavigateToProject, "went home from");
    add(project.NavigateToContentWillLoadAssetBundles, "will fetch");
    add(project.NavigateToContentWillLoadMainScene, "will load");
    // Result events leave out the playset's name; a failed one adds "nothing", as in "loaded
    // nothing".
    auto addResult = [](ProjectNavigator::ContentResultEvent& event, const std::string& name) {
      event.Add([name](ContentInfo*, bool isGood) { Note(name + (isGood ? "" : " nothing")); });
    };
    addResult(project.NavigateToContentDidLoadAssetBundles, "fetched");
    addResult(project.NavigateToContentDidLoadMainScene, "loaded");
    using Text = const std::string&;
    // Joined with bars, so an empty part stays visible: "OdrErrorNoWiFi||" has no adaptor.
    project.DidNavigateToError.Add([](ContentInfo*, Text error, Text adaptor, Text message) {
      Note(error + "|" + adaptor + "|" + message);
    });
  }
};

TEST_F(ProjectNavigatorTest, LeavingAPlaysetCancelsTheLoadsOfItsMeshes) {
  Start();
  Project().TryNavigateToContent(park.Get(), false);
  Finish();
  KippoEngine::MeshLoader::Operation load;
  // Started from inside the exit event, so the load is still open when the playset is taken down.
  Project().WillExitFromContent.Add(
      [&](ContentInfo*) { load = KippoEngine::MeshLoader::GetInstance()->Load(Guid('9')); });
  Project().NavigateToProject();
  Finish();
  EXPECT_EQ(load->State, KippoEngine::MeshLoadOperationState::Cancelled);
}

TEST_F(ProjectNavigatorTest, LeadsIntoAPlaysetAndBack) {
  Start();
  Time::SetFixedStep(0.02f);
  EXPECT_TRUE(Project().TryNavigateToContent(park.Get(), false));
  EXPECT_EQ(Project().GetState(), ProjectNavigatorState::NavigateToContent);
  EXPECT_FALSE(Project().TryNavigateToContent(park.Get(), false)) << "it is on its way";
  Finish();
  EXPECT_TRUE(IsShown("Park"));
  EXPECT_EQ(Project().GetContentInfo(), park.Get());
  // The list goes on after "will activate", so the hook's throw was swallowed. Touches come back
  // before "loaded".
  EXPECT_THAT(TakeEvents(),
              ElementsAre("will go to Park (no touches)", "will activate (no touches)",
                          "will fetch Park (no touches)", "fetched (no touches)", "did activate (no touches)",
                          "will load Park (no touches)", "loaded", "went to Park"));

  Project().NavigateToProject();
  Finish();
  EXPECT_TRUE(IsShown("Hub"));
  EXPECT_FALSE(IsThere("Park"));
  EXPECT_EQ(Project().GetContentInfo(), nullptr);
  EXPECT_EQ(Project().GetResourceAssetBundle(), nullptr);
  EXPECT_EQ(AssetBundleReference::FindReference("shipped"), nullptr) << "somebody still holds the bundle";
  EXPECT_THAT(TakeEvents(),
              ElementsAre("will go home from Park (no touches)", "will exit from Park (no touches)",
                          "will deactivate (no touches)", "did deactivate (no touches)",
                          "exited from Park (no touches)", "went home from Park"));
  // A second time everything is as it was the first time.
  Project().NavigateToContent(park.Get(), true);
  Finish();
  EXPECT_TRUE(IsShown("Park"));
}

TEST_F(ProjectNavigatorTest, RefusesNavigationsThatAreNotAllowed) {
  Start();
  // The second argument allows going straight from one playset to another. It helps neither a null
  // playset nor, below, the one that is already open.
  EXPECT_FALSE(Project().CanNavigateToContent(nullptr, true));
  EXPECT_TRUE(Project().CanNavigateToContent(park.Get(), false));
  EXPECT_FALSE(Project().TryNavigateToProject());
  ExpectRefused([] { Project().NavigateToProject(); },
                "Cannot navigate to project. Is Ready? True | Current State: Project | Content Info: ");
  Project().NavigateToContent(park.Get(), false);
  ExpectRefused(
      [&] { Project().NavigateToContent(town.Get(), true); },
      "Cannot navigate to content. Is Ready? False | Current State: NavigateToContent | Content Info: "
      "Town");
  Finish();
  EXPECT_FALSE(Project().CanNavigateToContent(town.Get(), false)) << "nobody allowed it";
  EXPECT_FALSE(Project().CanNavigateToContent(park.Get(), true)) << "the child is there";
  EXPECT_TRUE(Project().CanNavigateToContent(town.Get(), true));
}

TEST_F(ProjectNavigatorTest, GoesOnFromTheEndOfANavigation) {
  Start();
  Project().DidNavigateToContent.Add([this](ContentInfo* content) {
    // Without the check, arriving in the town would start yet another navigation.
    if (content == park.Get()) Project().NavigateToContent(town.Get(), true);
  });
  Project().NavigateToContent(park.Get(), false);
  RunUntil([] { return IsShown("Town"); });
  Finish();
  EXPECT_EQ(Project().GetState(), ProjectNavigatorState::Content);
  EXPECT_EQ(Project().GetContentInfo(), town.Get());
  EXPECT_FALSE(IsThere("Park"));
}

TEST_F(ProjectNavigatorTest, SaysWhyAPlaysetDoesNotOpen) {
  struct Case {
    std::string Bundle, Problem;
    NetworkReachability Network;
    bool IsWiFiOnly;
    std::string Expected;
  };
  const std::string lowSpace = LowDiskSpaceAssetBundleAdaptor::LowDiskSpaceError,
                    offline = AssetBundleAdaptorError::NoInternet;
  constexpr auto Wifi = NetworkReachability::Wifi, Carrier = NetworkReachability::Carrier,
                 None = NetworkReachability::None;
  // The network is judged before the bundles: "hosted" without space reports NoInternet or NoWiFi
  // while the network will not do, and LowDiskSpace only once it may be used. Bundles that ship
  // are tried even without a network. The text after the last bar is compared only as far as it is
  // given.
  const Case cases[] = {
      {"shipped", "It is broken.", None, true, "OdrErrorUnknown|StreamingAssets|It is broken."},
      {"shipped", offline, Wifi, true, "OdrErrorNoInternet|StreamingAssets|"},
      {"shipped-scenes", lowSpace, None, true, "LowDiskSpace|StreamingAssets|"},
      {"hosted-scenes", lowSpace, Wifi, true, "LowDiskSpace|HostedAssetBundle|"},
      {"hosted", lowSpace, None, false, "OdrErrorNoInternet|HostedAssetBundle|"},
      {"hosted", lowSpace, Carrier, true, "OdrErrorNoWiFi|HostedAssetBundle|"},
      {"hosted", lowSpace, Carrier, false, "LowDiskSpace|HostedAssetBundle|"},
      {"fetched", "", Wifi, true, "went to Park"},
      {"fetched", "", Carrier, true, "OdrErrorNoWiFi||Internet is not reachable."},
  };
  Start();
  // Park clears the rotations on its way in, and the navigator has to restore them when the way
  // ends in an error. The loop also sets them back itself, so that each case starts alike.
  const AllowedRotations rotations = Screen::GetAllowedRotations();
  for (const Case& c : cases) {
    SCOPED_TRACE(c.Expected);
    // Replaces the whole map, so the fault of the case before is gone.
    bundleErrors = {{c.Bundle, c.Problem}};
    Network::SetReachability(c.Network);
    Project().SetDownloadViaWiFiOnly(c.IsWiFiOnly);
    // A fault may sit in either bundle, but the playset is made from the base name:
    // "hosted-scenes" is cut to "hosted". Without a dash find gives npos and the whole name stays.
    AssetHandle<ContentInfo> content = &Make<Park>(c.Bundle.substr(0, c.Bundle.find('-')), "Park");
    Project().NavigateToContent(content.Get(), false);
    Finish();
    EXPECT_THAT(TakeEvents().back(), testing::StartsWith(c.Expected));
    if (Project().GetState() == ProjectNavigatorState::Error) {
      EXPECT_TRUE(IsShown("Error"));
      EXPECT_EQ(Screen::GetAllowedRotations(), rotations);
    }
    Project().NavigateToProject();
    Finish();
    EXPECT_TRUE(IsShown("Hub"));
    Screen::SetAllowedRotations(rotations);
  }
}

TEST_F(ProjectNavigatorTest, SaysSoWhenThereIsNothingToShow) {
  // The park's scene is missing, the town's has no controller, and the last playset has no bundles.
  Start({"Park", "Town"});
  AddSceneFile("Town", "KippoTouch.TouchDispatcher");
  AssetHandle<ContentInfo> empty = &Make<Town>("", "Town");
  // Three causes, one outcome: the load reports nothing while touches are still off, and the error
  // is the unknown one.
  for (ContentInfo* content : {park.Get(), town.Get(), empty.Get()}) {
    Project().NavigateToContent(content, false);
    Finish();
    EXPECT_TRUE(IsShown("Error"));
    EXPECT_EQ(Project().GetError(), ProjectNavigatorError::OdrErrorUnknown);
    EXPECT_THAT(TakeEvents(), testing::Contains("loaded nothing (no touches)"));
    Project().NavigateToProject();
    Finish();
    EXPECT_TRUE(IsShown("Hub"));
  }
}

TEST_F(ProjectNavigatorTest, AnErrorEndsTheNavigationThatIsRunning) {
  Start();
  // The error comes 0 to 19 frames after the start, so it strikes the navigation at many different
  // steps, the first before any frame has run.
  for (int frames = 0; frames < 20; ++frames) {
    SCOPED_TRACE(frames);
    Project().NavigateToContent(park.Get(), false);
    for (int frame = 0; frame < frames; ++frame) world.RunFrame(1.0 / 60);
    Project().NavigateToError(ProjectNavigatorError::LowDiskSpace, "", "");
    Finish();
    // Time for a leftover of the broken-off navigation to show itself by changing the state or the
    // scene.
    for (int frame = 0; frame < 20; ++frame) world.RunFrame(1.0 / 60);
    ASSERT_EQ(Project().GetState(), ProjectNavigatorState::Error);
    EXPECT_TRUE(IsShown("Error"));
    Project().NavigateToProject();
    Finish();
    EXPECT_TRUE(IsShown("Hub"));
    EXPECT_FALSE(IsThere("Park"));
  }
}

TEST_F(ProjectNavigatorTest, UnloadsAllScenesOfThePlaysetAndNoOthers) {
  Start();
  Project().NavigateToContent(park.Get(), false);
  Finish();
  SceneNavigator& navigator = *SceneNavigator::GetInstance();
  const KippoCore::Scenes::SceneReference next(scenes.at("Town"));
  // The child has gone on to another scene, and the first one is kept.
  navigator.NavigateToScene(next, nullptr, nullptr, nullptr, false, false);
  RunUntil([&] { return navigator.IsReady(); });
  navigator.LoadScene(KippoCore::Scenes::SceneReference(scenes.at("Error")));
  RunUntil([] { return IsThere("Error"); });
  // If the park were already gone, the check after the way home would prove nothing.
  ASSERT_TRUE(IsThere("Park"));
  Project().NavigateToProject();
  Finish();
  EXPECT_FALSE(IsThere("Park"));
  EXPECT_TRUE(IsThere("Error")) << "it belongs to the app";
}

TEST_F(ProjectNavigatorTest, ShowsASpinnerWhileTheScreenIsCovered) {
  AddTemplate(*builtIn, Guid('d'), "spinner.yaml", "spinner",
              R"({"Name": "Spinner", "Active": false, "Components": [{"Type": "KippoApp.LoadingSpinner"}],
                  "Children": [{"Name": "Text", "Components": [{"Type": "Engine.Label"}]}]})");
  projectFields = R"(, "NavigateToContentLoadingSpinner": ")" + Guid('d') + '"';
  Start();
  Project().NavigateToContent(park.Get(), false);
  std::set<std::string> texts;
  // The condition is also the probe: it gathers the texts and checks that the spinner and the park
  // are not on show together.
  RunUntil([&] {
    LoadingSpinner* spinner = FindComponent<LoadingSpinner>();
    if (spinner) texts.insert(spinner->GetProgressText()->GetText());
    EXPECT_FALSE(spinner && IsShown("Park"));
    return Project().IsReady();
  });
  // Two finished steps of three are 66.67 percent, of which the text keeps the whole part. Other
  // texts may turn up in between.
  EXPECT_THAT(texts, testing::IsSupersetOf({"0%", "66%"}));
  EXPECT_TRUE(FindComponents<LoadingSpinner>(true).empty());
  // The way back has none, and the app's own is missing: it goes on without.
  Project().NavigateToProject();
  Finish();
  EXPECT_TRUE(IsShown("Hub"));
}

TEST_F(ProjectNavigatorTest, CountsAllStepsOfANavigation) {
  struct Item final : ProgressReportItem {
    float GetProgress() const override { return 0.5f; }
  };
  ProgressReport report;
  // A fresh report answers 0, and so does one after Reset.
  EXPECT_EQ(report.GetTotalProgress(), 0);
  report.Count = 3;
  report.Index = 1;
  EXPECT_FLOAT_EQ(report.GetTotalProgress(), 1 / 3.0f);
  report.Item = std::make_unique<Item>();
  // One finished step and half of the next, of three: (1 + 0.5) / 3 = 0.5.
  EXPECT_FLOAT_EQ(report.GetTotalProgress(), 0.5f);
  report.Reset();
  EXPECT_EQ(report.GetTotalProgress(), 0);
}

}  // namespace ProjectNavigatorTests

ENGINE_CLASS(ProjectNavigatorTests::Park)
ENGINE_CLASS(ProjectNavigatorTests::Town)
