/*
 * Ties the SKU of one list entry to its field in the scene file.
 */
#include "playset/core/inventory/SerializedPieceSKU.h"

#include "engine/core/Fields.h"

namespace KippoPlayset::Pieces {

void SerializedPieceSKU::Declare(Engine::ClassBuilder& c) { c.Field("SKU", &SerializedPieceSKU::m_SKU); }

}  // namespace KippoPlayset::Pieces

ENGINE_CLASS(KippoPlayset::Pieces::SerializedPieceSKU)
