/*
 * Passes the type on to the view parts, hidden ones included, so that they can reappear.
 */
#include "playsets/quendle/blocks/BlockViewController.h"

using namespace Engine;

namespace Quendle {

void BlockViewController::SetViewToType(BlockViewType type) {
  for (BlockView& view : m_BlockViews) view.Set(type);
}

}  // namespace Quendle

ENGINE_CLASS(Quendle::BlockViewController)
