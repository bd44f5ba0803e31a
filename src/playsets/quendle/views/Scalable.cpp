/*
 * Names Scalable to the engine; its behaviour comes from ScalableBase.
 */
#include "playsets/quendle/views/Scalable.h"

ENGINE_CLASS(Quendle::Components::Scalable)
