/*
 * Converts the screen's safe area into anchors for the root rectangle, once, on start.
 */
#include "ui/SafeAreaCanvasResizer.h"

#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/ui/Canvas.h"

using namespace Engine;

namespace KippoUI {

void SafeAreaCanvasResizer::Declare(ClassBuilder& c) { c.Field("Root", &SafeAreaCanvasResizer::m_Root); }

void SafeAreaCanvasResizer::OnStart() {
  if (!m_Root) return;
  const Canvas* canvas = Canvas::Find(GetSceneObject());
  if (!canvas) return Log::Error(this, "Failed to find Canvas that was attached or attached to the parent.");
  Rect safe = Screen::GetSafeArea();
  Vector2 pixels = canvas->GetPixelSize();
  // Anchors are fractions of the parent's size, hence the division: a safe area from 120 to 2280
  // on a canvas 2400 pixels high gives 0.05 to 0.95.
  m_Root->SetAnchors({safe.X / pixels.X, safe.Y / pixels.Y},
                     {safe.Right() / pixels.X, safe.Top() / pixels.Y});
}

}  // namespace KippoUI

ENGINE_CLASS(KippoUI::SafeAreaCanvasResizer)
