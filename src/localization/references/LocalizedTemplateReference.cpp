/*
 * Registers the template reference class with the engine.
 */
#include "localization/references/LocalizedTemplateReference.h"

ENGINE_CLASS(KippoLocalization::LocalizedTemplateReference)
