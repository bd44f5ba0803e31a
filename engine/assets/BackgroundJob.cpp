#include "engine/assets/BackgroundJob.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/core/Log.h"

namespace Engine {

struct BackgroundJob::State {
  std::function<void()> Work;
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
      IsEnding = true;
    }
    Changed.notify_all();
    for (std::thread& thread : Threads) thread.join();
  }
  void Run() {
    std::unique_lock lock(Mutex);
    while (true) {
      Changed.wait(lock, [this] { return IsEnding || !Jobs.empty(); });
      if (IsEnding) return;
      std::shared_ptr<State> job = std::move(Jobs.front());
      Jobs.pop_front();
      lock.unlock();
      try {
        job->Work();
      } catch (...) {
        Log::CurrentException();
      }
      job->Work = nullptr;
      lock.lock();
      job->IsDone = true;
      Changed.notify_all();
    }
  }

  std::mutex Mutex;
  std::condition_variable Changed;
  std::deque<std::shared_ptr<State>> Jobs;
  bool IsEnding = false;
  std::vector<std::thread> Threads;
};

std::shared_ptr<BackgroundJob> BackgroundJob::Start(std::function<void()> work) {
  auto job = std::make_shared<BackgroundJob>();
  job->m_State = std::make_shared<State>();
  job->m_State->Work = std::move(work);
  Pool& pool = Pool::Get();
  {
    std::lock_guard lock(pool.Mutex);
    pool.Jobs.push_back(job->m_State);
  }
  pool.Changed.notify_all();
  return job;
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
