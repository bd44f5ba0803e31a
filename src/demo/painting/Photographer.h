#pragma once

#include "demo/painting/PhotoPrint.h"
#include "engine/scene/Lookup.h"
#include "photo/PhotoCamera.h"
#include "photo/PhotoFlash.h"

namespace Demo {

// Takes a photo with a flash and the logo, shows it and puts it into the gallery. It needs a photo camera on
// its own object.
class Photographer final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  // Not while the last flash can be seen: a child who drums on the button must not get a flickering screen.
  void Shoot();

 private:
  void OnPhoto(Engine::Texture& photo);

  Engine::OnSelf<KippoPhoto::PhotoCamera> m_Camera{this};
  Engine::Ref<PhotoPrint> m_Print;
  Engine::Ref<KippoPhoto::PhotoFlash> m_Flash;
};

}  // namespace Demo
