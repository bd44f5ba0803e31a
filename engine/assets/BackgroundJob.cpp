#include "engine/assets/BackgroundJob.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/Log.h"

namespace Engine {
namespace {

// No std::exception, so that nobody takes it for a failure of the work.
struct AppEnds {};

std::atomic<bool> s_IsEnding = false;

}  // namespace

struct BackgroundJob::State {
  bool IsDone = false;
};

struct BackgroundJob::Pool {
  static Pool& Get() {
    static Pool pool;
    return pool;
  }
  Pool() {
    for (int i = 0; i < 2; ++i) Threads.emplace_back([this] { Run(); });
  }
  ~Pool() {
    {
      std::lock_guard lock(Mutex);
      s_IsEnding = true;
    }
    Changed.notify_all();
    for (std::thread& thread : Threads) thread.join();
  }
  void Run() {
    std::unique_lock lock(Mutex);
    while (true) {
      Changed.wait(lock, [this] { return s_IsEnding || !Jobs.empty(); });
      if (s_IsEnding) return;
      auto [work, job] = std::move(Jobs.front());
      Jobs.pop_front();
      lock.unlock();
      try {
        work();
      } catch (const AppEnds&) {
        return;
      } catch (...) {
        Log::CurrentException();
      }
      work = nullptr;
      lock.lock();
      job->IsDone = true;
      Changed.notify_all();
    }
  }

  std::mutex Mutex;
  std::condition_variable Changed;
  // Only the queue holds the work. In the state it would be a circle, and leak when the app ends, as the work
  // may hold the job.
  std::deque<std::pair<std::function<void()>, std::shared_ptr<State>>> Jobs;
  std::vector<std::thread> Threads;
};

std::shared_ptr<BackgroundJob> BackgroundJob::Start(std::function<void()> work) {
  auto job = std::make_shared<BackgroundJob>();
  job->m_State = std::make_shared<State>();
  Pool& pool = Pool::Get();
  {
    std::lock_guard lock(pool.Mutex);
    pool.Jobs.emplace_back(std::move(work), job->m_State);
  }
  pool.Changed.notify_all();
  return job;
}

void BackgroundJob::ThrowIfAppEnds() {
  if (s_IsEnding) throw AppEnds();
}

bool BackgroundJob::IsDone() const {
  std::lock_guard lock(Pool::Get().Mutex);
  return m_State->IsDone;
}

void BackgroundJob::Wait() const {
  Pool& pool = Pool::Get();
  std::unique_lock lock(pool.Mutex);
  pool.Changed.wait(lock, [this] { return m_State->IsDone; });
}

}  // namespace Engine
