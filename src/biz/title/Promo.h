#pragma once

#include "biz/title/Content.h"
#include "biz/title/LoadingComponent.h"
#include "engine/drawing/MeshRenderer.h"

namespace KippoBiz {

using PromoState = LoadState;

// The title's promotion tile. A load fetches the picture that the Service has named, a PNG or JPEG, and shows
// it pixel for pixel. One with a side longer than half of the screen's shorter side is refused, as it would
// cover the title.
class Promo final : public LoadingComponent {
 public:
  Content& GetContent() const { return *m_Content; }
  void Clear() override;

  void OnCreate() override;

 private:
  Engine::FrameTask LoadAsync() override;
  void ShowImage();

  Engine::InChildren<Content, Engine::WithInactive> m_Content{this};
  // On an object of its own, below the button.
  Engine::InChildren<Engine::MeshRenderer, Engine::WithInactive> m_Sprite{this};
  Engine::AssetHandle<Engine::Texture> m_Image;
};

}  // namespace KippoBiz
