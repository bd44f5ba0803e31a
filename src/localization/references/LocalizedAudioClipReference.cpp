/*
 * Registers the class for localized sounds; its base classes do the loading.
 */
#include "localization/references/LocalizedAudioClipReference.h"

ENGINE_CLASS(KippoLocalization::LocalizedAudioClipReference)
