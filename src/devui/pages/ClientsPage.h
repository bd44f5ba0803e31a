#pragma once

namespace KippoDebug {

class DevUI;

// The page "External": a switch for each client.
void DrawDevUIClientsPage(DevUI& console);

}  // namespace KippoDebug
