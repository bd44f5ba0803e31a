/*
 * Names an asset class that adds no members to its base.
 */
#include "mesh/animations/MeshAnimationAtlas.h"

ENGINE_CLASS(KippoMesh::MeshAnimationAtlas)
