#pragma once

#include "engine/drawing/MeshRenderer.h"

namespace Demo {

// The last photo on white paper. It shows large in the middle of its parent, and then goes to the place where
// its object was put, as wide as that is scaled.
class PhotoPrint final : public Engine::Component {
 public:
  // The photo is the print's from now on.
  void Show(Engine::Texture& photo);

  void OnCreate() override;

 private:
  Engine::MeshRenderer& AddSheet(const char* name);
  Engine::FrameTask GoToPosition();

  Engine::Ref<Engine::MeshRenderer> m_Paper, m_Picture;
  Engine::Ref<Engine::Texture> m_Photo;
  Engine::Vector3 m_Position, m_Scale;
};

}  // namespace Demo
