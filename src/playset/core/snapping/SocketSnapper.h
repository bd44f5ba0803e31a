#pragma once

#include <string>

#include "playset/core/aligning/IAlignable.h"
#include "playset/core/sockets/SocketPart.h"

namespace KippoPlayset::Sockets {

// Puts each piece that arrives exactly onto its socket, by one of the piece's anchors, and stops it. That is
// done before anybody hears the socket's OnDidAttach. A piece without that anchor is only stopped, and one
// without an Alignable is left alone.
class SocketSnapper final : public SocketPart {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // The snapper of that socket, or null.
  static SocketSnapper* FindInstance(Socket* socket) {
    return socket ? socket->FindPart<SocketSnapper>() : nullptr;
  }

  Engine::Event<SocketSnapper&, ISocketable&> OnWillSnap, OnDidSnap;

  // Null when the name is that of no kind of anchor.
  const Engine::ClassInfo* GetAnchorType() const { return Core::AlignableAnchor::FindKind(m_AnchorType); }
  // Nothing happens without an alignable, or without such an anchor.
  static void SnapAnchorToPoint(Core::Alignable* alignable, const Engine::ClassInfo* kind,
                                Engine::Vector2 point);
  // Attaches a new piece from one unit below, so that a SnappingForce pushes upwards.
  static void AttachFromBelow(Socket& socket, ISocketable& piece);

  void OnEnable() override;

 private:
  void OnContentAdded(Socket& socket, ISocketable& piece);

  // "FootAnchor" or "ButtAnchor".
  std::string m_AnchorType;
};

}  // namespace KippoPlayset::Sockets
