#include "titles/Gradient.h"

ENGINE_CLASS(Branding::Fennow::Gradient)
