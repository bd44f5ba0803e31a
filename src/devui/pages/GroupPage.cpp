/*
 * Draws the objects of a page's group as a table, with a header and a row for each object that
 * still exists. The header and the rows go through the same column sizes, which keeps them
 * aligned. Each row is drawn first and then handed as a rectangle to the debug camera's toggle.
 */
#include "devui/pages/GroupPage.h"

#include "devui/DevUI.h"
#include "engine/gui/Gui.h"
#include "engine/scene/ObjectLayers.h"

using namespace Engine;

namespace KippoDebug {
namespace {

constexpr Gui::Size SwitchColumn{.Width = 32}, NameColumn{.MinWidth = 250}, PositionColumn{.Width = 200},
    LayerColumn{.Width = 120};

void DrawColumns(std::string_view name, std::string_view position, std::string_view layer) {
  const GuiStyle& style = Gui::GetSkin().Label;
  Gui::Label(name, style, NameColumn);
  Gui::Stretch();
  Gui::Label(position, style, PositionColumn);
  Gui::Label(layer, style, LayerColumn);
}

void DrawObjectRow(SceneObject& object) {
  Gui::Tint tint(object.IsActive() ? Color() : Color(0.5f, 0.5f, 0.5f));
  Gui::Row row;
  // The switch shows and sets the object's own state, while the tint follows IsActive, so the two
  // can differ.
  object.SetActive(Gui::Toggle(object.IsActiveSelf(), "", Gui::GetSkin().Button, SwitchColumn));
  const Vector3 position = object.GetTransform().GetPosition();
  DrawColumns(object.GetName(), Format("({0:F2}, {1:F2}, {2:F2})", position.X, position.Y, position.Z),
              ObjectLayers::GetLayerName(object.GetLayer()));
}

}  // namespace

void DefaultDrawGroupPage(DevUIPage& page) {
  if (!page.ContextGroup) return Gui::Label("Invalid page group; list of objects destroyed.");
  // A copy, so that the loop is not disturbed if switching an object changes the group.
  const DevUIPage::Group objects = *page.ContextGroup;
  if (objects.empty()) return Gui::Label("No objects in page group.");
  {
    Gui::Row header;
    Gui::Label("On", Gui::GetSkin().Label, SwitchColumn);
    DrawColumns(Format("Name ({0} total objects)", objects.size()), "Position", "Layer");
  }
  DevUI& console = *DevUI::GetInstance();
  for (const Ref<SceneObject>& object : objects) {
    if (!object) continue;
    DrawObjectRow(*object);
    // Has to follow the row directly, as it takes the rectangle of whatever was laid out last.
    console.GetDebugCamera().DrawToggle(Gui::GetLastRect(), object.Get(), "",
                                        console.GetStyles().GetConsoleMessageStyle());
  }
}

}  // namespace KippoDebug
