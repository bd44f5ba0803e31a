/*
 * Checks how textures are read from and written to picture files: PNG there and back, and JPEG
 * from a file and from data made here with libjpeg. Pictures that are cut off, larger than the
 * given limit or costly to decode must be refused. A refused read leaves the earlier pixels in
 * place.
 */
#include <gmock/gmock.h>

#include <cstdio>
// It needs FILE to be known.
#include <jpeglib.h>

#include "engine/device/Files.h"
#include "engine/drawing/textures/Texture.h"

using namespace Engine;

namespace {

TEST(TextureTest, ComesBackFromAPngAndRefusesABrokenOne) {
  // The colours under an alpha of 7 and of 0 have to come back too, so they may not be multiplied
  // by it or dropped.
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
  // The limit holds for the longer side: the picture is 3 wide but only 2 high.
  EXPECT_FALSE(copy->ReadPicture(png, 2));
}

// A grey picture that brings so many of its 63 frequencies in a scan each.
std::vector<uint8_t> MakeProgressiveJpeg(int frequencies, bool isArithmetic = false) {
  constexpr unsigned Side = 16, Colours = 3;
  jpeg_compress_struct writer;
  jpeg_error_mgr errors;
  // The library needs its error handler before the writer is created.
  writer.err = jpeg_std_error(&errors);
  jpeg_create_compress(&writer);
  unsigned char* data = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&writer, &data, &size);
  writer.image_width = writer.image_height = Side;
  writer.input_components = Colours;
  writer.in_color_space = JCS_RGB;
  // The defaults depend on the colour space set above, and they would overwrite the coding and the
  // scans chosen below.
  jpeg_set_defaults(&writer);
  writer.arith_code = isArithmetic ? TRUE : FALSE;
  // The first scan holds frequency 0 of all three colours. Higher frequencies allow only one
  // colour in a scan, so 5 of them make 1 + 5 * 3 = 16 scans, and 63 make 190.
  std::vector<jpeg_scan_info> scans{{Colours, {0, 1, 2}, 0, 0, 0, 0}};
  for (int frequency = 1; frequency <= frequencies; ++frequency)
    for (int colour = 0; colour < 3; ++colour) scans.push_back({1, {colour}, frequency, frequency, 0, 0});
  // The writer keeps only a pointer, so the list may not grow or go away until the writing is
  // finished.
  writer.scan_info = scans.data();
  writer.num_scans = static_cast<int>(scans.size());
  jpeg_start_compress(&writer, TRUE);
  std::vector<JSAMPLE> row(Side * Colours, 128);
  JSAMPROW rows[] = {row.data()};
  for (unsigned y = 0; y < Side; ++y) jpeg_write_scanlines(&writer, rows, 1);
  jpeg_finish_compress(&writer);
  jpeg_destroy_compress(&writer);
  std::vector<uint8_t> result(data, data + size);
  // The library allocated this memory, and destroying the writer does not free it.
  std::free(data);
  return result;
}

TEST(TextureTest, AJpegThatWouldTakeLongIsRefused) {
  auto texture = Make<Texture>();
  EXPECT_TRUE(texture->ReadData(MakeProgressiveJpeg(5)));
  EXPECT_FALSE(texture->ReadData(MakeProgressiveJpeg(63)));
  // With the usual coding the same number of scans was accepted, so here the arithmetic coding
  // alone decides.
  EXPECT_FALSE(texture->ReadData(MakeProgressiveJpeg(5, true)));
}

TEST(TextureTest, ReadsAJpegUnlessItIsCutOffOrTooLarge) {
  const std::string file = Files::Read("tests/engine/drawing/red-over-blue.jpg").value();
  const std::vector<uint8_t> jpeg(file.begin(), file.end());
  auto texture = Make<Texture>();
  EXPECT_FALSE(texture->ReadPicture(jpeg, 1));
  // The last two bytes are the end mark, without which the picture would still be whole.
  for (size_t size = 0; size + 2 < jpeg.size(); ++size)
    EXPECT_FALSE(texture->ReadPicture({jpeg.data(), size}, 2)) << "cut off after " << size;
  ASSERT_TRUE(texture->ReadPicture(jpeg, 2));
  // Pixel 0 is blue though the file's name puts red on top, as the rows are kept from the bottom
  // up.
  EXPECT_GT(texture->GetPixels().at(0).B, 200);
  EXPECT_GT(texture->GetPixels().at(3).R, 200);
  EXPECT_EQ(texture->GetPixels().at(3).A, 255);
}

}  // namespace
