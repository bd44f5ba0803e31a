/*
 * Holds the ENGINE_CLASS entry of MeshAudioAnimator, whose behaviour is all inherited.
 */
#include "playsets/glimmet/audio/MeshAudioAnimator.h"

ENGINE_CLASS(Glimmet::MeshAudio::MeshAudioAnimator)
