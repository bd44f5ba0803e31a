#include "engine/drawing/textures/Texture.h"

#include <png.h>

#include <stdexcept>

#include "engine/device/Files.h"
#include "engine/drawing/textures/Jpeg.h"

namespace Engine {
namespace {

// More than any graphics card takes, and little enough for a broken file not to fill the memory.
constexpr uint32_t LargestSide = 16384;

// Frees what libpng allocated, however the work with it ended.
struct PngImage : png_image {
  PngImage() : png_image() { version = PNG_IMAGE_VERSION; }
  ~PngImage() { png_image_free(this); }
  PngImage(const PngImage&) = delete;
  PngImage& operator=(const PngImage&) = delete;
};

// The library would unpack each compressed text in the picture, to thousands of times its length, and keep
// all.
std::vector<uint8_t> WithoutTexts(std::span<const uint8_t> png) {
  constexpr size_t SignatureSize = 8, FrameSize = 12;
  std::vector<uint8_t> kept;
  kept.reserve(png.size());
  for (size_t size = SignatureSize; !png.empty(); png = png.subspan(size)) {
    std::string_view type;
    if (!kept.empty()) {
      // A chunk that is cut off is left for the library to refuse.
      size = png.size() < FrameSize ? png.size() : FrameSize + size_t{png_get_uint_32(png.data())};
      if (png.size() >= FrameSize) type = {reinterpret_cast<const char*>(png.data()) + 4, 4};
    }
    size = std::min(size, png.size());
    if (type != "tEXt" && type != "zTXt" && type != "iTXt")
      kept.insert(kept.end(), png.begin(), png.begin() + static_cast<ptrdiff_t>(size));
  }
  return kept;
}

}  // namespace

void Texture::SetPixels(int width, int height, std::vector<Color32> pixels) {
  if (width < 0 || height < 0 || pixels.size() != static_cast<size_t>(width) * static_cast<size_t>(height))
    throw std::invalid_argument("A texture needs as many pixels as its size says.");
  m_Width = width;
  m_Height = height;
  m_Pixels = std::move(pixels);
  ++m_Version;
}

bool Texture::ReadData(std::span<const uint8_t> data) { return ReadPicture(data, LargestSide); }

bool Texture::ReadPicture(std::span<const uint8_t> data, unsigned largestSide) {
  if (Jpeg jpeg(data, largestSide); !jpeg.Pixels.empty()) {
    SetPixels(jpeg.Width, jpeg.Height, std::move(jpeg.Pixels));
    return true;
  }
  const std::vector<uint8_t> png = WithoutTexts(data);
  PngImage image;
  if (!png_image_begin_read_from_memory(&image, png.data(), png.size())) return false;
  if (image.width > largestSide || image.height > largestSide) return false;
  image.format = PNG_FORMAT_RGBA;
  std::vector<Color32> pixels(static_cast<size_t>(image.width) * image.height);
  // A negative stride: PNG has the top row first.
  if (!png_image_finish_read(&image, nullptr, pixels.data(), -static_cast<png_int_32>(image.width * 4),
                             nullptr))
    return false;
  SetPixels(static_cast<int>(image.width), static_cast<int>(image.height), std::move(pixels));
  return true;
}

std::vector<uint8_t> Texture::ToPng() const {
  PngImage image;
  image.width = static_cast<png_uint_32>(m_Width);
  image.height = static_cast<png_uint_32>(m_Height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  std::vector<uint8_t> data(PNG_IMAGE_PNG_SIZE_MAX(image));
  png_alloc_size_t size = data.size();
  if (m_Pixels.empty() ||
      !png_image_write_to_memory(&image, data.data(), &size, 0, m_Pixels.data(), -m_Width * 4, nullptr))
    return {};
  data.resize(size);
  return data;
}

bool Texture::SavePng(const std::string& path) const {
  std::vector<uint8_t> data = ToPng();
  return !data.empty() &&
         Files::Replace(path, {reinterpret_cast<const char*>(data.data()), data.size()}).empty();
}

}  // namespace Engine

ENGINE_CLASS(Engine::Texture)
