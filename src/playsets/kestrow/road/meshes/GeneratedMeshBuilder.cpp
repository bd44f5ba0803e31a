/*
 * Rebuilds the meshes that an object shows. RegenerateMeshes clears away the children of an
 * earlier run, asks the subclass for new meshes through GenerateMeshes, and shares them out: the
 * first to the object's own renderer, each later one to a new child that copies that renderer's
 * look.
 */
#include "playsets/kestrow/road/meshes/GeneratedMeshBuilder.h"

#include "engine/drawing/MeshRenderer.h"

using namespace Engine;

namespace Kestrow::Terrain {

namespace {

void Show(GeneratedMesh generated, MeshRenderer& renderer) {
  Mesh& mesh = renderer.GetOwnMesh();
  mesh.SetName(std::move(generated.Name));
  mesh.SetPositions(std::move(generated.Vertices));
  mesh.SetIndices(std::move(generated.Triangles));
}

}  // namespace

void GeneratedMeshBuilder::OnLoaded() {
  constexpr int MaxVerts = 512;
  RegenerateMeshes(MaxVerts);
}

void GeneratedMeshBuilder::RegenerateMeshes(int maxVerts) {
  SceneObject& host = GetSceneObject();
  for (size_t i = 0; i < host.GetChildCount(); ++i)
    if (SceneObject& child = host.GetChild(i); child.GetName().starts_with("Generated")) Destroy(&child);

  std::vector<GeneratedMesh> meshes = GenerateMeshes(maxVerts);
  MeshRenderer& own = host.GetOrAddComponent<MeshRenderer>();
  // With an empty list the renderer keeps no mesh, rather than an outdated one.
  own.SetMesh(nullptr);
  if (!meshes.empty()) Show(std::move(meshes[0]), own);
  for (size_t i = 1; i < meshes.size(); ++i) {
    // The prefix is what the next call finds these children by; change it in both places.
    SceneObject& child = SceneObject::Create("Generated-" + meshes[i].Name, &host);
    child.SetLayer(host.GetLayer());
    MeshRenderer& renderer = child.AddComponent<MeshRenderer>();
    renderer.SetMaterial(own.GetMaterial());
    renderer.GetOverrides() = own.GetOverrides();
    renderer.SetSortingLayer(own.GetSortingLayer());
    renderer.SetSortingOrder(own.GetSortingOrder());
    Show(std::move(meshes[i]), renderer);
  }
}

}  // namespace Kestrow::Terrain
