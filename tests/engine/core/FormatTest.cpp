/*
 * Checks placeholder filling by FormatList and the round trip of JSON text through Parse and
 * ToText, both against literal expectations. The format cases get a single argument each, so an
 * index other than 0 refers to nothing and is printed as it stands.
 */
#include <gtest/gtest.h>

#include "engine/core/Format.h"
#include "engine/core/Json.h"

using namespace Engine;

namespace {

TEST(FormatTest, Placeholders) {
  struct Case {
    const char* Format;
    FormatArgument Value;
    const char* Text;
  };
  // 2.25 is exact in binary, so "2.2" shows a tie going to the even digit; -0.01 rounds to zero
  // and loses its sign.
  const Case cases[] = {
      {"{0}!", 5, "5!"},
      {"{0:D4}", 42, "0042"},
      {"{0:D4}", -42, "-0042"},
      {"{0:0000}", 7, "0007"},
      {"{0:F1}", 2.25f, "2.2"},
      {"{0:x2}", 10, "0a"},
      {"{0:0.0}", 3, "3.0"},
      {"{0:0.##}", 2.5, "2.5"},
      {"{0:0.##}", 2, "2"},
      {"{0}", 0.1f, "0.1"},
      {"{0}", 100000.0f, "100000"},
      {"{0}", 1e30, "1e+30"},
      {"{0:0.0} {0:F1}", -0.01, "0.0 0.0"},
      {"{0}", "text", "text"},
      {"{0}", static_cast<const char*>(nullptr), ""},
      {"{{0}} {0}", true, "{0} True"},
      // Broken ones are printed as they stand.
      {"{1} {0", 5, "{1} {0"},
      {"{x} {} }", 5, "{x} {} }"},
      {"{0:F99999999999}", 1, "1"},
  };
  for (const Case& c : cases) EXPECT_EQ(FormatList(c.Format, {&c.Value, 1}), c.Text) << c.Format;
}

TEST(JsonTest, KeepsOrderAndKindsThroughText) {
  // 9007199254740993 is 2^53 + 1, which a double cannot hold, and 1.0 must not come back as 1:
  // integers and fractions are kept apart.
  std::string text = R"({"b":[1,2.5,true,null],"a":{"x":"é\n\"\\\u0001"},"big":9007199254740993,"one":1.0})";
  // Starts filled, to prove that a successful parse empties it.
  std::string error = "?";
  Json json = Json::Parse(text, &error);
  EXPECT_EQ(error, "");
  EXPECT_EQ(json.ToText(), text);
  EXPECT_EQ(json["a"]["x"].AsText(), "é\n\"\\\x01");
  // A lookup in nothing gives nothing again, so the chain ends at the fallback.
  EXPECT_EQ(json["missing"]["deeper"][3].AsInteger(7), 7);
}

TEST(JsonTest, BrokenTextsAreRefused) {
  for (std::string text :
       {std::string(""), std::string("{"), std::string("{\"a\":1,\"a\":2}"), std::string("[1,]"),
        std::string("{} {}"), std::string("\xff"), std::string(100000, '[')}) {
    std::string error;
    EXPECT_TRUE(Json::Parse(text, &error).IsNull());
    EXPECT_NE(error, "") << text.substr(0, 20);
  }
}

}  // namespace
