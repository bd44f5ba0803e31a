#pragma once

#include <algorithm>
#include <span>
#include <vector>

#include "engine/core/Registration.h"
#include "engine/scene/Component.h"
#include "playset/core/proximity/IProximityPoint.h"

namespace KippoPlayset::Proximity {

// A spatial index along x, of weak references to IProximityPoints. A range query is two binary searches;
// the caller checks exact distances on the few points that it gets. Sorting is lazy: points that were added
// or have moved are dirty, and take their places at the next query.
template <class T>
class ProximityPointMap : public Engine::Component {
 public:
  void AddPoint(T& point) {
    if (!Contains(point)) m_DirtyPoints.push_back(&point);
  }
  void RemovePoint(T& point) {
    std::erase(m_Points, &point);
    std::erase(m_DirtyPoints, &point);
  }
  using Registration = Engine::AddAndRemove<&ProximityPointMap::AddPoint, &ProximityPointMap::RemovePoint>;
  bool Contains(const T& point) const { return Has(m_DirtyPoints, point) || Has(m_Points, point); }

  // The point has moved. Without this call, queries may miss it and its neighbours.
  void UpdatePoint(T& point) {
    if (!Has(m_DirtyPoints, point) && std::erase(m_Points, &point)) m_DirtyPoints.push_back(&point);
  }
  // For a small map whose points do not tell when they move: call it before each query.
  void UpdateAllPoints() {
    m_DirtyPoints.insert(m_DirtyPoints.begin(), m_Points.begin(), m_Points.end());
    m_Points.clear();
  }

  // The points whose x lies between those of two scene points, from left to right, whatever their y. One that
  // is exactly on a bound may be left out. The view holds until the map is changed or asked again.
  std::span<const Engine::Ref<T>> GetPoints(Engine::Vector2 min, Engine::Vector2 max) {
    std::erase(m_Points, nullptr);
    for (const Engine::Ref<T>& point : m_DirtyPoints)
      if (point) m_Points.insert(m_Points.begin() + GetInsertionIndex(point->GetPosition()), point);
    m_DirtyPoints.clear();
    ptrdiff_t first = GetInsertionIndex(min), end = GetInsertionIndex(max);
    return {m_Points.begin() + first, m_Points.begin() + std::max(first, end)};
  }

 protected:
  // From the scene to the space in which points are sorted.
  virtual Engine::Vector2 GetMapPosition(Engine::Vector2 position) const { return position; }

 private:
  static bool Has(const std::vector<Engine::Ref<T>>& points, const T& point) {
    return std::find(points.begin(), points.end(), &point) != points.end();
  }

  ptrdiff_t GetInsertionIndex(Engine::Vector2 position) const {
    float x = GetMapPosition(position).X;
    ptrdiff_t low = 0, high = std::ssize(m_Points) - 1;
    while (low <= high) {
      ptrdiff_t middle = low + (high - low) / 2;
      float probe = GetMapPosition(m_Points.begin()[middle]->GetPosition()).X;
      if (probe == x) return middle;
      if (probe < x)
        low = middle + 1;
      else
        high = middle - 1;
    }
    return low;
  }

  // A point is in one of the two.
  std::vector<Engine::Ref<T>> m_Points, m_DirtyPoints;
};

}  // namespace KippoPlayset::Proximity
