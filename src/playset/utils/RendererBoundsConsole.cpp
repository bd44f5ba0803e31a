/*
 * Makes the component that measures an object's flat box known to the engine.
 */
#include "playset/utils/RendererBoundsConsole.h"

ENGINE_CLASS(KippoPlayset::Utils::Renderer::RendererBoundsConsole)
