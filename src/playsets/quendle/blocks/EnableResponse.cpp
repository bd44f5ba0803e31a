/*
 * Declares the fields of a responder that switches its object, after those of its base.
 */
#include "playsets/quendle/blocks/EnableResponse.h"

using namespace Engine;

namespace Quendle::Blocks {

void EnableResponse::Declare(ClassBuilder& c) {
  // Without this call, a file could not name another receiver.
  MessageResponder::Declare(c);
  c.Field("InvertMessage", &EnableResponse::m_InvertMessage);
  c.Field("StartDisabled", &EnableResponse::m_StartDisabled);
}

}  // namespace Quendle::Blocks

ENGINE_CLASS(Quendle::Blocks::EnableResponse)
