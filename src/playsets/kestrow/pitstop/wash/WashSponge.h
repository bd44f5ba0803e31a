#pragma once

#include <array>
#include <optional>

#include "playsets/kestrow/pitstop/wash/WashTool.h"

namespace Kestrow::PitStop::Wash {

class WashDirtSplat;
class WashSoapBubble;

// The sponge in its bucket. Dragged over the vehicle's body, it lays soap bubbles, scrubs the dirt and pushes
// the vehicle. After a tap it wipes across by itself, at any height. It pulses while there is no soap.
//
// It owns the bubbles. Its sounds are "Pick Up Sponge", "Drop Sponge", "Pop" and "Scrub Loop".
class WashSponge final : public WashTool {
 public:
  enum class State {
    Unknown = 0,
    WaitingInBucket = 1,
    ReturningToBucket = 2,
    Dragging = 3,
    AutoApply = 4,
    // Ends the scene. It never does that by itself.
    Exiting = 5
  };

  static void Declare(Engine::ClassBuilder& c);

  State GetState() const { return m_State; }
  void SetState(State state);
  // Those that were laid on the vehicle and have not ended. Drips are not among them.
  const std::vector<Engine::Ref<WashSoapBubble>>& GetActiveBubbles() const { return m_ActiveBubbles; }
  bool HasActiveBubbles() const { return !m_ActiveBubbles.empty(); }
  // With a pop.
  void DestroySoapBubble(WashSoapBubble& bubble);
  // Without any.
  void DestroyAllSoapBubbles();

  void OnEnable() override;
  void OnFrame() override;

 private:
  struct SpongeKeyframe {
    Engine::Vector2 Position;
    float Rotation = 0;
  };

  void OnPickedUp() override;
  void SetUpTouchArea(KippoTouch::TouchArea& area) const override;
  void ReturnHome() override { SetState(State::ReturningToBucket); }
  void UpdateDrag();
  void UpdateReturn();
  void GenerateRandomAutoApply();
  void UpdateAutoApply();

  // The point of the vehicle's mask behind a position, if there is one.
  std::optional<Engine::Vector3> IsOverCar(Engine::Vector3 position) const;
  // Moves on, and soaps and scrubs all of the way.
  void WipeTowards(Engine::Vector2 target, float smoothTime);
  void ApplyBubbles(Engine::Vector3 position);
  void ApplyStroke(Engine::Vector2 from, Engine::Vector3 to);
  void Scrub(Engine::Vector3 point, bool laysBubble);
  // Null when the pool is empty.
  WashSoapBubble* SpawnFromPool(Engine::Vector3 position);

  Engine::AssetHandle<Engine::SceneObject> m_SoapBubbleTemplate, m_SoapBubblePopTemplate;
  // Bubbles for each metre of a stroke, and drips for each second.
  float m_SoapBubbleEmissionRate = 3, m_SoapBubbleDripRate = 0;
  int m_BubblePoolSize = 100;
  Engine::Vector2 m_SoapBubbleScaleRange{0.8f, 1.2f};
  // The dirt that goes at each scrubbed point, before the soap's bonus.
  float m_CleanValue = 0.01f;

  State m_State = State::Unknown, m_PreviousState = State::Unknown;
  Engine::Vector2 m_Size;
  bool m_IsScrubLoopOn = false;
  // They carry fractions from frame to frame, so that the spacing does not depend on the frame rate.
  float m_BubbleApplyAccumulator = 0, m_BubbleDripAccumulator = 0;
  // Where it was last, if that was on the body.
  std::optional<Engine::Vector3> m_LastApplyBubblesPosition;
  Engine::Ref<SceneObjectPool> m_BubblePool, m_BubblePopPool;
  std::vector<Engine::Ref<WashSoapBubble>> m_ActiveBubbles;
  // A scratch list, kept for its memory.
  std::vector<Engine::Ref<WashDirtSplat>> m_ScrubbedSplats;
  std::array<SpongeKeyframe, 3> m_AutoApplyKeys;
  size_t m_CurrentAutoApplyKey = 0;
};

}  // namespace Kestrow::PitStop::Wash
