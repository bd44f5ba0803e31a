#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/scene/Component.h"
#include "mesh/MeshAnimator.h"

namespace KippoMesh {

// Shows one of the animators on the objects below it, and switches the objects of all others off:
//
//   multiplexer.Play(multiplexer.GetAnimator("Hit"));
//
// The key of an animator is made of the names from the child down to its object: "Hit", "Head.Face".
// Animators on the multiplexer's own object take no part. Of several with one key, the first is found by it.
//
// The animators are gathered at first use. Call Invalidate after adding some.
class MeshAnimatorMultiplexer : public Engine::Component {
 public:
  using Animators = std::vector<Engine::Ref<MeshAnimator>>;

  static void Declare(Engine::ClassBuilder& c);

  // The one that is shown, or null.
  MeshAnimator* GetAnimator();
  // Changes nothing that is to be seen; see Solo.
  void SetAnimator(MeshAnimator* animator) { m_Animator = animator; }

  // Null for an unknown key.
  MeshAnimator* GetAnimator(std::string_view key);
  // Empty for an animator that takes no part.
  std::string GetKey(const MeshAnimator* animator);
  bool Contains(const MeshAnimator* animator) { return !GetKey(animator).empty(); }
  bool Contains(std::string_view key) { return GetAnimator(key) != nullptr; }
  const Animators& GetAnimators();
  const std::vector<std::string>& GetKeys();

  // Only animators on these object layers take part.
  Engine::LayerMask GetLayerMask() const { return m_LayerMask; }
  void SetLayerMask(Engine::LayerMask mask);
  void Invalidate() { m_IsReady = false; }

  // Shows or hides one, and nothing else. Null is left alone.
  static void Toggle(MeshAnimator* animator, bool isShown);

  // Each of these shows one animator and hides the others. Null, or one that takes no part, hides them all.
  // While the others are being hidden, what their observers ask of the multiplexer is not done: it would
  // show a second one.

  // Leaves all of them playing, or not.
  void Solo(MeshAnimator* animator);
  // These also stop the others, after hiding them.
  void Play(MeshAnimator* animator);
  void Play(MeshAnimator* animator, int frame);
  void Jump(MeshAnimator* animator);
  void Jump(MeshAnimator* animator, int frame);
  void Stop(MeshAnimator* animator);
  void Stop(MeshAnimator* animator, int frame);

  void OnCreate() override { Solo(GetAnimator()); }

 private:
  void Check();
  std::string GenerateKey(const MeshAnimator& animator) const;
  template <class Action>
  void Apply(MeshAnimator* animator, bool stopsOthers, const Action& act);

  Engine::Ref<MeshAnimator> m_Animator;
  Engine::LayerMask m_LayerMask = Engine::LayerMask::All();

  bool m_IsReady = false;
  Animators m_Animators;
  // One for each animator.
  std::vector<std::string> m_Keys;
  bool m_IsHiding = false;
  // Counts the choices, so that one made in a notice of the chosen animator stays.
  unsigned m_ChoiceNumber = 0;
};

}  // namespace KippoMesh
