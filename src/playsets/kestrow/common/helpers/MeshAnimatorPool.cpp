/*
 * Registers the pool with the engine; its behaviour is all inherited.
 */
#include "playsets/kestrow/common/helpers/MeshAnimatorPool.h"

ENGINE_CLASS(Kestrow::MeshAnimatorPool)
