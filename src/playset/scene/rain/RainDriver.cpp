/*
 * Runs the rain in steps: emitters first, then the layers that move the drops.
 */
#include "playset/scene/rain/RainDriver.h"

#include "engine/core/Fields.h"
#include "playset/core/spots/SpotManager.h"

using namespace Engine;

namespace KippoPlayset::Effects::Rain {

void RainDriver::Declare(ClassBuilder& c) { c.Field("Grabbable", &RainDriver::m_Grabbable); }

void RainDriver::OnEnable() { RegisterWith(Spots::SpotManager::GetInstance()); }

void RainDriver::UpdateDriver() {
  // Only the emitters depend on the hold. The layers go on after release, so drops already in the
  // air still land.
  if (!m_Grabbable || m_Grabbable->IsGrabbed())
    for (RaindropEmitter& emitter : m_Emitters) emitter.UpdateEmitter();
  for (RainLayer& layer : m_Layers) layer.UpdateLayer();
}

}  // namespace KippoPlayset::Effects::Rain

ENGINE_CLASS(KippoPlayset::Effects::Rain::RainDriver)
