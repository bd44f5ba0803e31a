/*
 * Checks how query strings are split, decoded and grouped by name, with each result flattened into
 * one line for comparison.
 */
#include "utils/text/HttpUtility.h"

#include <gtest/gtest.h>

using KippoUtils::HttpUtility;

namespace {

// "name=value;name=value", with a dash for values without a name.
std::string Parse(std::string_view query) {
  std::string result;
  // A part without "=" has no name at all, whereas "=n" has an empty one; the dash keeps them
  // apart.
  for (const auto& entry : HttpUtility::ParseQueryString(query))
    result += (result.empty() ? "" : ";") + entry.Name.value_or("-") + "=" + entry.GetValue();
  return result;
}

TEST(HttpUtilityTest, QueriesAreTakenApart) {
  struct Case {
    const char *Query, *Result;
  };
  // Names that differ only in case share one entry under the first spelling: Offer=A and offer=B
  // give "Offer=A,B". Entities are resolved before the split, so "&amp;" separates two parts;
  // unknown ones stay as text.
  const Case cases[] = {
      {"", ""},
      {"?", ""},
      {"?a=1&b=2", "a=1;b=2"},
      {"a=1&flag&b=2&flag2", "a=1;-=flag,flag2;b=2"},
      {"Offer=A&x=&offer=B&=n", "Offer=A,B;x=;=n"},
      {"q=a+b%20c%2B%26&k%3d=%C3%A9=1", "q=a b c+&;k==\xc3\xa9=1"},
      {"bad=%zz%4%-1%", "bad=%zz%4%-1%"},
      {"a=1&amp;b=&lt;&#50;&#x33;&#xe9;", "a=1;b=<23\xc3\xa9"},
      {"a=1&copy;=2&#0;&b;", "a=1;copy;=2;-=#0;,b;"},
  };
  for (const Case& c : cases) EXPECT_EQ(Parse(c.Query), c.Result) << c.Query;
  auto values = HttpUtility::ParseQueryString("Code=x&code=y&=n");
  EXPECT_EQ(values.Get("CODE"), "x,y");
  EXPECT_EQ(values.Get("other"), std::nullopt);
}

}  // namespace
