#pragma once

#include <string>

#include "engine/core/Ref.h"

namespace Engine {

class Asset;
class ClassBuilder;
class ClassInfo;

// Base of scene objects, components and assets: a thing with a name and a class. The engine owns objects;
// everybody else refers to them by Ref.
class Object : public Referable {
 public:
  // A component answers with the name of its scene object.
  virtual const std::string& GetName() const { return m_Name; }
  virtual void SetName(std::string name) { m_Name = std::move(name); }

  // The class it was made as. Null while its constructor runs.
  const ClassInfo* GetClass() const { return m_Class; }

  // True from the call of Destroy on, also for all that lies below a destroyed object. The object itself
  // stays readable until the end of the frame.
  virtual bool IsBeingDestroyed() const { return m_IsDestroyed; }

  // The asset that this object belongs to: itself, or the template that it is part of. None for the objects
  // of a scene.
  virtual Asset* GetOwningAsset() { return nullptr; }

  // Subclasses declare their fields and methods here; see ClassBuilder.
  static void Declare(ClassBuilder&) {}

 protected:
  Object() = default;

 private:
  friend class ClassInfo;
  friend class DestroyQueue;
  friend class SceneObject;

  const ClassInfo* m_Class = nullptr;
  std::string m_Name;
  bool m_IsDestroyed = false;
};

// Destroys a scene object with all below it, a component, or an asset. It stays alive and readable until the
// end of the frame's late callbacks; look-ups skip it from now on. Null and repeated calls do nothing.
void Destroy(Object* object);

}  // namespace Engine
