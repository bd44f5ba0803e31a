/*
 * Makes a uniquely named folder next to the target and deletes it with all its contents on
 * destruction. Run starts a program, waits for it and reads its output back from "log" in that
 * folder, so each run replaces the log of the one before.
 */
#include "tools/sounds/ScratchFolder.h"

#include <fcntl.h>
#include <spawn.h>
#include <stdlib.h>
#include <sys/wait.h>

#include <cerrno>
#include <cstring>
#include <fstream>
#include <stdexcept>
#include <system_error>

namespace Sounds {

ScratchFolder::ScratchFolder(const std::filesystem::path& target) {
  // Made absolute first, since a bare "bell.ogg" has an empty parent path.
  const std::filesystem::path parent = std::filesystem::absolute(target).parent_path();
  std::filesystem::create_directories(parent);
  std::string folder = (parent / ".sound-XXXXXX").string();
  // mkdtemp writes the unique letters over the six X in place, so the folder's name is known only
  // after this call.
  if (!mkdtemp(folder.data())) throw std::runtime_error("cannot make a folder in " + parent.string());
  m_Folder = folder;
}

ScratchFolder::~ScratchFolder() {
  std::error_code ignored;
  // The error code keeps remove_all from throwing out of a destructor.
  std::filesystem::remove_all(m_Folder, ignored);
}

ScratchFolder::Result ScratchFolder::Run(const std::vector<std::string>& arguments) const {
  std::vector<std::string> words = arguments;
  std::vector<char*> argv;
  for (std::string& word : words) argv.push_back(word.data());
  // The null pointer marks the end of the arguments for posix_spawnp.
  argv.push_back(nullptr);
  std::string language = "LC_ALL=C";
  char* environment[] = {language.data(), nullptr};

  const std::string log = GetPath("log").string();
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  posix_spawn_file_actions_addopen(&files, 0, "/dev/null", O_RDONLY, 0);
  posix_spawn_file_actions_addopen(&files, 1, log.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND, 0600);
  posix_spawn_file_actions_adddup2(&files, 1, 2);
  pid_t child = 0;
  const int problem = posix_spawnp(&child, argv[0], &files, nullptr, argv.data(), environment);
  posix_spawn_file_actions_destroy(&files);
  // posix_spawnp returns its error number, so the text comes from that and not from errno.
  if (problem != 0) throw std::runtime_error("cannot run " + arguments[0] + ": " + std::strerror(problem));

  int status = 0;
  while (waitpid(child, &status, 0) < 0) {
    if (errno != EINTR) throw std::runtime_error("lost " + arguments[0] + ": " + std::strerror(errno));
  }
  std::ifstream in(log);
  // A program ended by a signal counts as failed, as does any exit code but 0.
  return {WIFEXITED(status) && WEXITSTATUS(status) == 0, {std::istreambuf_iterator<char>(in), {}}};
}

}  // namespace Sounds
