#pragma once

#include <string>

namespace KippoPhoto {

// Where the device keeps the family's pictures.
class IGallery {
 public:
  virtual ~IGallery() = default;
  // Adds the picture in the file at the path, under that name. The file stays. Throws when it cannot.
  virtual void SaveImage(const std::string& name, const std::string& path) = 0;
};

}  // namespace KippoPhoto
