/*
 * Holds the groups in a sorted list, and decides from a line's type and context whether it becomes
 * a toast. Load and Add both go through File, which keeps the order and lets no name in twice. The
 * first place has a meaning of its own, so a new group that sorts before the others takes over
 * that role. Add and SetToastLevel store the list as JSON when they change it.
 */
#include "devui/log/ConsoleMessageGroups.h"

#include "engine/core/Json.h"
#include "engine/device/Preferences.h"

using namespace Engine;

namespace KippoDebug {
namespace {

// As in a dictionary: case counts only between names that are otherwise the same.
bool ComesBefore(const ConsoleMessageGroup& a, const ConsoleMessageGroup& b) {
  auto key = [](const ConsoleMessageGroup& group) {
    std::string lower = group.Name;
    for (char& letter : lower) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    // At the same order, "apple" comes before "Frogs" despite the capital. "Frogs" and "frogs" tie
    // in lower case, and the last member puts "Frogs" first.
    return std::tuple(group.Order, lower, group.Name);
  };
  return key(a) < key(b);
}

}  // namespace

ConsoleMessageLevel ConvertLogType(LogType type) {
  switch (type) {
    case LogType::Assert:
    case LogType::Exception:
      return ConsoleMessageLevel::Exceptions;
    case LogType::Error:
      return ConsoleMessageLevel::Errors;
    case LogType::Warning:
      return ConsoleMessageLevel::Warnings;
    case LogType::Log:
      return ConsoleMessageLevel::Messages;
  }
  return ConsoleMessageLevel::None;
}

bool ConsoleMessageGroup::IncludesContext(const Object& context) {
  std::erase_if(Contexts, [](const Ref<const Object>& known) { return !known; });
  return std::ranges::any_of(Contexts,
                             [&](const Ref<const Object>& known) { return known.Get() == &context; });
}

void ConsoleMessageGroups::Load() {
  const Json document = Json::Parse(Preferences::GetText(PrefKey));
  // Filing directly, not through Add, keeps loading from storing again. The first of two equal
  // names wins, and the clamp turns a stored 7 into 4, so that the cast gives a real level.
  for (const Json& group : document["Groups"].Elements())
    if (group["m_Name"].IsText())
      File({group["m_Name"].AsText(),
            static_cast<ConsoleMessageLevel>(std::clamp<int64_t>(group["m_ToastLevel"].AsInteger(), 0, 4)),
            static_cast<int>(group["m_Order"].AsInteger())});
}

// Contexts are left out: they refer to live objects, so they have to be added again in each run.
void ConsoleMessageGroups::Save() const {
  Json groups = Json::MakeArray();
  for (const ConsoleMessageGroup& group : m_Groups)
    groups.Append(Json::Members{{"m_Name", group.Name},
                                {"m_ToastLevel", static_cast<int>(group.ToastLevel)},
                                {"m_Order", group.Order}});
  Preferences::SetText(PrefKey, Json(Json::Members{{"Groups", std::move(groups)}}).ToText());
}

void ConsoleMessageGroups::Erase() { Preferences::Delete(PrefKey); }

// The pointer holds only until a group is inserted, which may move the others.
ConsoleMessageGroup* ConsoleMessageGroups::Find(std::string_view name) {
  auto found = std::ranges::find(m_Groups, name, &ConsoleMessageGroup::Name);
  return found == m_Groups.end() ? nullptr : &*found;
}

bool ConsoleMessageGroups::File(ConsoleMessageGroup group) {
  if (Find(group.Name)) return false;
  auto found = std::ranges::upper_bound(m_Groups, group, ComesBefore);
  m_Groups.insert(found, std::move(group));
  return true;
}

void ConsoleMessageGroups::Add(std::string_view name, const Object* context, int order) {
  if (File({std::string(name), ConsoleMessageLevel::None, order})) Save();
  // The first group gets no contexts, as IsToastable does not look at them there. File has run by
  // now, so there is a first group and Find has an answer.
  if (context && name != m_Groups.front().Name) Find(name)->Contexts.emplace_back(context);
}

void ConsoleMessageGroups::SetToastLevel(std::string_view name, ConsoleMessageLevel level) {
  ConsoleMessageGroup* group = Find(name);
  if (!group || group->ToastLevel == level) return;
  group->ToastLevel = level;
  Save();
  // Who asks for toasts may be hunting a crash.
  Preferences::Save();
}

// A line may belong to several groups, and one that shows it is enough. A warning (3) that is only
// in a group at Errors (2) stays silent even if the first group is at Messages (4), because being
// grouped rules the first one out. When the context is null or gone, the first group alone
// decides.
bool ConsoleMessageGroups::IsToastable(const ConsoleMessage& line) {
  const ConsoleMessageLevel level = ConvertLogType(line.LogType);
  bool isGrouped = false;
  if (const Object* context = line.Context.Get())
    for (size_t i = 1; i < m_Groups.size(); ++i) {
      if (!m_Groups[i].IncludesContext(*context)) continue;
      if (m_Groups[i].ToastLevel >= level) return true;
      isGrouped = true;
    }
  return !isGrouped && !m_Groups.empty() && m_Groups.front().ToastLevel >= level;
}

}  // namespace KippoDebug
