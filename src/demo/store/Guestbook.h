#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Text.h"

namespace Demo {

// Moves its object to each tap, and keeps that place, the taps and the visits in the store. It logs the
// number of taps once it is stored, for the plays.
class Guestbook final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  void OnStart() override;
  void OnFrame() override;

 private:
  void ShowStoredValues();
  void WriteFootnoteFromAnotherThread();

  Engine::Ref<Engine::Text> m_Page, m_Footnote;
  std::string m_LastVisit = "never";
};

}  // namespace Demo
