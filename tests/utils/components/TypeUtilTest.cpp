#include "utils/components/TypeUtil.h"

#include <gtest/gtest.h>

// Looks classes up by text: a name with its namespace finds the class, while an empty, bare or
// unknown name gives null.
TEST(TypeUtilTest, FindsClassesByTheirFullNames) {
  for (const char* name : {"Engine.Camera", "KippoUtils.ShakeDetector"}) {
    const Engine::ClassInfo* type = KippoUtils::TypeUtil::GetType(name);
    ASSERT_TRUE(type) << name;
    EXPECT_EQ(type->GetFullName(), name);
  }
  for (const char* name : {"", "Camera", "Engine.Nothing"})
    EXPECT_FALSE(KippoUtils::TypeUtil::GetType(name)) << name;
}
