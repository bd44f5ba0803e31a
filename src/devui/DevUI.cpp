#include "devui/DevUI.h"

#include <climits>

#include "devui/BuildManifest.h"
#include "devui/pages/ClientsPage.h"
#include "devui/pages/ConsolePage.h"
#include "devui/pages/SettingsPage.h"
#include "devui/report/AppInfo.h"
#include "devui/report/BugReporter.h"
#include "devui/stats/FrameRateStatsWindow.h"
#include "devui/stats/MemoryStatsWindow.h"
#include "engine/frame/LoadHook.h"
#include "engine/gui/Gui.h"
#include "engine/ui/EventSystem.h"
#include "layout/ScreenUtility.h"
#include "touch/TouchDispatcher.h"

using namespace Engine;
using KippoLayout::ScreenUtility;
using KippoTouch::TouchDispatcher;

namespace KippoDebug {
namespace {

constexpr int ConsoleTouchPriority = 10000;
constexpr char ConsolePageName[] = "Console", AppInfoBugReportKey[] = "appInfo";

const LoadHook s_CreateDevUI(LoadHook::AfterFirstScene, [] { DevUI::GetInstance(); });

}  // namespace

// ---- Its life ----

void DevUI::OnCreate() {
  m_Log = std::make_shared<ConsoleLog>(Log::GetHandler());
  m_Log->Drain();
  Log::SetHandler(m_Log);

  auto settings = std::make_shared<SettingsPage>(*this);
  AddPage(
      "Settings", this, [settings](DevUIPage& page) { settings->Draw(page); },
      [settings](DevUIPage&) { settings->DrawLists(); }, true);
  AddPage("External", this, [this](DevUIPage&) { DrawDevUIClientsPage(*this); }, {}, true);
  AddPage(
      ConsolePageName, this, [lines = ConsolePage(*this)](DevUIPage& page) mutable { lines.Draw(page); }, {},
      true);

  m_Groups.Load();
  m_Groups.Add("Ungrouped", nullptr, INT_MIN);
  m_Groups.Add("DevUI", this, INT_MIN + 1);
}

void DevUI::OnStart() {
  GetSceneObject().AddComponent<MemoryStatsWindow>();
  GetSceneObject().AddComponent<FrameRateStatsWindow>();
  if (const auto manifest = BuildManifest::Load()) {
    std::string info = "CloudBuild Info:\n";
    for (const auto& [key, value] : *manifest) info += Format("{0}: {1}\n", key, value);
    AddPage("CloudBuild", this, [info](DevUIPage&) { Gui::Label(info); }, {}, true);
  }
  m_Window.IsFullScreen = ScreenUtility::IsPhone();
  if (BugReporter* reporter = BugReporter::GetInstance())
    reporter->OnCreateBugReport.Add<&DevUI::OnCreateBugReport>(*this);
}

void DevUI::OnEnable() {
  Gui::OnDraw().Add<&DevUI::OnGui>(*this);
  RegisterWith(TouchDispatcher::GetInstance(), ConsoleTouchPriority, true);
}

void DevUI::OnDisable() {
  if (!IsAppRunning()) return;
  Gui::OnDraw().Remove<&DevUI::OnGui>(*this);
  UpdateUIBlocker({});
}

void DevUI::OnFrame() { m_DebugCamera.Follow(GetSceneObject(), m_Window.GetWindowDockLocation()); }

void DevUI::OnDestroy() {
  // A handler that came later stays in force.
  if (Log::GetHandler() == m_Log) Log::SetHandler(m_Log->GetPrevious());
}

void DevUI::OnCreateBugReport(BugReport& report) { report.Add(AppInfoBugReportKey, CreateAppInfo(*m_Log)); }

Object& DevUI::AddConsoleMessageGroup(std::string_view name, int order) {
  SceneObject& context = SceneObject::Create(Format("AutoGroupContext-{0}", name), &GetSceneObject());
  m_Groups.Add(name, &context, order);
  return context;
}

// ---- The pass of the GUI ----

void DevUI::OnGui() {
  for (const ConsoleMessage& line : m_Log->Drain())
    if (line.ForceToast || m_Groups.IsToastable(line)) m_Toasts.Add(line);
  DrawClients();
  for (int i = static_cast<int>(m_Pages.size()) - 1; i >= FirstRemovablePageIndex; --i)
    if (m_Pages[static_cast<size_t>(i)]->IsInvalid()) RemovePage(i);
  Gui::Scale scale(GetScale());
  m_Toasts.DrawToastWindow();
  m_Window.Draw();
  UpdateUIBlocker(m_Window.GetScreenRect());
}

void DevUI::DrawClients() {
  for (size_t i = m_Clients.size(); i-- > 0;) {
    // Its callback may remove itself, or several.
    if (i >= m_Clients.size()) continue;
    const std::shared_ptr<DebugOnGUIClient> client = m_Clients[i];
    if (!client->ContextObject || !client->OnDebugGUI)
      RemoveClient(static_cast<int>(i));
    else if (client->IsEnabled())
      client->OnDebugGUI();
  }
}

void DevUI::RemoveClient(int clientIndex) {
  const std::shared_ptr<DebugOnGUIClient> client = m_Clients.at(static_cast<size_t>(clientIndex));
  Log::Warning(client->ContextObject.Get(), "DevUI: Removed Client: {0}", client->Name);
  std::erase(m_Clients, client);
}

void DevUI::UpdateUIBlocker(Rect screenRect) {
  if (std::exchange(m_Blocked, screenRect) == screenRect) return;
  screenRect.Y = ScreenUtility::GetSize().Y - screenRect.Top();
  EventSystem::Get().SetBlocker(screenRect);
}

bool DevUI::OnTouchBegan(KippoTouch::Touch& touch) {
  const Vector2 point{touch.GetPosition().X, ScreenUtility::GetSize().Y - touch.GetPosition().Y};
  // An open list may hang out of the window.
  return m_Window.GetScreenRect().Contains(point) ||
         (m_Window.GetState() == DevUIState::Visible && Gui::Covers(point));
}

void DevUI::ShowNewestLines() {
  Show();
  auto page = std::ranges::find_if(m_Pages, [](const auto& known) { return known->Name == ConsolePageName; });
  m_PagesPopup.SetSelectedIndex(static_cast<int>(page - m_Pages.begin()));
  ConsoleAutoScroll = true;
}

void DevUI::LookAt(Transform* target) {
  if (DevUI* console = GetInstance()) console->m_DebugCamera.SetTarget(target);
}

// ---- Pages and clients ----

std::shared_ptr<DevUIPage> DevUI::AddPage(std::string pageName, const Object* context,
                                          DevUIPage::Draw onDrawPage, DevUIPage::Draw onPostDrawPage,
                                          bool silent, bool availableInRelease) {
  if (!availableInRelease) return nullptr;
  return AddPage({std::move(pageName), context, {}, std::move(onDrawPage), std::move(onPostDrawPage)},
                 silent);
}

std::shared_ptr<DevUIPage> DevUI::AddGroupPage(std::string pageName, DevUIPage::Group contexts,
                                               DevUIPage::Draw onDrawPage, DevUIPage::Draw onPostDrawPage,
                                               bool silent, bool availableInRelease) {
  if (!availableInRelease) return nullptr;
  return AddPage(
      {std::move(pageName), nullptr, std::move(contexts), std::move(onDrawPage), std::move(onPostDrawPage)},
      silent);
}

std::shared_ptr<DevUIPage> DevUI::AddPage(DevUIPage newPage, bool silent) {
  DevUI* console = GetInstance();
  if (!console) return nullptr;
  auto page = console->m_Pages.emplace_back(std::make_shared<DevUIPage>(std::move(newPage)));
  console->RebuildPageNames();
  if (silent) return page;
  if (page->ContextObject)
    Log::Message(page->ContextObject.Get(), "DevUI: Added Page: {0}", page->Name);
  else if (const auto& group = page->ContextGroup)
    Log::Message(group->empty() ? nullptr : group->front().Get(), "DevUI: Added Group Page: {0} ({1} items)",
                 page->Name, group->size());
  return page;
}

void DevUI::RemovePage(int pageIndex) {
  const std::shared_ptr<DevUIPage> page = m_Pages.at(static_cast<size_t>(pageIndex));
  if (m_PagesPopup.GetSelectedIndex() >= pageIndex)
    m_PagesPopup.SetSelectedIndex(static_cast<int>(m_Pages.size()) - 2);
  Log::Warning(page->ContextObject.Get(), "DevUI: Removed Page: {0}", page->Name);
  std::erase(m_Pages, page);
  RebuildPageNames();
}

void DevUI::RebuildPageNames() {
  std::vector<std::string> names;
  for (const auto& page : m_Pages) names.push_back(page->Name);
  m_PagesPopup.SetListContent(std::move(names));
}

std::shared_ptr<DevUIPage> DevUI::GetCurrentPage() const {
  return m_Pages.at(static_cast<size_t>(m_PagesPopup.GetSelectedIndex()));
}

std::shared_ptr<DebugOnGUIClient> DevUI::AddDebugOnGUI(std::string name, const Object* context,
                                                       std::function<void()> onDebugGUI, bool silent,
                                                       bool availableInRelease) {
  DevUI* console = availableInRelease ? GetInstance() : nullptr;
  if (!console) return nullptr;
  if (!silent) Log::Message(context, "DevUI: Added Client: {0}", name);
  return console->m_Clients.emplace_back(
      std::make_shared<DebugOnGUIClient>(std::move(name), context, std::move(onDebugGUI)));
}

}  // namespace KippoDebug

ENGINE_CLASS(KippoDebug::DevUI)
