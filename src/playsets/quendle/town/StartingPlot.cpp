/*
 * Registers the marker, of which only the X is read.
 */
#include "playsets/quendle/town/StartingPlot.h"

ENGINE_CLASS(Quendle::Core::StartingPlot)
