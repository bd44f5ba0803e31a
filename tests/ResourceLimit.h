#pragma once

#include <sys/resource.h>

namespace Engine::Testing {

// Lowers what this process may use, until the end of the scope: with RLIMIT_NOFILE how many files are open,
// with RLIMIT_FSIZE how large one grows. What is started meanwhile has the same limit.
class ResourceLimit {
 public:
  ResourceLimit(int resource, rlim_t most) : m_Resource(resource) {
    getrlimit(resource, &m_Before);
    const rlimit lower{most, m_Before.rlim_max};
    setrlimit(resource, &lower);
  }
  ~ResourceLimit() { setrlimit(m_Resource, &m_Before); }
  ResourceLimit(const ResourceLimit&) = delete;
  ResourceLimit& operator=(const ResourceLimit&) = delete;

 private:
  int m_Resource;
  rlimit m_Before;
};

}  // namespace Engine::Testing
