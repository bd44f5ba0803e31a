/*
 * Translates between layer names and numbers, and builds masks from names, using the table of the
 * Glimmet/ContentInfo settings.
 */
#include "playsets/glimmet/LayerMask.h"

namespace Glimmet::LayerMask {

namespace Layers = KippoApp::Content::LayerMask;

// Nothing is kept here: each function below asks LoadTable again.
Layers::Table GetMap() { return Layers::LoadTable("Glimmet/ContentInfo"); }

int NameToLayer(std::string_view name) { return Layers::NameToLayer(GetMap(), name); }
std::string LayerToName(int layer) { return Layers::LayerToName(GetMap(), layer); }
Engine::LayerMask GetMask(const std::vector<std::string>& names) { return Layers::GetMask(GetMap(), names); }

}  // namespace Glimmet::LayerMask
