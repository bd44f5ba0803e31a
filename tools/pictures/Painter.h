#pragma once

#include <pugixml.hpp>

#include "tools/pictures/Geometry.h"
#include "tools/pictures/OutlineBuilder.h"
#include "tools/pictures/Picture.h"
#include "tools/pictures/Style.h"
#include "tools/pictures/SvgFile.h"
#include "tools/pictures/Tessellator.h"

namespace Pictures {

// Paints elements of an SVG file as they look at one moment. What an animated element holds is painted as if
// that stood still, and the animation only places it: so all moments give the same triangles.
class Painter {
 public:
  // What the nearest animated element does to all inside it, together with those around it.
  struct Motion {
    // Tells one such element from the next; 0 outside of all.
    int Number = 0;
    Transform ToDrawing;
    double Opacity = 1;
    // How much of the stretch comes from elements that are not animated.
    double StillStretch = 1;
  };
  // What an element inherits from those around it. Place and opacity count from the nearest animated one.
  struct Surroundings {
    Motion Moved;
    Transform ToDrawing;
    Style Look;
    double Opacity = 1;
    int Depth = 0;
  };
  // Shapes that follow each other and move as one.
  struct RigidPart {
    Mesh Shape;
    // In the space of meshes.
    Transform Placement;
    double Opacity;
    int Motion;
  };

  Painter(const SvgFile& file, const Transform& drawingToMesh, double seconds)
      : m_File(file), m_DrawingToMesh(drawingToMesh), m_Seconds(seconds) {}

  // What holds inside `element`. Throws `PictureError` for attributes that cannot be drawn.
  Surroundings Enter(const pugi::xml_node& element, const Surroundings& outside);

  // Paints `element` and all inside it on top of what was painted before.
  void Paint(const pugi::xml_node& element, const Surroundings& outside);
  // All that was painted, from the back to the front.
  std::vector<RigidPart> TakeParts() { return std::move(m_Parts); }

  // Whether anything painted or entered so far looks different at other moments.
  bool HasMetAnimation() const { return m_MotionCount > 0; }

 private:
  void ReadStyle(const pugi::xml_node& element, Style& style) const;
  void PaintUse(const pugi::xml_node& element, Surroundings inside);
  void PaintOutline(const Outline& outline, const Surroundings& inside, double tolerance);
  Mesh& GetShape(const Motion& motion);

  const SvgFile& m_File;
  Transform m_DrawingToMesh;
  double m_Seconds;
  int m_MotionCount = 0;
  std::vector<RigidPart> m_Parts;
  Tessellator m_Tessellator;
};

}  // namespace Pictures
