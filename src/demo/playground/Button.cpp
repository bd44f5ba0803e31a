/*
 * Gives the scene the event that a touch invokes.
 */
#include "demo/playground/Button.h"

namespace Demo {

void Button::Declare(Engine::ClassBuilder& c) { c.Field("Pressed", &Button::m_Pressed); }

}  // namespace Demo

ENGINE_CLASS(Demo::Button)
