/*
 * Plays finger gestures as events for InputSystem. A Spot is resolved either to a touch point, by
 * Press, or to a goal function, by Aim, which is asked again in each frame so that moving things
 * are followed. Press puts a finger into m_Fingers, the moves look it up there, and Release takes
 * it out, so a finger must be pressed before it moves or lifts. Follow and the gestures built on
 * it pass through Glide, the one place that moves a finger and runs a frame for each step.
 */
#include "engine/app/play/Hand.h"

#include <algorithm>
#include <cmath>

#include "engine/app/play/PlayLine.h"
#include "engine/app/play/Whereabouts.h"
#include "engine/core/Format.h"
#include "engine/drawing/Camera.h"
#include "engine/input/InputSystem.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
namespace {

using Whereabouts::GetScreenPoint;
using Whereabouts::GetScreenSize;

// Far from the numbers of other fingers.
constexpr int64_t FirstKey = 2'000'000;
// Long enough for what was dragged to lose its speed, so that it is not thrown.
constexpr double RestSeconds = 0.25;

// Stays one pixel inside the edges. std::clamp needs a screen at least two pixels wide and high.
Vector2 KeepOnScreen(Vector2 point) {
  const Vector2 size = GetScreenSize();
  return {std::clamp(point.X, 1.0f, size.X - 1), std::clamp(point.Y, 1.0f, size.Y - 1)};
}

// Points all over the part of a rectangle that is on the screen, those nearest to a favourite first.
std::vector<Vector2> SpreadOver(Rect area, Vector2 favourite) {
  constexpr int Count = 11;
  // Corners are clamped first, so an area wholly beyond an edge shrinks to no width or height and
  // yields no points.
  const Vector2 min = KeepOnScreen({area.X, area.Y}), size = KeepOnScreen({area.Right(), area.Top()}) - min;
  std::vector<Vector2> points;
  if (size.X <= 0 || size.Y <= 0) return points;
  // Takes the middles of an 11 by 11 grid: a width of 110 gives 5, 15, up to 105. The count is
  // odd, so the exact centre is among them.
  for (float x = 0.5f; x < Count; ++x)
    for (float y = 0.5f; y < Count; ++y) points.push_back(min + size * Vector2(x, y) / Count);
  // Stable, so that points equally far away keep their order and the same screen gives the same
  // choice.
  std::ranges::stable_sort(points, {}, [&](Vector2 point) { return (point - favourite).Length(); });
  return points;
}

size_t GetDepth(const SceneObject& object) {
  return object.GetParent() ? GetDepth(*object.GetParent()) + 1 : 0;
}

// Whether a finger on the area takes hold of what the object is a part of: the area is above it, or is the
// grip of something above it and reaches to it.
bool Surrounds(const IPlayGuide::Target& area, const SceneObject& object) {
  if (object.IsBelow(*area.Object)) return true;
  const SceneObject* owner = area.Object->GetParent();
  const Rect& rect = area.OnScreen;
  const float margin = 0.02f * GetScreenSize().Y;
  // An owner without a parent does not count, or an area directly under a root would stand for
  // everything below that root. The margin is 2% of the screen height, 20 pixels of 1000.
  return owner && owner->GetParent() && object.IsBelow(*owner) &&
         Rect{rect.X - margin, rect.Y - margin, rect.Width + 2 * margin, rect.Height + 2 * margin}.Contains(
             GetScreenPoint(object));
}

std::optional<Vector2> ReadPair(std::string_view text) {
  const size_t comma = text.find(',');
  if (comma == text.npos) return std::nullopt;
  const auto x = PlayLine::ToNumber(text.substr(0, comma)), y = PlayLine::ToNumber(text.substr(comma + 1));
  if (!x || !y) return std::nullopt;
  return Vector2(static_cast<float>(*x), static_cast<float>(*y));
}

}  // namespace

