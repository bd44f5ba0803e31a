#pragma once

#include "audio/AudioSet.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Collision.h"
#include "engine/physics/RigidBody.h"
#include "playsets/kestrow/common/physics/RigidbodyDrag2D.h"
#include "utils/motion/BounceScaleBehaviour.h"

namespace Kestrow::Physics {

// A loose prop on the road: a ball, a crate, a cone. A vehicle knocks it away, with the sounds "Hit" and, if
// it is fast, "BeachBallHit". From then on it lies on the layer "LeftRoad", where vehicles pass through it,
// and once it rests it slides off the road. A finger can drag it back, and is answered by the sound "Grab".
class RoadObject2D final : public RigidbodyDrag2D,
                           public virtual IRigidbodyDragLimitTouchPosition2D,
                           public virtual Engine::ICollisionObserver {
 public:
  static void Declare(Engine::ClassBuilder& c);

  bool HasLeftRoad() const { return m_Stage == Stage::OffRoad; }

  void OnEnable() override;
  void OnCollisionBegan(const Engine::Collision& collision) override;
  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchEnded(KippoTouch::Touch& touch) override;
  void OnTouchCancelled(KippoTouch::Touch& touch) override;
  Engine::Vector3 LimitTouchPosition(RigidbodyDrag2D& drag, Engine::Vector3 touchPosition) override;

 private:
  // It can be caught while it tumbles, since one that floats never comes to rest.
  enum class Stage { OnRoad, Tumbling, Sinking, OffRoad };

  void TakeHit(float speed);
  void WarnOfIgnoredLayers(const Engine::Collider& other) const;
  void ReturnToRoad();
  void OnLetGo(const KippoTouch::Touch& touch);
  bool OverlapsVehicle() const;
  Engine::FrameTask LeaveRoad();
  Engine::FrameTask RestoreLayer();
  Engine::FrameTask WatchSleep();

  // It is fixed where it first comes to rest, with that collider if there is one, and cannot be dragged.
  bool m_KinematicOnSleep = false;
  Engine::Ref<Engine::Collider> m_KinematicCollider;
  bool m_MoveOffRoad = false;
  // Empty for all parts of a vehicle.
  Engine::LayerMask m_LayerMaskVehicle;
  // The velocity that a hard hit adds.
  Engine::Vector2 m_VehicleImpactForce;

  Engine::OnSelf<Engine::RigidBody> m_Body{this};
  Engine::OnSelf<Engine::Collider> m_Collider{this};
  Engine::InChildren<Engine::MeshRenderer> m_Renderer{this};
  Engine::InChildren<KippoAudio::AudioSet> m_AudioSet{this};
  Engine::InChildren<KippoUtils::BounceScaleBehaviour> m_Bounce{this};
  Stage m_Stage = Stage::OnRoad;
  // The one that is under way: leaving the road, or waiting to be solid again.
  Engine::TaskHandle m_Task;
  Engine::Vector3 m_RestingPosition;
  int m_OriginalLayer = 0;
  bool m_IsFixed = false;
};

}  // namespace Kestrow::Physics
