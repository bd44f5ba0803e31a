#pragma once

#include "playsets/vimmel/escalator/EscalatorTread.h"
#include "playsets/vimmel/escalator/IEscalatorPieceEjectionInfo.h"

namespace Vimmel::Spots {

// Throws the piece in the Socket of its object off when a tread reaches either end of the escalator.
class EscalatorPieceEjector final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  void OnEnable() override;

 private:
  void OnWillWrap(EscalatorTread& tread);

  Engine::InParents<EscalatorTread> m_Tread{this};
  Engine::InParents<IEscalatorPieceEjectionInfo> m_EjectionInfo{this};
  Engine::OnSelf<KippoPlayset::Sockets::Socket> m_Socket{this};
};

}  // namespace Vimmel::Spots
