/*
 * Keeps which texture is drawn into, one for each world, and passes clearing, drawing, copying and
 * reading on to the DrawingSystem for it. An ActiveTarget sets the texture for its lifetime and
 * then puts the former one back, so nested ones must end in reverse order. Without a target, the
 * drawing methods do nothing and Read answers null.
 */
#include "engine/drawing/textures/ActiveTarget.h"

#include <stdexcept>
#include <utility>

#include "engine/assets/AssetStore.h"
#include "engine/core/PerWorld.h"
#include "engine/drawing/DrawingSystem.h"
#include "engine/drawing/Paint.h"
#include "engine/drawing/Quad.h"

namespace Engine {
namespace {

PerWorld<Ref<RenderTexture>> s_Active;

}  // namespace

ActiveTarget::ActiveTarget(RenderTexture* texture) : m_Before(std::exchange(*s_Active, texture)) {}
ActiveTarget::~ActiveTarget() { s_Active = m_Before; }

RenderTexture* ActiveTarget::Get() { return s_Active->Get(); }

void ActiveTarget::Clear(Color color) {
  if (const RenderTexture* target = Get()) DrawingSystem::Get().Clear(*target, color);
}

void ActiveTarget::DrawMesh(const Mesh& mesh, const Material* material, const Matrix4& placement,
                            const Matrix4& projection) {
  if (const RenderTexture* target = Get(); target && mesh.IsDrawable())
    DrawingSystem::Get().DrawMesh(*target, mesh, Paint(material), placement, projection);
}

void ActiveTarget::Copy(const Texture& source, const Material* material) {
  const RenderTexture* target = Get();
  if (!target) return;
  // Checked before the clearing, which would otherwise wipe the source.
  if (target == &source) throw std::invalid_argument("A texture cannot be copied into itself.");
  Clear({0, 0, 0, 0});
  // The projection stretches -0.5 to 0.5 in x and y over the whole target.
  DrawingSystem::Get().DrawMesh(*target, GetQuad(), Paint(material, &source), {},
                                Matrix4::Orthographic(-0.5f, 0.5f, -0.5f, 0.5f, -1, 1));
}

Texture* ActiveTarget::Read() {
  const RenderTexture* target = Get();
  if (!target) return nullptr;
  std::vector<Color32> pixels = DrawingSystem::Get().ReadPixels(*target);
  // Leaves before a texture is created, so a failed reading adds none to the store.
  if (pixels.empty()) return nullptr;
  auto& copy = AssetStore::Get().Create<Texture>(target->GetName());
  copy.SetPixels(target->GetWidth(), target->GetHeight(), std::move(pixels));
  return &copy;
}

}  // namespace Engine
