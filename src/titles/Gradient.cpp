/*
 * Hands two Gradient classes, told apart by namespace, to ENGINE_CLASS.
 */
#include "titles/Gradient.h"

ENGINE_CLASS(Branding::Fennow::Gradient)
ENGINE_CLASS(Branding::Quendle::Gradient)
