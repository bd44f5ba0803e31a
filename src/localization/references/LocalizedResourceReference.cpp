/*
 * Registers the class for localized assets of any kind with the engine.
 */
#include "localization/references/LocalizedResourceReference.h"

ENGINE_CLASS(KippoLocalization::LocalizedResourceReference)
