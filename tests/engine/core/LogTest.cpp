/*
 * Follows log lines from the static Log calls through the installed handler to the listeners of
 * DefaultLogHandler. The fixture is such a listener: it collects what it hears, and the tests
 * compare the texts, types, counts and stack traces. A World lives alongside it, because lines
 * from other threads are handed over when a frame runs.
 */
#include "engine/core/Log.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/core/DefaultLogHandler.h"
#include "engine/frame/World.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Marks each line and passes it on.
struct Marker final : ILogHandler {
  // Taken while the Marker is built, before SetHandler installs it, so this is the handler before
  // and not the Marker itself.
  std::shared_ptr<ILogHandler> Next = Log::GetHandler();

  // Logs while the handler is being replaced. The line arrives without the "> " mark, so by then
  // the Marker is no longer the one that is asked.
  ~Marker() override { Log::Message(nullptr, "gone"); }
  void OnLog(LogType type, const Object* context, std::string_view format,
             std::span<const FormatArgument> arguments) override {
    // The mark goes before the raw format, whose placeholders are filled further on.
    Next->OnLog(type, context, "> " + std::string(format), arguments);
  }
  void OnException(const std::exception& exception, const Object* context) override {
    Next->OnException(exception, context);
  }
};

struct LogTest : testing::Test, Referable {
  World world;
  std::vector<LogMessage> messages;
  bool answers = false;

  LogTest() { DefaultLogHandler::Get()->OnMessage.Add<&LogTest::OnMessage>(*this); }
  // This body runs before the members are destroyed, so messages still exists while the references
  // end.
  ~LogTest() override { EndReferences(); }
  void OnMessage(const LogMessage& message) {
    messages.push_back(message);
    // Logs from inside a listener. If listeners heard their own lines, this would never end.
    if (answers) Log::Message(nullptr, "answer");
  }
  std::vector<std::string> TakeTexts() {
    std::vector<std::string> texts;
    // Empties messages as it reads them, so the next call gives just what came since.
    for (const LogMessage& message : std::exchange(messages, {})) texts.push_back(message.Text);
    return texts;
  }
};

TEST_F(LogTest, AHandlerPassesLinesOnToTheOneBefore) {
  Log::SetHandler(std::make_shared<Marker>());
  Log::Warning(nullptr, "{0} of {1:D2}", "one", 2);
  Log::SetHandler(nullptr);
  EXPECT_THAT(TakeTexts(), ElementsAre("> one of 02", "gone"));
}

TEST_F(LogTest, WhatGoesWrongIsCountedAndSaysWhere) {
  DefaultLogHandler& log = *DefaultLogHandler::Get();
  // Compared as differences, since the handler may have counted lines of earlier tests.
  int errors = log.GetErrorCount(), exceptions = log.GetExceptionCount();
  Log::Warning(nullptr, "odd");
  Log::Error(nullptr, "wrong");
  Log::Exception(std::runtime_error("broken"));
  EXPECT_EQ(log.GetErrorCount() - errors, 1);
  EXPECT_EQ(log.GetExceptionCount() - exceptions, 1);
  ASSERT_EQ(messages.size(), 3u);
  EXPECT_EQ(messages[1].Type, LogType::Error);
  EXPECT_THAT(messages[1].StackTrace, HasSubstr("testing::Test::Run()"));
  EXPECT_EQ(messages[2].Type, LogType::Exception);
  EXPECT_EQ(messages[2].Text, "std::runtime_error: broken");
}

// Without inlining, each function keeps a frame of its own, whose name the trace can show.
[[gnu::noinline]] void ThrowOne() { throw std::runtime_error("one"); }
// The throw itself happens inside the standard library, so the trace must reach back to the
// caller.
[[gnu::noinline]] void ThrowAnother() { static_cast<void>(std::vector<int>(3).at(10)); }

TEST_F(LogTest, AnExceptionTellsWhereItWasThrownAndNotWhereItWasCaught) {
  auto log = [](void (*fail)()) {
    try {
      fail();
    } catch (...) {
      Log::CurrentException();
    }
  };
  log(ThrowOne);
  log(ThrowAnother);
  // Others come and go before it is logged.
  log([] {
    try {
      ThrowOne();
    } catch (...) {
      // Three other exceptions are thrown and caught while the first is still being handled. The
      // rethrown one must keep its own trace and not take over that of the latest.
      for (int i = 0; i < 3; ++i) EXPECT_ANY_THROW(ThrowAnother());
      throw;
    }
  });
  // On another thread.
  log([] {
    std::exception_ptr failure;
    // Joined before the rethrow, so failure is set by the time it is read.
    std::thread([&] {
      try {
        ThrowAnother();
      } catch (...) {
        failure = std::current_exception();
      }
    }).join();
    std::rethrow_exception(failure);
  });
  ASSERT_EQ(messages.size(), 4u);
  // The calls above alternate between the two functions, so i % 2 picks the name that must appear
  // and 1 - i % 2 the one that must not.
  for (int i = 0; i < 4; ++i) {
    // Clang writes "ThrowOne()".
    const std::string names[] = {R"(ThrowOne(\(\))? \(LogTest.cpp:)",
                                 R"(ThrowAnother(\(\))? \(LogTest.cpp:)"};
    EXPECT_THAT(messages[i].StackTrace, testing::ContainsRegex(names[i % 2]));
    EXPECT_THAT(messages[i].StackTrace, testing::Not(testing::ContainsRegex(names[1 - i % 2])));
  }
}

TEST_F(LogTest, ListenersHearOtherThreadsInTheNextFrameAndNeverThemselves) {
  answers = true;
  std::thread([] { Log::Message(nullptr, "far"); }).join();
  EXPECT_THAT(messages, IsEmpty());
  Log::Message(nullptr, "near");
  world.RunFrame(0);
  // "near" was logged later but heard at once, while "far" waited for the frame. Neither "answer"
  // is heard.
  EXPECT_THAT(TakeTexts(), ElementsAre("near", "far"));
}

}  // namespace
