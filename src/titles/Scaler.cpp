/*
 * Hands the final Scaler class to the engine's class macro.
 */
#include "titles/Scaler.h"

ENGINE_CLASS(Branding::Quendle::Scaler)
