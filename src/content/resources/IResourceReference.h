#pragma once

#include <string>

namespace KippoCore::Resources {

// Names an asset that is loaded when it is needed, by its identifier. All answers may be empty: then there is
// none.
class IResourceReference {
 public:
  virtual ~IResourceReference() = default;
  virtual std::string GetGuid() const = 0;
  // The bundle that the asset comes in.
  virtual std::string GetAssetBundleName() const = 0;
  // The file that people edit.
  virtual std::string GetAssetPath() const = 0;
  // The name of an asset that is built into the app.
  virtual std::string GetResourcePath() const = 0;
};

}  // namespace KippoCore::Resources
