#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/core/Math.h"

namespace Engine {

// A picture of pixels, bottom row first, colours not multiplied by alpha. A render texture is one that
// cameras draw into.
class Texture : public Asset {
 public:
  int GetWidth() const { return m_Width; }
  int GetHeight() const { return m_Height; }
  const std::vector<Color32>& GetPixels() const { return m_Pixels; }
  // As many pixels as the size says; others throw.
  void SetPixels(int width, int height, std::vector<Color32> pixels);
  uint32_t GetVersion() const { return m_Version; }

  // Takes a PNG or JPEG picture. The texture stays as it was when the data is broken.
  bool ReadData(std::span<const uint8_t> data);
  // The same for a picture from outside: one with a longer side is refused before it takes any memory.
  bool ReadPicture(std::span<const uint8_t> data, unsigned maxSide);
  // False when the file cannot be written.
  bool SavePng(const std::string& path) const;
  std::vector<uint8_t> ToPng() const;

 protected:
  int m_Width = 0, m_Height = 0;
  std::vector<Color32> m_Pixels;
  uint32_t m_Version = 1;
};

}  // namespace Engine
