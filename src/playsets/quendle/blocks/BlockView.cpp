/*
 * Switches its object by comparing the bits of the type with two masks; a type that neither mask
 * covers leaves the object as it is.
 */
#include "playsets/quendle/blocks/BlockView.h"

using namespace Engine;

namespace Quendle {

void BlockView::Declare(ClassBuilder& c) {
  c.Field("ActiveViews", &BlockView::m_ActiveViews);
  c.Field("InactiveViews", &BlockView::m_InactiveViews);
}

void BlockView::Set(BlockViewType type) {
  // All bits of the type must be in the mask: Occupied (3) is not covered by Open (1), since bit 2
  // is left over. None is covered by every mask, and so hides the part.
  auto covers = [&](BlockViewType mask) { return (static_cast<int>(type) & ~static_cast<int>(mask)) == 0; };
  if (covers(m_InactiveViews))
    GetSceneObject().SetActive(false);
  else if (covers(m_ActiveViews))
    GetSceneObject().SetActive(true);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::BlockView)
