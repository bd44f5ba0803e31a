/*
 * Lays out texts and checks where lines break, how large they are, which letters the fonts have
 * and how broken bytes are taken. Some tests pass the finished layout on to the fonts, which turn
 * it into quads and return the material of the atlas that holds the letters. The fixture gathers
 * what is logged meanwhile, so that a test can tell whether a letter was missing.
 */
#include "engine/text/TextLayout.h"

#include <gmock/gmock.h>

#include "engine/core/DefaultLogHandler.h"
#include "engine/frame/World.h"
#include "engine/text/Fonts.h"

using namespace Engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct TextLayoutTest : testing::Test, Referable {
  World world;
  std::vector<std::string> messages;

  TextLayoutTest() { DefaultLogHandler::Get()->OnMessage.Add<&TextLayoutTest::OnMessage>(*this); }
  void OnMessage(const LogMessage& message) { messages.push_back(message.Text); }
};

// The part of a UTF-8 text from one letter to another.
std::string Part(const std::string& text, uint32_t start, uint32_t end) {
  std::string part;
  uint32_t count = 0;
  for (char c : text) {
    // Bytes of the form 10xxxxxx continue a letter, all others begin one. The bytes of a letter
    // are therefore kept or dropped together: from 4 to 7, "one two" gives "two".
    if ((c & 0xc0) != 0x80) ++count;
    if (count > start && count <= end) part += c;
  }
  return part;
}

TEST_F(TextLayoutTest, BreaksLines) {
  struct Case {
    std::string Text;
    // In ems, the width of a Chinese letter.
    float Width;
    std::string Lines;
  };
  // A width of 0 sets no limit. Spaces at a break belong to neither line, a hyphen stays on the
  // line it ends unless it is the sign of a number, and a word too long for a line is cut between
  // letters.
  const Case cases[] = {
      {"one two three", 0, "one two three"},
      {"one two three", 5, "one two|three"},
      {"one two   three  ", 5, "one two|three"},
      {"one\ntwo\n", 0, "one|two|"},
      {"", 5, ""},
      {"well-known", 4, "well-|known"},
      {"a -5", 1.2f, "a|-5"},
      {"unbreakable", 3, "unbr|eaka|ble"},
      {"日本語を話す", 4, "日本語を|話す"},
      // No line begins with a full stop or a small letter, none ends with an opening bracket.
      {"日本語だ。よ", 4, "日本語|だ。よ"},
      {"あいうえっと", 4, "あいう|えっと"},
      {"あいう「えお」", 4, "あいう|「えお」"},
      {"请打开WiFi吧", 4, "请打开|WiFi吧"},
  };
  for (const Case& c : cases) {
    // The layout measures in units of which an em is 1 / 1.2, so 6 ems become a width of 5.
    TextLayout layout(c.Text, {.Width = c.Width / 1.2f});
    std::string lines;
    for (const TextLayout::Line& line : layout.GetLines())
      lines += (&line == layout.GetLines().data() ? "" : "|") + Part(c.Text, line.Start, line.End);
    EXPECT_EQ(lines, c.Lines) << c.Text << " at " << c.Width;
  }
}

TEST_F(TextLayoutTest, HasTheLettersOfAllLanguages) {
  for (FontStyle style : {FontStyle::Normal, FontStyle::Bold})
    for (const char* text : {
             "Are you a grown-up? “Yes” – it’s 42 %… ·",
             "Äpfel und Öl, Übergröße, „süß“",
             "Œuvre, garçon, où, là-bas, « Noël »",
             "¿Cuántos años tienes? ¡Mañana!",
             "Não, é uma canção: português",
             "Съешь же ещё этих мягких французских булок, да выпей чаю. ЁЙЪЫЭ",
             "おとなですか？生まれた年を入力してください。「ピザ」ぎゅうにゅうヴァ々〜",
             "您是成年人吗？请输入您的出生年份。发生错误，请重试！",
             "您是成年人嗎？請輸入您的出生年份。發生錯誤，請重試！體驗",
         })
      EXPECT_GT(TextLayout(text, {.Font = style}).GetBounds().Width, 5) << text;
  // A letter that no font has is logged, so silence means that all were found.
  EXPECT_THAT(messages, IsEmpty());
}

TEST_F(TextLayoutTest, ShowsAndLogsAMissingLetterOnce) {
  float gap = TextLayout("a a", {}).GetBounds().Width;
  float box = TextLayout("a\U0001F43Ba", {}).GetBounds().Width;
  // The box that stands for a missing letter has to be wider than a space, or the loss would look
  // like a gap.
  EXPECT_GT(box, gap);
  TextLayout("\U0001F43B\U0001F43B", {});
  // Three of these letters in two layouts make one message.
  EXPECT_THAT(messages, ElementsAre("No font has the letter U+1F43B."));
}

