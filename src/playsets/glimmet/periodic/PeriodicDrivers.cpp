/*
 * Registers the three wave motions; their code is in the header and the bases.
 */
#include "playsets/glimmet/periodic/PeriodicDrivers.h"

ENGINE_CLASS(Glimmet::Spots::PeriodicMotion::PeriodicBobDriver)
ENGINE_CLASS(Glimmet::Spots::PeriodicMotion::PeriodicRotationDriver)
ENGINE_CLASS(Glimmet::Spots::PeriodicMotion::PeriodicStretchDriver)
