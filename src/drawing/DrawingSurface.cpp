/*
 * Keeps a drawing in a render texture the size of the screen and shows it on a mesh scaled to the
 * camera's view. Drawing, clearing and reading go through Invoke, which makes that texture the
 * active target for the length of one block. Before a pause or a change of screen size the picture
 * is copied to a temporary texture, and afterwards it is put back and the copy destroyed. A
 * temporary texture that exists therefore means that a restore is still due.
 */
#include "drawing/DrawingSurface.h"

#include "engine/assets/AssetStore.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Quad.h"
#include "engine/drawing/ShaderSource.h"
#include "engine/drawing/textures/ActiveTarget.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace KippoDrawing {
namespace {

// The sampler's name must match the one under which CreateRenderTexture sets the texture.
const ShaderSource s_Shader(
    "Kippo/Drawing Surface",
    "uniform sampler2D _MainTex;"
    "vec4 GetColor() { return MeshColor * ReadTexture(_MainTex, TextureCoordinate); }");

// Cuts both sides off, or fills them.
void SetWidth(Texture& texture, int width, Color32 filling) {
  // The shift centres the old picture. From 100 to 60 it is -20, and columns 20 to 79 are kept;
  // from 100 to 140 it is 20, and the old row lands at column 20 with filling on both sides.
  const int height = texture.GetHeight(), before = texture.GetWidth(), shift = (width - before) / 2;
  std::vector<Color32> pixels(static_cast<size_t>(width) * static_cast<size_t>(height), filling);
  for (int y = 0; y < height; ++y) {
    auto row = texture.GetPixels().begin() + y * before;
    std::copy(row + std::max(-shift, 0), row + std::min(width - shift, before),
              pixels.begin() + y * width + std::max(shift, 0));
  }
  texture.SetPixels(width, height, std::move(pixels));
}

}  // namespace

void DrawingSurface::Declare(ClassBuilder& c) {
  c.Field("Camera", &DrawingSurface::m_Camera);
  c.Field("Color", &DrawingSurface::m_Color);
  c.Field("StartMode", &DrawingSurface::m_StartMode);
  c.Method("Clear", &DrawingSurface::Clear);
}

void DrawingSurface::SetCamera(Camera* camera) { m_Camera = camera; }

Renderer* DrawingSurface::GetRenderer() { return m_Renderer.Get(); }

void DrawingSurface::OnCreate() { Device::OnReshape.Add<&DrawingSurface::OnReshape>(*this); }

void DrawingSurface::OnStart() {
  // Any other start mode sets up nothing here.
  if (m_StartMode == StartMode::InitializeSurfaceAndRenderTexture) InitializeSurfaceAndRenderTexture();
  if (m_StartMode == StartMode::InitializeSurface) InitializeSurface();
}

void DrawingSurface::OnReshape() {
  if (!m_Camera || !m_RenderTexture) return;
  // After a pause the copy of before is still to be put back.
  if (!m_TemporaryTexture) SaveToTemporaryTexture();
  // This destroys the old render texture and clears the new one, so the picture must have been
  // saved before and can be put back only afterwards.
  InitializeSurfaceAndRenderTexture();
  RestoreFromTemporaryTexture();
}

void DrawingSurface::OnDestroy() {
  DestroyRenderTexture();
  DestroyTemporaryTexture();
}

void DrawingSurface::InitializeSurfaceAndRenderTexture() {
  if (!m_Camera) return;
  InitializeSurface();
  CreateRenderTexture();
}

void DrawingSurface::InitializeSurface() {
  // The scale below comes from the camera's view, so without a camera there is no size to take.
  if (!m_Camera) return Log::Warning(this, "Cannot initialize DrawingSurface without a camera");
  GetTransform().SetLocalScale({m_Camera->GetSceneRect().Size(), 1});
  // A mesh that is already set stays; only an empty renderer gets the quad.
  if (auto* renderer = Cast<MeshRenderer>(GetRenderer()); renderer && !renderer->GetMesh())
    renderer->SetMesh(&GetQuad());
}

