/*
 * Makes the row's spacing a field that scene data can set, with 4 as default.
 */
#include "playsets/kestrow/story/garage/ScrollAreaContent.h"

#include "engine/core/Fields.h"

namespace Kestrow::Garage {

void ScrollAreaContent::Declare(Engine::ClassBuilder& c) {
  c.Field("Spacing", &ScrollAreaContent::m_Spacing);
}

}  // namespace Kestrow::Garage

ENGINE_CLASS(Kestrow::Garage::ScrollAreaContent)
