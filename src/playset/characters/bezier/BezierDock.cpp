/*
 * Declares the curve that anchors fetch through the dock whenever they apply themselves.
 */
#include "playset/characters/bezier/BezierDock.h"

#include "engine/core/Fields.h"

using namespace Engine;

namespace KippoPlayset::Rigs {

void BezierDock::Declare(ClassBuilder& c) { c.Field("BezierRenderer", &BezierDock::m_BezierRenderer); }

}  // namespace KippoPlayset::Rigs

ENGINE_CLASS(KippoPlayset::Rigs::BezierDock)
