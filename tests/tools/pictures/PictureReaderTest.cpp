/*
 * Reads small SVG documents with ReadPicture and checks the meshes, layers, frames and error
 * messages that come back. Most documents go through Document, which wraps the content in an svg
 * element, and Read, which stores the text in a folder of its own and reads it from there. One
 * group instead draws two fixtures with a small rasteriser and compares the pixels with what
 * rsvg-convert makes of the same file, so that program must be installed. The fixture path is
 * relative, so the tests have to run from the folder that contains "tests".
 */
#include "tools/pictures/PictureReader.h"

#include <gtest/gtest.h>
#include <png.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>
#include <string>
#include <vector>

#include "tests/TemporaryFolder.h"

namespace Pictures {
namespace {

const std::filesystem::path Fixtures = "tests/tools/pictures";

// The counter gives each call its own folder, so files of the same name from different tests don't
// meet. The static scratch folder lives until the program ends, which keeps returned paths usable
// throughout.
std::filesystem::path MakeFolder() {
  static const Engine::Testing::TemporaryFolder s_Scratch;
  static int s_Count = 0;
  const std::filesystem::path folder = s_Scratch.GetPath() / std::to_string(++s_Count);
  std::filesystem::create_directory(folder);
  return folder;
}

// The stream is a temporary, so it is flushed and closed before the path is returned and a reader
// sees the whole text. An existing file is replaced. Binary mode keeps the bytes as given, which
// the truncation test needs.
std::filesystem::path Write(const std::filesystem::path& file, const std::string& text) {
  std::ofstream(file, std::ios::binary) << text;
  return file;
}

// The fixed name matters: PictureFault looks for "picture.svg:" in messages, and one of its cases
// refers to its own file by that name.
Picture Read(const std::string& svg) { return ReadPicture(Write(MakeFolder() / "picture.svg", svg)); }

// An SVG document of 100 by 100 pixels, its anchor in the upper left corner, one pixel to the metre.
std::string Document(const std::string& content, const std::string& settings = "data-fps=\"4\"") {
  return "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 100 100\" data-anchor=\"0 0\" "
         "data-pixels-per-meter=\"1\" " +
         settings + ">\n" + content + "\n</svg>";
}

// ---- Against another renderer ----

struct Image {
  int Width = 0;
  int Height = 0;
  std::vector<double> Channels;  // red, green and blue of each pixel, 0 to 255
};

// Draws the triangles in index order on a white canvas of 4 by 4 samples to the pixel, each
// blended over what is there, then averages the samples of each pixel. The size is cut to whole
// pixels and has to agree with that of the other renderer.
Image Render(const Picture& picture, double zoom) {
  constexpr int samples = 4;  // in each direction of a pixel
  Image image{
      static_cast<int>(picture.ContentSize.X * zoom), static_cast<int>(picture.ContentSize.Y * zoom), {}};
  const int width = image.Width * samples;
  const int height = image.Height * samples;
  std::vector<double> canvas(static_cast<std::size_t>(width) * height * 3, 255.0);
  const Mesh mesh = picture.Assemble(MergeLayers(picture));
  const double scale = samples * zoom;  // of a pixel of the picture
  for (std::size_t first = 0; first < mesh.Indices.size(); first += 3) {
    double x[3];
    double y[3];
    for (std::size_t i = 0; i < 3; ++i) {
      const Vec2 position = mesh.Positions[mesh.Indices[first + i]];
      x[i] = (position.X * picture.PixelsPerMeter + picture.AnchorPoint.X) * scale;
      // Mesh positions are in metres from the anchor with Y upwards, while canvas rows count
      // downwards, hence the subtraction. For a height of 400 samples, zoom 1 and an AnchorPoint.Y
      // of 30, a position of 0 lands at 400 - 30 * 4 = 280.
      y[i] = height - (position.Y * picture.PixelsPerMeter + picture.AnchorPoint.Y) * scale;
    }
    // The first corner's colour stands for the whole triangle; nothing is interpolated between
    // corners.
    const Color color = mesh.Colors[mesh.Indices[first]];
    const double channels[3] = {double(color.R), double(color.G), double(color.B)};
    const double alpha = color.A / 255.0;
    const int top = std::max(0, static_cast<int>(std::floor(*std::min_element(y, y + 3))));
    const int bottom = std::min(height - 1, static_cast<int>(std::ceil(*std::max_element(y, y + 3))));
    for (int row = top; row <= bottom; ++row) {
      // The span starts inside out, so a row that crosses no edge paints nothing.
      double left = width;
      double right = 0;
      for (int i = 0; i < 3; ++i) {
        const int next = (i + 1) % 3;
        // An edge counts only if its ends lie on different sides of the row's centre. This also
        // skips level edges, so the division below never has a zero divisor.
        if ((y[i] <= row + 0.5) == (y[next] <= row + 0.5)) continue;
        const double crossing = x[i] + (row + 0.5 - y[i]) / (y[next] - y[i]) * (x[next] - x[i]);
        left = std::min(left, crossing);
        right = std::max(right, crossing);
      }
      // Paints the samples whose centre lies from left up to but not including right. With an edge
      // at 2.5, the triangle on its right paints column 2 and the one on its left stops before it,
      // so translucent neighbours don't blend twice along a shared edge.
      for (int column = std::max(0, static_cast<int>(std::ceil(left - 0.5)));
           column < std::min<double>(width, std::ceil(right - 0.5)); ++column) {
        for (std::size_t i = 0; i < 3; ++i) {
          double& channel = canvas[(static_cast<std::size_t>(row) * width + column) * 3 + i];
          channel = std::lerp(channel, channels[i], alpha);
        }
      }
    }
  }
  image.Channels.resize(static_cast<std::size_t>(image.Width) * image.Height * 3);
  for (std::size_t i = 0; i < canvas.size(); ++i) {
    // Undoes the canvas index. With a width of 8 samples, i = 32 is channel 2 of sample 10, which
    // is column 2 of row 1 and so belongs to pixel 0,0.
    const std::size_t column = i / 3 % width / samples;
    const std::size_t row = i / 3 / width / samples;
    image.Channels[(row * image.Width + column) * 3 + i % 3] += canvas[i] / (samples * samples);
  }
  return image;
}

// Uses libpng's simplified interface, which needs the version set before reading begins. Failures
// are reported with EXPECT because ASSERT can't be used in a function that returns a value.
Image LoadPng(const std::filesystem::path& file) {
  png_image png{};
  png.version = PNG_IMAGE_VERSION;
  EXPECT_TRUE(png_image_begin_read_from_file(&png, file.c_str())) << png.message;
  // The format must be set between the two calls: the first fills in the file's own format, while
  // the buffer size and the conversion in the second follow the one set here.
  png.format = PNG_FORMAT_RGB;
  std::vector<png_byte> bytes(PNG_IMAGE_SIZE(png));
  EXPECT_TRUE(png_image_finish_read(&png, nullptr, bytes.data(), 0, nullptr)) << png.message;
  return {static_cast<int>(png.width), static_cast<int>(png.height), {bytes.begin(), bytes.end()}};
}

struct LookCase {
  const char* File;
  double Zoom;
};

class PictureLook : public testing::TestWithParam<LookCase> {};

// Both images are made on white at the same zoom. ASSERT stops the test if the command fails or
// the sizes differ, since the loop indexes both images alike.
TEST_P(PictureLook, MatchesAnotherRenderer) {
  const std::filesystem::path file = Fixtures / GetParam().File;
  const std::filesystem::path png = MakeFolder() / "expected.png";
  const std::string command =
      "rsvg-convert --background-color=white --zoom=" + std::to_string(GetParam().Zoom) + " '" +
      file.string() + "' -o '" + png.string() + "'";
  ASSERT_EQ(std::system(command.c_str()), 0);
  const Image expected = LoadPng(png);
  const Image image = Render(ReadPicture(file), GetParam().Zoom);
  ASSERT_EQ(image.Channels.size(), expected.Channels.size());

  // A pixel counts once, by its worst channel. Channels.size() is three per pixel, so the final
  // ratio is the share of wrong pixels: an image of 1000 by 1000 may have at most 499.
  std::size_t wrongPixels = 0;
  for (std::size_t i = 0; i < image.Channels.size(); i += 3) {
    double difference = 0;
    for (std::size_t j = i; j < i + 3; ++j) {
      difference = std::max(difference, std::abs(image.Channels[j] - expected.Channels[j]));
    }
    // A curve may be off by a quarter of a pixel, which changes that pixel by up to a quarter of 255.
    if (difference > 64) ++wrongPixels;
  }
  // Edges are smoothed differently; a shape out of place is far more than this.
  EXPECT_LT(3.0 * wrongPixels / image.Channels.size(), 0.0005);
}

INSTANTIATE_TEST_SUITE_P(Fixtures, PictureLook,
                         testing::Values(LookCase{"scene.svg", 0.25}, LookCase{"shapes.svg", 1}));

// ---- Place and size ----

struct AnchorCase {
  const char* Attributes;
  Vec2 Anchor;  // in the units of the drawing
};

class PictureAnchor : public testing::TestWithParam<AnchorCase> {};

// Works out the anchor from where a rectangle of known place ends up in the mesh, so it tests the
// positions themselves and not a stored anchor.
TEST_P(PictureAnchor, StandsAtTheOrigin) {
  const Picture picture = Read("<svg " + std::string(GetParam().Attributes) +
                               "><rect x=\"-1000\" y=\"-1000\" width=\"2000\" height=\"2000\"/></svg>");
  // The rectangle's lower left corner is at -1000,1000 of the drawing.
  float left = 0;
  // Zero is a valid start for both minima because the rectangle reaches left of and below each
  // anchor in the cases.
  float bottom = 0;
  for (Vec2 position : picture.Shapes.at(0).Positions) {
    left = std::min(left, position.X);
    bottom = std::min(bottom, position.Y);
  }
  // Turns metres back into drawing units. For the anchor 20,30 at 50 pixels per metre, left is
  // -1020 / 50 = -20.4 and bottom is -970 / 50 = -19.4, giving -1000 + 1020 = 20 and 1000 - 970 =
  // 30.
  const Vec2 anchor{-1000 - left * picture.PixelsPerMeter, 1000 + bottom * picture.PixelsPerMeter};
  EXPECT_NEAR(anchor.X, GetParam().Anchor.X, 0.01);
  EXPECT_NEAR(anchor.Y, GetParam().Anchor.Y, 0.01);
}

// Without data-anchor the expected anchor is the middle of the lower edge: 10 + 50 and 10 + 100
// for the box at 10,10. The box from -50 to 50 has the drawing's origin inside it and keeps 0,0,
// where the lower edge would give 0,50.
INSTANTIATE_TEST_SUITE_P(
    Rules, PictureAnchor,
    testing::Values(
        AnchorCase{"viewBox='0 0 200 300'", {100, 300}}, AnchorCase{"width='200' height='300px'", {100, 300}},
        AnchorCase{"viewBox='-100 -300 200 300'", {0, 0}}, AnchorCase{"viewBox='-50 -50 100 100'", {0, 0}},
        AnchorCase{"viewBox='10 10 100 100'", {60, 110}},
        AnchorCase{"viewBox='0 0 200 300' data-anchor='20 30' data-pixels-per-meter='50'", {20, 30}}));

// ---- Movement ----

struct MovementCase {
  const char* Name;
  const char* Settings;
  const char* Animations;
  std::vector<float> Expected;  // the left edge in each frame, or the alpha when there is no such move
};

class PictureMovement : public testing::TestWithParam<MovementCase> {};

// The rectangle starts with a translation of 5, so a value of 5 shows that no animation is acting
// on it. One pixel to the metre makes mesh positions equal to drawing units.
TEST_P(PictureMovement, IsSampledIntoFrames) {
  const bool fades = std::string(GetParam().Animations).find("opacity") != std::string::npos;
  const Picture picture = Read(Document("<rect width='10' height='10' transform='translate(5)'>" +
                                            std::string(GetParam().Animations) + "</rect>",
                                        GetParam().Settings));
  std::vector<float> values;
  for (std::size_t frame = 0; frame < picture.Frames.size(); ++frame) {
    const Mesh& mesh = picture.GetMesh(frame, 0);
    ASSERT_FALSE(mesh.Positions.empty());
    const auto left = std::ranges::min_element(mesh.Positions, {}, &Vec2::X);
    // Positions are rounded to tenths and alphas to whole numbers, so the exact comparison with
    // the table holds: 26.667 becomes 267 / 10, the same float as 26.7f.
    values.push_back(std::round(fades ? mesh.Colors[0].A : left->X * 10) / (fades ? 1 : 10));
  }
  EXPECT_EQ(values, GetParam().Expected);
}

// Expands to the start of a tag, which the compiler joins with the string literal after it.
#define MOVE "<animateTransform attributeName='transform' type='translate' "
// A loop leaves out its end, which would repeat frame 0: one second at 4 frames gives 0, 10, 20,
// 30. With data-loop='false' the end is included, so 5 frames reach 40. A plain animation replaces
// the translation of 5, and additive='sum' adds to it. In ShiftedLoop frame 0 shows 30, as the
// loop does 0.75 s after its start. In LoopsMeet rounds of 1 s and 3 s need 3 s, or 6 frames. Turn
// is half way round 20,0 in frame 1, which takes the edge at 10 to 30.
const MovementCase Movements[] = {
    {"Loop", "data-fps='4'", MOVE "from='0' to='40' dur='1s' repeatCount='indefinite'/>", {0, 10, 20, 30}},
    {"End",
     "data-fps='5' data-loop='false'",
     MOVE "from='0' to='40' dur='1s' fill='freeze'/>",
     {0, 10, 20, 30, 40}},
    {"Sum", "data-fps='2'", MOVE "from='0' to='40' dur='1s' additive='sum'/>", {5, 25}},
    {"KeyTimes",
     "data-fps='4'",
     MOVE "values='0;40;0' keyTimes='0;0.25;1' dur='1s'/>",
     {0, 40, 26.7f, 13.3f}},
    {"Discrete", "data-fps='4'", MOVE "values='0;40' calcMode='discrete' dur='1s'/>", {0, 0, 40, 40}},
    {"Spline",
     "data-fps='4'",
     MOVE "values='0;100' calcMode='spline' keySplines='0.42 0 0.58 1' dur='1s'/>",
     {0, 12.9f, 50, 87.1f}},
    {"ShiftedLoop",
     "data-fps='4'",
     MOVE "from='0' to='40' dur='1s' begin='0.25s' repeatCount='indefinite'/>",
     {30, 0, 10, 20}},
    {"OnceInAWhile",
     "data-fps='4' data-duration='1.5'",
     MOVE "values='20;30' dur='500ms' begin='0.5s'/>",
     {5, 5, 20, 25, 5, 5}},
    {"LoopsMeet",
     "data-fps='2'",
     MOVE "values='0;1' calcMode='discrete' dur='1s' repeatCount='indefinite'/>" MOVE
          "values='0;10' calcMode='discrete' dur='3s' additive='sum' repeatCount='indefinite'/>",
     {0, 1, 0, 11, 10, 11}},
    {"Turn",
     "data-fps='2'",
     "<animateTransform attributeName='transform' type='rotate' from='0 20 0' to='360 20 0' dur='1s'/>",
     {0, 30}},
    {"Fade", "data-fps='2'", "<animate attributeName='opacity' values='1;0.2;1' dur='1s'/>", {255, 51}},
};
#undef MOVE

// The names become parts of test names, so GoogleTest needs them unique and made of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Kinds, PictureMovement, testing::ValuesIn(Movements),
                         [](const auto& info) { return std::string(info.param.Name); });

TEST(PictureFrames, ShareWhatStandsStill) {
  const Picture picture = Read(Document(
      "<rect width='50' height='50'/>"
      "<g id='arm'><rect width='9' height='9'><animateTransform attributeName='transform' type='rotate' "
      "values='0;90;0' dur='2s' repeatCount='indefinite'/></rect></g><circle r='9'/><circle r='8'/>"));
  // A top-level group with an id names its layer. The two loose circles after it share one layer,
  // named by its position.
  EXPECT_EQ(picture.Layers, (std::vector<std::string>{"layer-1", "arm", "layer-3"}));
  ASSERT_EQ(picture.Frames.size(), 8u);
  // The arm swings back the way it came, so its 8 frames are 5 pictures.
  EXPECT_EQ(picture.Meshes.size(), 2u + 5u);
}

// A wheel that turns carries a cabin that turns and fades by itself. Neither motion changes an
// outline, so the three drawn elements stay three shapes for all frames.
TEST(PictureFrames, StoreEachRigidPartOnce) {
  const std::string turn =
      "<animateTransform attributeName='transform' type='rotate' from='0' to='360' dur='1s'/>";
  const Picture picture =
      Read(Document("<g transform='translate(50 20) scale(2)'><rect width='1' height='1'/><g>" + turn +
                    "<circle r='9' stroke='red'/><g transform='translate(10)'><g>" + turn +
                    "<animate attributeName='opacity' values='1;0' dur='1s'/><rect x='3' width='1' "
                    "height='1' opacity='0.5'/>"
                    "</g></g></g></g>"));
  EXPECT_EQ(picture.Shapes.size(), 3u);
  // After a quarter turn of the wheel the cabin hangs 10 below its hub, and has made a half turn.
  const Mesh cabin = picture.Assemble({MergeLayers(picture, 1).back()});
  // After the half turn the cabin's x of 3 to 4 lies at -4 to -3 from its hub, which the scale of
  // 2 doubles to 8 left of 50. Its lowest edge is level with the hub, and Y is negative because it
  // points upwards.
  EXPECT_NEAR(std::ranges::min(cabin.Positions, {}, &Vec2::X).X, 50 - 2 * 4, 0.001);
  EXPECT_NEAR(std::ranges::min(cabin.Positions, {}, &Vec2::Y).Y, -(20 + 2 * 10), 0.001);
  // A quarter of the way from 1 to 0 the group's opacity is 0.75; times the rectangle's 0.5 and
  // 255 that is 95.6, rounded to 96.
  EXPECT_EQ(cabin.Colors[0].A, 96);
}

// In frame 3 the scale is 30, so the circle has a radius of 60 and needs at least the triangles of
// a plain circle of radius 42. Corners chosen for a radius of 2 would show as flat sides. In frame
// 0 the scale is 0 and no triangles are left.
TEST(PictureFrames, KeepCurvesRoundWhileTheyGrow) {
  const Picture picture =
      Read(Document("<circle r='2'><animateTransform attributeName='transform' type='scale' values='0;40' "
                    "dur='1s'/></circle>"));
  EXPECT_TRUE(picture.GetMesh(0, 0).Indices.empty());
  EXPECT_GE(picture.GetMesh(3, 0).Indices.size(),
            Read(Document("<circle r='42'/>")).Shapes[0].Indices.size());
}

// A flip book has a single layer whose mesh must equal the layered picture put together for the
// same frame, drawing order included. The angles are 0, 45, 90 and 45 degrees, so frames 1 and 3
// share a mesh and three remain.
TEST(PictureFrames, OfAFlipBookAreOneMeshEach) {
  const std::string body =
      "<rect width='50' height='50'/><g><rect width='9' height='9'><animateTransform "
      "attributeName='transform' "
      "type='rotate' values='0;90;0' dur='1s' repeatCount='indefinite'/></rect></g>";
  const Picture layered = Read(Document(body, "data-fps='4'"));
  const Picture book = Read(Document(body, "data-fps='4' data-flip-book='true'"));
  ASSERT_EQ(book.Layers.size(), 1u);
  for (std::size_t frame = 0; frame < 4; ++frame)
    EXPECT_EQ(book.GetMesh(frame, 0), layered.Assemble(MergeLayers(layered, frame)));
  EXPECT_EQ(book.Meshes.size(), 3u);
}

// Each frame-N group is one frame, even one with display='none', and what stands outside these
// groups belongs to both.
TEST(PictureFrames, ComeFromGroupsWithLayersMatchedByName) {
  const Picture picture = Read(Document(
      "<rect width='50' height='50'/>"
      "<g id='frame-1'><g id='body'><circle r='9'/></g><g id='hat'><circle r='2'/></g></g>"
      "<g id='frame-2' display='none'><g id='body'><circle r='8'/></g><g id='arm'><circle r='3'/></g>"
      "<g id='hat'><circle r='2'/></g></g>"));
  // The arm appears only in the second frame, yet is listed before the hat because it is drawn
  // before it there.
  EXPECT_EQ(picture.Layers, (std::vector<std::string>{"layer-1", "body", "arm", "hat"}));
  ASSERT_EQ(picture.Frames.size(), 2u);
  EXPECT_EQ(picture.Frames[0][0], picture.Frames[1][0]);
  EXPECT_NE(picture.Frames[0][1], picture.Frames[1][1]);
  // A layer that a frame lacks still has an entry in it, with an empty mesh.
  EXPECT_TRUE(picture.GetMesh(0, 2).Indices.empty());
  EXPECT_FALSE(picture.GetMesh(1, 2).Indices.empty());
  EXPECT_EQ(picture.Frames[0][3], picture.Frames[1][3]);
}

// ---- Variants ----

TEST(PictureVariants, APartStandsOnItsPivotWithoutThePartsInsideIt) {
  const std::filesystem::path file = Write(MakeFolder() / "bear.svg", Document(R"svg(
    <g id='body' transform='translate(10 0)' fill='#f00' data-pivot='0 20'>
      <animateTransform attributeName='transform' type='scale' additive='sum' values='2;1;2' dur='1s'/>
      <rect width='4' height='20'/>
      <g><g id='arm' transform='scale(2)' data-pivot='1 1' display='none'><use href='#paw' x='1' y='1'/></g></g>
    </g>
    <defs><rect id='paw' width='3' height='1'/></defs>)svg"));
  // The arm is drawn although it is hidden in the whole. It keeps its own scale and the inherited
  // red, but not the body's shift or animation. Its pivot 1,1 is where the paw's corner lies, so
  // the result equals a 6 by 2 rectangle at the origin.
  const Picture arm = ReadPicture(file, {"arm", {}});
  EXPECT_EQ(arm.Frames.size(), 1u);
  EXPECT_EQ(arm.GetMesh(0, 0), Read(Document("<rect width='6' height='2' fill='#f00'/>")).GetMesh(0, 0));
  const Picture body = ReadPicture(file, {"body", {}});
  EXPECT_EQ(body.Frames.size(), 4u);
  // Four corners are those of the body's rectangle alone; the arm inside it is left out.
  EXPECT_EQ(body.GetMesh(0, 0).Positions.size(), 4u);
  // The pivot 1,1 is scaled by 2 and shifted by 10 to 12,2, with Y turned upwards. The body's
  // animated scale has no part in it.
  EXPECT_EQ(ReadFacts(file).Pivots.at("arm"), (Vec2{12, -2}));
}

// Both files have an element called eye. The reference inside face.svg must find the one in its
// own file, so the last colour comes from blue and not from the red rectangle.
TEST(PictureVariants, WhatIsUsedOfAnotherFileMovesAndIsRecolouredLikeTheRest) {
  const std::filesystem::path folder = MakeFolder();
  std::filesystem::create_directory(folder / "zoo");
  Write(folder / "face.svg",
        Document(R"svg(<defs><rect id='eye' width='1' height='1' style='fill:#00F'/></defs>
    <g id='eyes'><use href='#eye'/><animate attributeName='opacity' values='1;0' dur='2s'/></g>
    <circle id='nose'/>)svg"));
  const std::filesystem::path file =
      Write(folder / "zoo/cat.svg",
            Document("<rect id='eye' width='9' height='9' fill='#ff0000'/><use href='../face.svg#eyes'/>"));
  // The replacements overlap on purpose: red becomes blue and must not go on to green. The short
  // #00F in a style has to match the long #0000ff.
  const Picture cat = ReadPicture(file, {"", {{"#ff0000", "#0000ff"}, {"#0000ff", "#00ff00"}}});
  EXPECT_EQ(cat.Frames.size(), 8u);
  EXPECT_EQ(cat.GetMesh(0, 0).Colors.front(), (Color{0, 0, 255}));
  EXPECT_EQ(cat.GetMesh(0, 0).Colors.back(), (Color{0, 255, 0}));
  EXPECT_EQ(ReadFacts(file).Files.back(), folder / "face.svg");
  try {
    ReadPicture(Write(file, Document("<use href='../face.svg#nose'/>")));
    ADD_FAILURE();
  } catch (const PictureError& error) {
    EXPECT_EQ(error.what(),
              (folder / "face.svg").lexically_normal().string() + ":4: <circle id=\"nose\">: r is missing");
  }
}

// ---- Faults ----

struct FaultCase {
  const char* Content;
  const char* Message;  // what it says after the file's name
};

class PictureFault : public testing::TestWithParam<FaultCase> {};

// Looks for the message as a part of the text, so the folder may come before it and more detail
// may follow. FAIL is reached only when nothing was thrown.
TEST_P(PictureFault, IsNamedWithItsPlace) {
  try {
    Read(Document(GetParam().Content));
    FAIL() << "no error for " << GetParam().Content;
  } catch (const PictureError& error) {
    const std::string message = error.what();
    EXPECT_NE(message.find("picture.svg:" + std::string(GetParam().Message)), message.npos) << message;
  }
}

INSTANTIATE_TEST_SUITE_P(
    Kinds, PictureFault,
    testing::Values(
        FaultCase{"<g>\n<text id='name'>Hi</text></g>",
                  "3: <text id=\"name\">: this element is not supported"},
        FaultCase{"<circle r='5' fill='url(#glow)'/>", "2: <circle>: fill: \"url(#glow)\" is not supported"},
        FaultCase{"<circle r='5' style='filter:url(#blur)'/>", "2: <circle>: filter is not supported"},
        FaultCase{"<circle r='5' fil='red'/>", "2: <circle>: unknown attribute fil"},
        FaultCase{"<defs><style>.a{fill:red}</style></defs><circle class='a' r='5'/>",
                  "2: <style>: style sheets"},
        FaultCase{"<ellipse rx='5'/>", "2: <ellipse>: ry is missing"},
        FaultCase{"<circle r='5mm'/>", "2: <circle>: r: "},
        FaultCase{"<path d='M0 0 L10'/>", "2: <path>: expected a number but found the end"},
        FaultCase{"<path d='M0 0 L1e999 0'/>", "2: <path>: expected a number"},
        FaultCase{"<path d='M0 0 X'/>", "2: <path>: path data has the unknown command 'X'"},
        FaultCase{"<path d='M0 0 L1e30 0 L0 1e30'/>", "2: <path>: the shape reaches too far away"},
        FaultCase{"<rect transform='spin(3)'/>", "2: <rect>: transform: spin"},
        FaultCase{"<use href='#nobody'/>", "2: <use>: there is no element \"#nobody\" to use"},
        FaultCase{"<use href='face.svg#eye'/>", "2: <use>: there is no file \"face.svg\""},
        FaultCase{"<g id='a'><use href='picture.svg#a'/></g>", "2: <"},
        FaultCase{"<g id='a'><use href='#a'/></g>", "2: <"},
        FaultCase{"<circle r='5'><animateMotion dur='1s'/></circle>", "2: <animateMotion>: "},
        FaultCase{"<circle r='5'><animate attributeName='r' values='1;2' dur='1s'/></circle>",
                  "2: <animate>: "},
        FaultCase{"<circle r='5'><animate attributeName='opacity' values='1;0;1' keyTimes='0;1' "
                  "dur='1s'/></circle>",
                  "2: <animate>: keyTimes"},
        FaultCase{"<g id='frame-1'><circle r='5'/></g><g id='frame-3'/>", "2: <g id=\"frame-3\">: "},
        FaultCase{"<g id='a'><circle r='5'/></g><g id='a'/>", "2: <g id=\"a\">: layer \"a\""},
        FaultCase{"", "1: <svg>: there is nothing drawn in it"}));

// Nests 300000 groups, a depth at which a reader that calls itself for each level could run out of
// stack. It has to end in a PictureError instead.
TEST(PictureFaults, EndlessNestingIsRefused) {
  std::string groups;
  for (const char* tag : {"<g>", "</g>"})
    for (int i = 0; i < 300000; ++i) groups += tag;
  EXPECT_THROW(Read(Document(groups)), PictureError);
}

// After 1 s a round of 0.7 s is 0.3 s into its second, so starting over would jump. A duration of
// 1.4 s holds two whole rounds, and without a loop there is no seam.
TEST(PictureFaults, LoopThatWouldJumpIsRefused) {
  const std::string shape =
      "<circle r='5'><animate attributeName='opacity' values='1;0' dur='0.7s' "
      "repeatCount='indefinite'/></circle>";
  EXPECT_THROW(Read(Document(shape, "data-duration='1'")), PictureError);
  EXPECT_NO_THROW(Read(Document(shape, "data-duration='1' data-loop='false'")));
  EXPECT_NO_THROW(Read(Document(shape, "data-duration='1.4'")));
}

TEST(PictureFaults, TruncatedFileNeverPassesForWhole) {
  std::ifstream stream(Fixtures / "shapes.svg", std::ios::binary);
  const std::string text{std::istreambuf_iterator<char>(stream), {}};
  const std::size_t end = text.rfind('>');
  ASSERT_NE(end, text.npos);
  const std::filesystem::path file = MakeFolder() / "picture.svg";
  // Each length stops short of the last '>', so the document is never complete. Steps of 37 bytes
  // keep the test quick, and the final 40 or so lengths are tried one by one. A step of 37 is
  // taken only with at least 40 bytes left, so it can't pass the end.
  for (std::size_t length = 0; length <= end; length += length + 40 > end ? 1 : 37) {
    EXPECT_THROW(ReadPicture(Write(file, text.substr(0, length))), PictureError) << length;
  }
  // A missing file and a folder must give the same kind of error as broken text.
  EXPECT_THROW(ReadPicture(file.parent_path() / "missing.svg"), PictureError);
  EXPECT_THROW(ReadPicture(file.parent_path()), PictureError);
}

}  // namespace
}  // namespace Pictures
