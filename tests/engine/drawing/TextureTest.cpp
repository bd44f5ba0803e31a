#include <gmock/gmock.h>

#include "engine/drawing/Texture.h"

using namespace Engine;

namespace {

TEST(TextureTest, ComesBackFromAPngAndRefusesABrokenOne) {
  const std::vector<Color32> pixels{{255, 0, 0},       {0, 255, 0}, {0, 0, 255},
                                    {200, 100, 50, 7}, {},          {1, 2, 3, 0}};
  auto texture = Make<Texture>();
  texture->SetPixels(3, 2, pixels);
  const std::vector<uint8_t> png = texture->ToPng();

  auto copy = Make<Texture>();
  ASSERT_TRUE(copy->ReadData(png));
  EXPECT_EQ(copy->GetWidth(), 3);
  EXPECT_EQ(copy->GetHeight(), 2);
  EXPECT_EQ(copy->GetPixels(), pixels);
  // Without the end mark alone it would still be a whole picture.
  for (size_t size = 0; size + 12 < png.size(); ++size)
    EXPECT_FALSE(copy->ReadData({png.data(), size})) << "cut off after " << size;
  EXPECT_EQ(copy->GetPixels(), pixels);
  EXPECT_FALSE(texture->SavePng("/nowhere/picture.png"));
}

}  // namespace
