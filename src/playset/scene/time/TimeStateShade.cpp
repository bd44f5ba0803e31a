/*
 * Gathers the renderers below its object into a list, then writes one common tint into their
 * overrides at each step of the blend. The list must be filled before the first tint, as Collect
 * passes over a renderer that has a Color override.
 */
#include "playset/scene/time/TimeStateShade.h"

#include "engine/core/Fields.h"
#include "playset/core/pieces/IPiece.h"
#include "playset/scene/effects/MaterialColorer.h"

using namespace Engine;

namespace KippoPlayset::Time {

void TimeStateShade::Declare(ClassBuilder& c) {
  TimeStateBlend::Declare(c);
  c.Field("TintColor", &TimeStateShade::m_TintColor);
}

void TimeStateShade::FindRenderers() {
  if (m_Renderers.empty()) Collect(GetSceneObject());
}

void TimeStateShade::Collect(SceneObject& object) {
  if (object.GetComponent<Pieces::IPiece>()) return;
  // Like a piece, an object with another shade ends the search here, children included. A renderer
  // that fails the test below is left out alone, and its children are still searched.
  if (auto* nearer = object.GetComponent<TimeStateShade>(); nearer && nearer != this) return;
  auto* renderer = object.GetComponent<MeshRenderer>();
  if (renderer && renderer->GetSortingLayer() != SortingLayer::Foreground &&
      !renderer->GetOverrides().FindColor("Color") && !object.GetComponent<TimeStateBlend>() &&
      !object.GetComponent<Effects::Color::MaterialColorer>())
    m_Renderers.push_back(renderer);
  for (size_t i = 0; i < object.GetChildCount(); ++i) Collect(object.GetChild(i));
}

void TimeStateShade::Show(float progress) {
  FindRenderers();
  const Color tint = Color::Lerp({}, m_TintColor, progress);
  // A renderer may have gone since it was found.
  for (const Ref<MeshRenderer>& renderer : m_Renderers)
    if (renderer) renderer->GetOverrides().SetColor("Color", tint);
}

}  // namespace KippoPlayset::Time

ENGINE_CLASS(KippoPlayset::Time::TimeStateShade)
