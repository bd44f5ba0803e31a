/*
 * Hands three classes of one name, told apart by namespace, to ENGINE_CLASS.
 */
#include "titles/MeshAudioAnimator.h"

ENGINE_CLASS(Fennow::MeshAudio::MeshAudioAnimator)
ENGINE_CLASS(Tolvane::Branding::MeshAudioAnimator)
ENGINE_CLASS(Branding::Pellish::MeshAudioAnimator)
