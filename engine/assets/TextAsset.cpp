/*
 * Takes the bytes as text unchanged, with no check of their encoding.
 */
#include "engine/assets/TextAsset.h"

#include "engine/core/ClassInfo.h"

namespace Engine {

bool TextAsset::ReadData(std::span<const uint8_t> bytes) {
  m_Text.assign(bytes.begin(), bytes.end());
  return true;
}

}  // namespace Engine

ENGINE_CLASS(Engine::TextAsset)
