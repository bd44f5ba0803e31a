#pragma once

#include "biz/title/Content.h"
#include "biz/title/LoadingComponent.h"

namespace KippoBiz {

using ParentsState = LoadState;

// The title's button for parents. It is complete as soon as it is loaded: its page is only opened on a tap.
class Parents final : public LoadingComponent {
 public:
  Content& GetContent() const { return *m_Content; }
  void Clear() override;
  // For whoever finds that the page cannot be had: the button goes.
  void FireError() { OnError.Raise(*this); }

 private:
  Engine::FrameTask LoadAsync() override;

  Engine::InChildren<Content, Engine::WithInactive> m_Content{this};
};

}  // namespace KippoBiz
