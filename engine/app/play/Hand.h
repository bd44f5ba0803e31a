#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "engine/app/play/Stage.h"

namespace Engine {

// The fingers of a play. They find things by looking, as a child's do, and touch the screen there; the app
// gets nothing but touches. Each gesture lets the frames pass that it takes, and throws a PlayFailure that
// says what was in its way.
class Hand {
 public:
  // An object ("Frog"), a point so many metres from one ("Frog@0,1.5"), or shares of the screen ("0.5,0.2").
  struct Spot {
    static Spot Read(const std::string& word);

    std::string Query;
    std::optional<Vector2> Offset;
  };

  explicit Hand(Stage& stage) : m_Stage(stage) {}

  // Waits until the spot can be touched, and goes down where nothing covers it. Its object is "it" from then
  // on. The next frame sees the finger, so that several can go down at once.
  void Press(int finger, const Spot& spot);
  // Follows a spot that moves. For one beyond the screen it waits at the edge, for the view to come along.
  void MoveTo(int finger, const Spot& spot, double seconds);
  // The same, until what the finger was pressed on, and not the finger itself, lies on the spot.
  void CarryOnto(int finger, const Spot& spot, double seconds);
  void MoveBy(int finger, Vector2 metres, double seconds);
  void Release(int finger);
  // Drags the ground until the object is near the middle, or on the screen and the view goes no farther.
  void Reveal(int finger, const std::string& query);

 private:
  struct Finger {
    Vector2 Position;
    Ref<SceneObject> Held;
  };

  Finger& GetDown(int finger);
  void GoDown(int finger, Vector2 point, SceneObject* object);
  // In a straight line; the goal is asked again in each frame.
  void Glide(int finger, const std::function<Vector2()>& goal, double seconds);
  void Follow(int finger, const std::function<Vector2()>& goal, double seconds, const std::string& query);
  // Where a moving finger is to go. Waits for the spot's object.
  std::function<Vector2()> Aim(const Spot& spot, bool isAtOrigin);
  // The touch areas that stand for an object: on it, else below it, else around it.
  std::vector<IPlayGuide::Target> FindAreas(const SceneObject& object) const;
  // Null when it cannot be touched now; then the obstacle says why.
  std::optional<Vector2> FindTouchPoint(const SceneObject& object, std::string& obstacle) const;
  Vector2 FindGround(float nearX) const;

  Stage& m_Stage;
  std::map<int, Finger> m_Fingers;
};

}  // namespace Engine
