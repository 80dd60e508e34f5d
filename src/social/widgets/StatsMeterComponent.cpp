/*
 * Moves a handle between two indicators while a number counts from the last place to the player's
 * own. Show stores the three places and SetData draws from them, so SetData can be called again
 * alone. Smaller numbers are better: the top place is the lowest number.
 */
#include "social/widgets/StatsMeterComponent.h"

#include <cmath>

#include "engine/core/Culture.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "services/texts/Localisation.h"
#include "social/widgets/StatMotion.h"

namespace vexmo::social {

void StatsMeterComponent::Show(int currentPos, int bottomPos, int topPos) {
  _currentPos = currentPos;
  _bottomPos = bottomPos;
  _topPos = topPos;
  SetData(true);
}

void StatsMeterComponent::SetData(bool animate) {
  animate = animate && Object().IsActiveInHierarchy();
  // A climb still running would go on moving the handle and the number.
  _climb.Stop();
  ShowCurrent(animate ? _bottomPos : _currentPos);
  _bottomPosText->Content = Culture::Grouped(_bottomPos);
  _topPosText->Content = Culture::Grouped(_topPos);
  _spoken->SpokenText = FillIn(services::Localisation::Text("profile_place_spoken"),
                               {Culture::Grouped(_currentPos), Culture::Grouped(_bottomPos)});
  _handle->SetActive(_bottomPos >= _currentPos && _currentPos >= _topPos);
  if (!_handle->IsActive()) return;

  // With bottom 100, top 1 and current 34 this is 1 - 33/99, about 0.67 of the way. Equal ends
  // would divide by zero, and count as the top.
  const float target = _bottomPos == _topPos ? 1 : 1 - float(_currentPos - _topPos) / float(_bottomPos - _topPos);
  PlaceHandle(animate ? 0 : target);
  if (!animate) return;
  const auto climb = [this](float fraction) {
    PlaceHandle(fraction);
    ShowCurrent(std::max<int64_t>(_topPos, ToInt64(std::ceil(float(_bottomPos) * (1 - fraction)))));
  };
  _climb = StatMotion::Eased(Tween::Value(this, 0, target, StatMotion::Duration, climb));
  // The count is rounded up from a fraction, so the exact place is written at the end.
  _climb.OnComplete({this, [this] { ShowCurrent(_currentPos); }});
}

void StatsMeterComponent::PlaceHandle(float fraction) {
  const Vector3 from = _bottomIndicator->Transform.LocalPosition(), to = _topIndicator->Transform.LocalPosition();
  _handle->Transform.SetLocalPosition({std::lerp(from.x, to.x, fraction), std::lerp(from.y, to.y, fraction), 0});
}

void StatsMeterComponent::ShowCurrent(int64_t position) { _currentPosText->Content = Culture::Grouped(position); }

const Register<StatsMeterComponent> registered;

}  // namespace vexmo::social
