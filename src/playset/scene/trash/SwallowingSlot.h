#pragma once

#include "playset/core/pieces/IPieceTaker.h"
#include "playset/core/scaling/Stretchable.h"
#include "playset/core/snapping/SnappingForce.h"
#include "playset/core/spots/ISpotDriver.h"

namespace KippoPlayset::Spots {

// Base of the spot drivers that swallow pieces, such as a bin or a coin slot. A piece stands on a sprung
// platform, which waits, lifts it a little, and sinks by its height; then the piece is stashed, and the one
// that stood on it is next, without the wait. Taking the piece away ends that at any time.
//
// The platform is the Moveable of a socket: the first one of the SnappingForce on this object. A subclass
// says what it takes, and builds its UpdateDriver from the steps below.
class SwallowingSlot : public Engine::Component,
                       public virtual ISpotDriver,
                       public virtual Pieces::IPieceTaker {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;
  void OnStart() override;
  // Others are only carried.
  bool Takes(const Pieces::IPiece& piece) const override {
    return CanSwallow(piece) && !m_Refused.Contains(piece);
  }

 protected:
  const Sockets::SnappingForce& GetSnappingForce() const { return *m_SnappingForce; }
  Sockets::Socket& GetSocket() const { return *m_SnappingForce->GetSockets()[0]; }
  // The piece that it is about to swallow, or null.
  Pieces::IPiece* GetPiece() const { return m_Piece.Get(); }

  virtual bool CanSwallow(const Pieces::IPiece& piece) const = 0;
  // The piece is in its pool, and the next one not yet on the platform.
  virtual void OnSwallowed(Pieces::IPiece&) {}
  // Of the socket. Call the base's.
  virtual void OnAttach(Sockets::Socket& socket, Sockets::ISocketable& piece);
  virtual void OnDetach(Sockets::Socket& socket, Sockets::ISocketable& piece);
  // Of the snapping force. Call the base's.
  virtual void OnForceAt(Engine::Vector2 force, Engine::Vector2 position);

  // The steps, in their order. Leave out the first to let a piece wait.
  void UpdateTimer();
  void UpdatePlatform();
  void SwallowIfDue();
  // Back to the start of the wait.
  void RewindTimer() { m_Time = 0; }

 private:
  Core::Moveable& GetPlatform() const {
    return GetSocket().GetSceneObject().GetOrAddComponent<Core::Moveable>();
  }
  Engine::Vector2 CalculateTarget() const;

  // Of the platform.
  float m_Mass = 4, m_SpringStiffness = 1, m_SpringDamping = 0.35f;
  // The four phases, in seconds, and the height of the lift.
  float m_Delay = 0.4f, m_AnticipationTime = 0.2f, m_PrincipalTime = 0.35f, m_RecoveryTime = 0.15f;
  float m_AnticipationDistance = 0.25f;
  // Is stretched by so much for each unit that the platform lags behind, up to the limit. Unless the scene
  // names one, the first below at the start, if any.
  Engine::Ref<Core::Stretchable> m_Stretchable;
  float m_StretchResponse = 0.6f, m_StretchLimit = 0.25f;
  // How much the platform's speed shakes the stack.
  float m_TeeterResponse = 0.3f;
  Engine::OnSelf<Sockets::SnappingForce> m_SnappingForce{this};

  Engine::Ref<Pieces::IPiece> m_Piece;
  float m_Time = 0;
  Engine::Vector2 m_StartPosition;
  // The inventory would not take them, so they are carried like all others.
  Utils::Collections::RefSet<Pieces::IPiece> m_Refused;
};

// Moves the Moveable on a socket's object straight up or down to a piece, so that the piece does not jump
// when it is attached there.
void MeetPiece(Sockets::Socket& socket, Sockets::ISocketable& piece);

}  // namespace KippoPlayset::Spots
