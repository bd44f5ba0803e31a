#include "biz/title/Parents.h"

namespace KippoBiz {

void Parents::Clear() {
  LoadingComponent::Clear();
  m_Content->Clear();
}

Engine::FrameTask Parents::LoadAsync() { co_return Complete(); }

}  // namespace KippoBiz

ENGINE_CLASS(KippoBiz::Parents)
