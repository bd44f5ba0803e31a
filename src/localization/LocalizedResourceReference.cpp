/*
 * Registers the general resource reference class with the engine, nothing more.
 */
#include "localization/LocalizedResourceReference.h"

ENGINE_CLASS(KippoLocalization::LocalizedResourceReference)
