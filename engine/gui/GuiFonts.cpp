/*
 * Bakes an ImGui font atlas for a pixel size and weight when it is first asked for, and keeps it
 * in a map together with its texture. Find marks the face as used. ReleaseUnused drops the
 * unmarked faces once there are too many, then clears the marks for the next pass.
 */
#include "engine/gui/GuiFonts.h"

#include <imgui/imgui.h>

#include "engine/text/FontFiles.h"

namespace Engine {
namespace {

constexpr int MaxFaceSize = 56;
constexpr size_t MaxFaces = 6;
// Latin, accents, Greek, Cyrillic, punctuation, and the sign for a missing letter.
constexpr ImWchar Letters[] = {0x20, 0x17f, 0x2c6, 0x2dd, 0x386, 0x45f, 0x2010, 0x2026, 0xfffd, 0xfffd, 0};

}  // namespace

GuiFonts::GuiFonts() = default;
GuiFonts::~GuiFonts() = default;

ImFont& GuiFonts::Find(int pixels, bool isBold) {
  // A request for 80 pixels shares the face of 56, and one for 2 that of 4.
  pixels = std::clamp(pixels, 4, MaxFaceSize);
  Face& face = m_Faces[{pixels, isBold}];
  face.IsUsed = true;
  if (!face.Atlas) {
    face.Atlas = std::make_unique<ImFontAtlas>();
    face.Atlas->Flags = ImFontAtlasFlags_NoMouseCursors | ImFontAtlasFlags_NoBakedLines;
    ImFontConfig config;
    config.OversampleH = 1;
    config.PixelSnapH = true;
    config.SizePixels = static_cast<float>(pixels);
    std::string file =
        FindFontFile(isBold ? "DejaVuSans-Bold.ttf" : "DejaVuSans.ttf", "fonts/truetype/dejavu");
    if (file.empty())
      face.Atlas->AddFontDefault(&config);
    else
      face.Atlas->AddFontFromFileTTF(file.c_str(), config.SizePixels, &config, Letters);
    // This comes before ClearInputData, which frees the font data that building the atlas reads.
    face.Picture = MakeTexture(*face.Atlas);
    face.Atlas->ClearInputData();
  }
  return *face.Atlas->Fonts[0];
}

void GuiFonts::ReleaseUnused() {
  // Of seven faces with three in use, three remain; six or fewer all stay.
  if (m_Faces.size() > MaxFaces) std::erase_if(m_Faces, [](auto& entry) { return !entry.second.IsUsed; });
  for (auto& [size, face] : m_Faces) face.IsUsed = false;
}

std::unique_ptr<Texture> GuiFonts::MakeTexture(ImFontAtlas& atlas) {
  unsigned char* coverage;
  int width, height;
  atlas.GetTexDataAsAlpha8(&coverage, &width, &height);
  std::vector<Color32> pixels(static_cast<size_t>(width * height));
  for (size_t i = 0; i < pixels.size(); ++i) pixels[i].A = coverage[i];
  auto texture = Make<Texture>();
  texture->SetPixels(width, height, std::move(pixels));
  // The atlas keeps a bare pointer, so the texture has to outlive whatever is drawn with it.
  atlas.SetTexID(texture.get());
  return texture;
}

}  // namespace Engine
