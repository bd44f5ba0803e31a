/*
 * Registers the audio clip reference class with the engine, nothing more.
 */
#include "localization/LocalizedAudioClipReference.h"

ENGINE_CLASS(KippoLocalization::LocalizedAudioClipReference)
