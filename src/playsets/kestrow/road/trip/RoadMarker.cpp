/*
 * Makes the marker component known to the engine as a class.
 */
#include "playsets/kestrow/road/trip/RoadMarker.h"

ENGINE_CLASS(Kestrow::Terrain::RoadMarker)
