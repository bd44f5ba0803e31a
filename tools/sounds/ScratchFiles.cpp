/*
 * Keeps one descriptor per name, made the first time GetPath is asked for it and closed by the
 * destructor. Run starts a program, waits for it to end and returns what it printed, using the
 * file "log" for that, so a caller's own file needs another name.
 */
#include "tools/sounds/ScratchFiles.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <fstream>
#include <stdexcept>

namespace Sounds {

ScratchFiles::~ScratchFiles() {
  for (const auto& [name, file] : m_Files) close(file);
}

std::filesystem::path ScratchFiles::GetPath(const std::string& name) const {
  // The -1 holds the place until a new name gets its descriptor. A known name keeps its file and
  // contents.
  const auto [entry, isNew] = m_Files.try_emplace(name, -1);
  // Not closed on exec: programs open it by the same path.
  if (isNew) entry->second = memfd_create(name.c_str(), 0);
  if (entry->second < 0) throw std::runtime_error("no file in memory: " + std::string(std::strerror(errno)));
  // With descriptor 5 this gives "/proc/self/fd/5". A child that opens it reaches its own
  // inherited descriptor 5, hence the same file.
  return "/proc/self/fd/" + std::to_string(entry->second);
}

ScratchFiles::Result ScratchFiles::Run(const std::vector<std::string>& arguments) const {
  std::vector<std::string> words = arguments;
  std::vector<char*> argv;
  for (std::string& word : words) argv.push_back(word.data());
  argv.push_back(nullptr);
  std::string language = "LC_ALL=C";
  char* environment[] = {language.data(), nullptr};

  const std::string log = GetPath("log").string();
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addopen(&files, 0, "/dev/null", O_RDONLY, 0);
  // Truncation drops the log of the run before.
  posix_spawn_file_actions_addopen(&files, 1, log.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND, 0600);
  // Must follow the opening of 1, so that errors land in the log too.
  posix_spawn_file_actions_adddup2(&files, 1, 2);
  pid_t child = 0;
  const int problem = posix_spawnp(&child, argv[0], &files, nullptr, argv.data(), environment);
  posix_spawn_file_actions_destroy(&files);
  if (problem != 0) throw std::runtime_error("cannot run " + arguments[0] + ": " + std::strerror(problem));

  int status = 0;
  // A signal can interrupt the wait while the child still runs, so EINTR waits again.
  while (waitpid(child, &status, 0) < 0) {
    if (errno != EINTR) throw std::runtime_error("lost " + arguments[0] + ": " + std::strerror(errno));
  }
  std::ifstream in(log);
  return {WIFEXITED(status) && WEXITSTATUS(status) == 0, {std::istreambuf_iterator<char>(in), {}}};
}

}  // namespace Sounds
