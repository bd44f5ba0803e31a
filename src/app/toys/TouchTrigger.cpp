/*
 * Registers the event as a field, so that a scene can fill it.
 */
#include "app/toys/TouchTrigger.h"

#include "engine/core/Fields.h"

void KippoApp::Toys::TouchTrigger::Declare(Engine::ClassBuilder& c) {
  c.Field("Touched", &TouchTrigger::m_Touched);
}

ENGINE_CLASS(KippoApp::Toys::TouchTrigger)
