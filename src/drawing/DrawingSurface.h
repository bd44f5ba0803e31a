#pragma once

#include <functional>

#include "engine/assets/AssetHandle.h"
#include "engine/core/Fields.h"
#include "engine/drawing/textures/RenderTexture.h"
#include "engine/scene/Lookup.h"

namespace Engine {
class Camera;
class Renderer;
}  // namespace Engine

namespace KippoDrawing {

// What the child draws on: a texture of the screen's size, on a quad that fills a camera's view. Strokes land
// under the finger when the camera looks at the origin of the surface's parent, and that is not scaled. When
// the window goes to full screen or back, the drawing gains or loses at both sides.
//
// It needs a renderer on its object, with a material that shows the texture "_MainTex", as the shader
// "Kippo/Drawing Surface" does. A MeshRenderer without a mesh is given the quad.
class DrawingSurface final : public Engine::Component {
 public:
  // What it does by itself when it starts.
  enum class StartMode { InitializeSurfaceAndRenderTexture = 0, InitializeSurface = 1, None = 2 };

  static void Declare(Engine::ClassBuilder& c);

  Engine::Camera* GetCamera() const { return m_Camera.Get(); }
  void SetCamera(Engine::Camera* camera);
  // Of the empty surface. A clear one shows the scene behind it.
  Engine::Color GetColor() const { return m_Color; }
  void SetColor(Engine::Color color) { m_Color = color; }
  StartMode GetStartupMode() const { return m_StartMode; }
  void SetStartupMode(StartMode mode) { m_StartMode = mode; }
  Engine::Renderer* GetRenderer();
  // The drawing. Null until it is created.
  Engine::RenderTexture* GetRenderTexture() const { return m_RenderTexture.Get(); }
  // The copy that is kept while the app is paused.
  Engine::Texture* GetTemporaryTexture() const { return m_TemporaryTexture.Get(); }

  // Does nothing without a camera.
  void InitializeSurfaceAndRenderTexture();
  // Scales the quad to the camera's view. Warns without a camera.
  void InitializeSurface();
  // An empty drawing, in place of the one there was.
  void CreateRenderTexture();
  void DestroyRenderTexture();

  // Runs the block with the drawing as the Engine::ActiveTarget.
  void Invoke(const std::function<void()>& block);
  void Clear();
  // A new, opaque copy of the drawing, for the caller to destroy. Null when there is none.
  Engine::Texture* SaveToTexture2D();
  void SaveToTemporaryTexture();
  // Puts the copy back, if there is one, and drops it.
  void RestoreFromTemporaryTexture();

  void OnCreate() override;
  void OnStart() override;
  void OnPause(bool isPaused) override;
  void OnDestroy() override;

 private:
  void OnReshape();
  Engine::FrameTask RestoreInNextFrame();
  void DestroyTemporaryTexture();

  Engine::Ref<Engine::Camera> m_Camera;
  Engine::Color m_Color;
  StartMode m_StartMode = StartMode::InitializeSurfaceAndRenderTexture;
  Engine::OnSelf<Engine::Renderer> m_Renderer{this};
  Engine::AssetHandle<Engine::RenderTexture> m_RenderTexture;
  Engine::AssetHandle<Engine::Texture> m_TemporaryTexture;
};

}  // namespace KippoDrawing

template <>
struct Engine::EnumNames<KippoDrawing::DrawingSurface::StartMode> {
  using Mode = KippoDrawing::DrawingSurface::StartMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {
      {"InitializeSurfaceAndRenderTexture", Mode::InitializeSurfaceAndRenderTexture},
      {"InitializeSurface", Mode::InitializeSurface},
      {"None", Mode::None}};
};
