/*
 * Compares paths as plain text, by whole folder names.
 */
#include "content/Paths.h"

namespace KippoCore {

bool IsInFolder(std::string_view path, std::string_view folder) {
  // "a/b/" counts as "a/b"; "/" becomes empty and holds nothing.
  if (folder.ends_with('/')) folder.remove_suffix(1);
  return !folder.empty() && path.starts_with(folder) &&
         (path.size() == folder.size() || path[folder.size()] == '/');
}

}  // namespace KippoCore
