#include "engine/core/StackTrace.h"

#include <backtrace.h>
#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>
#include <link.h>

#include <array>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <span>

#include "engine/core/TypeName.h"

namespace Engine {
namespace {

struct Calls {
  std::array<void*, 32> Addresses;
  int Count = 0;

  [[gnu::always_inline]] inline void Take() {
    Count = backtrace(Addresses.data(), static_cast<int>(Addresses.size()));
  }
};

// Where the latest exceptions were thrown. An exception that is handled while others come and go is still
// found, and so is one that another thread passes on.
class ThrowLog {
 public:
  void Add(const void* exception, const Calls& calls) {
    std::lock_guard lock(m_Mutex);
    m_Next = (m_Next + 1) % m_Throws.size();
    m_Throws[m_Next] = {exception, calls};
  }
  // The newest at that address, since memory is used again. No calls when there is none.
  Calls Find(const void* exception) {
    std::lock_guard lock(m_Mutex);
    for (size_t i = 0; i < m_Throws.size(); ++i) {
      const Throw& known = m_Throws[(m_Next + m_Throws.size() - i) % m_Throws.size()];
      if (known.Exception == exception) return known.Stack;
    }
    return {};
  }

 private:
  struct Throw {
    const void* Exception = nullptr;
    Calls Stack;
  };
  std::mutex m_Mutex;
  std::array<Throw, 32> m_Throws;
  size_t m_Next = 0;
};

// Never destroyed: an exception may be thrown until the very end of the program.
ThrowLog& GetThrowLog() {
  static ThrowLog& log = *new ThrowLog;
  return log;
}

void IgnoreProblem(void*, const char*, int) {}

// "zimble(_ZN4Frog3HopEv+0x1f) [0x55d0]" -> "Frog::Hop()". A line without a name stays as it is.
std::string DescribeFrame(const std::string& line) {
  size_t open = line.rfind('('), plus = line.find('+', open);
  if (plus == std::string::npos || plus == open + 1) return line;
  std::string name = line.substr(open + 1, plus - open - 1);
  return name.starts_with("_Z") ? Demangle(name.c_str()) : name;
}

// Debug information also tells of calls that were inlined, so one address may be several lines.
std::string DescribeCall(void* address) {
  // The library is thread-safe by itself, which ThreadSanitizer cannot see.
  static std::mutex mutex;
  std::lock_guard lock(mutex);
  static backtrace_state* const information = backtrace_create_state(nullptr, true, IgnoreProblem, nullptr);
  // It is that of the next instruction, which may belong to another line.
  const uintptr_t call = reinterpret_cast<uintptr_t>(address) - 1;
  std::string text;
  auto add = [](void* data, uintptr_t, const char* file, int line, const char* function) {
    if (!function) return 0;
    std::string_view name = file ? file : "";
    name.remove_prefix(name.rfind('/') + 1);
    *static_cast<std::string*>(data) +=
        Demangle(function) + " (" + std::string(name) + ":" + std::to_string(line) + ")\n";
    return 0;
  };
  backtrace_pcinfo(information, call, add, IgnoreProblem, &text);
  if (!text.empty()) return text;
  std::unique_ptr<char*, decltype(&std::free)> line(backtrace_symbols(&address, 1), &std::free);
  return line ? DescribeFrame(*line) + "\n" : "";
}

std::string Describe(std::span<void* const> addresses) {
  std::string text;
  for (void* address : addresses) text += DescribeCall(address);
  return text;
}

}  // namespace

[[gnu::noinline]] std::string GetStackTrace(int skipped) {
  Calls calls;
  calls.Take();
  return Describe(std::span(calls.Addresses).first(calls.Count).subspan(std::min(1 + skipped, calls.Count)));
}

std::string GetStackTrace(const std::exception& exception) {
  // A handler sees the very object that was thrown, though perhaps through a base.
  const Calls calls = GetThrowLog().Find(dynamic_cast<const void*>(&exception));
  if (calls.Count == 0) return GetStackTrace(1);
  return Describe(std::span(calls.Addresses).subspan(1, calls.Count - 1));
}

}  // namespace Engine

// What every `throw` calls, in libraries too. Ours replaces the C++ runtime's (symbol interposition), notes
// the calls and goes on to that one, so nothing is paid for until something is thrown. The compiler has a
// declaration of its own for the name, hence the label.
[[noreturn]] void OnThrow(void* exception, std::type_info* type, void (*destroy)(void*)) asm("__cxa_throw");
void OnThrow(void* exception, std::type_info* type, void (*destroy)(void*)) {
  static const auto next = reinterpret_cast<decltype(&OnThrow)>(dlsym(RTLD_NEXT, "__cxa_throw"));
  Engine::Calls calls;
  calls.Take();
  Engine::GetThrowLog().Add(exception, calls);
  next(exception, type, destroy);
  std::abort();
}

// The linker leads the calls of the static libraries here (--wrap): libbacktrace would read the debug
// information of some hundred shared libraries, which takes most of a second. The first module is the program
// itself.
extern "C" int __real_dl_iterate_phdr(int (*visit)(dl_phdr_info*, size_t, void*), void* data);
extern "C" int __wrap_dl_iterate_phdr(int (*visit)(dl_phdr_info*, size_t, void*), void* data) {
  struct Visit {
    decltype(visit) Call;
    void* Data;
    int Result = 0;
  } first{visit, data};
  __real_dl_iterate_phdr(
      [](dl_phdr_info* module, size_t size, void* context) {
        Visit& own = *static_cast<Visit*>(context);
        own.Result = own.Call(module, size, own.Data);
        return 1;
      },
      &first);
  return first.Result;
}
