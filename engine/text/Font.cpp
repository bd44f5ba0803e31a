/*
 * Turns letters into placed glyphs and draws single glyphs as coverage pictures. Open reads the
 * file twice, for FreeType, which draws and looks up letters, and for HarfBuzz, which spaces; both
 * number the glyphs alike, so what Shape returns can go to Draw. Shape works in ems and does not
 * depend on the pixel size that Draw sets. The two reuse one buffer and one face although they are
 * const, so threads must not use the same Font at the same time.
 */
#include "engine/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>
#include <hb.h>

#include <cstring>

namespace Engine {

// FreeType draws, HarfBuzz spaces.
struct Font::Parts {
  FT_Library Library = nullptr;
  FT_Face Face = nullptr;
  hb_font_t* Spacing = nullptr;
  hb_buffer_t* Buffer = nullptr;

  // The face goes before the library that it belongs to. HarfBuzz takes null, which is there when
  // Open gave up early.
  ~Parts() {
    hb_buffer_destroy(Buffer);
    hb_font_destroy(Spacing);
    if (Face) FT_Done_Face(Face);
    if (Library) FT_Done_FreeType(Library);
  }
};

Font::Font(std::unique_ptr<Parts> parts) : m_Parts(std::move(parts)) {}
Font::~Font() = default;

std::unique_ptr<Font> Font::Open(const std::string& path) {
  auto parts = std::make_unique<Parts>();
  if (FT_Init_FreeType(&parts->Library) != 0) return nullptr;
  if (FT_New_Face(parts->Library, path.c_str(), 0, &parts->Face) != 0) return nullptr;
  // Shape divides by units_per_EM, so a font without it is turned down here.
  if (!FT_IS_SCALABLE(parts->Face) || parts->Face->units_per_EM == 0) return nullptr;
  hb_blob_t* blob = hb_blob_create_from_file_or_fail(path.c_str());
  if (!blob) return nullptr;
  hb_face_t* face = hb_face_create(blob, 0);
  parts->Spacing = hb_font_create(face);
  hb_ot_font_set_funcs(parts->Spacing);
  // HarfBuzz counts references: the font holds the face and the face holds the blob, so only
  // Open's own shares are given up here.
  hb_face_destroy(face);
  hb_blob_destroy(blob);
  parts->Buffer = hb_buffer_create();
  return std::unique_ptr<Font>(new Font(std::move(parts)));
}

bool Font::Has(char32_t letter) const { return FT_Get_Char_Index(m_Parts->Face, letter) != 0; }

bool Font::IsJoining(char32_t letter) {
  switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), letter)) {
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT:
    case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK:
      return true;
    default:
      return false;
  }
}

void Font::Shape(std::u32string_view letters, size_t start, size_t end,
                 std::vector<PlacedGlyph>& glyphs) const {
  hb_buffer_t* buffer = m_Parts->Buffer;
  hb_buffer_clear_contents(buffer);
  // The whole text is given, with start and length of the part, so HarfBuzz sees the neighbours
  // and its clusters count from the start of the text.
  hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(letters.data()),
                      static_cast<int>(letters.size()), static_cast<unsigned>(start),
                      static_cast<int>(end - start));
  hb_buffer_guess_segment_properties(buffer);
  // No language of the app is written from the right; a stray letter of one must not turn the line.
  hb_buffer_set_direction(buffer, HB_DIRECTION_LTR);
  // The same everywhere, whatever the system's language.
  hb_buffer_set_language(buffer, hb_language_from_string("en", -1));
  // The upright form of the Russian letter g; the other is for handwriting.
  static const hb_feature_t upright{HB_TAG('s', 's', '0', '1'), 1, HB_FEATURE_GLOBAL_START,
                                    HB_FEATURE_GLOBAL_END};
  hb_shape(m_Parts->Spacing, buffer, &upright, 1);

  unsigned count = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, &count);
  // HarfBuzz answers in the font's own units unless it is given another scale: an advance of 600
  // in a font of 1000 units per em is 0.6 em.
  float unit = 1.0f / m_Parts->Face->units_per_EM;
  for (unsigned i = 0; i < count; ++i)
    glyphs.push_back({0, infos[i].codepoint, infos[i].cluster,
                      Vector2(positions[i].x_offset * unit, positions[i].y_offset * unit),
                      positions[i].x_advance * unit});
}

GlyphBitmap Font::Draw(uint32_t glyph, int emPixels) const {
  GlyphBitmap bitmap;
  FT_Face face = m_Parts->Face;
  if (FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(emPixels)) != 0 ||
      FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_RENDER) != 0)
    return bitmap;
  const FT_GlyphSlot slot = face->glyph;
  const FT_Bitmap& source = slot->bitmap;
  if (source.pixel_mode != FT_PIXEL_MODE_GRAY) return bitmap;
  bitmap.Width = static_cast<int>(source.width);
  bitmap.Height = static_cast<int>(source.rows);
  bitmap.Left = slot->bitmap_left;
  bitmap.Top = slot->bitmap_top;
  bitmap.Coverage.resize(size_t{source.width} * source.rows);
  // Row by row, as FreeType's rows may be padded (pitch) and those of Coverage are not.
  for (unsigned row = 0; row < source.rows; ++row)
    std::memcpy(&bitmap.Coverage[size_t{row} * source.width],
                source.buffer + static_cast<ptrdiff_t>(row) * source.pitch, source.width);
  return bitmap;
}

}  // namespace Engine
