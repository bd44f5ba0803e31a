#pragma once

#include <optional>
#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/assets/OwnedAsset.h"
#include "engine/core/Event.h"
#include "engine/core/Math.h"
#include "engine/drawing/Material.h"
#include "engine/scene/Component.h"

namespace Engine {

class Camera;
class Mesh;
class MeshBatch;

enum class SortingLayer : uint8_t { Background, Default, Foreground };
template <>
struct EnumNames<SortingLayer> {
  static constexpr std::pair<std::string_view, SortingLayer> Values[] = {
      {"Background", SortingLayer::Background},
      {"Default", SortingLayer::Default},
      {"Foreground", SortingLayer::Foreground}};
};

// Base of all components that show something. What is in front is decided by the sorting layer, then by the
// sorting order (higher), then by depth (smaller z), and last by the hierarchy (later objects).
class Renderer : public Component {
 public:
  static void Declare(ClassBuilder& c);

  // The box around it in the scene; also right while it is inactive. It changes only with the transform and
  // the shape's version.
  virtual Bounds GetBounds() const = 0;
  // Whether any camera saw it in the last frame. One that was switched on since then counts as seen. It comes
  // from bounds against cameras, so it is the same without a window.
  bool IsVisible() const;
  // Raised after the drawing of a frame in which that changed, and of the first one after it was switched on.
  Event<Renderer&> VisibilityChanged;

  SortingLayer GetSortingLayer() const { return m_SortingLayer; }
  void SetSortingLayer(SortingLayer layer) { m_SortingLayer = layer; }
  int GetSortingOrder() const { return m_SortingOrder; }
  void SetSortingOrder(int order) { m_SortingOrder = order; }
  // It is seen where that one's mesh has triangles (twice where they overlap), whatever their colour, also
  // while that one is switched off. A mask may have a mask in turn. Null for everywhere.
  virtual const Renderer* GetMask() const { return m_Mask.Get(); }
  void SetMask(Renderer* mask) { m_Mask = mask; }

  // The first one draws the mesh. An empty slot is null; it draws with the built-in vertex-colour material.
  Material* GetMaterial(size_t index = 0) const;
  void SetMaterial(AssetHandle<Material> material, size_t index = 0);
  // A copy that belongs to this renderer alone and goes with it; made at the first call.
  Material& GetOwnMaterial(size_t index = 0);
  // Whether its first material has it.
  bool HasProperty(std::string_view name) const;
  // Values for this renderer that go before those of its materials.
  MaterialProperties& GetOverrides() { return m_Overrides; }
  const MaterialProperties& GetOverrides() const { return m_Overrides; }

  // What is drawn, in the object's own space: null when there is nothing to show. Those that are no such mesh
  // override the two below instead.
  virtual const Mesh* GetDrawnMesh() const { return nullptr; }
  virtual void AddTo(MeshBatch& batch) const;
  // Another one whenever the shape has changed, so that its bounds can be cached; or one of these two.
  virtual uint64_t GetShapeVersion() const;
  static constexpr uint64_t NoShape = 0, EverChangingShape = UINT64_MAX;
  // The one camera that shows it. None for all those whose masks have its object's layer.
  virtual const Camera* GetOnlyCamera() const { return nullptr; }
  // From 0 to 1; the alpha of all that it draws is multiplied by it.
  virtual float GetOpacity() const { return 1; }

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  friend class DrawingSystem;

  std::vector<OwnedAsset> m_OwnMaterials;
  std::vector<AssetHandle<Material>> m_Materials;
  MaterialProperties m_Overrides;
  Ref<Renderer> m_Mask;
  int m_SortingOrder = 0;
  SortingLayer m_SortingLayer = SortingLayer::Default;
  // What VisibilityChanged said last; nothing since it was switched on.
  std::optional<bool> m_ToldVisible;
  // The drawing system's count of the frame in which a camera last saw it.
  uint64_t m_SeenFrame = 0;
  // Its index in the drawing system's list.
  size_t m_ListIndex = 0;
};

}  // namespace Engine
