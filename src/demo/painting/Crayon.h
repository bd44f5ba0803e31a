#pragma once

#include "drawing/LineDrawingTool.h"

namespace Demo {

// A colour to paint with. It tints the renderer on its object, and slides out while the tool has its colour.
class Crayon final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void Pick() { m_Tool->SetColor(m_Color); }

  void OnCreate() override;
  void OnFrame() override;

 private:
  Engine::Color m_Color;
  Engine::Ref<KippoDrawing::LineDrawingTool> m_Tool;
};

}  // namespace Demo
