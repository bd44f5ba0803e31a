/*
 * Collects samples in series and draws them as lines or bars in a window. Points come in through
 * AddPoint, from callers or once a frame from the callbacks that OnLateFrame asks, and drawing
 * only reads them. In each GUI pass GetLayout settles the spacing, the number of samples that fit
 * and the vertical range, and DrawPlot turns these into pixels. The graphs share the height at
 * which the next window starts and the note of which one was last held.
 */
#include "devui/stats/Graph.h"

#include <utility>

#include "engine/frame/Clock.h"
#include "engine/gui/Gui.h"

using namespace Engine;

namespace KippoDebug {
namespace {

constexpr float GraphHeight = 100, PlotInset = 8, PlotTopInset = 18;
constexpr int NarrowestBar = 6;
constexpr GuiStyle GraphWindowStyle{.Alignment = TextAlignment::Center,
                                    .Background{0.5f, 0.5f, 0.5f, 0.25f},
                                    .ActiveBackground{0.5f, 0.5f, 0.5f, 0.5f}};

}  // namespace

void Graph::Init(std::string title, std::string xAxisName, std::string yAxisName, int maxSamples) {
  if (std::exchange(m_IsInitialized, true)) return;
  m_Format.Title = std::move(title);
  m_Format.XAxis.Name = std::move(xAxisName);
  m_Format.YAxis.Name = std::move(yAxisName);
  m_MaxSamples = maxSamples;
}

void Graph::OnStart() { Init(GetName(), "X", GetName(), DefaultMaxSamples); }
void Graph::OnEnable() { Gui::OnDraw().Add<&Graph::OnGui>(*this); }
void Graph::OnDisable() { Gui::OnDraw().Remove<&Graph::OnGui>(*this); }

// A colour from the caller uses up none of the automatic ones, and removing a series gives none
// back.
int Graph::AddSeries(std::string name, std::function<float()> sampleCallback, GraphStyle style,
                     std::optional<Color32> color) {
  m_SeriesList.push_back(
      {{std::move(name), color ? *color : m_Format.NextAutoColor(), style}, std::move(sampleCallback)});
  return GetSeriesCount() - 1;
}

Graph::Series* Graph::FindSeries(int index) {
  return index >= 0 && index < GetSeriesCount() ? &m_SeriesList[static_cast<size_t>(index)] : nullptr;
}

// Later series move down by one index, so indices kept from AddSeries must follow. Pointers from
// FindSeries may dangle after this or after AddSeries, since the vector moves its elements.
void Graph::RemoveSeries(int index) {
  if (FindSeries(index)) m_SeriesList.erase(m_SeriesList.begin() + index);
}

void Graph::AddPoint(int seriesIndex, Vector2 point) {
  Series* series = FindSeries(seriesIndex);
  if (!series) return;
  while (m_MaxSamples > 0 && std::ssize(series->Data) > m_MaxSamples) series->Data.pop_front();
  series->Data.push_back(point);
}

// The time goes into X, which DrawPlot does not read: it spaces samples by their order.
void Graph::AddPoint(int seriesIndex, float y) { AddPoint(seriesIndex, Vector2(Time::GetTime(), y)); }

void Graph::OnLateFrame() {
  for (int i = 0; i < GetSeriesCount(); ++i)
    if (const auto& sample = FindSeries(i)->AutoSampleCallback) AddPoint(i, sample());
}

Graph::Layout Graph::GetLayout(float plotWidth) const {
  const int width = std::max(static_cast<int>(plotWidth), 0);
  const auto isBar = [](const Series& series) { return series.Format.Style == GraphStyle::Bar; };
  // One more, for the gap between two samples.
  const int slots = static_cast<int>(std::ranges::count_if(m_SeriesList, isBar)) + 1;
  // With 1200 pixels and 500 samples the division gives 2, but two bar series need 3 slots of 6
  // pixels: the spacing becomes 18, a bar is 6 wide and 66 samples fit. This minimum also keeps
  // the divisor below above zero.
  const int spacing = std::max(m_MaxSamples > 0 ? width / m_MaxSamples : 0, slots * NarrowestBar);
  Layout layout{spacing, spacing / slots, static_cast<size_t>(width / spacing), {}};
  auto include = [&](float y) {
    layout.Range = {std::min(layout.Range.Min, y), std::max(layout.Range.Max, y)};
  };
  if (const auto& manual = m_Format.ManualYAxisRange) {
    layout.Range = *manual;
    // A manual range of 5 to 10 becomes 0 to 10, so that the zero line stays inside the plot.
    include(0);
    return layout;
  }
  // The range starts as 0 to 0, so samples from 3 to 7 give 0 to 7. Samples too old to be visible
  // do not count.
  for (const Series& series : m_SeriesList)
    for (size_t i = series.Data.size() - std::min(series.Data.size(), layout.VisibleSamples);
         i < series.Data.size(); ++i)
      include(series.Data[i].Y);
  return layout;
}

void Graph::OnGui() {
  // A width of 0 means not placed yet. On a screen 720 high the eighth graph starts at 700 and the
  // ninth at 800 modulo 720, which is 80.
  if (m_GuiRect.Width == 0) {
    const Vector2 screen = Gui::GetScreenSize();
    m_GuiRect = {0, *s_NextWindowStartY, screen.X, GraphHeight};
    s_NextWindowStartY = std::fmod(*s_NextWindowStartY + GraphHeight, screen.Y);
  }
  Gui::Window window(this, m_GuiRect, m_Format.Title, GraphWindowStyle, s_Focused->Get() == this ? 0 : 1);
  if (window.IsHeld()) s_Focused = this;
  DrawPlot({m_GuiRect.X + PlotInset, m_GuiRect.Y + PlotTopInset, m_GuiRect.Width - 2 * PlotInset,
            m_GuiRect.Height - PlotTopInset - PlotInset});
}

void Graph::DrawPlot(Rect plot) const {
  const Layout layout = GetLayout(plot.Width);
  const auto spacing = static_cast<float>(layout.PixelsPerPoint),
             barWidth = static_cast<float>(layout.BarWidth);
  const float bottom = plot.Y + plot.Height;
  auto yOf = [&](float value) {
    return bottom - plot.Height * InverseLerp(layout.Range.Min, layout.Range.Max, value);
  };
  Gui::DrawLine({plot.X, yOf(0)}, {plot.Right(), yOf(0)}, m_Format.XAxis.LineColor);
  Gui::DrawLine({plot.X, bottom}, {plot.X, plot.Y}, m_Format.YAxis.LineColor);

  // Half a bar of the gap comes before the first bar series and half after the last. Lines take no
  // slot.
  float barOffset = barWidth / 2;
  for (const Series& series : m_SeriesList) {
    const auto& points = series.Data;
    const Color color = series.Format.PrimaryColor;
    const size_t shown = std::min(points.size(), layout.VisibleSamples), first = points.size() - shown;
    float x = std::trunc(plot.Right() - spacing * static_cast<float>(shown));
    if (series.Format.Style == GraphStyle::Bar) {
      for (size_t i = first; i < points.size(); ++i, x += spacing) {
        const float end = yOf(points[i].Y);
        // A bar below zero hangs from the zero line, so the upper edge and the height are worked
        // out for both directions.
        Gui::DrawRect({x + barOffset, std::min(end, yOf(0)), barWidth, std::abs(end - yOf(0))}, color);
      }
      barOffset += barWidth;
    } else {
      // A segment joins a sample to the one before it, so sample 0 cannot end one.
      for (size_t i = std::max<size_t>(first, 1); i < points.size(); ++i, x += spacing)
        Gui::DrawLine({x, yOf(points[i - 1].Y)}, {x + spacing, yOf(points[i].Y)}, color);
    }
  }
}

}  // namespace KippoDebug

ENGINE_CLASS(KippoDebug::Graph)
