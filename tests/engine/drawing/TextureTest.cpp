#include <gmock/gmock.h>

#include "engine/device/Files.h"
#include "engine/drawing/textures/Texture.h"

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
  EXPECT_FALSE(copy->ReadPicture(png, 2));
}

TEST(TextureTest, ReadsAJpegUnlessItIsCutOffOrTooLarge) {
  const std::string file = Files::Read("tests/engine/drawing/red-over-blue.jpg").value();
  const std::vector<uint8_t> jpeg(file.begin(), file.end());
  auto texture = Make<Texture>();
  EXPECT_FALSE(texture->ReadPicture(jpeg, 1));
  for (size_t size = 0; size + 2 < jpeg.size(); ++size)
    EXPECT_FALSE(texture->ReadPicture({jpeg.data(), size}, 2)) << "cut off after " << size;
  ASSERT_TRUE(texture->ReadPicture(jpeg, 2));
  EXPECT_GT(texture->GetPixels().at(0).B, 200);
  EXPECT_GT(texture->GetPixels().at(3).R, 200);
  EXPECT_EQ(texture->GetPixels().at(3).A, 255);
}

}  // namespace
