/*
 * Loads one asset by its resource path, either at once or in a frame task that the
 * ResourceReferenceLoader runs, and leaves the asset or an error text in the adaptor. Both ways
 * end in Take, so a failure reads the same whichever was chosen.
 */
#include "content/resources/ResourcesAdaptor.h"

#include <stdexcept>

#include "content/resources/ResourceReferenceLoader.h"
#include "engine/assets/Resources.h"
#include "engine/core/Format.h"

using namespace Engine;

namespace KippoCore::Resources {

std::shared_ptr<ResourcesAdaptor> ResourcesAdaptor::Start(const IResourceReference& reference,
                                                          const ClassInfo& type, bool isAsync) {
  std::string path = reference.GetResourcePath();
  if (path.empty()) throw std::invalid_argument("resourceReference.ResourcePath cannot be null.");
  std::shared_ptr<ResourcesAdaptor> adaptor(new ResourcesAdaptor(type));
  ResourceReferenceLoader* loader = ResourceReferenceLoader::GetInstance();
  if (loader && isAsync)
    loader->StartTask(LoadAsync(adaptor, path));
  else if (loader)
    adaptor->Take(Engine::Resources::Load(path, adaptor->GetFileType()), path);
  return adaptor;
}

// The coroutine goes on after Start has returned, so it takes its arguments by value; its own
// shared pointer keeps the adaptor alive until the load is over.
FrameTask ResourcesAdaptor::LoadAsync(std::shared_ptr<ResourcesAdaptor> self, std::string path) {
  self->m_KeepWaiting = true;
  std::shared_ptr<AssetLoad> load = Engine::Resources::LoadAsync(path, self->GetFileType());
  co_await Until(*load);
  // The result is stored before the flag falls, so whoever stops waiting finds the asset or the
  // error in place.
  self->Take(load->GetAsset(), path);
  self->m_KeepWaiting = false;
}

void ResourcesAdaptor::Take(Asset* loaded, const std::string& path) {
  if (!TakeAsset(loaded))
    m_Error = Format("Could not load asset from resources: resource path = {0}, resource type = {1}", path,
                     m_Type.GetShortName());
}

}  // namespace KippoCore::Resources
