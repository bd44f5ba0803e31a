/*
 * Registers the slot with the engine; its accessors are in the header.
 */
#include "playsets/vimmel/carousel/CarouselSlot.h"

ENGINE_CLASS(Vimmel::Spots::CarouselSlot)
