#include "demo/trip/TripController.h"

#include <algorithm>

#include "demo/choir/Touches.h"
#include "navigation/FadeTransition.h"
#include "navigation/SceneNavigator.h"

using namespace Engine;
using KippoNavigation::FadeTransition;
using KippoNavigation::SceneNavigator;

namespace Demo {

void TripController::Declare(ClassBuilder& c) {
  c.Field("Next", &TripController::m_Next);
  c.Field("Indicator", &TripController::m_Indicator);
}

void TripController::OnFrame() {
  SceneNavigator* navigator = SceneNavigator::GetInstance();
  if (!std::ranges::any_of(GetTouches(), &SceneTouch::IsNew) || !navigator->CanNavigateToScene(m_Next))
    return;
  navigator->NavigateToScene(m_Next, FadeTransition::Create(), FadeTransition::Create(),
                             m_Indicator ? &Clone(*m_Indicator) : nullptr, true, true);
}

}  // namespace Demo

ENGINE_CLASS(Demo::TripController)
