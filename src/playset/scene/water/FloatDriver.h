#pragma once

#include "engine/assets/AssetHandle.h"
#include "playset/core/pieces/IPiece.h"
#include "playset/core/snapping/SnappingForce.h"

namespace KippoPlayset::Spots::Water {

class PondDriverBase;

// Base of the components that let pieces float. Each floating socket rides on the Moveable of its own object,
// its float, which rests at a local height of 0. The sockets that are there from the start are those of the
// SnappingForce on its object. A pond's driver steps it. So that all faces can be seen, a stack floats behind
// all lower ones and drifts to where there is room beside those of its size.
class FloatDriver : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Puts the piece into a new floating socket at its x, which goes when it is empty again.
  virtual Sockets::Socket& TemporarilySocketPiece(Pieces::IPiece& piece);
  // One step.
  virtual void UpdateSockets() = 0;

  void OnEnable() override;

 protected:
  // Of every floating socket. Call the base's.
  virtual void OnAttach(Sockets::Socket& socket, Sockets::ISocketable& piece);
  virtual void OnDetach(Sockets::Socket& socket, Sockets::ISocketable& piece);
  // A piece has landed in a socket that floats, or on its stack.
  virtual void OnSplash(Sockets::Socket& socket, Engine::Vector2 force) = 0;
  // Destroys the object above the socket in the next frame, unless a piece has come by then.
  void Dissolve(Sockets::Socket& socket, Sockets::ISocketable&) { StartTask(DestroyIfEmpty(&socket)); }

  void Push(Core::Moveable& moveable, Engine::Vector2 force) const;
  // A limit of 0 is none.
  void ApplyWeight(Core::Moveable& moveable, float mass, float limit) const;
  // A step of a float, but for its damping.
  void Buoy(Sockets::Socket& socket) const;

  // The share of the speed that goes in each step.
  float m_FloatDamping = 0.1f;
  Engine::OnSelf<Sockets::SnappingForce> m_SnappingForce{this};
  // The sockets that hold a piece.
  KippoPlayset::Utils::Collections::RefSet<Sockets::Socket> m_Floating;

 private:
  void OnStackChange(Sockets::Socket& socket, Sockets::ISocketable&);
  void MakeVisible(Sockets::Socket& socket);
  void DriftClear(Sockets::Socket& socket);
  void OnForceAtSocket(Engine::Vector2 force, Sockets::Socket& socket);
  Engine::FrameTask DestroyIfEmpty(Engine::Ref<Sockets::Socket> socket);

  // Of a float; and the weight for each unit of a piece's mass.
  float m_Mass = 1, m_Gravity = 0.01f;
  float m_FloatWeightLimit = 0, m_FloatStiffness = 0.05f;
  // Between the middles of two pieces of one size.
  float m_Spacing = 1.3f;
  Engine::InParents<PondDriverBase> m_Pond{this};
  // An object with a Layer, and a floating socket as its child.
  Engine::AssetHandle<Engine::SceneObject> m_ClonablePondSocket;
};

}  // namespace KippoPlayset::Spots::Water
