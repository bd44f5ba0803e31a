#pragma once

#include "engine/core/Ref.h"
#include "touch/ITouch.h"

namespace KippoTouch {

class SingleTouchBinding;

// One finger on the screen, or the mouse, from its beginning to its end. The same Touch stands for it all the
// time. Keep it in a TouchRef: it then stays readable after its end.
class Touch final : public Engine::Referable, public virtual ITouch {
 public:
  static constexpr int MouseIdentifier = -1;

  // A touch that begins now. The TouchDispatcher makes them.
  Touch(int identifier, Engine::Vector2 position);

  // The engine's number of the finger, which a later finger may get again.
  int GetIdentifier() const { return m_Identifier; }
  TouchPhase GetPhase() const override { return m_Phase; }
  bool IsBegan() const { return m_Phase == TouchPhase::Began; }
  bool IsMoved() const { return m_Phase == TouchPhase::Moved; }
  bool IsStationary() const { return m_Phase == TouchPhase::Stationary; }
  bool IsEnded() const { return m_Phase == TouchPhase::Ended; }
  bool IsCancelled() const { return m_Phase == TouchPhase::Cancelled; }
  bool IsBeganOrMoved() const { return IsBegan() || IsMoved(); }
  bool IsMovedOrStationary() const { return IsMoved() || IsStationary(); }
  bool IsCancelledOrEnded() const { return IsCancelled() || IsEnded(); }

  Engine::Vector2 GetPosition() const override { return m_Position; }
  Engine::Vector2 GetPreviousPosition() const { return m_PreviousPosition; }
  Engine::Vector2 GetInitialPosition() const { return m_InitialPosition; }
  // For physics steps, which come at another rate than frames: what follows GetPosition() in them judders.
  Engine::Vector2 GetStepPosition() const;
  // Pixels a second in the last frame.
  Engine::Vector2 GetVelocity() const { return m_Velocity; }
  // The farthest it has been from where it began, not the length of its way.
  float GetDistanceMovedInPixels() const { return m_DistanceMovedInPixels; }
  float GetMaxDistanceFromInitialPosition() const { return m_DistanceMovedInPixels; }
  // -1 on a screen that does not know its dots per inch.
  float GetDistanceMovedInInches() const;

  // Game time in seconds when it began, and since then.
  float GetTimestamp() const { return m_Timestamp; }
  float GetDuration() const;
  // In one place, as far as a small finger can keep still. Ask it while the touch is held or when it ends.
  bool HasStayedPut() const;
  // Short as well.
  bool IsTap() const;

  // An observer holds it now.
  bool IsBound() const { return m_HolderCount > 0; }
  // Once an observer has held it, it is not offered to IUnboundSingleTouchObservers any more. Setting this to
  // false offers it again.
  bool HasEverBeenBound() const { return m_HasEverBeenBound; }
  void SetHasEverBeenBound(bool hasEverBeenBound) { m_HasEverBeenBound = hasEverBeenBound; }

 private:
  friend class SingleTouchBinding;
  friend class SingleTouchHandler;
  friend class TouchDispatcher;
  friend class TouchRef;

  void MoveTo(Engine::Vector2 position);

  int m_Identifier;
  TouchPhase m_Phase = TouchPhase::Began;
  Engine::Vector2 m_Position, m_PreviousPosition, m_InitialPosition, m_Velocity;
  float m_DistanceMovedInPixels = 0;
  float m_Timestamp;
  int m_HolderCount = 0;
  int m_RefCount = 0;
  bool m_HasEverBeenBound = false;
  // Its end or cancellation is being handed out, or was: nobody is told of it again.
  bool m_IsFinished = false;
  // Whose observer is just being asked whether it takes the touch.
  const SingleTouchBinding* m_AskedBinding = nullptr;
};

// A counted reference to a touch. An ended or cancelled touch stays readable, with its last phase and
// position, for as long as one of these holds it.
class TouchRef {
 public:
  TouchRef(Touch* touch = nullptr) : m_Touch(touch) {
    if (touch) ++touch->m_RefCount;
  }
  TouchRef(const TouchRef& other) : TouchRef(other.Get()) {}
  TouchRef& operator=(TouchRef other) {
    std::swap(m_Touch, other.m_Touch);
    return *this;
  }
  ~TouchRef() {
    if (Touch* touch = Get()) --touch->m_RefCount;
  }

  Touch* Get() const { return static_cast<Touch*>(m_Touch.Get()); }
  explicit operator bool() const { return Get() != nullptr; }
  Touch& operator*() const { return static_cast<Touch&>(*m_Touch); }
  Touch* operator->() const { return &**this; }
  // There is a touch, and its finger is still on the screen.
  bool IsDown() const { return Get() && !Get()->IsCancelledOrEnded(); }

  bool operator==(const TouchRef& other) const { return Get() == other.Get(); }
  bool operator==(const Touch* touch) const { return Get() == touch; }

 private:
  // Weak underneath, as the touches go with their dispatcher.
  Engine::Ref<Engine::Referable> m_Touch;
};

}  // namespace KippoTouch

// Use TouchRef: a weak reference would read as none a frame after the touch's end.
template <>
class Engine::Ref<KippoTouch::Touch>;
