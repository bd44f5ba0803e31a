#include "app/views/View.h"

#include "engine/ui/Label.h"
#include "localization/Locale.h"

using namespace Engine;

namespace KippoApp {
namespace {

bool PrefersPlainLetters() {
  KippoLocalization::Locale locale = KippoLocalization::Locale::GetCurrent();
  for (const KippoLocalization::Language& language : locale.GetPreferredLanguages()) {
    const std::string& code = language.GetLanguageCode();
    if (code == "ja" || code == "zh") return true;
    if (code == "de" || code == "en" || code == "fr" || code == "ru") return false;
  }
  return false;
}

}  // namespace

Canvas* View::GetCanvas() const { return m_Canvas.Get(); }

CanvasGroup& View::GetGroup() const { return *m_Group; }

FrameTask View::Appear(bool) { co_return; }
FrameTask View::Disappear(bool) { co_return; }

void View::ApplyFontStyleFix() {
  if (!PrefersPlainLetters()) return;
  for (Label* label : GetComponentsInChildren<Label>(true)) label->SetStyle(FontStyle::Normal);
}

}  // namespace KippoApp

ENGINE_CLASS(KippoApp::View)
