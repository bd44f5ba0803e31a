#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/VertexList.h"

namespace Engine {

// Base of what changes the triangles of the graphic on its object, such as a border. Several of them take
// their turns in the order of the components.
class MeshEffect : public Component {
 public:
  // Gets the graphic's rectangle and its finished triangles, whenever it is built.
  virtual void Modify(const Rect& rect, VertexList& vertices) = 0;

 protected:
  // Has the graphic built anew. Call it when a setting has changed.
  void Invalidate() const;
  void OnPresenceChanged(bool) override { Invalidate(); }
};

}  // namespace Engine