Hand::Spot Hand::Spot::Read(const std::string& word) {
  // A bare pair leaves the query empty, by which Aim and Press tell shares of the screen from
  // metres off an object.
  if (const std::optional<Vector2> shares = ReadPair(word)) return {{}, shares};
  const size_t at = word.find('@');
  if (at == word.npos) return {word, {}};
  const std::optional<Vector2> offset = ReadPair(word.substr(at + 1));
  if (!offset) throw PlayFailure("\"" + word + "\" is no place such as Frog@0,1.5");
  return {word.substr(0, at), offset};
}

// ---- Looking ----

std::vector<IPlayGuide::Target> Hand::FindAreas(const SceneObject& object) const {
  // Of the areas around the object only the deepest is kept, the first one met if several are
  // equally deep.
  std::vector<IPlayGuide::Target> own, below, above;
  for (const IPlayGuide::Target& target : m_Stage.GetGuide().GetTargets()) {
    if (target.Object == &object)
      own.push_back(target);
    else if (target.Object->IsBelow(object))
      below.push_back(target);
    else if (Surrounds(target, object) &&
             (above.empty() || GetDepth(*target.Object) > GetDepth(*above[0].Object)))
      above = {target};
  }
  // Only the nearest: those farther down belong to what rides on it.
  size_t least = SIZE_MAX;
  for (const IPlayGuide::Target& target : below) least = std::min(least, GetDepth(*target.Object));
  // With areas at depths 3, 3 and 5, both at 3 stay.
  std::erase_if(below, [&](const IPlayGuide::Target& target) { return GetDepth(*target.Object) > least; });
  return !own.empty() ? own : !below.empty() ? below : above;
}

std::optional<Vector2> Hand::FindTouchPoint(const SceneObject& object, std::string& obstacle) const {
  const std::vector<IPlayGuide::Target> areas = FindAreas(object);
  obstacle = "is not on the screen";
  // Without any touch area the object's own origin will do, and whether something covers it is not
  // asked.
  if (areas.empty()) {
    const Vector2 origin = GetScreenPoint(object);
    return Whereabouts::IsOnScreen(origin) ? std::optional(origin) : std::nullopt;
  }
  // A point that reaches the area together with others is only a fallback. It is kept across all
  // areas, so a later area with a point of its own still wins.
  std::optional<Vector2> shared;
  for (const IPlayGuide::Target& area : areas) {
    if (!area.IsEnabled) {
      obstacle = "takes no touches now";
      continue;
    }
    for (Vector2 point : SpreadOver(area.OnScreen, area.OnScreen.Center())) {
      const std::vector<SceneObject*> touched = m_Stage.GetGuide().FindTouched(point);
      if (std::ranges::count(touched, area.Object) == 0) {
        if (!touched.empty()) obstacle = "is covered by " + touched.front()->GetPath();
      } else if (touched.size() == 1) {
        return point;
      } else if (!shared) {
        shared = point;
      }
    }
  }
  return shared;
}

Vector2 Hand::FindGround(float nearX) const {
  const Vector2 size = GetScreenSize();
  for (Vector2 point : SpreadOver({0, 0, size.X, size.Y}, {nearX, size.Y / 2}))
    if (m_Stage.GetGuide().FindTouched(point).empty()) return point;
  throw PlayFailure("there is no free ground to drag");
}

// With isAtOrigin the goal is the object's origin, as CarryOnto needs to lay one thing on another.
// Otherwise, and without an offset, it is the centre of the object's own touch area.
std::function<Vector2()> Hand::Aim(const Spot& spot, bool isAtOrigin) {
  if (spot.Query.empty()) return [point = *spot.Offset * GetScreenSize()] { return point; };
  Ref<SceneObject> object;
  m_Stage.WaitFor([&](Stage& stage) -> Stage::Finding {
    object = stage.FindOne(spot.Query);
    return {object.Get() != nullptr, stage.Describe(spot.Query)};
  });
  Vector2 shift;
  // The shift is measured once, in pixels, and then travels with the object.
  if (!isAtOrigin && !spot.Offset)
    for (const IPlayGuide::Target& area : FindAreas(*object))
      if (area.Object == object.Get()) shift = area.OnScreen.Center() - GetScreenPoint(*object);
  // It may go when the finger comes, as something that is eaten does.
  return [object, shift, offset = spot.Offset.value_or(Vector2()), last = Vector2()]() mutable {
    if (object) last = GetScreenPoint(*object, offset) + shift;
    return last;
  };
}

