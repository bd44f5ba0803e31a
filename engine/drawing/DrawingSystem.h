#pragma once

#include <bitset>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/drawing/CameraView.h"
#include "engine/frame/WorldSystem.h"

namespace Engine {

class Camera;
class Mesh;
class Paint;
class RenderTarget;
class RenderTexture;
class Renderer;
class SceneObject;
class Texture;
class Transform;

// Draws the scene. Each frame it does the culling (what do the cameras see?), and that is all it does without
// a window: only frames of which somebody wants a picture are drawn, and cameras that draw into a texture.
// The graphics card is not touched before.
class DrawingSystem final : public WorldSystem {
 public:
  static DrawingSystem& Get();
  DrawingSystem();
  ~DrawingSystem() override;

  // Shows every frame in a window from now on. Call it before anything is drawn. Throws when the desktop
  // cannot show one.
  void OpenWindow(const std::string& title);
  bool HasWindow() const { return m_HasWindow; }
  // While it is off, the window keeps its last picture. All else goes on.
  void SetPictureWanted(bool isWanted) { m_IsPictureWanted = isWanted; }
  // In full screen the device's screen takes the shape of the display, so that there are no black bars.
  bool IsFullScreen() const;
  void SetFullScreen(bool isFullScreen);
  // Fills the display again if that was last asked for, and the desktop has ended it since.
  void RestoreFullScreen();
  // The window has another size, as when the display that it filled was unplugged.
  void FitScreenToWindow();
  // The screen point, in the device's pixels from the bottom left, that lies under a point of the window,
  // given as a share of its width and height from the top left.
  Vector2 WindowToScreen(Vector2 point) const;

  // The picture of the next frame, in the size of the device's screen, opaque. It is gone after the call.
  // Where OpenGL cannot be had, an error is logged and the receiver is never called.
  void RequestScreenshot(Callback<void(const Texture&)> receiver);

  // Whether this frame's screen was drawn, for the window or for a picture.
  bool IsScreenDrawn() const { return !m_Screens.empty(); }
  // Draws on top of it, until the frame ends. Mesh and clip rectangle are the device's pixels from the top
  // left.
  void DrawOverScreen(const Mesh& mesh, const Texture& texture, Rect clip);

  // Raised once for each camera when all of them have drawn the frame, also if nobody looked and nothing was
  // drawn; and for a camera that drew on demand, right after it.
  Event<Camera&> AfterCamera;
  // Raised round the drawing of a frame that is really drawn, for parts of the engine that show things
  // somewhere else than they are.
  Event<> BeforeDrawing, AfterDrawing;

  void OnDraw() override;
  void OnFrameEnd() override;

 private:
  friend class ActiveTarget;
  friend class Camera;
  friend class Occlusion;
  friend class Renderer;
  friend class RenderTexture;

  struct Graphics;
  // A renderer that is switched on, and what is known of it.
  struct RendererItem {
    Engine::Renderer* Renderer;
    const SceneObject* Object;
    const Engine::Transform* Transform;
    // The box belongs to these versions. Without a shape there is none to see.
    uint32_t TransformVersion;
    uint64_t ShapeVersion;
    Bounds Box;
    // The one camera that shows it, if it is not for all.
    const Camera* Only = nullptr;
    // Its place in the hierarchy.
    uint32_t Order;
  };
  struct CameraItem {
    Engine::Camera* Camera;
    uint32_t Order = 0;
  };
  // What a camera sees in this frame.
  struct CameraFrustum {
    const Engine::Camera* Camera;
    CameraView View;
  };
  // Something to draw: those with a smaller key come first.
  struct QueueEntry {
    // Sorting layer and order; depth and place in the hierarchy.
    std::pair<int64_t, uint64_t> Key;
    const RendererItem* Item;
  };
  void SetPresent(Renderer& renderer, bool isPresent);
  void SetPresent(Camera& camera, bool isPresent);
  bool WasSeen(const Renderer& renderer) const;
  Camera* FindMainCamera() const;
  void Render(Camera& camera);
  std::vector<Color32> ReadPixels(const RenderTexture& texture);
  void Clear(const RenderTexture& texture, Color color);
  void DrawMesh(const RenderTexture& texture, const Mesh& mesh, const Paint& paint, const Matrix4& placement,
                const Matrix4& projection);

  void Refresh(RendererItem& item) const;
  static bool IsFor(const RendererItem& item, const Camera& camera);
  void FindSeen();
  void RaiseVisibilityChanges();
  void MarkWayTo(const SceneObject& object);
  void Number(const SceneObject& object);
  // Numbers the renderers and cameras of the marked objects in the order of the hierarchy.
  void NumberMarked();
  void SortCameras();
  // Whether its mask lies elsewhere. Cutting its triangles one by one would come to the same.
  static bool IsMaskedOut(const RendererItem& item, const CameraView& view);
  // Fills m_RenderQueue with what the camera sees, from the back to the front.
  void FillRenderQueue(const Camera& camera);
  bool IsWindowDrawn() const { return m_HasWindow && m_IsPictureWanted; }
  // Throws when there is nothing to draw with; after that the answer is false.
  bool PrepareGraphics();
  // Null when there is nothing to draw with, or the texture has no size that will do.
  RenderTarget* FindTarget(const RenderTexture& texture);
  void DrawFrame();
  void RaiseAfterCameras();
  void DrawIntoTexture(const Camera& camera);
  void DrawScreen(uint32_t framebuffer, Rect pixels);
  void Draw(const Camera& camera, uint32_t framebuffer, Rect pixels);
  void DrawScreenshot();
  void GiveScreenshots();
  // Where the picture lies in the window.
  Rect GetWindowPixels() const;

  std::vector<RendererItem> m_RendererItems;
  std::vector<CameraItem> m_CameraItems;
  uint64_t m_Frame = 1;
  uint32_t m_NextOrder = 0;
  // The objects at or below which something is to be numbered, by a hash of their addresses (a Bloom filter).
  // A false hit costs only a step too many.
  std::bitset<1 << 16> m_Marks;
  std::vector<CameraFrustum> m_Frustums;
  std::vector<QueueEntry> m_RenderQueue;
  // Those whose VisibilityChanged may be due: listeners may switch renderers.
  std::vector<Ref<Renderer>> m_Changed;
  // Those of which AfterCamera is being raised: listeners may switch cameras.
  std::vector<Ref<Camera>> m_Finished;
  // Of the next picture, and of this frame's.
  std::vector<Callback<void(const Texture&)>> m_Receivers, m_DueReceivers;
  // The framebuffers that show this frame's screen, and where.
  std::vector<std::pair<uint32_t, Rect>> m_Screens;
  std::unique_ptr<Graphics> m_Graphics;
  bool m_HasWindow = false, m_HasNoGraphics = false, m_IsPictureWanted = true, m_IsFullScreenWanted = false;
};

}  // namespace Engine
