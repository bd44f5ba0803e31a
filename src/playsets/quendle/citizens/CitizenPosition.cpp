/*
 * Registers the one stored value of a marker, its citizen type.
 */
#include "playsets/quendle/citizens/CitizenPosition.h"

void Quendle::Citizens::CitizenPosition::Declare(Engine::ClassBuilder& c) {
  c.Field("CitizenType", &CitizenPosition::m_CitizenType);
}

ENGINE_CLASS(Quendle::Citizens::CitizenPosition)
