/*
 * Samples a cubic curve in this object's space and turns the samples into a strip of triangles on
 * a MeshRenderer. RebuildMesh fixes the sample count and the indices, then calls UpdateMesh for
 * the vertices and colours. Later ManualUpdate calls reuse those indices and rewrite only what
 * moves, so RebuildMesh must come first and again after a change of sample count. Subclasses
 * reshape the tube by overriding how vertices and triangles are added; the two must agree on the
 * vertex order.
 */
#include "playset/characters/bezier/BezierRenderer.h"

#include "engine/core/Fields.h"
#include "utils/math/MathUtil.h"

using namespace Engine;

using KippoPlayset::Bezier::BezierRenderer;
using KippoUtils::MathUtil;

template <>
struct Engine::EnumNames<BezierRenderer::UpdateMode> {
  using enum BezierRenderer::UpdateMode;
  static constexpr std::pair<std::string_view, BezierRenderer::UpdateMode> Values[] = {
      {"Manual", Manual}, {"Once", Once}, {"Continuous", Continuous}};
};
template <>
struct Engine::EnumNames<BezierRenderer::ThicknessMode> {
  using Mode = BezierRenderer::ThicknessMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {
      {"Constant", Mode::Constant}, {"Linear", Mode::Linear}, {"Curve", Mode::Curve}};
};
template <>
struct Engine::EnumNames<BezierRenderer::ColourMode> {
  using Mode = BezierRenderer::ColourMode;
  static constexpr std::pair<std::string_view, Mode> Values[] = {
      {"None", Mode::None}, {"Constant", Mode::Constant}, {"Gradient", Mode::Gradient}};
};

