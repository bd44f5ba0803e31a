#pragma once

#include "engine/assets/AssetHandle.h"
#include "engine/core/Fields.h"
#include "engine/drawing/Mesh.h"
#include "engine/scene/Component.h"

namespace KippoUtils {

enum class GradientOrientation { Horizontal = 0, Vertical = 1 };

// Shows a square of 1 x 1 scene units in which one colour fades into another, from left to right or from top
// to bottom. Its object gives it its size.
class Gradient : public Engine::Component {
 public:
  static void Declare(Engine::ClassBuilder& c);

  GradientOrientation GetOrientation() const { return m_Orientation; }
  void SetOrientation(GradientOrientation orientation) { m_Orientation = orientation; }
  Engine::Color GetFrom() const { return m_From; }
  void SetFrom(Engine::Color color) { m_From = color; }
  Engine::Color GetTo() const { return m_To; }
  void SetTo(Engine::Color color) { m_To = color; }

  void OnFrame() override;
  void OnDestroy() override;

 private:
  GradientOrientation m_Orientation = GradientOrientation::Vertical;
  Engine::Color m_From{0, 0, 0}, m_To{1, 1, 1};
  Engine::AssetHandle<Engine::Mesh> m_Mesh;
};

}  // namespace KippoUtils

template <>
struct Engine::EnumNames<KippoUtils::GradientOrientation> {
  using Orientation = KippoUtils::GradientOrientation;
  static constexpr std::pair<std::string_view, Orientation> Values[] = {
      {"Horizontal", Orientation::Horizontal}, {"Vertical", Orientation::Vertical}};
};
