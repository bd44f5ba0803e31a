/*
 * Checks the conversion of records, maps and JSON values to text and back, with names left as
 * declared or changed between Pascal case and underscores. Two sample records, one nested in a
 * list of the other, declare their fields, and the order of declaration is the order in the text.
 * Whole texts can therefore be compared. Other tests cover input that is incomplete or wrong.
 */
#include "utils/text/JsonConvert.h"

#include <gmock/gmock.h>

#include "utils/text/JsonConvertStringExtensions.h"

using namespace Engine;
using KippoUtils::JsonConvert;
using KippoUtils::JsonConvertStringExtensions;
using Formatting = JsonConvert::Formatting;
using Settings = JsonConvert::Settings;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct App {
  static void Declare(ClassBuilder& c) {
    c.Field("BundleId", &App::BundleId);
    c.Field("Installed", &App::Installed);
    // The name in the text is the one given here and need not match the member's.
    c.Field("url", &App::Url);
  }
  std::string BundleId;
  bool Installed = false;
  std::optional<std::string> Url;
};
struct Config {
  static void Declare(ClassBuilder& c) {
    c.Field("Apps", &Config::Apps);
    c.Field("WebServiceVersion", &Config::WebServiceVersion);
    c.Field("Rate", &Config::Rate);
    c.Field("Extra", &Config::Extra);
  }
  std::vector<App> Apps;
  // Not zero, so a test can tell a field left alone from one that was cleared.
  int WebServiceVersion = 4;
  double Rate = 1;
  std::map<std::string, Json> Extra;
};

TEST(JsonConvertTest, NamesChangeTheirStyle) {
  struct Case {
    const char *Pascal, *Underscores;
  };
  // Each capital after the first character gets its own underscore, so "ID" becomes "i_d". The
  // space stays, which gives "has _camera".
  for (const Case& c : {Case{"CurrentIndex", "current_index"}, Case{"ID", "i_d"}, Case{"af_dp", "af_dp"},
                        Case{"Has Camera", "has _camera"}, Case{"", ""}})
    EXPECT_EQ(JsonConvertStringExtensions::PascalToUnderscoreCase(c.Pascal), c.Underscores);
  // Leading and doubled underscores vanish on the way back, so different texts can lead to the
  // same name.
  for (const Case& c : {Case{"FirstName", "__first__name"}, Case{"ImageUrl", "image_url"}, Case{"A", "a"}})
    EXPECT_EQ(JsonConvertStringExtensions::UnderscoreWordsToPascalCase(c.Underscores), c.Pascal);
}

TEST(JsonConvertTest, RecordsGoThereAndBackInBothStyles) {
  Config config;
  config.Apps = {{"com.duck", true, {}}, {"com \"frog\"", false, "frog://"}};
  config.Extra = {{"UserName", "Ann"}, {"ages", Json::Array{1, 2}}};
  std::string plain = JsonConvert::SerializeObject(config);
  // An empty optional is written as null. A double keeps its decimal point even when whole, while
  // the integers in Extra stay integers.
  EXPECT_EQ(plain, R"({"Apps":[{"BundleId":"com.duck","Installed":true,"url":null},)"
                   R"({"BundleId":"com \"frog\"","Installed":false,"url":"frog://"}],)"
                   R"("WebServiceVersion":4,"Rate":1.0,"Extra":{"UserName":"Ann","ages":[1,2]}})");
  // The style reaches nested records and also the keys of maps.
  std::string converted = JsonConvert::SerializeObject(config, Formatting::None, Settings::ObjectToJson);
  EXPECT_THAT(converted, testing::HasSubstr(R"("apps":[{"bundle_id":"com.duck")"));
  EXPECT_THAT(converted, testing::HasSubstr(R"("extra":{"user_name":"Ann")"));

  EXPECT_EQ(JsonConvert::SerializeObject(JsonConvert::DeserializeObject<Config>(plain)), plain);
  Config read = JsonConvert::DeserializeObject<Config>(converted, Settings::JsonToObject);
  EXPECT_EQ(read.Apps.at(1).Url, "frog://");
  // Only names of fields are matched on the way back. Keys of a map are data and stay as they are
  // in the text, so "UserName" does not return.
  EXPECT_EQ(read.Extra.at("user_name"), Json("Ann"));
}

TEST(JsonConvertTest, WhatIsMissingNullOrUnknownLeavesTheRecordAsItIs) {
  // The unknown member is skipped with all it contains. The app whose only member is null still
  // becomes an entry of the list, with its defaults.
  Config config = JsonConvert::DeserializeObject<Config>(
      R"({"web_service_version": null, "new": {"deep": [1]}, "apps": [{"bundle_id": null}]})",
      Settings::JsonToObject);
  EXPECT_EQ(config.WebServiceVersion, 4);
  EXPECT_EQ(config.Apps.at(0).BundleId, "");
}

TEST(JsonConvertTest, MapsListsAndPlainValues) {
  using Texts = std::map<std::string, std::string>;
  // The map sorts by bytes, which puts the capital "A" before "b", whatever the order in the text.
  EXPECT_THAT(JsonConvert::DeserializeObject<Texts>(R"({"b": "2", "A": "1"})"),
              ElementsAre(Pair("A", "1"), Pair("b", "2")));
  EXPECT_EQ(
      JsonConvert::SerializeObject(Texts{{"UserId", "7"}}, Formatting::Indented, Settings::ObjectToJson),
      "{\n  \"user_id\": \"7\"\n}");
  // A Json value keeps its order.
  EXPECT_EQ(JsonConvert::SerializeObject(Json(Json::Members{{"b", 1}, {"a", nullptr}})),
            R"({"b":1,"a":null})");
}

TEST(JsonConvertTest, WrongTextsThrow) {
  // Besides broken JSON these are valid texts of the wrong kind. Null is accepted for a field but
  // not for the whole record, and 1.5 is not rounded to fit an int.
  for (const char* text : {"", "{", "[]", "null", R"({"Apps": {}})", R"({"Apps": [{"BundleId": 5}]})",
                           R"({"WebServiceVersion": 1.5})"})
    EXPECT_THROW(JsonConvert::DeserializeObject<Config>(text), std::runtime_error) << text;
  try {
    JsonConvert::DeserializeObject<Config>(R"({"Apps": [{"BundleId": 5}]})");
  } catch (const std::runtime_error& error) {
    // The message names the path to the value, with list positions counted from 0.
    EXPECT_STREQ(error.what(), "Apps.0.BundleId: text expected");
  }
}

}  // namespace
