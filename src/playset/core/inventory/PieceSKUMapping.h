#pragma once

#include "playset/core/inventory/PieceSKUList.h"

namespace KippoPlayset::Pieces {

// One rule of a PieceSKUMap: what a machine makes of a kind of piece. Either side is one SKU, or a list.
class PieceSKUMapping final : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  std::vector<std::string> GetInput() const;
  // If so, one of the list is drawn at random.
  bool HasMultipleOutput() const { return m_HasMultipleOutput; }
  const std::string& GetOutputSKU() const { return m_OutputSKU; }
  PieceSKUList* GetOutputList() const { return m_OutputList.Get(); }

 private:
  bool m_HasMultipleInput = false, m_HasMultipleOutput = false;
  std::string m_InputSKU, m_OutputSKU;
  Engine::Ref<PieceSKUList> m_InputList, m_OutputList;
};

}  // namespace KippoPlayset::Pieces
