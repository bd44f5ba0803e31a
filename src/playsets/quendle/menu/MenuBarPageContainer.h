#pragma once

#include "playsets/quendle/Basics.h"

namespace Quendle::MenuBar {

// The object above the pages, which the bar moves to scroll them.
class MenuBarPageContainer final : public Engine::Component {
 public:
  Moveable& GetMoveable() const { return *m_Moveable; }

 private:
  Engine::InChildren<Moveable> m_Moveable{this};
};

}  // namespace Quendle::MenuBar
