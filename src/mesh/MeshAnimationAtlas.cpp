/*
 * Registers the mesh animation atlas class with the engine.
 */
#include "mesh/MeshAnimationAtlas.h"

ENGINE_CLASS(KippoMesh::MeshAnimationAtlas)
