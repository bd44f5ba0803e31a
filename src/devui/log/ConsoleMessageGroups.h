#pragma once

#include <string>
#include <vector>

#include "devui/log/ConsoleMessage.h"

namespace KippoDebug {

// The least important lines that a group shows as toasts.
enum class ConsoleMessageLevel { None = 0, Exceptions = 1, Errors = 2, Warnings = 3, Messages = 4 };

ConsoleMessageLevel ConvertLogType(Engine::LogType type);

struct ConsoleMessageGroup {
  // Also forgets the contexts that have gone.
  bool IncludesContext(const Engine::Object& context);

  std::string Name;
  ConsoleMessageLevel ToastLevel = ConsoleMessageLevel::None;
  int Order = 0;
  // Lines that are logged with one of these belong to the group.
  std::vector<Engine::Ref<const Engine::Object>> Contexts{};
};

// The message groups, which decide what pops up as a toast. Their levels are stored between runs. The first
// group stands for all lines that belong to no other.
class ConsoleMessageGroups {
 public:
  static constexpr std::string_view PrefKey = "DevUI.ConsoleMessageGroups";

  // What cannot be read counts as no groups.
  void Load();
  // Deletes what is stored. The groups stay as they are, and the next change stores them again.
  void Erase();

  // Makes the group if it is missing; only then does the order count. The context may be null.
  void Add(std::string_view name, const Engine::Object* context, int order);
  void SetToastLevel(std::string_view name, ConsoleMessageLevel level);
  // By order, then by name.
  const std::vector<ConsoleMessageGroup>& GetAll() const { return m_Groups; }

  bool IsToastable(const ConsoleMessage& line);

 private:
  ConsoleMessageGroup* Find(std::string_view name);
  // False when there is one of that name already.
  bool File(ConsoleMessageGroup group);
  void Save() const;

  std::vector<ConsoleMessageGroup> m_Groups;
};

}  // namespace KippoDebug

template <>
struct Engine::EnumNames<KippoDebug::ConsoleMessageLevel> {
  using Level = KippoDebug::ConsoleMessageLevel;
  static constexpr std::pair<std::string_view, Level> Values[] = {{"None", Level::None},
                                                                  {"Exceptions", Level::Exceptions},
                                                                  {"Errors", Level::Errors},
                                                                  {"Warnings", Level::Warnings},
                                                                  {"Messages", Level::Messages}};
};
