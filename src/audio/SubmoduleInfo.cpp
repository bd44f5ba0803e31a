/*
 * Registers the marker class of the audio module with the engine.
 */
#include "audio/SubmoduleInfo.h"

ENGINE_CLASS(KippoAudio::SubmoduleInfo)
