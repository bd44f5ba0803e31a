/*
 * Checks the real string tables under content/texts against their English versions: the same keys
 * in the same order, the right number of plural forms, no empty texts and matching placeholders.
 * Each text is also laid out once, so that trouble with its letters is logged, and every logged
 * message fails the test. The paths are relative, so the tests must run from the folder that holds
 * content.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <set>

#include "engine/core/DefaultLogHandler.h"
#include "engine/core/Json.h"
#include "engine/device/Files.h"
#include "engine/frame/World.h"
#include "engine/text/TextLayout.h"
#include "localization/LocalizedString.h"

using namespace KippoLocalization;
using Engine::Json;

namespace {

// Checks the string tables that people edit.
struct TextsTest : testing::Test, Engine::Referable {
  Engine::World world;

  TextsTest() { Engine::DefaultLogHandler::Get()->OnMessage.Add<&TextsTest::OnMessage>(*this); }
  // The listener is taken off while the world still exists. Left to the base class, this would
  // come only after the world is gone.
  ~TextsTest() override { EndReferences(); }

  // Such as a letter that no font has.
  void OnMessage(const Engine::LogMessage& message) { ADD_FAILURE() << message.Text; }

  static Json Read(const std::filesystem::path& file) {
    std::string error;
    Json table = Json::Parse(Engine::Files::Read(file.string(), &error).value_or("null"), &error);
    EXPECT_EQ(error, "") << file;
    return table["localizedStrings"];
  }
  // A set, because a translation may reorder or repeat placeholders. In "{0} of {1}" the first
  // brace is at 0 and closes at 2, which gives "{0}"; the search goes on from 1 and finds "{1}".
  static std::set<std::string> GetPlaceholders(const std::string& text) {
    std::set<std::string> placeholders;
    for (size_t begin = 0; (begin = text.find('{', begin)) != std::string::npos; ++begin)
      placeholders.insert(text.substr(begin, text.find('}', begin) - begin + 1));
    return placeholders;
  }
};

TEST_F(TextsTest, EveryLanguageHasEveryText) {
  size_t count = 0;
  for (const auto& folder : std::filesystem::directory_iterator("content/texts")) {
    if (!folder.is_directory()) continue;
    Json english = Read(folder.path() / "en.json");
    for (const Language& language : Language::GetDefaultLanguages()) {
      Json texts = Read(folder.path() / (language.GetIdentifier() + ".json"));
      // The loop below pairs entries by index, so a different size ends the test here.
      ASSERT_EQ(texts.Size(), english.Size()) << folder.path() << language.GetIdentifier();
      for (size_t i = 0; i < english.Size(); ++i, ++count) {
        const std::string& key = english[i]["key"].AsText();
        SCOPED_TRACE(language.GetIdentifier() + " " + key);
        EXPECT_EQ(texts[i]["key"].AsText(), key);
        bool isPlural = english[i]["plural"].AsBool();
        // English decides whether a text is plural, but the language decides how many forms it
        // needs.
        int forms = isPlural ? LocalizedString::GetPluralCount(language) : 1;
        EXPECT_EQ(texts[i]["values"].Size(), static_cast<size_t>(forms));
        for (const Json& value : texts[i]["values"].Elements()) {
          EXPECT_NE(value.AsText(), "");
          // Every form is compared with the first English one, so a singular may not leave out a
          // placeholder that the English singular has.
          EXPECT_EQ(GetPlaceholders(value.AsText()), GetPlaceholders(english[i]["values"][0].AsText()));
          Engine::TextLayout(value.AsText(), {});
        }
      }
    }
  }
  // With no folders or only empty tables, the loops above would check nothing and still pass.
  EXPECT_GT(count, 0u);
}

TEST_F(TextsTest, TheAppKnowsTheTableOfEveryLanguage) {
  // A file that cannot be read becomes an empty text, in which no language is found. The line
  // break in the search makes sure that the path ends there.
  std::string strings = Engine::Files::Read("content/Resources/KippoApp/Strings.yaml").value_or("");
  for (const Language& language : Language::GetDefaultLanguages())
    EXPECT_THAT(strings, testing::HasSubstr("texts/app/" + language.GetIdentifier() + ".json\n"));
}

}  // namespace
