/*
 * Registers the options component and its one field, the mode.
 */
#include "biz/analytics/AnalyticsOptions.h"

void KippoBiz::AnalyticsOptions::Declare(Engine::ClassBuilder& c) {
  c.Field("Mode", &AnalyticsOptions::m_Mode);
}

ENGINE_CLASS(KippoBiz::AnalyticsOptions)
