#include "devui/DevUI.h"

#include "engine/core/Log.h"

using namespace Engine;

namespace KippoDebug {

Object& DevUI::AddConsoleMessageGroup(std::string_view name, int order) {
  Log::Message(nullptr, "[DevUI] Message group \"{0}\", order {1}", name, order);
  return SceneObject::Create(Format("AutoGroupContext-{0}", name), &GetSceneObject());
}

}  // namespace KippoDebug

ENGINE_CLASS(KippoDebug::DevUI)
