/*
 * Holds a picture's pixels in memory and converts them from and to files. ReadPicture tries the
 * JPEG decoder, then the PNG one, and passes the pixels of the first that succeeds to SetPixels;
 * ToPng goes the other way, and SavePng writes its result. SetPixels raises the version, which
 * tells TextureMemory that its copy is out of date.
 */
#include "engine/drawing/textures/Texture.h"

#include <png.h>

#include <stdexcept>

#include "engine/device/Files.h"
#include "engine/drawing/textures/Jpeg.h"
#include "engine/drawing/textures/Png.h"

namespace Engine {
namespace {

// More than any graphics card takes, and little enough for a broken file not to fill the memory.
constexpr uint32_t MaxSide = 16384;

// Frees what libpng allocated, however the work with it ended.
struct PngImage : png_image {
  // All else must be zero, and libpng refuses an image without its version.
  PngImage() : png_image() { version = PNG_IMAGE_VERSION; }
  ~PngImage() { png_image_free(this); }
  PngImage(const PngImage&) = delete;
  PngImage& operator=(const PngImage&) = delete;
};

}  // namespace

void Texture::SetPixels(int width, int height, std::vector<Color32> pixels) {
  // Widened before multiplying, as the product of two ints can overflow.
  if (width < 0 || height < 0 || pixels.size() != static_cast<size_t>(width) * static_cast<size_t>(height))
    throw std::invalid_argument("A texture needs as many pixels as its size says.");
  m_Width = width;
  m_Height = height;
  m_Pixels = std::move(pixels);
  ++m_Version;
}

bool Texture::ReadData(std::span<const uint8_t> data) { return ReadPicture(data, MaxSide); }

bool Texture::ReadPicture(std::span<const uint8_t> data, unsigned maxSide) {
  auto take = [&](auto picture) {
    if (picture.Pixels.empty()) return false;
    SetPixels(picture.Width, picture.Height, std::move(picture.Pixels));
    return true;
  };
  return take(Jpeg(data, maxSide)) || take(Png(data, maxSide));
}

std::vector<uint8_t> Texture::ToPng() const {
  PngImage image;
  image.width = static_cast<png_uint_32>(m_Width);
  image.height = static_cast<png_uint_32>(m_Height);
  image.format = PNG_FORMAT_RGBA;
  image.flags = PNG_IMAGE_FLAG_FAST;
  // The bound is computed from the width, height and format set above. The writer then puts the
  // true length into size.
  std::vector<uint8_t> data(PNG_IMAGE_PNG_SIZE_MAX(image));
  png_alloc_size_t size = data.size();
  // PNG begins with the top row, the pixels with the bottom one. A negative stride turns them
  // over: -400 bytes for a width of 100.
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
