#pragma once

#include <vector>
#include "engine/drawing/Renderer.h"

namespace Vimmel::Rendering {

// Shifts the sorting order of some renderers. Shifts do not add up: an offset of 0 restores the orders that
// their file gave them.
class SortOrderOffset final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  int GetOffset() const { return m_Offset; }
  void SetOffset(int offset);

  void OnStart() override { SetOffset(m_Offset); }

 private:
  int m_Offset = 0;
  std::vector<Engine::Ref<Engine::Renderer>> m_Renderers;
  // What the renderers have had of it. An offset may be set before the start.
  int m_AppliedOffset = 0;
};

}  // namespace Vimmel::Rendering
