/*
 * Runs code that throws or crashes on engine threads and on plain ones. An exception on a thread
 * from StartThread must reach the listener and the log while the process goes on. For signals and
 * other uncaught exceptions, DieListening sets a listener that writes the report to stderr, and
 * the death tests match that output from a child process.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <csignal>

#include "engine/threads/FatalFailure.h"
#include "engine/threads/Thread.h"
#include "tests/RecordedLog.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// A template, so that the test can show the reported type name without its arguments:
// LostError<std::string> is told as "LostError".
template <class T>
struct LostError : std::runtime_error {
  using runtime_error::runtime_error;
};

TEST(ThreadTest, AnExceptionIsToldOnItsThreadAndEndsNothingElse) {
  Testing::RecordedLog log;
  std::vector<std::string> told;
  Callback<void(const UnhandledException&)> listener = [&](const UnhandledException& exception) {
    told.push_back(exception.Type + ": " + exception.Message);
    EXPECT_FALSE(IsMainThread());
  };
  OnUnhandledException.Add(listener);
  // Joined before the next thread starts, so told is filled by one thread at a time and in a known
  // order without a lock.
  StartThread([] { throw std::out_of_range("far"); }).join();
  StartThread([] { throw LostError<std::string>("gone"); }).join();
  OnUnhandledException.Remove(listener);
  EXPECT_THAT(told, ElementsAre("out_of_range: far", "LostError: gone"));
  EXPECT_THAT(log.Take(), ElementsAre("far", "gone"));
  EXPECT_TRUE(IsMainThread());
}

// In large steps, as ThreadSanitizer has room for some 60,000 calls inside each other.
int Overflow(int depth) {
  // Being volatile and read again after the inner call, the array can't be dropped nor the
  // recursion turned into a loop, so the stack really runs out.
  volatile char room[1000];
  room[0] = 1;
  return depth < 0 ? 0 : Overflow(depth + 1) + room[0];
}

void DieListening(void (*failure)()) {
  FatalFailure::SetListener([](const FatalFailure& fatal) {
    for (std::string_view text : {{"<"}, fatal.Type, {" "}, fatal.Message, {">"}, fatal.StackTrace})
      if (write(STDERR_FILENO, text.data(), text.size()) < 0) return;
  });
  failure();
}

TEST(FatalFailureTest, TheListenerHearsOnceAndTheProcessStillDies) {
  GTEST_FLAG_SET(death_test_style, "threadsafe");
  EXPECT_DEATH(DieListening([] { std::raise(SIGFPE); }), "<SIGFPE Arithmetic error>.*testing4Test3Run");
  EXPECT_DEATH(DieListening([] { Overflow(0); }), "<SIGSEGV ");
  EXPECT_DEATH(DieListening([] { StartThread([] { Overflow(0); }); }), "<SIGSEGV ");
  // After the report no other "<" may follow up to the end, which is how a second call of the
  // listener would show.
  EXPECT_DEATH(DieListening([] { std::jthread([] { throw std::logic_error("odd"); }); }),
               "<logic_error odd>[^<]*$");
}

}  // namespace
