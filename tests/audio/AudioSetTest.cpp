/*
 * Checks how a set finds sounds by object name and how its elements and collections play them. An
 * element holds up to a maximum number of players, its channels, and reuses them in a fixed order;
 * it takes its settings from its own fields or from a template source. A collection stands for
 * several elements on one object and picks one by its mode. The fixture fills in private settings
 * from JSON, and gives the clips of a collection different lengths so that a test can tell which
 * one was picked.
 */
#include "audio/AudioSet.h"

#include <set>

#include "engine/assets/Template.h"
#include "engine/core/Fields.h"
#include "tests/audio/AudioFixture.h"
#include "tests/engine/SetFields.h"

using namespace Engine;
using namespace KippoAudio;
using testing::ElementsAre;

namespace {

using Engine::Testing::SetFields;

struct AudioSetTest : KippoAudio::Testing::AudioFixture {
  SceneObject& root = SceneObject::Create("Sounds");
  AudioSet& set = root.AddComponent<AudioSet>();

  AudioSetElement& AddElement(std::string name, AudioClip& clip, std::string_view fields = "{}") {
    return AddElement(SceneObject::Create(std::move(name), &root), clip, fields);
  }
  static AudioSetElement& AddElement(SceneObject& object, AudioClip& clip, std::string_view fields = "{}") {
    AudioSetElement& element = object.AddComponent<AudioSetElement>();
    element.SetPlaybackClip(&clip);
    SetFields(element, Json::Parse(fields));
    return element;
  }
  // An object with three elements that a collection picks from; it is still inactive.
  AudioSetElementCollection& AddCollection(std::string_view mode) {
    SceneObject& object = SceneObject::Create("Laugh", &root);
    // Switched off before anything is added, so that the collection is first enabled when all its
    // elements are there.
    object.SetActive(false);
    auto& collection = object.AddComponent<AudioSetElementCollection>();
    SetFields(collection, Json::Parse(mode));
    for (int i = 0; i < 3; ++i) AddElement(object, MakeClip(100 + i));
    return collection;
  }
  // The number of the element whose clip the player plays.
  int NumberOf(const AudioPlayerRef& player) {
    // Undoes the sum in MakeClip: element 2 has a clip of 102 frames, and 102 - 100 gives 2. This
    // is exact where Rate is a multiple of 60.
    return static_cast<int>(player->GetSource().GetClip()->GetFrameCount()) * 60 / SoundDevice::Rate - 100;
  }
};

TEST_F(AudioSetTest, AnElementTakesAStoppedChannelThenANewOneThenTheOldest) {
  AudioSetElement& element = AddElement("Pop", longClip, R"({"MaxChannels": 2})");
  AudioPlayerRef first = element.Play();
  first->Stop();
  EXPECT_EQ(element.Play(), first);
  AudioPlayerRef second = element.Play();
  EXPECT_FALSE(second == first);
  // Both channels are busy and two is the limit, so the one that began first is started over.
  EXPECT_EQ(element.Play(), first);
  // Both channels exist, and the one that began last has stopped: the other plays on.
  first->Stop();
  EXPECT_EQ(element.Play(), first);
  EXPECT_TRUE(second->IsPlaying());
  // Ordered by their last start, the latest at the end.
  EXPECT_THAT(element.GetAudioPlayers(), ElementsAre(second.Get(), first.Get()));

  // One that is gone takes no channel.
  Destroy(&second->GetSceneObject());
  RunFrames(1);
  AudioPlayerRef third = element.Play();
  // The destroyed player has freed its channel, so a new one is made and the first need not be cut
  // off.
  EXPECT_FALSE(third == first);
  EXPECT_TRUE(first->IsPlaying());
  EXPECT_EQ(third->GetSceneObject().GetParent(), &element.GetSceneObject());

  // A maximum of 0 still leaves one channel.
  AudioSetElement& single = AddElement("Tap", shortClip, R"({"MaxChannels": 0})");
  AudioPlayerRef tap = single.Play();
  EXPECT_EQ(single.Play(), tap);
  RunFrames(5);
  EXPECT_FALSE(single.IsPlaying());
  // A player that has ended stays with its element and is not pooled, so it is the same one again.
  EXPECT_EQ(single.Play(), tap);
}

TEST_F(AudioSetTest, ATemplateSourceGivesWhatTheElementAsksFor) {
  Template& asset = AssetStore::Get().Create<Template>("Bell");
  auto object = std::make_unique<SceneObject>();
  AudioSource& source = object->AddComponent<AudioSource>();
  source.SetClip(&shortClip);
  source.SetLoop(true);
  source.SetVolume(0.25f);
  source.SetPitch(2);
  asset.SetRoot(std::move(object));

  struct Case {
    const char* Fields;
    AudioClip* Clip;
    bool IsLoop;
    float Volume;
  };
  // Clip, loop and volume come from the template only if the type is AudioSource and the matching
  // switch is on. The second case has switches but not the type, so they have no effect. The pitch
  // is taken in every case.
  const Case cases[] = {
      {R"({"AudioSource": "Bell", "Volume": 0.5})", &longClip, false, 0.5f},
      {R"({"AudioSource": "Bell", "Volume": 0.5, "UseSourceClip": true, "UseSourceVolume": true})", &longClip,
       false, 0.5f},
      {R"({"Type": "AudioSource", "AudioSource": "Bell", "UseSourceClip": true, "UseSourceLoop": true,
           "UseSourceVolume": true, "Volume": 0.5})",
       &shortClip, true, 0.25f},
      {R"({"Type": "AudioSource", "AudioSource": "Bell", "Volume": 0.5})", &longClip, false, 0.5f},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.Fields);
    AudioSetElement& element = AddElement("Ring", longClip);
    SetFields(element, Json::Parse(c.Fields), &asset);
    AudioPlayerRef player = element.Play();
    AudioSource& played = player->GetSource();
    EXPECT_EQ(played.GetClip(), c.Clip);
    EXPECT_EQ(played.IsLoop(), c.IsLoop);
    EXPECT_EQ(played.GetVolume(), c.Volume);
    EXPECT_EQ(played.GetPitch(), 2);
    player->Stop();
    // However it starts, it is as loud in the end.
    EXPECT_EQ(element.FadeIn(0.05f), player);
    EXPECT_EQ(player->GetVolume(), 0);
    RunFrames(5);
    EXPECT_FLOAT_EQ(player->GetVolume(), c.Volume);
  }

  // Without a template there is nothing to take.
  AudioSetElement& empty = AddElement("Ring", longClip, R"({"Type": "AudioSource", "UseSourceClip": true})");
  EXPECT_FALSE(empty.Play());
}

