/*
 * Registers the template reference class with the engine, nothing more.
 */
#include "localization/LocalizedTemplateReference.h"

ENGINE_CLASS(KippoLocalization::LocalizedTemplateReference)
