#include "app/toys/Sower.h"

#include "engine/scene/Transform.h"
#include "touch/CameraUtils.h"

using namespace Engine;
using namespace KippoTouch;
using KippoUtils::SceneObjectPool;
using KippoUtils::Depth::Layer;

namespace KippoApp::Toys {
namespace {

// With more, the oldest makes way.
constexpr int MaxFlowers = 48, MaxBalloons = 24;
// Metres between two of a row, at a scale of 1.
constexpr float Spacing = 1.2f;
// A flower grows from so far below the finger that it blooms around it.
constexpr float StemLength = 0.45f;

}  // namespace

void Sower::Declare(ClassBuilder& c) {
  c.Field("Flowers", &Sower::m_Flowers);
  c.Field("Balloons", &Sower::m_Balloons);
  c.Field("Horizon", &Sower::m_Horizon);
  c.Field("Lawn", &Sower::m_Lawn);
}

void Sower::OnStart() {
  if (!m_Flowers.empty()) m_FlowerPool = CreatePool(m_Flowers, MaxFlowers);
  m_BalloonPool = CreatePool(m_Balloons, MaxBalloons);
}

SceneObjectPool* Sower::CreatePool(const Templates& templates, int size) {
  if (templates.empty()) return nullptr;
  std::vector<SceneObject*> objects;
  for (const AssetHandle<SceneObject>& object : templates) objects.push_back(object.Get());
  return SceneObjectPool::Create(objects, size, &GetSceneObject());
}

Vector2 Sower::GetScenePosition(const Touch& touch) const {
  return CameraUtils::TouchToWorldPoint(touch, GetTransform()).XY();
}

void Sower::OnTouchDown(TouchArea&, Touch& touch) {
  m_Rows.push_back({&touch, GetScenePosition(touch)});
  Sow(m_Rows.back().End);
}

void Sower::OnFrame() {
  std::erase_if(m_Rows, [](const Row& row) { return !row.Finger.IsDown(); });
  for (Row& row : m_Rows) {
    const Vector2 position = GetScenePosition(*row.Finger);
    if ((position - row.End).Length() < Spacing * GetTransform().GetScale().X) continue;
    row.End = position;
    Sow(position);
  }
}

void Sower::Sow(Vector2 position) {
  if (position.Y > m_Horizon || !m_FlowerPool) {
    m_BalloonPool->Spawn({position, GetTransform().GetPosition().Z});
  } else {
    const float y = position.Y - StemLength;
    m_FlowerPool->Spawn({position.X, y, GetDepthOnLawn(y)});
  }
}

float Sower::GetDepthOnLawn(float y) const {
  float depth = m_Lawn->GetTransform().GetPosition().Z;
  for (const Layer* neighbour : m_Lawn->GetChildren())
    if (const Vector3 feet = neighbour->GetTransform().GetPosition(); feet.Y > y) depth = feet.Z;
  // Between that neighbour and the next one, and a lower flower in front of a higher one.
  return depth - Layer::MinimumThickness / 2 + y * 0.005f;
}

}  // namespace KippoApp::Toys

ENGINE_CLASS(KippoApp::Toys::Sower)
