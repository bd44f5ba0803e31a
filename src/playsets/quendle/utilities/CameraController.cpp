/*
 * Turns the mouse's screen position into a scene position through the camera on each frame and
 * takes over only its x, so the object's y and z stay.
 */
#include "playsets/quendle/utilities/CameraController.h"

#include "engine/core/Fields.h"
#include "engine/input/Input.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Quendle {

void CameraController::Declare(ClassBuilder& c) { c.Field("Camera", &CameraController::m_Camera); }

void CameraController::OnFrame() {
  Vector3 position = GetTransform().GetPosition();
  position.X = m_Camera->ScreenToScene(Input::GetMousePosition()).X;
  GetTransform().SetPosition(position);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::CameraController)
