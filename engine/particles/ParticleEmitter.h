#pragma once

#include <span>
#include <vector>

#include "engine/drawing/Renderer.h"
#include "engine/particles/Particle.h"
#include "engine/particles/ParticleSettings.h"

namespace Engine {

class Collider;

// What particles move with once they are born: the scene, the emitter's own object, or its Anchor.
enum class ParticleSpace { Scene, Own, Anchor };
template <>
struct EnumNames<ParticleSpace> {
  static constexpr std::pair<std::string_view, ParticleSpace> Values[] = {
      {"Scene", ParticleSpace::Scene}, {"Own", ParticleSpace::Own}, {"Anchor", ParticleSpace::Anchor}};
};

// A particle system: it emits small flat shapes, moves them and draws them.
//
//   Engine.ParticleEmitter:
//     PlayOnEnable: true
//     Emission: {Duration: 0.1, Bursts: [{Count: 12}]}
//     Birth: {Speed: [2, 4], Size: [0.2, 0.4], Spin: [-200, 200], Pictures: [pictures/particles/star.svg]}
//     Life: {Gravity: 5, Size: [[0.6, 1], [1, 0]]}
//
// Particles have no depth of their own: all lie at that of the emitter's object, and are sorted as one thing.
// They are born at its place, turned and mirrored with it; their lengths are those of their space. They move
// after all other late-frame callbacks, so an emitter may be played first and placed afterwards.
//
// Switching it off stops it and ends its particles; moving it to another active parent changes nothing.
class ParticleEmitter final : public Renderer {
 public:
  static constexpr int CallbackOrder = 10000;
  static void Declare(ClassBuilder& c);

  // ---- These also go for all emitters below ----

  // Goes on after Pause. Else it starts from the beginning, unless it is emitting.
  void Play();
  void Pause();
  // No more are born; the living ones finish, also after a pause.
  void Stop();
  // Ends the living ones.
  void Clear();
  // Clears, and plays as if it had started so long ago.
  void Restart(float seconds = 0);
  // It has particles, or more are to come.
  bool IsAlive() const;

  // ---- This emitter alone ----

  // From Play until it is paused or stopped, or its time is over and its last particle has died.
  bool IsPlaying() const { return m_State == State::Playing && !m_IsPaused; }
  bool IsEmitting() const { return IsPlaying() && HasTimeLeft(); }
  // Seconds since the start of its duration.
  float GetTime() const { return m_Time; }
  // Raised once after a play, when it is over and the last particle has died.
  Event<> Stopped;

  // At once, also while it is not playing.
  void Emit(int count);
  // One that stands still at a point of the scene.
  void Emit(Vector2 scenePoint, Color color, float lifetime, float size);

  // Settings may be changed at any time, also those of a template.
  ParticleEmission& GetEmission() { return m_Emission; }
  ParticleBirth& GetBirth() { return m_Birth; }
  // Set it before particles are born. Without an anchor, or when that has gone, the scene stands in for it.
  void SetSpace(ParticleSpace space, Transform* anchor = nullptr);

  size_t GetCount() const { return m_Particles.size(); }
  // To read and to change, oldest first. It holds until particles are born or die.
  std::span<Particle> GetParticles() { return m_Particles; }
  Vector2 ToScene(Vector2 position) const { return GetSpaceMatrix().Point(position).XY(); }

  // Null empties the slot. Colliders that are switched off do not count.
  void SetCollider(size_t slot, Collider* collider);
  // Raised in each frame in which particles have their middle in a collider, with copies of those.
  Event<std::span<const Particle>> InsideCollider;

  // Around its particles; without any, a point at its place.
  Bounds GetBounds() const override;
  void AddTo(MeshBatch& batch) const override;
  uint64_t GetShapeVersion() const override { return m_Particles.empty() ? NoShape : EverChangingShape; }
  void OnLateFrame() override;

 protected:
  void OnPresenceChanged(bool isPresent) override;

 private:
  // Ending: it was stopped, and Stopped is yet to be raised.
  enum class State { Idle, Playing, Ending };

  template <class Action>
  void ForAll(const Action& action);
  void Start();
  bool HasTimeLeft() const;
  Matrix4 GetSpaceMatrix() const;
  const Mesh& GetPicture(size_t index) const;

  void Advance(float seconds);
  void Move(float seconds);
  void FeedSubEmitters(float seconds);
  void EmitOnTime(float seconds);
  // Gives each particle that is born around a point of the scene its way and its place.
  class Nozzle;
  void Emit(const Nozzle& nozzle, Vector2 scenePoint, int count);
  void MeetColliders();

  bool m_PlayOnEnable = false;
  ParticleEmission m_Emission;
  ParticleBirth m_Birth;
  ParticleLife m_Life;
  ParticleSpace m_Space = ParticleSpace::Scene;
  Ref<Transform> m_Anchor;

  State m_State = State::Idle;
  bool m_IsPaused = false;
  float m_Time = 0;
  // The part of a particle that the rate has brought so far.
  float m_Due = 0;
  std::vector<Particle> m_Particles, m_Inside;
  std::vector<Ref<Collider>> m_Colliders;
};

}  // namespace Engine
