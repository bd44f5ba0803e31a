#pragma once

#include "engine/scene/Component.h"

namespace Engine {

class Graphic;

// The graphics below its object are seen only where the graphic on its object has triangles, whatever their
// colour, and take presses only in that one's rectangle. Masks may lie inside each other. Nothing is cut
// while the mask or its graphic is switched off.
class Mask final : public Component {
 public:
  static void Declare(ClassBuilder& c);
  // The graphic of the nearest mask that cuts the object, or null.
  static const Graphic* FindGraphicAbove(const SceneObject& object);

  // Whether its own graphic is drawn, or only gives the shape.
  bool IsGraphicShown() const { return m_IsGraphicShown; }
  void SetGraphicShown(bool isShown) { m_IsGraphicShown = isShown; }

 private:
  bool m_IsGraphicShown = true;
};

}  // namespace Engine
