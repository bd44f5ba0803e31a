#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Fields.h"
#include "engine/scene/Lookup.h"

namespace KippoMesh {
class MeshAnimator;
class MeshAnimatorMultiplexer;
}  // namespace KippoMesh
namespace KippoTouch {
class MeshTouchArea;
}
namespace KippoUtils {
class BounceScaleBehaviour;
}

namespace Kestrow::Tazzle {

class TazzleFace;

// Each is the name of an animation. Idle loops, and all others end.
enum class TazzleState { Unknown = 0, Dizzy, Giggle, In, Idle, Meow, Ooh, Out, Purr, Sad };

// The cat who guides the child through map, garage and packing: templates/kestrow/tazzle.yaml. It is a state
// machine that falls back to Idle after every animation but Out. It shows nothing before its first state.
class TazzleController final : public Engine::Component {
 public:
  // Is told which animation has ended, when the cat is idle again. Another state before that drops it.
  using Completion = Engine::Callback<void(TazzleState)>;

  static void Declare(Engine::ClassBuilder& c);

  TazzleState GetState() const { return m_State; }
  // Does nothing for the present state, and for one without an animation.
  void ActivateState(TazzleState state);

  void PlayInAnimation(Completion completion = nullptr) { Play(TazzleState::In, std::move(completion)); }
  void PlayOutAnimation(Completion completion = nullptr) { Play(TazzleState::Out, std::move(completion)); }
  // Ooh or Meow.
  void PlayHappyReaction(Completion completion = nullptr);
  void PlaySadReaction(Completion completion = nullptr) { Play(TazzleState::Sad, std::move(completion)); }
  // How a scene ends: the happy reaction, then Out, and then the completion.
  void CheerAndLeave(Completion completion = nullptr);

  // The eyes follow only while it is idle; interrupting makes it so.
  void LookAt(Engine::Transform* target, bool interrupt = false);
  void LookForward() { LookAt(nullptr); }
  TazzleFace& GetFace();

  // The face stands still meanwhile.
  void SetPaused(bool isPaused) { m_IsPaused = isPaused; }

  void OnStart() override;
  void OnLateFrame() override;

 private:
  void Play(TazzleState state, Completion completion);
  void OnAnimatorStop(KippoMesh::MeshAnimator& animator);
  void OnStateComplete(TazzleState state);
  void Leave() { PlayOutAnimation(std::exchange(m_AfterLeaving, nullptr)); }
  void OnTouchDown();
  void ReactToPoke();
  void UpdateFace();

  Engine::InChildren<KippoMesh::MeshAnimatorMultiplexer> m_Animations{this};
  Engine::OnSelf<KippoUtils::BounceScaleBehaviour> m_BounceScale{this};
  Engine::InChildren<TazzleFace, Engine::WithInactive> m_Face{this};
  Engine::InChildren<KippoTouch::MeshTouchArea> m_TouchArea{this};
  TazzleState m_State = TazzleState::Unknown;
  Completion m_StateCompleteAction, m_AfterLeaving;
  int m_PokeCount = 0;
  bool m_IsPaused = false;
};

}  // namespace Kestrow::Tazzle

template <>
struct Engine::EnumNames<Kestrow::Tazzle::TazzleState> {
  using E = Kestrow::Tazzle::TazzleState;
  static constexpr std::pair<std::string_view, E> Values[] = {
      {"Unknown", E::Unknown}, {"Dizzy", E::Dizzy}, {"Giggle", E::Giggle}, {"In", E::In},
      {"Idle", E::Idle},       {"Meow", E::Meow},   {"Ooh", E::Ooh},       {"Out", E::Out},
      {"Purr", E::Purr},       {"Sad", E::Sad}};
};
