#pragma once

#include "engine/ui/RectTransform.h"

namespace KippoUI {

// Hangs a rectangle on the corners of the screen's safe area, once, before its first frame. The rectangle
// above that one is to be as large as the canvas.
class SafeAreaCanvasResizer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void SetRoot(Engine::RectTransform* root) { m_Root = root; }

  void OnStart() override;

 private:
  Engine::Ref<Engine::RectTransform> m_Root;
};

}  // namespace KippoUI
