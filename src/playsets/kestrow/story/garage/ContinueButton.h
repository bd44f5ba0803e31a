#pragma once

#include "engine/scene/Lookup.h"
#include "touch/Touch.h"

namespace KippoAudio {
class AudioSet;
}
namespace KippoTouch {
class TouchArea;
}
namespace KippoUtils {
class BounceScaleBehaviour;
}

namespace Kestrow::Garage {

// The button that moves a scene on: templates/kestrow/continue-button.yaml. It is hidden until Appear. In the
// garage it chooses the vehicle in the middle; the buttons of other scenes derive from it and override OnTap.
class ContinueButton : public Engine::Component {
 public:
  // After a second it takes touches, and springs up for another second.
  void Appear();

  void OnStart() override;

 protected:
  // The first finger that went down on it has lifted there. It may switch touch off.
  virtual void OnTap();
  // The sound "Tap" and the bounce.
  void PlayTapFeedback();

  virtual void OnTouchDown(KippoTouch::TouchArea& area, KippoTouch::Touch& touch);
  virtual void OnTouchUp(KippoTouch::TouchArea& area, KippoTouch::Touch& touch);
  virtual void OnTouchCancelled(KippoTouch::TouchArea& area, KippoTouch::Touch& touch);

  // The first one below, else a new one. Without a camera it gets the first one below, else the main camera.
  KippoTouch::TouchArea& GetTouchArea();

 private:
  Engine::FrameTask AppearAsync();
  // On the object of the first picture below, which is the one that is scaled.
  KippoUtils::BounceScaleBehaviour& GetBounce();

  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  Engine::Ref<KippoUtils::BounceScaleBehaviour> m_Bounce;
  Engine::Ref<KippoTouch::TouchArea> m_TouchArea;
  KippoTouch::TouchRef m_Touch;
};

}  // namespace Kestrow::Garage
