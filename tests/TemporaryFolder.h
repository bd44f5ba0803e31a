#pragma once

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

namespace Engine::Testing {

// An empty folder for one test. No other test has it, not even the same one in another process.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    std::string name = testing::TempDir() + "/test-XXXXXX";
    if (!mkdtemp(name.data())) throw std::runtime_error("There is no place for " + name);
    m_Path = name;
  }
  ~TemporaryFolder() { std::filesystem::remove_all(m_Path); }
  TemporaryFolder(const TemporaryFolder&) = delete;
  TemporaryFolder& operator=(const TemporaryFolder&) = delete;

  const std::filesystem::path& GetPath() const { return m_Path; }

 private:
  std::filesystem::path m_Path;
};

}  // namespace Engine::Testing
