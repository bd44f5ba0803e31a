#pragma once

#include "engine/animation/KeyframeAnimator.h"
#include "engine/drawing/MeshRenderer.h"
#include "playset/core/rotation/Rotatable.h"
#include "playset/core/scaling/ScaleSpring.h"
#include "playset/core/snapping/SocketScaleSpring.h"
#include "playset/core/spawning/ListPieceSpawner.h"
#include "playset/core/spots/ISpotDriver.h"
#include "playset/scene/effects/ParallaxParticles.h"
#include "playsets/glimmet/prizes/AttachToGroundOffscreen.h"
#include "playsets/glimmet/prizes/SpinWheelLookTarget.h"

namespace Glimmet::Spots::PrizeSpinner {

// A wheel of fortune. After a spin it settles on the middle of the segment under its pointer, and a door
// opens on a prize from that segment's list. A prize that nobody took is cleared away first. Only a spin that
// leaves its segment wins.
//
// There are as many segments, N, as lists. With the pointer on top, segment i is painted 360 / N * i + 180
// degrees anticlockwise from the wheel's up.
class SpinWheelDriver final : public Engine::Component, public virtual KippoPlayset::Spots::ISpotDriver {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void UpdateDriver() override;

 private:
  // Each spin goes through them in this order.
  enum class Phase { Spinning, Rested, Centered, Spawned };

  void OnGrab();
  void OnRelease(KippoPlayset::Core::Grabbable&, KippoTouch::Touch& touch);
  void ResetScale() { m_Spring->RestartAt(1); }

  void UpdateRotation();
  void UpdateSegments();
  void UpdateSpawn();
  void SpawnPrize();
  void ApplyFriction(float friction);
  void PlayAudio(Engine::SceneObject* audio) const;
  // In the wheel's own space.
  Engine::Vector2 GetTouchPoint() const;
  Engine::Vector2 GetUp() const;
  // Where the wheel's up points when the pointer is on the middle of that segment.
  Engine::Vector2 GetSegmentDirection(size_t segment) const;
  size_t IdentifySegment() const;

  Engine::InChildren<KippoPlayset::Core::Grabbable> m_Grabbable{this};
  // The wheel; and the pointer, which is kicked at every segment and needs a spring of its own.
  Engine::InChildren<KippoPlayset::Core::Rotatable> m_Rotatable{this}, m_Needle{this};
  Engine::InChildren<SpinWheelLookTarget> m_LookTarget{this};
  // How hard a slow wheel follows the finger, and a rested one seeks its segment.
  float m_Response = 1;
  // The share of the speed that goes in each step: always, and on top of that while it settles or is held.
  float m_Friction = 0.01f, m_CenterSegmentFriction = 0.2f, m_GrabFriction = 0.1f;

  // For each segment: its prizes, its highlight, and the symbol that is shown when it has won.
  std::vector<Engine::Ref<KippoPlayset::Pieces::ListPieceSpawner>> m_ListSpawners;
  std::vector<Engine::Ref<Engine::SceneObject>> m_Segments;
  std::vector<Engine::AssetHandle<Engine::Mesh>> m_PrizeSymbolMeshes;
  // Its parameter "IsWon" shows the first picture below it.
  Engine::Ref<Engine::KeyframeAnimator> m_PrizeSymbolAnimator;

  Engine::InChildren<KippoPlayset::Sockets::Socket> m_Socket{this};
  Engine::InChildren<KippoPlayset::Sockets::SocketScaleSpring> m_Spring{this};
  // The machine's squash.
  Engine::InChildren<KippoPlayset::Core::ScaleSpring> m_ScaleSpring{this};
  Engine::InChildren<KippoPlayset::Effects::ParallaxParticles> m_Particles{this};
  Engine::OnSelf<AttachToGroundOffscreen> m_AttachToGroundOffscreen{this};

  Engine::Ref<Engine::Transform> m_DoorTransform;
  // Its local y: open, and closed.
  Engine::Vector2 m_DoorStartEndPointY;
  // The share of the way that it goes in each step.
  float m_OpenSpeed = 0.15f, m_CloseSpeed = 0.2f;

  Engine::Ref<Engine::SceneObject> m_SegmentChangeAudio, m_SpawnPrizeAudio;
  // See AudioUtil::GetRolloff.
  float m_RolloffDistance = 5;
  Engine::Vector2 m_RolloffOrigin;

  Phase m_Phase = Phase::Spinning;
  // In degrees, from the finger to the wheel's end point.
  float m_TouchOffset = 0;
  // None before the first step.
  std::optional<size_t> m_Segment;
  bool m_IsAbleToSpawn = false, m_IsDoorOpen = false;
};

}  // namespace Glimmet::Spots::PrizeSpinner