TEST_F(AudioSetTest, AllThatPlaysFadesOutAndStops) {
  AudioSetElement& element = AddElement("Wind", longClip, R"({"MaxChannels": 3, "Loop": true})");
  AudioPlayerRef first = element.Play(), second = element.Play(), stopped = element.Play();
  stopped->Stop();
  first->SetVolume(0.1f);
  set.FadeOut("Wind", 0.05f);
  RunFrames(2);
  EXPECT_LT(first->GetVolume(), 0.1f) << "each from its own volume";
  EXPECT_TRUE(set.IsPlaying("Wind"));
  EXPECT_LT(second->GetVolume(), 1);
  // A channel that has stopped is left out of the fade and keeps its volume.
  EXPECT_EQ(stopped->GetVolume(), 1);
  // Who plays again in between is heard again.
  first->SetVolume(1);
  // Playing again takes this channel out of the fade, so it is not stopped at its end as the
  // second one is.
  first->Play();
  RunFrames(5);
  EXPECT_TRUE(first->IsPlaying());
  EXPECT_FALSE(second->IsPlaying());
  set.Stop("Wind");
  EXPECT_FALSE(set.IsPlaying("Wind"));
}

TEST_F(AudioSetTest, ASetKnowsItsSoundsByTheNamesOfTheirObjects) {
  AudioSetElement& pop = AddElement("Pop", longClip);
  SceneObject& group = SceneObject::Create("Group", &root);
  AudioSetElement& deep = AddElement(SceneObject::Create("Deep", &group), longClip);
  AddElement("Pop", longClip);
  AudioSetElement& tap = AddElement("Tap", longClip);
  tap.GetSceneObject().SetActive(false);

  // Two objects are called Pop, and the earlier one wins.
  EXPECT_EQ(set.ElementByName("Pop"), &pop);
  EXPECT_EQ(set.Play("Deep")->GetSceneObject().GetParent(), &deep.GetSceneObject());
  EXPECT_TRUE(set.IsPlaying("Deep"));
  // Too late: the set has already gathered its sounds while this one was inactive, so the name
  // stays unknown.
  tap.GetSceneObject().SetActive(true);
  for (const char* name : {"Tap", "Group", "Unknown"}) {
    SCOPED_TRACE(name);
    EXPECT_FALSE(set.Play(name));
    EXPECT_FALSE(set.FadeIn(name, 1));
    set.FadeOut(name, 1);
    set.Stop(name);
    EXPECT_FALSE(set.IsPlaying(name));
  }
  Destroy(&pop.GetSceneObject());
  RunFrames(1);
  // The other Pop does not step in for the one that was destroyed.
  EXPECT_FALSE(set.Play("Pop"));
}

