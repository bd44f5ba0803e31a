/*
 * Raises an event for each jump, play and stop of an animator, all of it inline in the header.
 */
#include "mesh/MeshAnimatorObserver.h"

ENGINE_CLASS(KippoMesh::MeshAnimatorObserver)