// ---- Gestures ----

Hand::Finger& Hand::GetDown(int finger) {
  const auto found = m_Fingers.find(finger);
  if (found == m_Fingers.end()) throw PlayFailure(Format("finger {0} is not down", finger));
  return found->second;
}

void Hand::GoDown(int finger, Vector2 point, SceneObject* object) {
  // The finger is entered before the event is sent, so one that is down already throws and sends
  // nothing.
  if (!m_Fingers.emplace(finger, Finger{point, object}).second)
    throw PlayFailure(Format("finger {0} is down already", finger));
  InputSystem::Get().FingerDown(FirstKey + finger, point);
}

void Hand::Press(int finger, const Spot& spot) {
  std::optional<Vector2> point;
  SceneObject* touched = nullptr;
  m_Stage.WaitFor([&](Stage& stage) -> Stage::Finding {
    if (!stage.GetGuide().IsReady()) return {false, "the app takes no touches"};
    if (spot.Query.empty()) {
      point = *spot.Offset * GetScreenSize();
      return {true, {}};
    }
    std::string seen;
    // The first match that can be touched is taken. If none can, the message tells of the first
    // one's obstacle.
    for (SceneObject* object : stage.Find(spot.Query)) {
      std::string obstacle = "is not on the screen";
      // Without an offset the point is searched for among what covers the object. With one it is
      // taken exactly, and has only to be on the screen.
      if (!spot.Offset)
        point = FindTouchPoint(*object, obstacle);
      else if (const Vector2 exact = GetScreenPoint(*object, *spot.Offset); Whereabouts::IsOnScreen(exact))
        point = exact;
      touched = object;
      if (point) return {true, {}};
      if (seen.empty()) seen = Whereabouts::Describe(*object) + " " + obstacle;
    }
    return {false, seen.empty() ? stage.Describe(spot.Query) : seen};
  });
  if (touched) m_Stage.Name("it", *touched);
  // Emptied just before the touch, so that what is heard from here on came after it.
  m_Stage.Heard.clear();
  GoDown(finger, *point, touched);
}

void Hand::Glide(int finger, const std::function<Vector2()>& goal, double seconds) {
  Finger& moving = GetDown(finger);
  for (int frames = std::max(Stage::ToFrames(seconds), 1); frames > 0; --frames) {
    // Dividing by the frames left reaches a still goal exactly in the last one: 90 pixels in 3
    // frames go 90/3, 60/2, 30/1, which is 30 each. A goal that moves is caught up with in the
    // same way.
    moving.Position += (KeepOnScreen(goal()) - moving.Position) / static_cast<float>(frames);
    InputSystem::Get().FingerMove(FirstKey + finger, moving.Position);
    m_Stage.RunFrames(1);
  }
}

void Hand::Follow(int finger, const std::function<Vector2()>& goal, double seconds,
                  const std::string& query) {
  Glide(finger, goal, seconds);
  // The goal is tested unclamped, while Glide holds the finger at the edge, one frame at a time,
  // until the view has brought the goal in or the frames run out.
  for (int frames = Stage::ToFrames(6 * Stage::DefaultTimeOut); !Whereabouts::IsOnScreen(goal()); --frames) {
    if (frames == 0) throw PlayFailure("the view does not come along: " + m_Stage.Describe(query));
    Glide(finger, goal, 0);
  }
  for (int frames = Stage::ToFrames(RestSeconds); frames > 0; --frames) Glide(finger, goal, 0);
}

void Hand::MoveTo(int finger, const Spot& spot, double seconds) {
  Follow(finger, Aim(spot, false), seconds, spot.Query);
}

