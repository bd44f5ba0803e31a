/*
 * Registers DestinationAudio, which is a SceneAudio without the automatic start.
 */
#include "playsets/kestrow/common/audio/DestinationAudio.h"

ENGINE_CLASS(Kestrow::Audio::DestinationAudio)
