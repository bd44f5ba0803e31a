/*
 * Registers the localization module's marker class with the engine, nothing more.
 */
#include "localization/SubmoduleInfo.h"

ENGINE_CLASS(KippoLocalization::SubmoduleInfo)
