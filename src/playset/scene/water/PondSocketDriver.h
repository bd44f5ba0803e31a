#pragma once

#include <optional>
#include <unordered_map>

#include "engine/assets/AssetHandle.h"
#include "playset/core/pieces/IPiece.h"
#include "playset/core/snapping/SnappingForce.h"

namespace KippoPlayset::Spots::Water {

// Lets pieces float and litter sink. Each floating socket rides on the Moveable of its own object, its float,
// which rests at a local height of 0. A trashable piece goes down with its float after a delay, moves into
// the submerged socket, and is stashed further down; what stood on it takes over the float.
//
// The lasting sockets are those of the SnappingForce on its object. A PondDriver steps it.
class PondSocketDriver final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // Puts the piece into a new floating socket at its x, which goes when it is empty again.
  void TemporarilySocketPiece(Pieces::IPiece& piece);
  // One step.
  void UpdateSockets();
  void OnEnable() override;

 private:
  void OnAttach(Sockets::Socket& socket, Sockets::ISocketable& piece);
  void OnDetach(Sockets::Socket& socket, Sockets::ISocketable& piece);
  void OnTemporaryDetach(Sockets::Socket& socket, Sockets::ISocketable&) {
    StartTask(DestroyIfEmpty(&socket));
  }
  Engine::FrameTask DestroyIfEmpty(Engine::Ref<Sockets::Socket> socket);
  void OnForceAtSocket(Engine::Vector2 force, Sockets::Socket& socket);

  bool CanSink(Sockets::ISocketable* piece) const;
  bool IsSinking(Sockets::Socket& socket) const;
  // Of its top, below the submerged socket.
  float GetDepth(Sockets::ISocketable& piece) const;
  void Push(Core::Moveable& moveable, float force) const;
  void ApplyWeight(Core::Moveable& moveable, float mass, float limit, float damping) const;
  void UpdateFloat(Sockets::Socket& socket);
  void Submerge(Sockets::Socket& socket, Sockets::ISocketable& piece);
  void UpdateSubmerged(Sockets::ISocketable& piece);

  // Of a float; and the weight for each unit of a piece's mass.
  float m_Mass = 1, m_Gravity = 0.01f;
  // A weight limit of 0 is none. Damping is the share of the speed that goes in each step.
  float m_FloatWeightLimit = 0, m_FloatStiffness = 0.05f, m_FloatDamping = 0.1f;
  float m_SinkWeightLimit = 0.004f, m_SinkDamping = 0.2f;
  // In seconds.
  float m_SinkDelay = 1.5f;
  Engine::Ref<Sockets::Socket> m_SubmergedSocket;
  float m_SubmergedDepth = 0.3f;
  // An object with a Layer, and a floating socket as its child.
  Engine::AssetHandle<Engine::SceneObject> m_ClonablePondSocket;
  Engine::OnSelf<Sockets::SnappingForce> m_SnappingForce{this};

  // The sockets that hold a piece, and since when those with litter do.
  KippoPlayset::Utils::Collections::RefSet<Sockets::Socket> m_Floating;
  std::unordered_map<Engine::Ref<Sockets::Socket>, float> m_SinkingSince;
  // The inventory would not take them, so they float like toys.
  KippoPlayset::Utils::Collections::RefSet<Sockets::ISocketable> m_Refused;
};

}  // namespace KippoPlayset::Spots::Water
