/*
 * Registers the fields of a tint blend, whose TintTime sets the base's m_FullTime, the time of day
 * at which progress heads for 1 and the tint is full.
 */
#include "playset/scene/time/TimeStateColorer.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateColorer::Declare(ClassBuilder& c) {
  TimeStateBlend::Declare(c);
  c.Field("MaterialColorer", &TimeStateColorer::m_MaterialColorer);
  c.Field("TintTime", &TimeStateColorer::m_FullTime);
  c.Field("TintColor", &TimeStateColorer::m_TintColor);
  c.Field("Progress", &TimeStateColorer::m_Progress);
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateColorer)
