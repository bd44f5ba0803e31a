/*
 * Names StencilController to the engine; the header holds its code.
 */
#include "playsets/quendle/views/StencilController.h"

ENGINE_CLASS(Quendle::StencilController)
