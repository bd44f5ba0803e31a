#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "navigation/ISceneTransitionObserver.h"

namespace KippoNavigation {

// How a scene leaves the screen, or how the next one comes. Every navigation has one of each. The navigator
// keeps them switched off below its own object; they switch themselves on when their time comes, and destroy
// their objects once the new scene is there.
//
// What a transition draws lies on a layer of its own, which the cameras of scenes leave out.
class SceneTransition : public Engine::Component, public virtual ISceneTransitionObserver {
 public:
  enum class Directions { In = 0, Out = 1 };

  static void Declare(Engine::ClassBuilder& c);
  ~SceneTransition() override = 0;

  // A copy of a template that is built into the app, switched off. Null when there is no such template, or
  // none with a transition.
  static SceneTransition* Create(std::string_view resourcePath);

  // The place of the transition's own camera among all cameras.
  int GetCameraDepth() const { return m_CameraDepth; }
  void SetCameraDepth(int depth) { m_CameraDepth = depth; }
  // Seconds.
  float GetDuration() const { return m_Duration; }
  void SetDuration(float seconds) { m_Duration = seconds; }
  int GetLayer() const { return m_Layer; }
  void SetLayer(int layer) { m_Layer = layer; }
  // The navigator sets it before anything else happens.
  Directions GetDirection() const { return m_Direction; }
  void SetDirection(Directions direction) { m_Direction = direction; }

  // The transition itself. The navigation goes on when it has ended.
  virtual Engine::FrameTask Run();

  void OnSceneWillTransitionOut(SceneController*, SceneTransition*) override {}
  void OnSceneDidTransitionOut(SceneController*, SceneTransition*) override {}
  void OnSceneWillTransitionIn(SceneController*, SceneTransition*) override {}
  // Destroys its object.
  void OnSceneDidTransitionIn(SceneController*, SceneTransition*) override;

 private:
  int m_CameraDepth = 100;
  float m_Duration = 0.5f;
  int m_Layer = 1;
  Directions m_Direction = Directions::In;
};

}  // namespace KippoNavigation
