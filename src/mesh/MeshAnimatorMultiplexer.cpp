/*
 * Gathers the animators below its object into two parallel lists, one of animators and one of
 * keys, and shows a single one of them. Lookups run Check first, which fills the lists when they
 * are not ready and then hides all but the current choice. Solo, Play, Jump and Stop all go
 * through Apply and differ in whether the others are stopped and in what the chosen one is told to
 * do.
 */
#include "mesh/MeshAnimatorMultiplexer.h"

#include "engine/core/Fields.h"
#include "mesh/LayerMaskExtensions.h"

using namespace Engine;

namespace KippoMesh {

void MeshAnimatorMultiplexer::Declare(ClassBuilder& c) {
  c.Field("Animator", &MeshAnimatorMultiplexer::m_Animator);
  c.Field("LayerMask", &MeshAnimatorMultiplexer::m_LayerMask);
}

// ---- The animators ----

MeshAnimator* MeshAnimatorMultiplexer::GetAnimator() {
  Check();
  // Not by its key: this is asked in every frame, and a copy of a long name allocates.
  if (std::ranges::find(m_Animators, m_Animator) == m_Animators.end()) m_Animator = nullptr;
  return m_Animator.Get();
}

MeshAnimator* MeshAnimatorMultiplexer::GetAnimator(std::string_view key) {
  Check();
  // An entry whose animator is gone is passed over, so a later one with the same key can still be
  // found.
  for (size_t i = 0; i < m_Keys.size(); ++i)
    if (m_Keys[i] == key && m_Animators[i]) return m_Animators[i].Get();
  return nullptr;
}

std::string MeshAnimatorMultiplexer::GetKey(const MeshAnimator* animator) {
  Check();
  for (size_t i = 0; animator && i < m_Animators.size(); ++i)
    if (m_Animators[i] == animator) return m_Keys[i];
  return "";
}

const MeshAnimatorMultiplexer::Animators& MeshAnimatorMultiplexer::GetAnimators() {
  Check();
  return m_Animators;
}

const std::vector<std::string>& MeshAnimatorMultiplexer::GetKeys() {
  Check();
  return m_Keys;
}

void MeshAnimatorMultiplexer::SetLayerMask(LayerMask mask) {
  if (mask == m_LayerMask) return;
  m_LayerMask = mask;
  Invalidate();
}

std::string MeshAnimatorMultiplexer::GenerateKey(const MeshAnimator& animator) const {
  std::string key;
  // Climbs from the animator to this object and puts each name in front: for Face below Head the
  // key is first "Face", then "Head.Face". An animator on this very object ends the loop at once
  // with an empty key, which Check leaves out.
  for (SceneObject* object = &animator.GetSceneObject(); object != &GetSceneObject();
       object = object->GetParent()) {
    if (!object) return "";
    key = key.empty() ? object->GetName() : object->GetName() + "." + key;
  }
  return key;
}

void MeshAnimatorMultiplexer::Check() {
  if (m_IsReady) return;
  // Set before the work, because GetAnimator and Solo below come back to Check and would otherwise
  // recurse without end.
  m_IsReady = true;
  m_Animators.clear();
  m_Keys.clear();
  for (MeshAnimator* animator : GetComponentsInChildren<MeshAnimator>(true)) {
    std::string key = GenerateKey(*animator);
    if (key.empty() || !Internal::LayerMaskExtensions::Contains(m_LayerMask, animator)) continue;
    m_Animators.push_back(animator);
    m_Keys.push_back(std::move(key));
  }
  // GetAnimator drops a choice that is not in the new list, and Solo then hides them all.
  Solo(GetAnimator());
}

// ---- Showing one ----

void MeshAnimatorMultiplexer::Toggle(MeshAnimator* animator, bool isShown) {
  if (animator) animator->GetSceneObject().SetActive(isShown);
}

template <class Action>
void MeshAnimatorMultiplexer::Apply(MeshAnimator* animator, bool stopsOthers, const Action& act) {
  if (m_IsHiding) return;
  Ref<MeshAnimator> chosen = Contains(animator) ? animator : nullptr;
  // Counted only after Contains, which may run Check and with it a Solo that counts too. With the
  // order reversed, that inner choice would have the higher number and this one would not be
  // stored.
  unsigned number = ++m_ChoiceNumber;

  m_IsHiding = true;
  // What is asked meanwhile may gather the animators anew.
  for (const Ref<MeshAnimator>& other : Animators(m_Animators)) {
    if (!other || other == chosen) continue;
    Toggle(other.Get(), false);
    if (stopsOthers) other->Stop();
    // An observer may have shown it again.
    Toggle(other.Get(), false);
  }
  // Lifted before the chosen one is shown, so that its observers can make a choice of their own.
  m_IsHiding = false;

  if (chosen) {
    Toggle(chosen.Get(), true);
    act(*chosen);
  }
  // If Play(A) has number 5 and a notice of A calls Play(B), B gets 6 and is stored; back here 5
  // is not 6, and B stays.
  if (number == m_ChoiceNumber) m_Animator = chosen;
}

void MeshAnimatorMultiplexer::Solo(MeshAnimator* animator) {
  Apply(animator, false, [](MeshAnimator&) {});
}
void MeshAnimatorMultiplexer::Play(MeshAnimator* animator) {
  Apply(animator, true, [](MeshAnimator& shown) { shown.Play(); });
}
void MeshAnimatorMultiplexer::Play(MeshAnimator* animator, int frame) {
  Apply(animator, true, [&](MeshAnimator& shown) { shown.Play(frame); });
}
void MeshAnimatorMultiplexer::Jump(MeshAnimator* animator) {
  Apply(animator, true, [](MeshAnimator& shown) { shown.Jump(); });
}
void MeshAnimatorMultiplexer::Jump(MeshAnimator* animator, int frame) {
  Apply(animator, true, [&](MeshAnimator& shown) { shown.Jump(frame); });
}
void MeshAnimatorMultiplexer::Stop(MeshAnimator* animator) {
  Apply(animator, true, [](MeshAnimator& shown) { shown.Stop(); });
}
void MeshAnimatorMultiplexer::Stop(MeshAnimator* animator, int frame) {
  Apply(animator, true, [&](MeshAnimator& shown) { shown.Stop(frame); });
}

}  // namespace KippoMesh

ENGINE_CLASS(KippoMesh::MeshAnimatorMultiplexer)
