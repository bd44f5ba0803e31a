/*
 * Gives the park its own class name for MeshAudioAnimatorBase, changing nothing.
 */
#pragma once

#include "mesh/MeshAudioAnimatorBase.h"

namespace Glimmet::MeshAudio {

class MeshAudioAnimator final : public KippoMesh::Audio::MeshAudioAnimatorBase {};

}  // namespace Glimmet::MeshAudio
