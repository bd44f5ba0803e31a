/*
 * Names Fadable to the engine; its behaviour comes from FadableBase.
 */
#include "playsets/quendle/views/Fadable.h"

ENGINE_CLASS(Quendle::Components::Fadable)
