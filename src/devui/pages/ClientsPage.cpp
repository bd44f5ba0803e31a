#include "devui/pages/ClientsPage.h"

#include "devui/DevUI.h"
#include "engine/gui/Gui.h"

using namespace Engine;

namespace KippoDebug {

void DrawDevUIClientsPage(DevUI& console) {
  // A copy: who is switched on may add another.
  const auto clients = console.GetClients();
  if (clients.empty()) Gui::Label("There are no debug OnGUI clients added");
  for (const auto& client : clients) {
    Gui::Tint tint(client->IsEnabled() ? Color(0.55f, 1, 0.45f) : Color(1, 0.55f, 0.5f));
    client->SetEnabled(Gui::Toggle(client->IsEnabled(), client->Name));
  }
}

}  // namespace KippoDebug
