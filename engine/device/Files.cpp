#include "engine/device/Files.h"

#include <sys/stat.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <memory>

namespace Engine::Files {
namespace {

struct Close {
  void operator()(std::FILE* file) const { std::fclose(file); }
};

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
  std::string beside = path + ".new";
  errno = 0;
  std::FILE* file = std::fopen(beside.c_str(), "wb");
  if (!file) return std::strerror(errno);
  bool isWritten = std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
  // A full disk may show only now.
  isWritten = !std::fclose(file) && isWritten;
  if (isWritten && !std::rename(beside.c_str(), path.c_str())) return {};
  std::string problem = std::strerror(errno);
  std::remove(beside.c_str());
  return problem;
}

}  // namespace Engine::Files
