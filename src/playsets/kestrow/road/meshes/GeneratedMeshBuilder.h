#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/ILoadObserver.h"
#include "playsets/kestrow/road/meshes/IGeneratedMesh.h"

namespace Kestrow::Terrain {

// Base of those who make meshes from the curve on their object or above. They are baked once, when the
// template is loaded, and all its copies share them. The object's renderer shows the first; the others get
// children "Generated-..." that look like it, so that a long strip is culled piece by piece.
class GeneratedMeshBuilder : public Engine::Component,
                             public virtual IGeneratedMesh,
                             public virtual Engine::ILoadObserver {
 public:
  void RegenerateMeshes(int maxVerts) override;
  void OnLoaded() override;
};

}  // namespace Kestrow::Terrain