void DrawingSurface::CreateRenderTexture() {
  DestroyRenderTexture();
  m_RenderTexture = &AssetStore::Get().Create<RenderTexture>("Drawing");
  m_RenderTexture->SetSize(Screen::GetWidth(), Screen::GetHeight());
  // Strokes bring their own soft edges.
  m_RenderTexture->SetSamples(1);
  if (Renderer* renderer = GetRenderer())
    renderer->GetOverrides().SetTexture("_MainTex", m_RenderTexture.Get());
  // Comes last because it draws into the new texture through Invoke; the surface then starts out
  // in its own colour.
  Clear();
}

void DrawingSurface::DestroyRenderTexture() {
  Destroy(m_RenderTexture.Get());
  m_RenderTexture = nullptr;
}

void DrawingSurface::Invoke(const std::function<void()>& block) {
  // The target is bound to this scope, so it ends after the block, also when the block throws.
  ActiveTarget target(m_RenderTexture.Get());
  if (block) block();
}

void DrawingSurface::Clear() {
  Invoke([this] { ActiveTarget::Clear(m_Color); });
}

// Makes a new texture on each call and keeps no reference to it, so the caller has to look after
// it. The result is null if nothing could be read.
Texture* DrawingSurface::SaveToTexture2D() {
  Texture* copy = nullptr;
  Invoke([&] { copy = ActiveTarget::Read(); });
  if (!copy) return nullptr;
  std::vector<Color32> pixels = copy->GetPixels();
  // Over the surface's own colour: else soft edges on a clear surface turn hard, and the rest black.
  for (Color32& pixel : pixels) {
    Color color = pixel;
    // Red with alpha 0.5 over a white surface becomes opaque pink, (1, 0.5, 0.5); alpha 0 gives
    // the surface's colour.
    pixel = Color::Lerp(m_Color, color, color.A).WithAlpha(1);
  }
  copy->SetPixels(copy->GetWidth(), copy->GetHeight(), std::move(pixels));
  return copy;
}

// ---- Pauses: a device may take the graphics card's memory from an app that is hidden ----

void DrawingSurface::OnPause(bool isPaused) {
  // An active object waits one frame before it restores; an inactive one does so at once, without
  // a task.
  if (isPaused)
    SaveToTemporaryTexture();
  else if (GetSceneObject().IsActive())
    StartTask(RestoreInNextFrame());
  else
    RestoreFromTemporaryTexture();
}

FrameTask DrawingSurface::RestoreInNextFrame() {
  co_await NextFrame();
  RestoreFromTemporaryTexture();
}

void DrawingSurface::SaveToTemporaryTexture() {
  // At most one copy is held, so an earlier one goes first.
  DestroyTemporaryTexture();
  Invoke([this] { m_TemporaryTexture = ActiveTarget::Read(); });
}

void DrawingSurface::RestoreFromTemporaryTexture() {
  // A reshape between resuming and the next frame may already have restored the picture; the
  // waiting task then finds no copy and ends here.
  if (!m_TemporaryTexture) return;
  // What was drawn stays over what lies behind it, also when the screen has become wider or narrower.
  if (m_RenderTexture && m_RenderTexture->GetWidth() != m_TemporaryTexture->GetWidth())
    SetWidth(*m_TemporaryTexture, m_RenderTexture->GetWidth(), m_Color);
  Invoke([this] { ActiveTarget::Copy(*m_TemporaryTexture); });
  DestroyTemporaryTexture();
}

void DrawingSurface::DestroyTemporaryTexture() {
  Destroy(m_TemporaryTexture.Get());
  m_TemporaryTexture = nullptr;
}

}  // namespace KippoDrawing

ENGINE_CLASS(KippoDrawing::DrawingSurface)
