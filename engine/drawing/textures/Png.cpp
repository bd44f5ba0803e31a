#include "engine/drawing/textures/Png.h"

#include <png.h>

namespace Engine {
namespace {

// The progressive reader of libpng: the others unpack what follows the last row too, which may be thousands
// of times as long as the file. As the library leaves by a jump, nothing here may have to be destroyed.
struct PngReader {
  explicit PngReader(Png& image) : Image(image) {
    File = png_create_read_struct(
        PNG_LIBPNG_VER_STRING, this, [](png_structp file, const char*) { png_longjmp(file, 1); },
        [](png_structp, const char*) {});
    if (File) Info = png_create_info_struct(File);
  }
  ~PngReader() { png_destroy_read_struct(&File, &Info, nullptr); }
  PngReader(const PngReader&) = delete;
  PngReader& operator=(const PngReader&) = delete;

  bool Read(std::span<const uint8_t> data) {
    if (!Info || setjmp(png_jmpbuf(File))) return false;
    // Texts, profiles and the like, which may be long when they are unpacked.
    png_set_keep_unknown_chunks(File, PNG_HANDLE_CHUNK_NEVER, nullptr, -1);
    png_set_progressive_read_fn(File, this, Begin, AddRow, End);
    png_process_data(File, Info, const_cast<uint8_t*>(data.data()), data.size());
    return IsWhole;
  }

 private:
  static PngReader& Get(png_structp file) { return *static_cast<PngReader*>(png_get_progressive_ptr(file)); }

  static void Begin(png_structp file, png_infop info) {
    png_set_expand(file);
    png_set_scale_16(file);
    png_set_gray_to_rgb(file);
    png_set_add_alpha(file, 255, PNG_FILLER_AFTER);
    png_set_interlace_handling(file);
    png_read_update_info(file, info);
    const Png& image = Get(file).Image;
    if (png_get_image_width(file, info) != static_cast<png_uint_32>(image.Width) ||
        png_get_image_height(file, info) != static_cast<png_uint_32>(image.Height) ||
        png_get_rowbytes(file, info) != image.Width * sizeof(Color32))
      png_error(file, "");
  }
  // An interlaced picture brings each row several times, with ever more of its pixels.
  static void AddRow(png_structp file, png_bytep pixels, png_uint_32 fromTop, int) {
    Png& image = Get(file).Image;
    const size_t fromBottom = image.Height - 1 - fromTop;
    png_progressive_combine_row(file, reinterpret_cast<png_bytep>(&image.Pixels[fromBottom * image.Width]),
                                pixels);
  }
  static void End(png_structp file, png_infop) { Get(file).IsWhole = true; }

  Png& Image;
  png_structp File = nullptr;
  png_infop Info = nullptr;
  bool IsWhole = false;
};

}  // namespace

Png::Png(std::span<const uint8_t> data, unsigned maxSide) {
  // The size is at the same offset in every file.
  constexpr size_t WidthOffset = 16, HeightOffset = 20, HeaderSize = 33;
  if (data.size() < HeaderSize || png_sig_cmp(data.data(), 0, 8)) return;
  const uint32_t width = png_get_uint_32(&data[WidthOffset]), height = png_get_uint_32(&data[HeightOffset]);
  if (width > maxSide || height > maxSide) return;
  Width = static_cast<int>(width);
  Height = static_cast<int>(height);
  Pixels.resize(size_t{width} * height);
  if (!PngReader(*this).Read(data)) Pixels.clear();
}

}  // namespace Engine
