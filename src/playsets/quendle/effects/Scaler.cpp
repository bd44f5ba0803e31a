/*
 * Registers Scaler with the engine; its behaviour comes from ScalerBase.
 */
#include "playsets/quendle/effects/Scaler.h"

ENGINE_CLASS(Quendle::Effects::Scaler)
