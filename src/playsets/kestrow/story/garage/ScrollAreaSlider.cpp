/*
 * Registers the slider with the engine; its members are defined inline.
 */
#include "playsets/kestrow/story/garage/ScrollAreaSlider.h"

ENGINE_CLASS(Kestrow::Garage::ScrollAreaSlider)