void Hand::CarryOnto(int finger, const Spot& spot, double seconds) {
  const std::function<Vector2()> goal = Aim(spot, true);
  const Finger& carrying = GetDown(finger);
  // What is carried may slip under the finger on the way, so the grip is looked at again there.
  for (double time : {seconds, RestSeconds / 2}) {
    // With the finger at 300,200 and the held object's origin at 290,180 the grip is 10,20, and
    // the finger must end that far from the goal. Nothing held, or held no longer, gives no grip.
    const Vector2 grip = carrying.Held ? carrying.Position - GetScreenPoint(*carrying.Held) : Vector2();
    // A goal off the screen is passed on as it is, so that Follow waits for the view. One on the
    // screen is clamped after the grip is added, or the grip could push it over the edge and keep
    // Follow waiting.
    Follow(
        finger, [&] { return Whereabouts::IsOnScreen(goal()) ? KeepOnScreen(goal() + grip) : goal(); }, time,
        spot.Query);
  }
}

void Hand::MoveBy(int finger, Vector2 metres, double seconds) {
  const Finger& moving = GetDown(finger);
  const SceneObject* seen = moving.Held.Get();
  if (!seen) {
    const Camera* camera = Camera::GetMain() ? Camera::GetMain() : FindComponent<Camera>();
    if (!camera) throw PlayFailure("there is no camera");
    seen = &camera->GetSceneObject();
  }
  // The difference of two screen points turns metres into pixels at the place of the held object,
  // or of the camera's object when none is held. The goal is fixed here and does not follow the
  // view.
  const Vector2 goal = moving.Position + GetScreenPoint(*seen, metres) - GetScreenPoint(*seen);
  Glide(finger, [&] { return goal; }, seconds);
}

void Hand::Release(int finger) {
  // The lookup throws for a finger that is not down, and the position must be read before the
  // entry is erased.
  InputSystem::Get().FingerUp(FirstKey + finger, GetDown(finger).Position);
  m_Fingers.erase(finger);
}

void Hand::Reveal(int finger, const std::string& query) {
  m_Stage.WaitFor(
      [](Stage& stage) { return Stage::Finding{stage.GetGuide().IsReady(), "the app takes no touches"}; });
  const std::function<Vector2()> getPosition = Aim({query, {}}, false);
  const Vector2 size = GetScreenSize();
  for (int drags = 0; drags < 100; ++drags) {
    // One drag covers at most 0.7 of the width. On a screen 1000 wide an object at 1600 asks for
    // -1100 and gets -700, so the drag starts near 850 and ends near 150. The next round measures
    // what is left.
    const float before = getPosition().X,
                way = std::clamp(size.X / 2 - before, -0.7f * size.X, 0.7f * size.X);
    if (std::abs(way) < 0.1f * size.X) break;
    const Vector2 start = FindGround(size.X / 2 - way / 2);
    GoDown(finger, start, nullptr);
    m_Stage.RunFrames(2);
    Glide(finger, [&] { return start + Vector2(way, 0); }, 0.4);
    // Rests before lifting, so that the ground is let go without speed.
    m_Stage.RunFrames(Stage::ToFrames(RestSeconds));
    Release(finger);
    // The view may glide on, or spring back from the end of the world.
    for (int frames = 0, calm = 0; calm < 5 && frames < Stage::ToFrames(3); ++frames) {
      const float last = getPosition().X;
      m_Stage.RunFrames(1);
      calm = std::abs(getPosition().X - last) < 0.0002f * size.X ? calm + 1 : 0;
    }
    // Less than 2% of the width gained means that the view goes no farther. The object may then be
    // off the middle, so the check below asks only that it is on the screen.
    if (std::abs(getPosition().X - before) < 0.02f * size.X) break;
  }
  if (!Whereabouts::IsOnScreen(getPosition()))
    throw PlayFailure("dragging the ground does not bring it into view: " + m_Stage.Describe(query));
}

}  // namespace Engine
