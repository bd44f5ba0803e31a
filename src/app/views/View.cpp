/*
 * Gives a view its canvas and its group, and transitions that finish at once for classes that do
 * not override them.
 */
#include "app/views/View.h"

#include "localization/PlainLetters.h"

using namespace Engine;

namespace KippoApp {

Canvas* View::GetCanvas() const { return m_Canvas.Get(); }

CanvasGroup& View::GetGroup() const { return *m_Group; }

FrameTask View::Appear(bool) { co_return; }
FrameTask View::Disappear(bool) { co_return; }

void View::ApplyFontStyleFix() { KippoLocalization::ApplyFontStyleFix(*this); }

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::View)
