#pragma once

#include <map>
#include <string>

#include "engine/assets/Asset.h"
#include "engine/gui/GuiStyle.h"

namespace Engine {

// A set of styles for the developer's GUI. A settings file gives only what differs from the default skin.
class GuiSkin final : public Asset {
 public:
  static void Declare(ClassBuilder& c);
  static const GuiSkin& GetDefault();

  // One of the further styles, or else that of labels.
  const GuiStyle& FindStyle(const std::string& name) const;

  GuiStyle Label{.Padding{4, 2}, .Margin = 1};
  GuiStyle Button{.Alignment = TextAlignment::Center,
                  .Background{0.29f, 0.31f, 0.38f},
                  .ActiveBackground{0.2f, 0.45f, 0.75f},
                  .Padding{10, 4},
                  .Margin = 2};
  GuiStyle Box{.Background{0.07f, 0.08f, 0.11f, 0.9f}, .Padding{4, 4}};
  GuiStyle Window{.Alignment = TextAlignment::Center,
                  .Background{0.13f, 0.14f, 0.19f, 0.97f},
                  .ActiveBackground{0.17f, 0.19f, 0.26f, 0.97f},
                  .Padding{6, 4}};

 private:
  std::map<std::string, GuiStyle> m_Styles;
};

}  // namespace Engine
