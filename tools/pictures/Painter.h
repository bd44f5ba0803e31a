#pragma once

#include <pugixml.hpp>

#include "tools/pictures/Geometry.h"
#include "tools/pictures/OutlineBuilder.h"
#include "tools/pictures/Picture.h"
#include "tools/pictures/Style.h"
#include "tools/pictures/SvgFile.h"
#include "tools/pictures/Tessellator.h"

namespace Pictures {

// Paints elements of an SVG file into meshes, as they look at one moment.
class Painter {
 public:
  // What an element inherits from those around it.
  struct Surroundings {
    Transform ToDrawing;
    Style Look;
    double Opacity = 1;
    int Depth = 0;
  };

  Painter(const SvgFile& file, const Transform& drawingToMesh, double seconds)
      : m_File(file), m_DrawingToMesh(drawingToMesh), m_Seconds(seconds) {}

  // What holds inside `element`. Throws `PictureError` for attributes that cannot be drawn.
  Surroundings Enter(const pugi::xml_node& element, const Surroundings& outside);

  // Paints `element` and all inside it on top of what `mesh` holds.
  void Paint(const pugi::xml_node& element, const Surroundings& outside, Mesh& mesh);

  // Whether anything painted or entered so far looks different at other moments.
  bool HasMetAnimation() const { return m_HasMetAnimation; }

 private:
  void ReadStyle(const pugi::xml_node& element, Style& style) const;
  void PaintUse(const pugi::xml_node& element, Surroundings inside, Mesh& mesh);
  void PaintOutline(const Outline& outline, const Surroundings& inside, double tolerance, Mesh& mesh);

  const SvgFile& m_File;
  Transform m_DrawingToMesh;
  double m_Seconds;
  bool m_HasMetAnimation = false;
  Tessellator m_Tessellator;
};

}  // namespace Pictures
