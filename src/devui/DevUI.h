#pragma once

#include <memory>
#include <optional>

#include "devui/ConsoleStyles.h"
#include "devui/ConsoleWindow.h"
#include "devui/DebugCamera.h"
#include "devui/DebugOnGUIClient.h"
#include "devui/DevUIPage.h"
#include "devui/Toasts.h"
#include "devui/log/ConsoleLog.h"
#include "devui/log/ConsoleMessageGroups.h"
#include "engine/scene/Singleton.h"
#include "touch/ISingleTouchObserver.h"

namespace KippoDebug {

class BugReport;

// The developer's console: a hidden overlay with the log and pages of tools. ConsoleWindow tells how it
// opens. Touches on it do not reach the app. Others extend it with pages and with clients:
//
//   DevUI::AddPage("Frogs", this, [this](DevUIPage&) { if (Gui::Button("Hop")) Hop(); });
class DevUI final : public Engine::PersistentSingleton<DevUI>,
                    public virtual KippoTouch::ISingleTouchObserver {
 public:
  // The pages before it are the console's own.
  static constexpr int FirstRemovablePageIndex = 3;

  // ---- For others ----

  // Lines that are logged with the answer as their context belong to the group of that name.
  Engine::Object& AddConsoleMessageGroup(std::string_view name, int order);

  // These last as long as their context. They answer null when nothing was added: every build is a release,
  // and there is no console once the app quits.
  static std::shared_ptr<DevUIPage> AddPage(std::string pageName, const Engine::Object* context,
                                            DevUIPage::Draw onDrawPage, DevUIPage::Draw onPostDrawPage = {},
                                            bool silent = false, bool availableInRelease = true);
  // DefaultDrawGroupPage, in pages/GroupPage.h, lists the objects.
  static std::shared_ptr<DevUIPage> AddGroupPage(std::string pageName, DevUIPage::Group contexts,
                                                 DevUIPage::Draw onDrawPage,
                                                 DevUIPage::Draw onPostDrawPage = {}, bool silent = false,
                                                 bool availableInRelease = true);
  static std::shared_ptr<DebugOnGUIClient> AddDebugOnGUI(std::string name, const Engine::Object* context,
                                                         std::function<void()> onDebugGUI,
                                                         bool silent = false, bool availableInRelease = true);
  static void LookAt(Engine::Transform* target);

  void Show() { m_Window.SetState(DevUIState::Visible); }
  void Hide() { m_Window.SetState(DevUIState::Hidden); }
  void ShowNewestLines();
  float GetScale() const { return m_Window.GetScale(); }

  // ---- For its own parts ----

  ConsoleLog& GetLog() const { return *m_Log; }
  ConsoleMessageGroups& GetMessageGroups() { return m_Groups; }
  Toasts& GetToasts() { return m_Toasts; }
  ConsoleWindow& GetWindow() { return m_Window; }
  DebugCamera& GetDebugCamera() { return m_DebugCamera; }
  // Lazy: a console that stays hidden loads nothing.
  ConsoleStyles& GetStyles() { return m_Styles ? *m_Styles : m_Styles.emplace(); }

  const std::vector<std::shared_ptr<DevUIPage>>& GetPages() const { return m_Pages; }
  std::shared_ptr<DevUIPage> GetCurrentPage() const;
  Popup& GetPagesPopup() { return m_PagesPopup; }
  void RemovePage(int pageIndex);
  const std::vector<std::shared_ptr<DebugOnGUIClient>>& GetClients() const { return m_Clients; }
  // It may also be called while they draw.
  void RemoveClient(int clientIndex);

  // The page "Console" keeps its newest line in view.
  bool ConsoleAutoScroll = true;

  void OnCreate() override;
  void OnStart() override;
  void OnEnable() override;
  void OnDisable() override;
  void OnFrame() override;
  void OnDestroy() override;

  bool OnTouchBegan(KippoTouch::Touch& touch) override;
  void OnTouchMoved(KippoTouch::Touch&) override {}
  void OnTouchEnded(KippoTouch::Touch&) override {}
  void OnTouchCancelled(KippoTouch::Touch&) override {}

 private:
  static std::shared_ptr<DevUIPage> AddPage(DevUIPage page, bool silent);
  void OnGui();
  void DrawClients();
  void RebuildPageNames();
  void UpdateUIBlocker(Engine::Rect screenRect);
  void OnCreateBugReport(BugReport& report);

  std::shared_ptr<ConsoleLog> m_Log;
  ConsoleMessageGroups m_Groups;
  Toasts m_Toasts{*this};
  ConsoleWindow m_Window{*this};
  DebugCamera m_DebugCamera;
  std::optional<ConsoleStyles> m_Styles;
  std::vector<std::shared_ptr<DevUIPage>> m_Pages;
  Popup m_PagesPopup;
  std::vector<std::shared_ptr<DebugOnGUIClient>> m_Clients;
  Engine::Rect m_Blocked;
};

}  // namespace KippoDebug
