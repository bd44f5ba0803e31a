#include "engine/device/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <memory>

namespace Engine::Files {
namespace {

struct Close {
  void operator()(std::FILE* file) const { std::fclose(file); }
};

// Opens a file that nobody else writes until it is closed (an advisory lock), or answers -1.
int OpenAlone(const std::string& path) {
  while (true) {
    const int file = open(path.c_str(), O_WRONLY | O_CREAT | O_CLOEXEC, 0666);
    if (file < 0) return -1;
    // Without locks on this file system, it is as safe as it gets.
    if (TEMP_FAILURE_RETRY(flock(file, LOCK_EX)) != 0) return file;
    // Whoever had it before may have given it its final name meanwhile.
    struct stat held, named;
    if (!fstat(file, &held) && !stat(path.c_str(), &named) && held.st_ino == named.st_ino) return file;
    close(file);
  }
}

bool WriteAll(int file, std::string_view bytes) {
  while (!bytes.empty()) {
    const ssize_t count = write(file, bytes.data(), bytes.size());
    if (count < 0 && errno != EINTR) return false;
    if (count > 0) bytes.remove_prefix(static_cast<size_t>(count));
  }
  // A full disk may show only when a file is closed; the lock outlasts a copy.
  return close(dup(file)) == 0;
}

// Nothing is written when there is a problem with the bytes.
std::string ReplaceAlone(const std::string& path,
                         const std::function<std::string_view(std::string& problem)>& getBytes) {
  std::string beside = path + ".new";
  // Another instance of the app may be saving the same file.
  const int file = OpenAlone(beside);
  if (file < 0) return std::strerror(errno);
  std::string problem;
  const std::string_view bytes = getBytes(problem);
  if (problem.empty() &&
      (ftruncate(file, 0) != 0 || !WriteAll(file, bytes) || std::rename(beside.c_str(), path.c_str()) != 0))
    problem = std::strerror(errno);
  if (!problem.empty()) std::remove(beside.c_str());
  close(file);
  return problem;
}

}  // namespace

std::optional<std::string> Read(const std::string& path, std::string* error) {
  std::string bytes;
  errno = 0;
  std::unique_ptr<std::FILE, Close> file(std::fopen(path.c_str(), "rb"));
  if (file) {
    struct stat status;
    if (!fstat(fileno(file.get()), &status) && status.st_size > 0)
      bytes.reserve(static_cast<size_t>(status.st_size));
    char buffer[16384];
    while (size_t count = std::fread(buffer, 1, sizeof buffer, file.get())) bytes.append(buffer, count);
    if (!std::ferror(file.get())) return bytes;
  }
  if (error) *error = std::strerror(errno);
  return {};
}

std::string Replace(const std::string& path, std::string_view bytes) {
  return ReplaceAlone(path, [=](std::string&) { return bytes; });
}

std::string Update(const std::string& path, const std::function<std::string(std::string_view old)>& change) {
  std::string bytes;
  return ReplaceAlone(path, [&](std::string& problem) {
    const bool isNew = access(path.c_str(), F_OK) != 0 && errno == ENOENT;
    const std::optional<std::string> old = isNew ? "" : Read(path, &problem);
    if (old) bytes = change(*old);
    return std::string_view(bytes);
  });
}

}  // namespace Engine::Files
