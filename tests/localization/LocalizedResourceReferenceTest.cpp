/*
 * Loads assets through references that hold one resource identifier per language, and checks which
 * language is chosen and what a failure looks like. A request made for a locale walks through its
 * preferred languages until one has a resource, while a request for a single language gets that
 * one or an error. Typed references for templates, meshes and sounds also turn away assets of
 * another kind. The resources are made up by the fixture and live in memory.
 */
#include "engine/assets/TextAsset.h"
#include "localization/LocalizedStringDefinition.h"
#include "localization/references/LocalizedAudioClipReference.h"
#include "localization/references/LocalizedMeshReference.h"
#include "localization/references/LocalizedResourceReference.h"
#include "localization/references/LocalizedTemplateReference.h"
#include "tests/localization/LocalizationFixture.h"

using namespace Engine;
using namespace KippoLocalization;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct LocalizedResourceReferenceTest : LocalizationFixture {
  // Resources must be added here and not in a test's body, because SetUp writes the resource map
  // from them once all constructors have run.
  LocalizedResourceReferenceTest() {
    AddResource('1', "notes/en", "hello");
    AddResource('2', "notes/fr", "bonjour");
    AddTemplate(*builtIn, Guid('3'), "doll.yaml", "dolls/doll", R"({"Name": "Doll"})");
    AddToMap('3', "dolls/doll");
    Add(*builtIn, "Engine.AudioClip", Guid('4'), "hello.yaml", "voices/fr", "{}");
    AddToMap('4', "voices/fr");
  }
  // An asset that is not a text gives an empty result, so a wrong kind shows up as a failed
  // comparison and not as a crash.
  static std::string GetText(const LocalizedResourceReference::Request& request) {
    TextAsset* text = Cast<TextAsset>(request->GetAsset());
    return text ? text->GetText() : "";
  }
};

TEST_F(LocalizedResourceReferenceTest, StandsForTheFirstPreferredLanguageThatHasAResource) {
  // German is listed but has no resource. For the locale "de" the search goes on to English, which
  // ends every list of preferred languages, and finds '1'.
  auto& notes = MakeReference<LocalizedResourceReference>("notes", {{"en", '1'}, {"fr", '2'}, {"de", '-'}});
  Locale::SetCurrent(Locale("de"));
  EXPECT_EQ(notes.GetGuid(), Guid('1'));
  EXPECT_EQ(notes.GetResourcePath(), "notes/en");
  EXPECT_EQ(GetText(notes.Load()), "hello");
  EXPECT_EQ(GetText(notes.Load("fr")), "bonjour");
  EXPECT_EQ(GetText(notes.Load(Locale("fr-CA"))), "bonjour");

  Locale::SetCurrent(Locale("fr"));
  // Unlike Load, this is not finished on return; the world has to run before the asset can be
  // read.
  auto request = notes.LoadAsync();
  EXPECT_FALSE(request->IsDone());
  RunUntil([&] { return request->IsDone(); });
  EXPECT_EQ(GetText(request), "bonjour");
  EXPECT_EQ(request->GetError(), "");

  // A single language does not fall back.
  auto missing = notes.Load(Language("de"));
  EXPECT_TRUE(missing->IsDone());
  EXPECT_EQ(missing->GetAsset(), nullptr);
  EXPECT_NE(missing->GetError(), "");
  // A missing language is told by the request's own error and is not reported as a problem.
  EXPECT_THAT(problems, IsEmpty());
}

TEST_F(LocalizedResourceReferenceTest, ResourcesWithoutALanguageAndRepeatedLanguagesDoNoHarm) {
  auto& notes = LoadReference<LocalizedResourceReference>(
      "notes", R"({"Identifiers": ["en", "en"], "Guids": [")" + Guid('1') + R"(", ")" + Guid('2') +
                   R"(", ")" + Guid('3') + R"("]})");
  // Identifiers and guids are matched by position, and the later of two equal languages wins, so
  // "en" means '2'. The third guid has no language but stays in the list.
  EXPECT_EQ(notes.GetInfo("en").Guid, Guid('2'));
  EXPECT_EQ(notes.GetGuids().size(), 3u);
  auto& none = LoadReference<LocalizedResourceReference>("none", "{}");
  // With no fields at all, the default languages are filled in, each with an empty guid, so both
  // lists keep the same length.
  EXPECT_EQ(none.GetIdentifiers().size(), Language::GetDefaultLanguages().size());
  EXPECT_EQ(none.GetGuids().size(), none.GetIdentifiers().size());
  EXPECT_EQ(none.GetGuid(), "");
}

TEST_F(LocalizedResourceReferenceTest, ATemplateIsReadyToBeCloned) {
  auto& dolls = MakeReference<LocalizedTemplateReference>("dolls", {{"en", '3'}});
  auto request = dolls.Load();
  ASSERT_TRUE(request->GetAsset());
  EXPECT_EQ(Clone(*request->GetAsset()).GetName(), "Doll(Clone)");
  // The same guid that worked as a template gives no asset here, since it is no mesh.
  auto& pictures = MakeReference<LocalizedMeshReference>("pictures", {{"en", '3'}});
  EXPECT_EQ(pictures.Load()->GetAsset(), nullptr);
}

TEST_F(LocalizedResourceReferenceTest, AVoiceIsASoundOrNothing) {
  auto& voices = MakeReference<LocalizedAudioClipReference>("voices", {{"en", '1'}, {"fr", '4'}});
  EXPECT_EQ(voices.Load("fr")->GetAsset(), Resources::Load<AudioClip>("voices/fr"));
  // Without this, two null pointers would pass the comparison above.
  EXPECT_TRUE(voices.Load("fr")->GetAsset());
  EXPECT_EQ(voices.Load("en")->GetAsset(), nullptr) << "that is a text";
}

TEST_F(LocalizedResourceReferenceTest, ADefinitionNamesATextAndItsFallback) {
  auto& hello =
      LoadReference<LocalizedStringDefinition>("hello", R"({"Key": "Hello", "DefaultValue": "Hi"})");
  EXPECT_EQ(hello.GetKey(), "Hello");
  EXPECT_EQ(hello.GetDefaultValue(), "Hi");
}

}  // namespace
