#pragma once

#include <string>

#include "engine/assets/AssetHandle.h"
#include "engine/scene/Lookup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "localization/references/LocalizedStringReference.h"

namespace KippoBiz {

// Stands in for the device's web view: a panel over the whole screen that shows the page's address, and
// closes with its cross or the back key. It starts no browser, from which a child would never find back. Its
// object is active while it is open: content/Resources/KippoBizWebView.yaml.
class PromoWebView final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);
  // The Controller hears of it at the start of a frame, never inside the call that opened or closed it.
  static constexpr int CallbackOrder = -2000;
  // For this address it shows a few lines for parents.
  static constexpr char BuiltInPageUrl[] = "about:parents";

  void Display(std::string_view url);
  void Close();

  void OnEnable() override;
  void OnFrame() override;

 private:
  enum class Phase { Requested, Open, Closing };
  void ShowTexts(std::string_view url);
  void Place();

  Engine::AssetHandle<KippoLocalization::LocalizedStringReference> m_Strings;
  // What slides up from below.
  Engine::Ref<Engine::RectTransform> m_Page;
  Engine::Ref<Engine::Label> m_Title, m_Text, m_Note;
  Engine::InChildren<Engine::Button> m_CloseButton{this};
  Phase m_Phase = Phase::Requested;
  // How far it has slid in, from 0 to 1.
  float m_Way = 0;
};

}  // namespace KippoBiz
