/*
 * Turns each log call into a finished text, queues it with the game time, and then hands the call
 * to the previous handler. Drain swaps that queue out and appends its lines to the kept ones. The
 * mutex guards the intake queue alone; the other two queues belong to the main thread.
 */
#include "devui/log/ConsoleLog.h"

#include "engine/core/StackTrace.h"
#include "engine/core/TypeName.h"
#include "engine/frame/World.h"
#include "engine/threads/Thread.h"

using namespace Engine;

namespace KippoDebug {
namespace {

std::string Trim(std::string text) {
  constexpr char Blanks[] = " \t\n\v\f\r";
  // For a blank text npos + 1 wraps to 0, and everything is erased.
  text.erase(text.find_last_not_of(Blanks) + 1);
  return text.erase(0, text.find_first_not_of(Blanks));
}

}  // namespace

void ConsoleLog::OnLog(LogType type, const Object* context, std::string_view format,
                       std::span<const FormatArgument> arguments) {
  AddToConsole(type, Trim(FormatList(format, arguments)), context, false);
  if (m_Previous) m_Previous->OnLog(type, context, format, arguments);
}

void ConsoleLog::OnException(const std::exception& exception, const Object* context) {
  std::string text =
      Format("{0}: {1}\n{2}", Demangle(typeid(exception).name()), exception.what(), GetStackTrace(exception));
  AddToConsole(LogType::Exception, Trim(std::move(text)), context, false);
  if (m_Previous) m_Previous->OnException(exception, context);
}

void ConsoleLog::AddToConsole(LogType type, std::string message, const Object* context, bool forceToast) {
  if (IsMainThread() && World::CurrentOrNull()) m_Time = Time::GetTime();
  ConsoleMessage line{type, std::move(message), context, forceToast, m_Time};
  std::lock_guard lock(m_IntakeMutex);
  m_LogHandlerMessages.push_back(std::move(line));
  while (std::ssize(m_LogHandlerMessages) > m_maxConsoleMessages) m_LogHandlerMessages.pop_front();
}

void ConsoleLog::LogJson(LogType type, const Object* context, std::string_view format,
                         std::string_view json) {
  std::string escaped;
  for (char letter : json) {
    // {"a":{}} becomes {{"a":{{ }}}}: the space keeps the doubled braces of an empty object apart.
    if (letter == '}' && escaped.ends_with('{')) escaped += ' ';
    escaped.append(letter == '{' || letter == '}' ? 2 : 1, letter);
  }
  const FormatArgument argument(escaped);
  OnLog(type, context, format, {&argument, 1});
}

const std::deque<ConsoleMessage>& ConsoleLog::Drain() {
  m_Time = Time::GetTime();
  // Emptied first, so that the swap leaves the intake queue empty.
  m_Drained.clear();
  {
    // Only the swap is locked, so that whoever looks at the lines may log.
    std::lock_guard lock(m_IntakeMutex);
    m_Drained.swap(m_LogHandlerMessages);
  }
  for (const ConsoleMessage& line : m_Drained) m_ConsoleMessages.push_back(line);
  // Index plus trimmed count stays the same for a line: once three are trimmed, index 10 becomes
  // 7, and 7 + 3 is still 10.
  for (; std::ssize(m_ConsoleMessages) > m_maxConsoleMessages; ++m_TrimmedCount)
    m_ConsoleMessages.pop_front();
  return m_Drained;
}

}  // namespace KippoDebug
