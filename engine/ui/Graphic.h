#pragma once

#include "engine/core/Math.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Renderer.h"
#include "engine/ui/VertexList.h"

namespace Engine {

class Canvas;
class RectTransform;

// Base of all that shows something in a canvas: a colour, a rectangle, and a mesh that is built when it is
// needed. Mesh effects on its object change that mesh, masks above it cut it, and canvas groups fade it.
// Outside of a canvas it is a thing of the scene like any other.
class Graphic : public Renderer {
 public:
  static void Declare(ClassBuilder& c);

  Color GetColor() const { return m_Color; }
  void SetColor(Color color);
  // Whether it takes the presses on its rectangle, for itself or for the button that it belongs to. Others
  // let them through.
  bool IsTouchTarget() const { return m_IsTouchTarget; }
  void SetTouchTarget(bool isTouchTarget) { m_IsTouchTarget = isTouchTarget; }

  // Whether a point of the scene lies in its rectangle, made larger on all sides by that part of the shorter
  // side.
  bool Contains(Vector3 point, float margin = 0) const;

  // Whether it takes a press at a point of the scene: a touch target does in its rectangle, as far as that
  // lies in the rectangles of its masks.
  bool TakesPress(Vector3 point) const;

  // It always has one.
  RectTransform& GetRectTransform() const;
  // The mesh is built anew for the next picture. A change of the rectangle's size does it as well.
  void Invalidate() { m_IsStale = true; }

  Bounds GetBounds() const override;
  const Mesh* GetDrawnMesh() const override;
  // Canvases are shown by their own cameras.
  const Camera* GetOnlyCamera() const override;
  float GetOpacity() const override;
  const Graphic* GetMask() const override;

 protected:
  // Fills the empty list with what is to be seen, in the object's own space.
  virtual void Build(const Rect& rect, VertexList& vertices) = 0;
  void OnPresenceChanged(bool isPresent) override;

 private:
  void Update();

  Color m_Color;
  bool m_IsTouchTarget = false;
  bool m_IsStale = true;
  Rect m_BuiltRect;
  AssetHandle<Mesh> m_BuiltMesh;
};

}  // namespace Engine
