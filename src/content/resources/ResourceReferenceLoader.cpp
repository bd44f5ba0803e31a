/*
 * Both calls build a request whose constructor starts the load, and they differ only in the flag
 * that says whether the load may wait.
 */
#include "content/resources/ResourceReferenceLoader.h"

using namespace Engine;

namespace KippoCore::Resources {

// The reference may be null: the request then carries an error.
ResourceReferenceLoader::Request ResourceReferenceLoader::LoadAsync(const IResourceReference* reference,
                                                                    const ClassInfo& type) {
  return std::make_shared<ResourceReferenceLoaderRequest>(reference, type, true);
}

ResourceReferenceLoader::Request ResourceReferenceLoader::Load(const IResourceReference* reference,
                                                               const ClassInfo& type) {
  return std::make_shared<ResourceReferenceLoaderRequest>(reference, type, false);
}

}  // namespace KippoCore::Resources
