/*
 * Asks the console for its message group once and keeps the reference; while there is no console,
 * each call asks again and gives back null.
 */
#include "project/DebugContext.h"

#include "devui/DevUI.h"
#include "engine/core/PerWorld.h"
#include "engine/frame/LoadHook.h"

using namespace Engine;

namespace KippoApp::DebugContext {
namespace {

const LoadHook s_Init(LoadHook::AfterFirstScene, &Init);
PerWorld<Ref<Object>> s_KippoApp;

}  // namespace

Object* GetKippoApp() {
  if (!*s_KippoApp)
    if (auto* console = KippoDebug::DevUI::GetInstance())
      s_KippoApp = &console->AddConsoleMessageGroup("KippoApp", 0);
  return s_KippoApp->Get();
}

void Init() { GetKippoApp(); }

}  // namespace KippoApp::DebugContext
