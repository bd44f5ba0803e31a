#pragma once

#include "mesh/MeshAudioAnimatorBase.h"

// The sound tracks of an animation, under the name that each of the three titles has for them.
namespace Fennow::MeshAudio {
class MeshAudioAnimator final : public KippoMesh::Audio::MeshAudioAnimatorBase {};
}  // namespace Fennow::MeshAudio
namespace Tolvane::Branding {
class MeshAudioAnimator final : public KippoMesh::Audio::MeshAudioAnimatorBase {};
}  // namespace Tolvane::Branding
namespace Branding::Pellish {
class MeshAudioAnimator final : public KippoMesh::Audio::MeshAudioAnimatorBase {};
}  // namespace Branding::Pellish
