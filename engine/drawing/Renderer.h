#pragma once

#include <vector>

#include "engine/assets/AssetHandle.h"
#include "engine/assets/OwnedAsset.h"
#include "engine/core/Math.h"
#include "engine/drawing/Material.h"
#include "engine/scene/Component.h"

namespace Engine {

class Camera;
class Mesh;

// Base of all components that show something. Nearer things (smaller z) are drawn in front; at equal z the
// hierarchy decides, later objects in front.
class Renderer : public Component {
 public:
  static void Declare(ClassBuilder& c);

  // The box around it in the scene; also right while it is inactive. It changes only with the transform and
  // the drawn mesh.
  virtual Bounds GetBounds() const = 0;
  // Whether any camera saw it in the last frame. One that was switched on since then counts as seen. It comes
  // from bounds against cameras, so it is the same without a window.
  bool IsVisible() const;

  // The first one draws the mesh. An empty place is null; it draws with the built-in vertex-colour material.
  Material* GetMaterial(size_t index = 0) const;
  void SetMaterial(AssetHandle<Material> material, size_t index = 0);
  // A copy that belongs to this renderer alone and goes with it; made at the first call.
  Material& GetOwnMaterial(size_t index = 0);
  // Values for this renderer that go before those of its materials.
  MaterialProperties& GetOverrides() { return m_Overrides; }
  const MaterialProperties& GetOverrides() const { return m_Overrides; }

  // What is drawn, in the object's own space: null when there is nothing to show.
  virtual const Mesh* GetDrawnMesh() const = 0;
  // The one camera that shows it. None for all those whose masks have its object's layer.
  virtual const Camera* GetOnlyCamera() const { return nullptr; }
  // From 0 to 1; the alpha of all that it draws is multiplied by it.
  virtual float GetOpacity() const { return 1; }
  // It is seen only where that one has triangles, which may have a mask in turn. Null for everywhere.
  virtual const Renderer* GetMask() const { return nullptr; }

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  friend class DrawingSystem;

  std::vector<OwnedAsset> m_OwnMaterials;
  std::vector<AssetHandle<Material>> m_Materials;
  MaterialProperties m_Overrides;
  // The drawing system's count of the frame in which a camera last saw it.
  uint64_t m_SeenFrame = 0;
  // Its place in the drawing system's list.
  size_t m_ListIndex = 0;
};

}  // namespace Engine
