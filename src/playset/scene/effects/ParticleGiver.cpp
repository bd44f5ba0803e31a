/*
 * Gives a piece its own ParallaxParticles when it enters or leaves the socket, as the two triggers
 * choose. GiveSocketableParticles looks through a list shared by all givers for a gift that the
 * piece already has, and lets CreateGift build one only if there is none. The gift listens to the
 * piece and not to this socket, so it goes on working after the piece has left.
 */
#include "playset/scene/effects/ParticleGiver.h"

#include "engine/core/Fields.h"
#include "engine/core/PerWorld.h"
#include "engine/scene/Transform.h"
#include "playset/core/sockets/Socket.h"

using namespace Engine;

template <>
struct Engine::EnumNames<KippoPlayset::Effects::ParticleGiver::TriggerType> {
  using Kind = KippoPlayset::Effects::ParticleGiver::TriggerType;
  static constexpr std::pair<std::string_view, Kind> Values[] = {{"None", Kind::None}, {"Give", Kind::Give}};
};

namespace KippoPlayset::Effects {

void ParticleGiver::Declare(ClassBuilder& c) {
  SocketPart::Declare(c);
  c.Field("OnAttach", &ParticleGiver::m_OnAttach);
  c.Field("OnDetach", &ParticleGiver::m_OnDetach);
  c.Field("AddToFront", &ParticleGiver::m_AddToFront);
  c.Field("ParallaxParticles", &ParticleGiver::m_ParallaxParticles);
}

void ParticleGiver::OnEnable() {
  Subscribe<&Sockets::Socket::OnDidAttach, &ParticleGiver::OnDidAttach>(GetSocket());
  Subscribe<&Sockets::Socket::OnDidDetach, &ParticleGiver::OnDidDetach>(GetSocket());
}

void ParticleGiver::OnDidAttach(Sockets::Socket&, Sockets::ISocketable& piece) {
  if (m_OnAttach == TriggerType::Give) GiveSocketableParticles(piece);
}

void ParticleGiver::OnDidDetach(Sockets::Socket&, Sockets::ISocketable& piece) {
  if (m_OnDetach == TriggerType::Give) GiveSocketableParticles(piece);
}

void ParticleGiver::GiveSocketableParticles(Sockets::ISocketable& piece) {
  if (!m_ParallaxParticles)
    return Log::Error(&GetSceneObject(), "ParticleGiver has null ParallaxParticles: {0}", GetName());

  // Of all givers. Each is a child of its piece.
  static PerWorld<std::vector<Ref<ParallaxParticles>>> s_Gifts;
  // A gift that was destroyed leaves a null reference, which the loop below would follow.
  std::erase(*s_Gifts, nullptr);
  Sockets::Socketable& socketable = *piece.GetSocketable();
  // Parent and template must both match: two givers with one template share a gift, while a second
  // template gets a gift of its own.
  for (const Ref<ParallaxParticles>& gift : *s_Gifts)
    if (gift->GetSceneObject().GetParent() == &socketable.GetSceneObject() &&
        gift->GetParticleSystem() == m_ParallaxParticles->GetParticleSystem())
      return gift->Play();
  s_Gifts->emplace_back(&CreateGift(socketable))->Play();
}

ParallaxParticles& ParticleGiver::CreateGift(Sockets::Socketable& piece) const {
  // A missing template is no obstacle here; the gift is still made, and its Play only logs a
  // warning.
  const ParticleEmitter* effect = m_ParallaxParticles->GetParticleSystem();
  SceneObject& object =
      SceneObject::Create((effect ? effect->GetName() : "") + " particle system from: " + GetName());
  object.GetTransform().SetPosition(piece.GetTransform().GetPosition());
  KippoUtils::Depth::Layer& holder = *piece.GetLayer();
  // The gift needs a Layer of its own, or it would refuse to play. In a holder with three
  // children, index 3 puts it in front and 0 behind.
  holder.Insert(m_AddToFront ? holder.GetChildCount() : 0, object.AddComponent<KippoUtils::Depth::Layer>());
  // Off while it is set up: OnEnable must not run before Imitate has named the piece to subscribe
  // to.
  object.SetActive(false);
  auto& gift = object.AddComponent<ParallaxParticles>();
  gift.Imitate(*m_ParallaxParticles, piece);
  object.SetActive(true);
  return gift;
}

}  // namespace KippoPlayset::Effects

ENGINE_CLASS(KippoPlayset::Effects::ParticleGiver)
