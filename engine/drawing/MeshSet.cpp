/*
 * Packs shapes and the meshes made of them into one run of bytes, and unpacks them again.
 * Everything is a block, a 4-byte size and then its bytes, which AddBlock appends and TakeBlock
 * cuts off the front. Shapes come before meshes, since pieces name their shape by index. The
 * number of meshes is not stored: reading goes on until the data ends.
 */
#include "engine/drawing/MeshSet.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <optional>
#include <utility>

#include "engine/assets/AssetStore.h"

namespace Engine {
namespace {

// Three bytes added to empty data make 7: the size at 0, the bytes at 4.
void AddBlock(std::vector<uint8_t>& data, const void* bytes, size_t size) {
  const auto stored = static_cast<uint32_t>(size);
  data.resize(data.size() + sizeof stored + size);
  std::memcpy(data.data() + data.size() - size - sizeof stored, &stored, sizeof stored);
  if (size > 0) std::memcpy(data.data() + data.size() - size, bytes, size);
}

// None when the data ends too soon.
std::optional<std::span<const uint8_t>> TakeBlock(std::span<const uint8_t>& data) {
  uint32_t size;
  if (data.size() < sizeof size) return {};
  std::memcpy(&size, data.data(), sizeof size);
  // The check above keeps this subtraction from wrapping round.
  if (size > data.size() - sizeof size) return {};
  // Moves data past the block, and answers the old span without the size in front.
  return std::exchange(data, data.subspan(sizeof size + size)).subspan(sizeof size, size);
}

// NaN as opacity fails as well, since its comparisons are false.
bool IsSound(const MeshSet::StoredPiece& piece) {
  return piece.Opacity >= 0 && piece.Opacity <= 1 &&
         std::ranges::all_of(piece.Placement, [](float number) { return std::isfinite(number); });
}

}  // namespace

std::vector<uint8_t> MeshSet::Write(std::span<const std::vector<uint8_t>> shapes,
                                    std::span<const std::vector<StoredPiece>> meshes) {
  std::vector<uint8_t> data;
  const auto count = static_cast<uint32_t>(shapes.size());
  AddBlock(data, &count, sizeof count);
  for (const auto& shape : shapes) AddBlock(data, shape.data(), shape.size());
  for (const auto& pieces : meshes) AddBlock(data, pieces.data(), pieces.size() * sizeof(StoredPiece));
  return data;
}

bool MeshSet::ReadData(std::span<const uint8_t> data) {
  m_Meshes.clear();
  uint32_t count;
  auto block = TakeBlock(data);
  if (!block || block->size() != sizeof count) return false;
  std::memcpy(&count, block->data(), sizeof count);

  std::vector<std::shared_ptr<const Mesh>> shapes;
  while (shapes.size() < count) {
    std::unique_ptr<Mesh> shape = Make<Mesh>();
    if (block = TakeBlock(data); !block || !shape->ReadData(*block)) return false;
    shapes.push_back(std::move(shape));
  }
  while (!data.empty()) {
    // A piece takes 32 bytes, so 96 make three; an empty block gives a mesh without pieces.
    if (block = TakeBlock(data); !block || block->size() % sizeof(StoredPiece) != 0) return false;
    std::vector<Mesh::Piece> pieces(block->size() / sizeof(StoredPiece));
    for (size_t i = 0; i < pieces.size(); ++i) {
      StoredPiece stored;
      // Copied, because the bytes need not be aligned for a StoredPiece.
      std::memcpy(&stored, block->data() + i * sizeof stored, sizeof stored);
      if (stored.Shape >= count || !IsSound(stored)) return false;
      pieces[i] = {shapes[stored.Shape], stored.Placement, stored.Opacity};
    }
    // Blocks become meshes in their order, which is the index that GetPart takes.
    m_Meshes.emplace_back(&AssetStore::Get().Create<Mesh>(GetName()))->SetPieces(std::move(pieces));
  }
  return true;
}

}  // namespace Engine

ENGINE_CLASS(Engine::MeshSet)
