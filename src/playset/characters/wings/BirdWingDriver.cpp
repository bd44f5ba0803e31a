/*
 * Steps a bird's wing, with the flapper setting its angle before the spring is applied.
 */
#include "playset/characters/wings/BirdWingDriver.h"

#include "engine/core/Fields.h"
#include "engine/core/Log.h"

using namespace Engine;

namespace KippoPlayset::Rigs::Bird {

void BirdWingDriver::Declare(ClassBuilder& c) {
  PartDriverBase::Declare(c);
  c.Field("Flapper", &BirdWingDriver::m_Flapper);
  c.Field("Spring", &BirdWingDriver::m_Spring);
}

void BirdWingDriver::UpdateDriver() {
  if (!m_Flapper || !m_Spring) {
    Log::Warning(this, "The wing {0} needs a flapper and a rotation spring", GetName());
    // Disabling itself keeps the warning from coming back at every step; after enabling, the next
    // step checks again.
    return SetEnabled(false);
  }
  m_Flapper->UpdateFlapper();
  m_Spring->ApplySpring();
}

}  // namespace KippoPlayset::Rigs::Bird

ENGINE_CLASS(KippoPlayset::Rigs::Bird::BirdWingDriver)
