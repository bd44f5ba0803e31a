/*
 * Makes the view's resting place and the attacher fields of the class; its few methods stand in
 * the header.
 */
#include "playset/scene/stagings/Staging.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Stagings {

void Staging::Declare(ClassBuilder& c) {
  c.Field("ProjectorPosition", &Staging::m_ProjectorPosition);
  c.Field("Attacher", &Staging::m_Attacher);
}

}  // namespace KippoPlayset::Stagings

ENGINE_CLASS(KippoPlayset::Stagings::Staging)
