/*
 * Tints its renderer once in OnCreate, then slides in or out in OnFrame by comparing the tool's
 * colour with its own, so no crayon has to be told when another is picked.
 */
#include "demo/painting/Crayon.h"

#include "engine/drawing/Renderer.h"
#include "engine/scene/Lookup.h"
#include "engine/scene/Transform.h"

using namespace Engine;

namespace Demo {
namespace {

constexpr float WayOut = 0.7f, ShareEachFrame = 0.25f;

}  // namespace

void Crayon::Declare(ClassBuilder& c) {
  c.Field("Color", &Crayon::m_Color);
  c.Field("Tool", &Crayon::m_Tool);
  c.Method("Pick", &Crayon::Pick);
}

void Crayon::OnCreate() { Require<Renderer>(*this).GetOverrides().SetColor("Color", m_Color); }

void Crayon::OnFrame() {
  Vector3 position = GetTransform().GetLocalPosition();
  // Each frame covers a quarter of the way that is left: from 0 towards 0.7, X becomes 0.175, then
  // about 0.306.
  position.X = Lerp(position.X, m_Tool->GetColor() == m_Color ? WayOut : 0, ShareEachFrame);
  GetTransform().SetLocalPosition(position);
}

}  // namespace Demo

ENGINE_CLASS(Demo::Crayon)
