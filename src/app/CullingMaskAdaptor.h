#pragma once

#include "engine/scene/Component.h"

namespace KippoApp::Utils {

// Base of what fits the layer mask of a T to a playset. No playset needs one so far.
template <class T>
class CullingMaskAdaptor : public Engine::Component {
 public:
  ~CullingMaskAdaptor() override = 0;
};

template <class T>
CullingMaskAdaptor<T>::~CullingMaskAdaptor() = default;

}  // namespace KippoApp::Utils
