/*
 * Registers the component and its one field, the mode, with the engine.
 */
#include "biz/title/ServiceOptions.h"

void KippoBiz::ServiceOptions::Declare(Engine::ClassBuilder& c) { c.Field("Mode", &ServiceOptions::m_Mode); }

ENGINE_CLASS(KippoBiz::ServiceOptions)
