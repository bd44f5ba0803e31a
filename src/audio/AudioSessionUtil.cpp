/*
 * Registers the audio session component with the engine; its functions are static.
 */
#include "audio/AudioSessionUtil.h"

ENGINE_CLASS(KippoAudio::AudioSessionUtil)
