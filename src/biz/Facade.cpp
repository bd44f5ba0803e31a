#include "biz/Facade.h"

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoBiz {
namespace {

void Note(std::string_view call, bool animated) {
  Log::Message(nullptr, "[Facade] {0}{1}", call, animated ? ", animated" : "");
}

}  // namespace

void Facade::OnApplicationStart() { Note("OnApplicationStart", false); }
void Facade::OnSceneWillAppear(bool animated) { Note("OnSceneWillAppear", animated); }
void Facade::OnSceneDidAppear(bool animated) { Note("OnSceneDidAppear", animated); }
void Facade::OnSceneWillDisappear(bool animated) { Note("OnSceneWillDisappear", animated); }
void Facade::OnSceneDidDisappear(bool animated) { Note("OnSceneDidDisappear", animated); }

}  // namespace KippoBiz
