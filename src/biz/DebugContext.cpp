/*
 * Keeps one console message group for each world, made by the first call that finds a DevUI and
 * handed out again by later ones.
 */
#include "biz/DebugContext.h"

#include "devui/DevUI.h"
#include "engine/core/PerWorld.h"
#include "engine/frame/LoadHook.h"

using namespace Engine;

namespace KippoBiz::DebugContext {

static const LoadHook s_Init(LoadHook::AfterFirstScene, [] { GetKippoBiz(); });

Object* GetKippoBiz() {
  static PerWorld<Ref<Object>> s_Group;
  // While no group is held, each call looks for the console again, so calling too early does no
  // lasting harm.
  auto* console = *s_Group ? nullptr : KippoDebug::DevUI::GetInstance();
  if (console) s_Group = &console->AddConsoleMessageGroup("KippoBiz", 0);
  return s_Group->Get();
}

}  // namespace KippoBiz::DebugContext