TEST_F(TextLayoutTest, TakesBrokenText) {
  auto countGlyphs = [](std::string_view text) { return TextLayout(text, {.Width = 3}).GetGlyphs().size(); };
  // Cut off, a lonely rest, too long a form, half a pair, beyond the last letter: each byte is a box.
  EXPECT_EQ(countGlyphs("a\xd0"), 2u);
  EXPECT_EQ(countGlyphs("\x80z"), 2u);
  // These two bytes would spell a slash, which has a form of one byte.
  EXPECT_EQ(countGlyphs("\xc0\xaf"), 2u);
  EXPECT_EQ(countGlyphs("\xed\xa0\x80"), 3u);
  EXPECT_EQ(countGlyphs("\xf4\x90\x80\x80"), 4u);
  // Zero, carriage return and delete leave no glyph, so only a and b count. The length is given
  // because the zero would end the text, and the literal is split because b would be read as a
  // hexadecimal digit.
  EXPECT_EQ(countGlyphs(std::string_view("a\0\r\x7f"
                                         "b",
                                         5)),
            2u);
  std::string noise;
  uint32_t seed = 1;
  // The multiplication wraps around at 32 bits and the top byte is taken. The fixed seed makes the
  // same noise on each run.
  for (int i = 0; i < 1000; ++i) noise += static_cast<char>((seed = seed * 1664525 + 1013904223) >> 24);
  std::vector<GlyphQuad> quads;
  Fonts::Get().Draw(TextLayout(noise, {.Width = 30}), 40, quads);
  EXPECT_FALSE(quads.empty());
}

TEST_F(TextLayoutTest, MeasuresAroundItsOrigin) {
  struct Case {
    TextAlignment Alignment;
    // The left end as a part of the width.
    float Left;
  };
  for (Case c : {Case{TextAlignment::Left, 0}, {TextAlignment::Center, -0.5f}, {TextAlignment::Right, -1}}) {
    TextLayout layout("AVA\nA", {.Size = 2, .Alignment = c.Alignment});
    const Rect& bounds = layout.GetBounds();
    EXPECT_FLOAT_EQ(bounds.X, bounds.Width * c.Left);
    // The origin is the middle of the first line, not of the whole text: at size 2 the first line
    // goes from 1 to -1 and the second on to -3.
    EXPECT_FLOAT_EQ(bounds.Top(), 1);
    EXPECT_FLOAT_EQ(bounds.Height, 4);
    // The letters as they are drawn lie in it, capitals in the middle of their line.
    std::vector<GlyphQuad> quads;
    Fonts::Get().Draw(layout, 100, quads);
    // The line break has no quad. Quad 2 is the last letter of the longer line, which sets the
    // right end.
    ASSERT_EQ(quads.size(), 4u);
    EXPECT_NEAR(quads[0].Area.Center().Y, 0, 0.03f);
    EXPECT_NEAR(quads[0].Area.X, bounds.X, 0.1f);
    EXPECT_NEAR(quads[2].Area.Right(), bounds.Right(), 0.1f);
  }
  // Pairs move together.
  auto width = [](const char* text) { return TextLayout(text, {}).GetBounds().Width; };
  EXPECT_LT(width("AVA"), 2 * width("A") + width("V") - 0.05f);
}

// A text keeps its picture while others fill the glyph atlases.
TEST_F(TextLayoutTest, AtlasesFollowEachOther) {
  std::vector<GlyphQuad> quads, others;
  TextLayout layout("Ш", {});
  AssetHandle<Material> first = &Fonts::Get().Draw(layout, 60, quads);
  std::string many;
  // Each of these letters takes three bytes in UTF-8: 0x4e00 becomes e4 b8 80.
  for (char32_t letter = 0x4e00; letter < 0x4e00 + 500; ++letter)
    many += {static_cast<char>(0xe0 | letter >> 12), static_cast<char>(0x80 | (letter >> 6 & 0x3f)),
             static_cast<char>(0x80 | (letter & 0x3f))};
  Material& second = Fonts::Get().Draw(TextLayout(many, {}), 100, others);
  EXPECT_EQ(others.size(), 500u);
  EXPECT_NE(&second, first.Get());
  const Texture& atlas = **first->GetProperties().FindTexture("Texture");
  // The width serves for both directions, which relies on the atlas being square. The middle of
  // this letter lies on its central stem, so the pixel there is opaque as long as the picture is
  // kept.
  Vector2 middle = quads[0].Texture.Center() * static_cast<float>(atlas.GetWidth());
  size_t pixel =
      static_cast<size_t>(middle.Y) * static_cast<size_t>(atlas.GetWidth()) + static_cast<size_t>(middle.X);
  EXPECT_EQ(atlas.GetPixels()[pixel].A, 255);
}

}  // namespace
