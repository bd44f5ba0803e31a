#pragma once

#include <memory>

#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class SceneReferences;

// A tree of scene objects to make copies of, with Clone. Its own objects never become active: they get no
// callbacks.
class Template final : public Asset {
 public:
  Template();
  ~Template() override;

  SceneObject& GetRoot() const { return *m_Root; }
  void SetRoot(std::unique_ptr<SceneObject> root);
  // What each copy must look up in its scene; null when there is nothing.
  const SceneReferences* GetSceneReferences() const { return m_SceneReferences.get(); }
  void SetSceneReferences(std::unique_ptr<SceneReferences> references);

 protected:
  void EndAllReferences() override;

 private:
  std::unique_ptr<SceneObject> m_Root;
  std::unique_ptr<SceneReferences> m_SceneReferences;
};

}  // namespace Engine
