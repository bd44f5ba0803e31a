/*
 * Keeps the lists of present renderers and cameras, finds out what is seen, and draws it in sorted
 * order through one shared MeshBatch. OnDraw runs first in a frame: it refreshes the cached boxes,
 * draws textures, window and screenshot, and then raises the events. Until OnFrameEnd,
 * DrawOverScreen can add to the screens drawn. OnFrameEnd then hands out the screenshots and
 * presents the window. The graphics are made when first needed, unless OpenWindow has made them.
 */
#include "engine/drawing/DrawingSystem.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <optional>

#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Paint.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/batch/MeshBatch.h"
#include "engine/frame/World.h"
#include "engine/scene/Transform.h"

namespace Engine {
namespace {

Vector2 GetScreenSize() {
  return {static_cast<float>(Screen::GetWidth()), static_cast<float>(Screen::GetHeight())};
}

// Depths that differ by less are equal: sums of the same steps do not always come to the same last bit.
constexpr double DepthSteps = 10000;

// Depth 10 is 100000 steps and gives 1999900000 in the upper half; depth 12 gives 1999880000,
// which is smaller and so is drawn earlier. The clamp keeps the difference between 0 and 4e9,
// which fits in 32 bits; beyond a depth of 200000 either way all count as equal.
uint64_t MakeKey(float depth, uint32_t order) {
  double steps = std::clamp(std::round(depth * DepthSteps), -2e9, 2e9);
  // The farthest first, and within the same depth the first of the hierarchy.
  return static_cast<uint64_t>(2e9 - steps) << 32 | order;
}

// The order is added rather than or-ed, so that one below 0 stays next to its layer: layer 1 with
// order -1 gives 2^32 - 1, still after layer 0 with order 5.
int64_t MakeSortingKey(const Renderer& renderer) {
  return (static_cast<int64_t>(renderer.GetSortingLayer()) << 32) + renderer.GetSortingOrder();
}

// Hashes the address to a number below 65536. Two objects may share one; Number then walks a
// branch it could have skipped, but the order stays right.
size_t GetMark(const SceneObject& object) {
  return reinterpret_cast<uintptr_t>(&object) * 0x9e3779b97f4a7c15 >> 48;
}

Rect GetAllPixels(const RenderTarget& target) {
  return {0, 0, static_cast<float>(target.GetWidth()), static_cast<float>(target.GetHeight())};
}

// glClear heeds the scissor but not the viewport, hence the scissor test. It stays on afterwards,
// so whoever draws next has to switch it off. The color is stored multiplied by its alpha: full
// red with alpha 0.5 becomes (0.5, 0, 0, 0.5).
void ClearPixels(Rect pixels, Color color) {
  glEnable(GL_SCISSOR_TEST);
  glScissor(static_cast<GLint>(pixels.X), static_cast<GLint>(pixels.Y), static_cast<GLsizei>(pixels.Width),
            static_cast<GLsizei>(pixels.Height));
  glClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
  glClear(GL_COLOR_BUFFER_BIT);
}

}  // namespace

// Members are destroyed from last to first, so the screenshot target and the batch go before the
// device. Keep the device at the top.
struct DrawingSystem::Graphics {
  GraphicsDevice Device;
  MeshBatch Batch;
  // For pictures of the screen; made when the first is taken.
  std::optional<RenderTarget> Screenshot;
};

DrawingSystem& DrawingSystem::Get() { return World::Current().GetSystem<DrawingSystem>(); }
DrawingSystem::DrawingSystem() = default;
DrawingSystem::~DrawingSystem() = default;

// ---- What there is to draw ----

void DrawingSystem::SetPresent(Renderer& renderer, bool isPresent) {
  if (isPresent) {
    // Counts as seen until the next OnDraw raises m_Frame. The empty m_ToldVisible equals neither
    // true nor false, so the next FindSeen has to settle it.
    renderer.m_SeenFrame = m_Frame;
    renderer.m_ToldVisible.reset();
    renderer.m_ListIndex = m_RendererItems.size();
    m_RendererItems.push_back(
        {&renderer, &renderer.GetSceneObject(), &renderer.GetTransform(), 0, 0, {}, nullptr, 0});
  } else {
    // The last item fills the gap and learns its new index, so removal takes no search: A, B, C
    // without A becomes C, B. The list therefore has no lasting order, which is why Number exists.
    m_RendererItems[renderer.m_ListIndex] = m_RendererItems.back();
    m_RendererItems[renderer.m_ListIndex].Renderer->m_ListIndex = renderer.m_ListIndex;
    m_RendererItems.pop_back();
    // FindSeen no longer meets this renderer, so its listeners would not hear that it vanished.
    if (!renderer.VisibilityChanged.IsEmpty()) m_Changed.push_back(&renderer);
  }
}

void DrawingSystem::SetPresent(Camera& camera, bool isPresent) {
  if (isPresent)
    m_CameraItems.push_back({&camera});
  else
    std::erase_if(m_CameraItems, [&](const CameraItem& item) { return item.Camera == &camera; });
}

// FindSeen sets this mark from the present cameras; a call of Render does not.
bool DrawingSystem::WasSeen(const Renderer& renderer) const { return renderer.m_SeenFrame == m_Frame; }

// A single match is returned without a walk through the hierarchy. Only a second one starts the
// walk, which stops at the first active match.
Camera* DrawingSystem::FindMainCamera() const {
  auto isMain = [](const Camera& camera) { return camera.GetSceneObject().GetTag() == "MainCamera"; };
  Camera* found = nullptr;
  for (const CameraItem& item : m_CameraItems) {
    if (!isMain(*item.Camera) || item.Camera->IsBeingDestroyed()) continue;
    if (found) {
      // The hierarchy decides between several.
      Camera* first = nullptr;
      VisitRoots([&](SceneObject& root) {
        return root.VisitComponentsInChildren<Camera>(false, [&](Camera& camera) {
          if (!camera.IsActiveAndEnabled() || !isMain(camera)) return false;
          first = &camera;
          return true;
        });
      });
      return first;
    }
    found = item.Camera;
  }
  return found;
}

void DrawingSystem::Refresh(RendererItem& item) const {
  uint64_t shapeVersion = item.Renderer->GetShapeVersion();
  uint32_t transformVersion = item.Transform->GetVersion();
  // Boxes are worked out again only when a version has moved on. The only camera is read under the
  // same condition, so a change of it goes unnoticed until then. Without a shape the old box
  // stays, and users of it must check for NoShape first.
  if (item.ShapeVersion == shapeVersion && item.TransformVersion == transformVersion &&
      shapeVersion != Renderer::EverChangingShape)
    return;
  item.ShapeVersion = shapeVersion;
  item.TransformVersion = transformVersion;
  if (shapeVersion != Renderer::NoShape) item.Box = item.Renderer->GetBounds();
  item.Only = item.Renderer->GetOnlyCamera();
}

bool DrawingSystem::IsFor(const RendererItem& item, const Camera& camera) {
  // A renderer with an only camera ignores layers altogether: that camera draws it even if its
  // mask lacks the layer.
  return item.Only ? item.Only == &camera : camera.GetLayerMask().Has(item.Object->GetLayer());
}

void DrawingSystem::FindSeen() {
  m_Frustums.clear();
  for (const CameraItem& item : m_CameraItems) m_Frustums.push_back({item.Camera, CameraView(*item.Camera)});
  for (RendererItem& item : m_RendererItems) {
    Refresh(item);
    // Masks do not count here, so a renderer whose mask hides it entirely is still seen.
    bool isSeen = item.ShapeVersion != Renderer::NoShape &&
                  std::ranges::any_of(m_Frustums, [&](const CameraFrustum& frustum) {
                    return IsFor(item, *frustum.Camera) && frustum.View.Sees(item.Box);
                  });
    Renderer& renderer = *item.Renderer;
    if (isSeen) renderer.m_SeenFrame = m_Frame;
    if (renderer.m_ToldVisible == isSeen) continue;
    // With listeners the old value must stay, because RaiseVisibilityChanges compares against it
    // to decide whether to tell them.
    if (renderer.VisibilityChanged.IsEmpty())
      renderer.m_ToldVisible = isSeen;
    else
      m_Changed.push_back(&renderer);
  }
}

void DrawingSystem::RaiseVisibilityChanges() {
  // What listeners switch off waits for the next frame.
  size_t count = m_Changed.size();
  // Goes by index because a listener that switches off a renderer adds to this list, which may
  // move its memory.
  for (size_t i = 0; i < count; ++i) {
    Renderer* renderer = m_Changed[i].Get();
    // The exchange stores the new state and yields the old one. A renderer queued twice is thus
    // told once, and one with an empty old state is told even if it is not seen.
    if (renderer && std::exchange(renderer->m_ToldVisible, WasSeen(*renderer)) != WasSeen(*renderer))
      renderer->VisibilityChanged.Raise(*renderer);
  }
  m_Changed.erase(m_Changed.begin(), m_Changed.begin() + static_cast<ptrdiff_t>(count));
}

void DrawingSystem::MarkWayTo(const SceneObject& object) {
  // Ancestors are marked too, since Number comes down from the roots and turns back at the first
  // object without a mark.
  for (const SceneObject* above = &object; above; above = above->GetParent()) m_Marks[GetMark(*above)] = true;
}

void DrawingSystem::Number(const SceneObject& object) {
  if (!m_Marks[GetMark(object)]) return;
  for (const auto& component : object.GetComponentList()) {
    if (Renderer* renderer = Cast<Renderer>(component.get())) {
      // A renderer that is not present may hold an outdated index, so the item there has to point
      // back to it.
      if (size_t i = renderer->m_ListIndex;
          i < m_RendererItems.size() && m_RendererItems[i].Renderer == renderer)
        m_RendererItems[i].Order = m_NextOrder++;
    } else if (Camera* camera = Cast<Camera>(component.get())) {
      for (CameraItem& item : m_CameraItems)
        if (item.Camera == camera) item.Order = m_NextOrder++;
    }
  }
  for (size_t i = 0; i < object.GetChildCount(); ++i) Number(object.GetChild(i));
}

void DrawingSystem::NumberMarked() {
  m_NextOrder = 0;
  // The false tells VisitRoots to go on to the next root. The numbers hold only for what was
  // marked in this round, so they must be used before the next one.
  VisitRoots([&](SceneObject& root) { return Number(root), false; });
  m_Marks.reset();
}

void DrawingSystem::SortCameras() {
  for (const CameraItem& item : m_CameraItems) MarkWayTo(item.Camera->GetSceneObject());
  NumberMarked();
  // Sorts the list itself, so drawing and AfterCamera both follow this order.
  std::ranges::sort(m_CameraItems, [](const CameraItem& a, const CameraItem& b) {
    return std::pair(a.Camera->GetDepth(), a.Order) < std::pair(b.Camera->GetDepth(), b.Order);
  });
}

bool DrawingSystem::IsMaskedOut(const RendererItem& item, const CameraView& view) {
  const Renderer* mask = item.Renderer->GetMask();
  if (!mask) return false;
  const Mesh* shape = mask->GetDrawnMesh();
  // A mask without a mesh hides everything under it. Otherwise only boxes that cannot meet in the
  // view are dropped, which spares drawing and changes nothing on the screen.
  return !shape ||
         !view.MayOverlap(item.Box, shape->GetBounds().Transformed(mask->GetTransform().GetMatrix()));
}

void DrawingSystem::FillRenderQueue(const Camera& camera) {
  CameraView view(camera);
  Vector3 forward = camera.GetTransform().GetRotation() * Vector3(0, 0, 1);
  m_RenderQueue.clear();
  for (const RendererItem& item : m_RendererItems)
    if (item.ShapeVersion != Renderer::NoShape && IsFor(item, camera) && view.Sees(item.Box) &&
        !IsMaskedOut(item, view)) {
      // The entry points into m_RendererItems, so no renderer may come or go until Draw has gone
      // through the queue.
      m_RenderQueue.push_back({{}, &item});
      MarkWayTo(*item.Object);
    }
  NumberMarked();
  for (QueueEntry& entry : m_RenderQueue) {
    const RendererItem& item = *entry.Item;
    // The camera's own position is left out of the depth: it would shift all depths by the same
    // amount and not change their order. Keys can be made only after NumberMarked, as they contain
    // the number.
    entry.Key = {MakeSortingKey(*item.Renderer), MakeKey(Vector3::Dot(forward, item.Box.Center), item.Order)};
  }
  std::ranges::sort(m_RenderQueue, {}, &QueueEntry::Key);
}

// ---- Drawing ----

void DrawingSystem::OpenWindow(const std::string& title) {
  // The old window and its resources go first; otherwise the new ones would be made while the old
  // still exist.
  m_Graphics.reset();
  m_Graphics.reset(new Graphics{{title, GetScreenSize()}, {}, {}});
  m_HasWindow = true;
}

bool DrawingSystem::IsFullScreen() const { return m_HasWindow && m_Graphics->Device.IsFullScreen(); }

void DrawingSystem::SetFullScreen(bool isFullScreen) {
  if (!m_HasWindow) return;
  m_IsFullScreenWanted = isFullScreen;
  m_Graphics->Device.SetFullScreen(isFullScreen);
  FitScreenToWindow();
}

void DrawingSystem::FitScreenToWindow() {
  const Vector2 window = m_IsFullScreenWanted ? m_Graphics->Device.GetWindowSize() : Vector2();
  // A full screen window of 1920 by 1080 gives 1.78. If full screen is not wanted, or the window
  // has no height, the ratio passed is 0.
  Device::Reshape(window.Y > 0 ? window.X / window.Y : 0);
}

void DrawingSystem::RestoreFullScreen() {
  if (m_IsFullScreenWanted) SetFullScreen(true);
}

bool DrawingSystem::PrepareGraphics() {
  // After a failure only the call that met it throws; later ones return false, and callers then
  // skip their drawing.
  if (m_Graphics || m_HasNoGraphics) return !m_HasNoGraphics;
  try {
    m_Graphics = std::make_unique<Graphics>();
  } catch (...) {
    // It would fail each time.
    m_HasNoGraphics = true;
    m_Receivers.clear();
    throw;
  }
  return true;
}

Rect DrawingSystem::GetWindowPixels() const {
  Vector2 window = m_Graphics->Device.GetWindowSize(), screen = GetScreenSize();
  // The smaller scale fits the whole screen into the window and centers it between bars. A screen
  // of 1600 by 900 in a window of 1920 by 1200 gets the scale 1.2, hence {0, 60, 1920, 1080}.
  // Sizes are at least 1 because WindowToScreen divides by them.
  float scale = std::min(window.X / screen.X, window.Y / screen.Y);
  Vector2 size{std::max(1.0f, std::round(screen.X * scale)), std::max(1.0f, std::round(screen.Y * scale))};
  return {std::floor((window.X - size.X) / 2), std::floor((window.Y - size.Y) / 2), size.X, size.Y};
}

Vector2 DrawingSystem::WindowToScreen(Vector2 point) const {
  // The point goes from 0 to 1 with y downward. In the example of GetWindowPixels, (0.5, 0.5)
  // becomes (800, 450), and the bottom edge becomes y = -50: points on the bars lie outside the
  // screen.
  Vector2 screen = GetScreenSize(), upward{point.X, 1 - point.Y};
  if (!m_HasWindow) return upward * screen;
  Vector2 window = m_Graphics->Device.GetWindowSize();
  Rect pixels = GetWindowPixels();
  return {(upward.X * window.X - pixels.X) / pixels.Width * screen.X,
          (upward.Y * window.Y - pixels.Y) / pixels.Height * screen.Y};
}

void DrawingSystem::RequestScreenshot(Callback<void(const Texture&)> receiver) {
  if (!m_HasNoGraphics) m_Receivers.push_back(std::move(receiver));
}

void DrawingSystem::OnDraw() {
  // The number must go up before FindSeen, or everything seen in the last frame would still count
  // as seen.
  ++m_Frame;
  FindSeen();
  DrawFrame();
  RaiseAfterCameras();
  RaiseVisibilityChanges();
  if (m_Graphics) m_Graphics->Batch.ReleaseUnused();
}

void DrawingSystem::DrawFrame() {
  // Anybody may read a texture later, so those are drawn in any case.
  bool hasTextures =
      std::ranges::any_of(m_CameraItems, [](const CameraItem& item) { return item.Camera->GetTarget(); });
  if (!IsWindowDrawn() && !hasTextures && m_Receivers.empty()) return;
  if (!PrepareGraphics()) return;
  // Raises AfterDrawing on every way out from here on, also when something throws, so that it
  // pairs with BeforeDrawing.
  struct Guard {
    ~Guard() { After.Raise(); }
    Event<>& After;
  } guard{AfterDrawing};
  if (!BeforeDrawing.IsEmpty()) {
    BeforeDrawing.Raise();
    // Listeners may have moved or changed things since FindSeen. Only the boxes are brought up to
    // date; what counts as seen stays.
    for (RendererItem& item : m_RendererItems) Refresh(item);
  }
  // Textures are drawn before the screen, so that what shows them there has the picture of this
  // frame.
  SortCameras();
  if (hasTextures)
    for (const CameraItem& item : m_CameraItems)
      if (item.Camera->GetTarget()) DrawIntoTexture(*item.Camera);
  if (IsWindowDrawn()) DrawScreen(0, GetWindowPixels());
  if (!m_Receivers.empty()) DrawScreenshot();
}

void DrawingSystem::RaiseAfterCameras() {
  if (AfterCamera.IsEmpty()) return;
  m_Finished.clear();
  // Listeners may destroy or switch off cameras, so the loop runs over a copy and checks each
  // reference. The event is raised even in a frame where nothing was drawn.
  for (const CameraItem& item : m_CameraItems) m_Finished.push_back(item.Camera);
  for (const Ref<Camera>& camera : m_Finished)
    if (camera) AfterCamera.Raise(*camera);
}

void DrawingSystem::OnFrameEnd() {
  // From here until the next drawing DrawOverScreen does nothing. Screenshots are read only now,
  // so they include what it has added.
  m_Screens.clear();
  if (!m_DueReceivers.empty()) GiveScreenshots();
  if (!IsWindowDrawn()) return;
  m_Graphics->Device.Present();
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  m_Graphics->Batch.PrepareNextShader();
}

void DrawingSystem::Render(Camera& camera) {
  if ((camera.GetTarget() || IsWindowDrawn()) && PrepareGraphics()) {
    // This can be called at any time, so the boxes may be older than the last changes.
    for (RendererItem& item : m_RendererItems) Refresh(item);
    if (camera.GetTarget())
      DrawIntoTexture(camera);
    else
      Draw(camera, 0, GetWindowPixels());
  }
  AfterCamera.Raise(camera);
}

RenderTarget* DrawingSystem::FindTarget(const RenderTexture& texture) {
  return PrepareGraphics() ? m_Graphics->Batch.GetTextures().FindTarget(texture) : nullptr;
}

void DrawingSystem::DrawIntoTexture(const Camera& camera) {
  RenderTarget* target = FindTarget(*camera.GetTarget());
  if (!target) return;
  Draw(camera, target->GetFramebuffer(), GetAllPixels(*target));
  target->Resolve();
}

void DrawingSystem::DrawScreen(uint32_t framebuffer, Rect pixels) {
  m_Screens.emplace_back(framebuffer, pixels);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  // A scissor left on would keep the clear from reaching the bars around the picture.
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  for (const CameraItem& item : m_CameraItems)
    if (!item.Camera->GetTarget()) Draw(*item.Camera, framebuffer, pixels);
}

void DrawingSystem::Draw(const Camera& camera, uint32_t framebuffer, Rect pixels) {
  FillRenderQueue(camera);
  MeshBatch& batch = m_Graphics->Batch;
  batch.Clear();
  for (const QueueEntry& entry : m_RenderQueue) entry.Item->Renderer->AddTo(batch);

  Rect part = camera.GetViewport();
  // The edges are rounded, not the sizes, so that neighbours meet: in 101 pixels the left half
  // ends at 51 and the right half runs from 51 to 101, without a gap or an overlap.
  Vector2 low{std::round(pixels.X + part.X * pixels.Width), std::round(pixels.Y + part.Y * pixels.Height)};
  Vector2 high{std::round(pixels.X + part.Right() * pixels.Width),
               std::round(pixels.Y + part.Top() * pixels.Height)};
  Rect filled{low.X, low.Y, std::max(0.0f, high.X - low.X), std::max(0.0f, high.Y - low.Y)};
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glViewport(static_cast<GLint>(filled.X), static_cast<GLint>(filled.Y), static_cast<GLsizei>(filled.Width),
             static_cast<GLsizei>(filled.Height));
  // There is no depth buffer to clear: cameras draw over each other in their order.
  // The screen shows a background in full, whatever its alpha.
  Color background = camera.GetBackground();
  if (camera.GetClear() == CameraClear::All)
    ClearPixels(filled, camera.GetTarget() ? background : background.WithAlpha(1));
  glDisable(GL_SCISSOR_TEST);
  const Matrix4 sceneToScreen = camera.GetProjectionMatrix() * camera.GetViewMatrix();
  if (framebuffer == 0 && !m_Graphics->Device.HasSamples()) batch.SoftenEdges(sceneToScreen, filled.Width);
  batch.Draw(sceneToScreen);
}

// ---- Drawing without a camera ----

void DrawingSystem::Clear(const RenderTexture& texture, Color color) {
  RenderTarget* target = FindTarget(texture);
  if (!target) return;
  glBindFramebuffer(GL_FRAMEBUFFER, target->GetFramebuffer());
  ClearPixels(GetAllPixels(*target), color);
  target->Resolve();
}

void DrawingSystem::DrawMesh(const RenderTexture& texture, const Mesh& mesh, const Paint& paint,
                             const Matrix4& placement, const Matrix4& projection) {
  RenderTarget* target = FindTarget(texture);
  if (!target) return;
  MeshBatch& batch = m_Graphics->Batch;
  // The batch is shared with Draw, so this must not be called while renderers are adding to it.
  // The texture is not cleared; the mesh goes on top of what is there.
  batch.Clear();
  batch.Add(mesh, placement, paint);
  glBindFramebuffer(GL_FRAMEBUFFER, target->GetFramebuffer());
  glViewport(0, 0, target->GetWidth(), target->GetHeight());
  glDisable(GL_SCISSOR_TEST);
  batch.Draw(projection);
  target->Resolve();
}

void DrawingSystem::DrawOverScreen(const Mesh& mesh, const Texture& texture, Rect clip) {
  if (m_Screens.empty()) return;
  MeshBatch& batch = m_Graphics->Batch;
  batch.Clear();
  batch.Add(mesh, Matrix4(), Paint(nullptr, &texture));
  const Vector2 screen = GetScreenSize();
  auto whole = [](float value) { return static_cast<GLint>(std::round(std::max(value, 0.0f))); };
  // The batch is filled once and drawn into each screen of this frame, the window as well as a
  // screenshot.
  for (const auto& [framebuffer, pixels] : m_Screens) {
    const float scale = pixels.Width / screen.X;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(whole(pixels.X), whole(pixels.Y), whole(pixels.Width), whole(pixels.Height));
    glEnable(GL_SCISSOR_TEST);
    // The clip counts y from the top, the scissor from the bottom. With pixels {0, 60, 1920, 1080}
    // and scale 1.2, the clip {100, 50, 200, 100} starts at left 120 and bottom 1140 - 180 = 960,
    // and is 240 by 120.
    const GLint left = whole(pixels.X + clip.X * scale), bottom = whole(pixels.Top() - clip.Top() * scale);
    glScissor(left, bottom, std::max(whole(pixels.X + clip.Right() * scale) - left, 0),
              std::max(whole(pixels.Top() - clip.Y * scale) - bottom, 0));
    batch.Draw(Matrix4::Orthographic(0, screen.X, screen.Y, 0, -1, 1));
    glDisable(GL_SCISSOR_TEST);
  }
}

// ---- Reading back ----

void DrawingSystem::DrawScreenshot() {
  // Requests that arrive after this wait for the next frame's picture.
  m_DueReceivers = std::exchange(m_Receivers, {});
  std::optional<RenderTarget>& target = m_Graphics->Screenshot;
  int width = Screen::GetWidth(), height = Screen::GetHeight();
  if (!target || target->GetWidth() != width || target->GetHeight() != height) {
    target.reset();
    target.emplace(width, height);
  }
  // It has the size of the screen, not of the window, so there are no bars in it.
  DrawScreen(target->GetFramebuffer(), {{}, {}, GetScreenSize().X, GetScreenSize().Y});
}

void DrawingSystem::GiveScreenshots() {
  auto receivers = std::exchange(m_DueReceivers, {});
  RenderTarget& target = *m_Graphics->Screenshot;
  target.Resolve();
  auto picture = Make<Texture>();
  picture->SetPixels(target.GetWidth(), target.GetHeight(), target.Read());
  for (const auto& receiver : receivers) {
    // One receiver that throws must not keep the others from their picture, which they all share.
    try {
      receiver(*picture);
    } catch (...) {
      Log::CurrentException();
    }
  }
}

std::vector<Color32> DrawingSystem::ReadPixels(const RenderTexture& texture) {
  const RenderTarget* target = FindTarget(texture);
  // Without a target the result is empty, so callers have to check its size before they index it.
  return target ? target->Read() : std::vector<Color32>();
}

}  // namespace Engine
