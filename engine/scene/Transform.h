#pragma once

#include "engine/core/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

// Where a scene object is: position, rotation and scale below its parent, and from them its place in the
// scene. Every scene object has one. Rotations are kept as angles in degrees; z reads from 0 up to 360.
class Transform final : public Component {
 public:
  static void Declare(ClassBuilder& c);

  Vector3 GetLocalPosition() const { return m_Position; }
  void SetLocalPosition(Vector3 position);
  Vector3 GetPosition() const { return GetMatrix().Translation(); }
  void SetPosition(Vector3 position);

  Vector3 GetLocalAngles() const;
  void SetLocalAngles(Vector3 degrees);
  Vector3 GetAngles() const;
  void SetAngles(Vector3 degrees);
  // The turn about z alone, for the many things that only turn in the picture.
  float GetLocalAngle() const;
  void SetLocalAngle(float degrees) { SetLocalAngles({m_Angles.X, m_Angles.Y, degrees}); }
  float GetAngle() const { return GetAngles().Z; }
  void SetAngle(float degrees);
  Quaternion GetLocalRotation() const;
  void SetLocalRotation(const Quaternion& rotation) { SetLocalAngles(rotation.ToEuler()); }
  Quaternion GetRotation() const;
  void SetRotation(const Quaternion& rotation);
  // Its own x and y axis in the scene, of length 1. Setting one replaces the rotation by the shortest turn
  // that gives it. A right axis that points straight left is half a turn about y: the picture is seen
  // mirrored, not upside down.
  Vector3 GetRight() const { return DirectionToScene({1, 0}); }
  void SetRight(Vector3 direction);
  Vector3 GetUp() const { return DirectionToScene({0, 1}); }
  void SetUp(Vector3 direction) { SetRotation(Quaternion::FromTo({0, 1}, direction)); }
  // Swings it round a point and an axis of the scene, turning it as well.
  void RotateAround(Vector3 point, Vector3 axis, float degrees);

  Vector3 GetLocalScale() const { return m_Scale; }
  void SetLocalScale(Vector3 scale);
  // Keeps z.
  void SetLocalScale(Vector2 scale) { SetLocalScale(Vector3(scale, m_Scale.Z)); }
  // The scale in the scene, along the object's own axes.
  Vector3 GetScale() const;

  // From the object's own space to the scene, and back. Along an axis that is scaled to nothing, all comes
  // back as 0; the other axes are not affected.
  const Matrix4& GetMatrix() const;
  Matrix4 GetInverseMatrix() const;
  // Points take position, rotation and scale; vectors no position; directions the rotation alone.
  Vector3 PointToScene(Vector3 local) const { return GetMatrix().Point(local); }
  Vector3 PointFromScene(Vector3 point) const { return GetInverseMatrix().Point(point); }
  Vector3 VectorToScene(Vector3 local) const { return GetMatrix().Vector(local); }
  Vector3 VectorFromScene(Vector3 vector) const { return GetInverseMatrix().Vector(vector); }
  Vector3 DirectionToScene(Vector3 local) const { return GetRotation() * local; }
  Vector3 DirectionFromScene(Vector3 direction) const { return GetRotation().Inverse() * direction; }

  // Is another one after the object or one above it has moved, so that caches know when they are stale.
  uint32_t GetVersion() const {
    if (!m_IsMatrixValid) GetMatrix();
    return m_Version;
  }

 private:
  friend class SceneObject;

  const Transform* GetParent() const;
  // An axis of it, or of one above it, is scaled to nothing.
  bool IsCollapsed() const;
  void Invalidate();

  Vector3 m_Position, m_Angles, m_Scale = Vector3::One();
  mutable Matrix4 m_Matrix;
  // Of the angles that it was last asked for with.
  mutable Quaternion m_Rotation;
  mutable Vector3 m_RotationAngles;
  // A dirty flag. Below a transform whose matrix is not valid, none is.
  mutable bool m_IsMatrixValid = false;
  uint32_t m_Version = 1;
};

}  // namespace Engine