TEST_F(AudioSetTest, ACollectionPicksByItsMode) {
  AudioSetElementCollection& cycle = AddCollection(R"({"Mode": "Cycle"})");
  cycle.GetSceneObject().SetActive(true);
  int start = cycle.GetElementIndex();
  // Each Play first moves on and then plays, so the sound at the start index comes third.
  for (int i = 1; i < 6; ++i) EXPECT_EQ(NumberOf(set.Play("Laugh")), (start + i) % 3);
  cycle.Stop();
  EXPECT_FALSE(cycle.IsPlaying());

  AudioSetElementCollection& onEnable = AddCollection(R"({"Mode": "RandomOnEnable"})");
  // Shares its name with the two before, so these are played directly and not through the set.
  AudioSetElementCollection& onPlay = AddCollection(R"({"Mode": "RandomOnPlay"})");
  onPlay.GetSceneObject().SetActive(true);
  std::set<int> enabled, played;
  // With even, independent picks, the chance that 50 rounds miss one of three is about five in a
  // billion.
  for (int i = 0; i < 50; ++i) {
    onEnable.GetSceneObject().SetActive(true);
    int number = NumberOf(onEnable.Play());
    // The choice is made when the object is enabled, so it holds for each start until it is
    // switched off.
    EXPECT_EQ(NumberOf(onEnable.FadeIn(1)), number);
    onEnable.GetSceneObject().SetActive(false);
    enabled.insert(number);
    played.insert(NumberOf(onPlay.Play()));
  }
  EXPECT_THAT(enabled, ElementsAre(0, 1, 2));
  EXPECT_THAT(played, ElementsAre(0, 1, 2));

  // The root has no elements of its own, so there is nothing to pick from.
  EXPECT_FALSE(root.AddComponent<AudioSetElementCollection>().Play());
}

TEST_F(AudioSetTest, SeveralElementsOnOneObjectGetACollection) {
  SceneObject& object = SceneObject::Create("Laugh", &root);
  object.SetActive(false);
  AddElement(object, longClip);
  AddElement(object, longClip);
  // Enabling the object is what brings the collection, and two elements must not bring two of
  // them.
  object.SetActive(true);
  ASSERT_EQ(object.GetComponents<AudioSetElementCollection>().size(), 1u);
  set.Play("Laugh");
  set.Play("Laugh");
  EXPECT_EQ(object.GetChildCount(), 2u);
  AddElement("Single", longClip);
  EXPECT_FALSE(set.CollectionByName("Single"));
}

}  // namespace
