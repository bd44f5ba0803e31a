#include "devui/pages/CrashTest.h"

#include <map>
#include <stdexcept>

#include "devui/DevUI.h"
#include "engine/frame/LoadHook.h"
#include "engine/gui/Gui.h"
#include "engine/threads/Thread.h"

using namespace Engine;

namespace KippoDebug {
namespace {

const LoadHook s_CreateCrashTest(LoadHook::AfterFirstScene, &CrashTest::Create);

// These two stay functions of their own (noinline), or the compiler merges them, and with them their stack
// traces.
[[noreturn, gnu::noinline]] void FailInApp() { throw std::runtime_error("Error in the application."); }

// There is no bridge to Java here, so this fails as the bridge would.
[[noreturn, gnu::noinline]] void CallJava() {
  throw std::runtime_error("no such method: java.util.ArrayList.invalidMethod");
}

void ReadNullReference() { Log::Message(nullptr, "{0}", Ref<SceneObject>()->GetName()); }

[[noreturn]] void ThrowDivideByZero() { throw std::domain_error("Attempted to divide by zero."); }

int Recurse() {
  // Through a volatile pointer, so that the compiler neither refuses it nor makes a loop of it.
  static int (*volatile const again)() = &Recurse;
  // In large steps, as ThreadSanitizer has room for some 60,000 calls inside each other.
  volatile char room[1000];
  room[0] = 1;
  return again() + room[0];
}

void AddKeyTwice() {
  std::map<std::string, std::string> map;
  for (int i = 0; i < 2; ++i)
    if (!map.emplace("key1", "value1").second)
      throw std::invalid_argument("The key \"key1\" is there already.");
}

}  // namespace

void CrashTest::Create() { CreatePersistentObject(ClassInfo::Of<CrashTest>()).AddComponent<CrashTest>(); }

void CrashTest::AddCrashTestItem(std::string name, std::function<void()> crashMethod) {
  if (name.empty() || !crashMethod) return;
  auto known = std::ranges::find(*s_CustomCrashes, name, &CrashTestItem::Name);
  if (known == s_CustomCrashes->end())
    s_CustomCrashes->push_back({std::move(name), std::move(crashMethod)});
  else
    known->CrashMethod = std::move(crashMethod);
}

void CrashTest::OnStart() {
  DevUI::AddPage("Crash Test", this, [this](DevUIPage&) { OnDrawDevUIPage(); });
}

void CrashTest::OnDrawDevUIPage() {
  auto isPressed = [](std::string_view name) {
    return Gui::Button(name, Gui::GetSkin().Button, {.Width = 300});
  };
  if (isPressed("Application Exception")) FailInApp();
  if (isPressed("Null Reference")) ReadNullReference();
  if (isPressed("Float Divide By Zero")) {
    const volatile float zero = 0;
    Log::Message(nullptr, "{0}", 1 / zero);
    ThrowDivideByZero();
  }
  if (isPressed("Integer Divide By Zero")) ThrowDivideByZero();
  if (isPressed("Stack Overflow")) Log::Message(nullptr, "{0}", Recurse());
  if (isPressed("Duplicates in Dictionary")) AddKeyTwice();
  if (isPressed("Out of Range in Array")) Log::Message(nullptr, "{0}", std::vector<std::string>(3).at(10));
  if (isPressed("Null Reference in Thread")) m_FailingThread = StartThread(ReadNullReference);
  if (isPressed("Native Crash")) CallJava();
  // A copy: an action may add another.
  for (const CrashTestItem& item : std::vector(*s_CustomCrashes))
    if (isPressed(item.Name)) item.CrashMethod();
}

}  // namespace KippoDebug

ENGINE_CLASS(KippoDebug::CrashTest)
