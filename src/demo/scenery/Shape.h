#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Demo {

enum class ShapeKind { Ellipse, Box };

// A flat figure in one colour, its middle at the object's origin. Later objects lie in front.
class Shape final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void SetColor(Engine::Color color);

  void OnCreate() override;

 private:
  void Draw();

  ShapeKind m_Kind = ShapeKind::Ellipse;
  Engine::Vector2 m_Size{1, 1};
  // Of a box's corners.
  float m_Radius = 0;
  Engine::Color m_Color;
};

}  // namespace Demo
