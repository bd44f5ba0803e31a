#include "engine/drawing/textures/Jpeg.h"

#include <csetjmp>
#include <cstdio>
// It needs FILE to be known.
#include <jpeglib.h>

namespace Engine {
namespace {

// A progressive picture has some ten. Each goes over all of the picture, however short it is.
constexpr int MaxScans = 100;

// The library cannot return an error, and exceptions must not pass through it: it has to be left by a jump.
struct JpegReader : jpeg_decompress_struct {
  JpegReader() : jpeg_decompress_struct() {
    err = jpeg_std_error(&Errors);
    client_data = this;
    Errors.error_exit = Fail;
    // Damaged data is only a warning to it.
    Errors.emit_message = [](j_common_ptr reader, int level) {
      if (level < 0) Fail(reader);
    };
  }
  ~JpegReader() { jpeg_destroy_decompress(this); }
  static void Fail(j_common_ptr reader) {
    std::longjmp(static_cast<JpegReader*>(reader->client_data)->Failure, 1);
  }

  bool Read(std::span<const uint8_t> data, unsigned maxSide, std::vector<Color32>& pixels) {
    if (setjmp(Failure)) return false;
    jpeg_create_decompress(this);
    Progress.progress_monitor = [](j_common_ptr reader) {
      if (static_cast<JpegReader*>(reader->client_data)->input_scan_number > MaxScans) Fail(reader);
    };
    progress = &Progress;
    jpeg_mem_src(this, data.data(), data.size());
    jpeg_read_header(this, TRUE);
    // Arithmetic coding takes ten times as long. No camera uses it, and no browser reads it.
    if (arith_code || image_width > maxSide || image_height > maxSide) return false;
    out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(this);
    pixels.resize(static_cast<size_t>(output_width) * output_height);
    while (output_scanline < output_height) {
      size_t fromBottom = output_height - 1 - output_scanline;
      auto row = reinterpret_cast<JSAMPROW>(&pixels[fromBottom * output_width]);
      jpeg_read_scanlines(this, &row, 1);
    }
    return true;
  }

  jpeg_error_mgr Errors;
  jpeg_progress_mgr Progress{};
  std::jmp_buf Failure;
};

}  // namespace

Jpeg::Jpeg(std::span<const uint8_t> data, unsigned maxSide) {
  JpegReader reader;
  if (reader.Read(data, maxSide, Pixels)) {
    Width = static_cast<int>(reader.output_width);
    Height = static_cast<int>(reader.output_height);
  } else {
    Pixels.clear();
  }
}

}  // namespace Engine
