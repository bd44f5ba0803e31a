/*
 * Draws a mesh into a square texture, reads the pixels back and gives them to SDL as the icon. The
 * window's GL context must be current, since the window is found through it.
 */
#include "engine/app/WindowIcon.h"

#include <SDL2/SDL.h>

#include "engine/assets/Resources.h"
#include "engine/core/Log.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/textures/ActiveTarget.h"

namespace Engine {

void ShowWindowIcon(std::string_view name) {
  const Mesh* mesh = Resources::Load<Mesh>(name);
  if (!mesh) return Log::Error(nullptr, "There is no picture \"{0}\" for the window's icon.", name);
  // Desktops show it smaller, which smooths its edges.
  constexpr int size = 256;
  auto texture = Make<RenderTexture>();
  texture->SetSamples(1);
  texture->SetSize(size, size);
  const auto [middle, extents] = mesh->GetBounds();
  // The longer side fills the square and the shorter one is centred, so the picture is not
  // stretched.
  const float half = std::max(extents.X, extents.Y);
  ActiveTarget target(texture.get());
  // Upside down, as icons have their top row first.
  ActiveTarget::DrawMesh(
      *mesh, nullptr, {},
      Matrix4::Orthographic(middle.X - half, middle.X + half, middle.Y + half, middle.Y - half, -1, 1));
  texture->ReadPixels();
  std::vector<Color32> pixels = texture->GetPixels();
  // The surface only borrows the pixels, so the vector has to outlive it.
  SDL_Surface* icon =
      SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), size, size, 32, size * 4, SDL_PIXELFORMAT_RGBA32);
  if (icon && !pixels.empty()) SDL_SetWindowIcon(SDL_GL_GetCurrentWindow(), icon);
  SDL_FreeSurface(icon);
}

}  // namespace Engine
