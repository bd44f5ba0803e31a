/*
 * Registers the class for localized pictures; its base classes do the loading.
 */
#include "localization/references/LocalizedMeshReference.h"

ENGINE_CLASS(KippoLocalization::LocalizedMeshReference)
