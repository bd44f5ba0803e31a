#pragma once

#include "app/buttons/HomeButton.h"
#include "engine/scene/Lookup.h"

namespace KippoApp {

// Makes the home button on its object, or below, lead back to the hub. The button stays hidden until the
// child has arrived and a second has gone by.
class ProjectHomeButtonHandler : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // The button has fired, and the way is open.
  Engine::Event<> OnWillNavigateToProject;

  // Null when there is none.
  virtual HomeButton* GetHomeButton();
  // Seconds.
  float GetHomeButtonShowDelay() const { return 1; }

  // Starts the wait for the button. It happens by itself, unless CalledManually is set.
  void InitHomeButton() { StartTask(SetUp()); }
  void OnHomeButton();

  void OnCreate() override;
  void OnStart() override;

 private:
  Engine::FrameTask SetUp();

  bool m_CalledManually = false;
  Engine::InChildren<HomeButton> m_HomeButton{this};
};

}  // namespace KippoApp
