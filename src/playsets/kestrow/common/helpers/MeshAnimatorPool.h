#pragma once

#include "mesh/MeshAnimatorPool.h"

namespace Kestrow {

// The shuffle bag of animators, under the name that the journey's scenes use.
class MeshAnimatorPool final : public KippoMesh::MeshAnimatorPool {};

}  // namespace Kestrow
