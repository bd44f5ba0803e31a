/*
 * Registers the mesh reference class with the engine, nothing more.
 */
#include "localization/LocalizedMeshReference.h"

ENGINE_CLASS(KippoLocalization::LocalizedMeshReference)
