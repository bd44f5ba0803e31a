/*
 * Declares the wishes for width and height as fields, each a LayoutSize whose values start at -1
 * and so leave the matter to others.
 */
#include "engine/ui/LayoutElement.h"

namespace Engine {

void LayoutElement::Declare(ClassBuilder& c) {
  c.Field("Width", &LayoutElement::m_Width);
  c.Field("Height", &LayoutElement::m_Height);
}

}  // namespace Engine

ENGINE_CLASS(Engine::LayoutElement)