namespace KippoPlayset::Bezier {

void BezierRenderer::Declare(ClassBuilder& c) {
  c.Field("UpdateMode", &BezierRenderer::m_UpdateMode);
  c.Field("SampleCount", &BezierRenderer::m_SampleCount);
  c.Field("StartPoint", &BezierRenderer::m_StartPoint);
  c.Field("StartControl", &BezierRenderer::m_StartControl);
  c.Field("EndControl", &BezierRenderer::m_EndControl);
  c.Field("EndPoint", &BezierRenderer::m_EndPoint);
  c.Field("ThicknessMode", &BezierRenderer::m_ThicknessMode);
  c.Field("ConstantThickness", &BezierRenderer::m_ConstantThickness);
  c.Field("LinearThickness", &BezierRenderer::m_LinearThickness);
  c.Field("ThicknessCurve", &BezierRenderer::m_ThicknessCurve);
  c.Field("SharedMaterial", &BezierRenderer::m_SharedMaterial);
  c.Field("ColourMode", &BezierRenderer::m_ColourMode);
  c.Field("ConstantColour", &BezierRenderer::m_ConstantColour);
  c.Field("ColourGradient", &BezierRenderer::m_ColourGradient);
  c.Field("ColourIsDynamic", &BezierRenderer::m_ColourIsDynamic);
  c.Field("MeshRenderer", &BezierRenderer::m_MeshRenderer);
}

void BezierRenderer::OnStart() {
  if (m_UpdateMode != UpdateMode::Manual) RebuildMesh();
  // Disabling stops the frame updates. ManualUpdate does not check for it, so a driver can still
  // move a tube that was built once.
  if (m_UpdateMode != UpdateMode::Continuous) SetEnabled(false);
}

std::array<Vector3, 4> BezierRenderer::GetControlPoints() const {
  // Four zero points make PointAt and TangentAt give zero as well.
  if (!HasControlPoints()) return {};
  Matrix4 toLocal = GetTransform().GetInverseMatrix();
  return {toLocal.Point(m_StartPoint->GetPosition()), toLocal.Point(m_StartControl->GetPosition()),
          toLocal.Point(m_EndControl->GetPosition()), toLocal.Point(m_EndPoint->GetPosition())};
}

Vector3 BezierRenderer::PointAt(float t) const {
  auto [p0, p1, p2, p3] = GetControlPoints();
  return MathUtil::Bezier(p0, p1, p2, p3, t);
}

Vector3 BezierRenderer::TangentAt(float t) const {
  auto [p0, p1, p2, p3] = GetControlPoints();
  return MathUtil::BezierTangent(p0, p1, p2, p3, t);
}

std::vector<Vector3> BezierRenderer::GetPointsEnumerator(int count, Vector2 range) const {
  // The range may be given backwards: (0.8, 0.2) yields the same points, in the same order, as
  // (0.2, 0.8).
  const float begin = Clamp01(std::min(range.X, range.Y)), end = Clamp01(std::max(range.X, range.Y));
  std::vector<Vector3> points;
  // Three points over the whole curve lie at 0, 0.5 and 1. A single point lies at the beginning,
  // as the divisor is kept at 1 or more, and a count of 0 or less gives an empty list.
  for (int i = 0; i < count; ++i)
    points.push_back(PointAt(Lerp(begin, end, float(i) / float(std::max(count - 1, 1)))));
  return points;
}

void BezierRenderer::RebuildMesh() {
  // Later updates go by this copy, so changing the sample count cannot part the vertices from the
  // indices before the next rebuild.
  m_BuiltSampleCount = IsCurveInputValid() ? size_t(m_SampleCount) : 0;
  if (m_BuiltSampleCount == 0) {
    // Takes away a tube drawn earlier, while the zero count keeps ManualUpdate from touching it.
    if (m_MeshRenderer) m_MeshRenderer->SetMesh(nullptr);
    return;
  }
  if (!m_MeshRenderer) {
    SceneObject& tube = SceneObject::Create("Mesh", &GetSceneObject());
    tube.SetLayer(GetSceneObject().GetLayer());
    m_MeshRenderer = &tube.AddComponent<MeshRenderer>();
  }
  if (m_SharedMaterial) m_MeshRenderer->SetMaterial(m_SharedMaterial);
  m_MeshRenderer->GetOwnMesh().SetName("Dynamic Curve Mesh");
  // Indices depend on the counts and not on positions, so they are made here and reused by each
  // update.
  m_MeshIndices.clear();
  AddTriangles(m_MeshIndices);
  UpdateMesh(true);
}

void BezierRenderer::ManualUpdate() {
  // If a control point goes missing after the build, the tube keeps its last shape.
  if (m_BuiltSampleCount > 0 && m_MeshRenderer && HasControlPoints()) UpdateMesh(m_ColourIsDynamic);
}

void BezierRenderer::UpdateMesh(bool withColours) {
  auto [p0, p1, p2, p3] = GetControlPoints();
  m_CurvePoints.resize(m_BuiltSampleCount);
  m_CurveTangents.resize(m_BuiltSampleCount);
  for (size_t i = 0; i < m_BuiltSampleCount; ++i) {
    m_CurvePoints[i] = MathUtil::Bezier(p0, p1, p2, p3, GetProgress(i));
    m_CurveTangents[i] = MathUtil::BezierTangent(p0, p1, p2, p3, GetProgress(i));
  }
  // Clearing keeps the capacity, so refilling with the same number of vertices needs no new
  // memory.
  m_MeshVertices.clear();
  AddVertices(m_MeshVertices);
  // When skipped, the colours of the last build are assigned again below; they still fit, as the
  // vertex count is the same.
  if (withColours) {
    m_MeshColours.resize(m_ColourMode == ColourMode::None ? 0 : m_MeshVertices.size());
    for (size_t i = 0; i < m_MeshColours.size(); ++i)
      m_MeshColours[i] = m_ColourMode == ColourMode::Gradient
                             ? m_ColourGradient.Evaluate(GetColourProgress(i))
                             : m_ConstantColour;
  }
  m_MeshRenderer->GetOwnMesh().Assign(m_MeshVertices, m_MeshColours, {}, m_MeshIndices);
}

float BezierRenderer::GetHalfWidth(size_t sample) const {
  if (m_ThicknessMode == ThicknessMode::Constant) return m_ConstantThickness / 2;
  if (m_ThicknessMode == ThicknessMode::Curve) return m_ThicknessCurve.Evaluate(GetProgress(sample));
  return Lerp(m_LinearThickness.X, m_LinearThickness.Y, GetProgress(sample)) / 2;
}

Vector3 BezierRenderer::GetNormal(Vector3 direction) {
  // Direction (1, 0) gives (0, -1).
  return Vector3::Cross({0, 0, -1}, direction.Normalized());
}

void BezierRenderer::AddQuad(std::vector<uint32_t>& indices, uint32_t first) {
  // Corners 0 and 1 are the two sides of one sample, 2 and 3 those of the next. Both triangles
  // wind the same way and share the edge from 1 to 2.
  for (uint32_t corner : {0, 1, 2, 2, 1, 3}) indices.push_back(first + corner);
}

void BezierRenderer::AddVertices(std::vector<Vector3>& vertices) const {
  for (size_t i = 0; i < m_BuiltSampleCount; ++i) {
    // Each sample adds its two sides in this order, which both the quads and the halved vertex
    // number in GetColourProgress count on.
    Vector3 side = GetNormal(m_CurveTangents[i]) * GetHalfWidth(i);
    vertices.push_back(m_CurvePoints[i] + side);
    vertices.push_back(m_CurvePoints[i] - side);
  }
}

void BezierRenderer::AddTriangles(std::vector<uint32_t>& indices) const {
  // 24 samples make 48 vertices and 23 quads. Adding 1 on the left avoids an underflow at zero
  // samples.
  for (uint32_t i = 0; i + 1 < m_BuiltSampleCount; ++i) AddQuad(indices, 2 * i);
}

}  // namespace KippoPlayset::Bezier

ENGINE_CLASS(KippoPlayset::Bezier::BezierRenderer)
