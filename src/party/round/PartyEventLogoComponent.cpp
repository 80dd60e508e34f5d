/*
 * Shows a party's category badge and name, either at once or with two fades, the name's starting
 * later. ShowAnimated answers a number of seconds that the caller has to wait for itself.
 */
#include "party/round/PartyEventLogoComponent.h"

#include "party/model/PartyEventData.h"
#include "party/round/ShowCategoryBadge.h"

namespace vexmo::party {

void PartyEventLogoComponent::Show(const PartyEventData& event) {
  ShowCategoryBadge(*_categoryImage, event.GetCategoryMap());
  _eventNameText->Content = event.GetEventName();
  _canvasGroupLogo->Alpha = _nameCanvasGroup->Alpha = 1;
}

float PartyEventLogoComponent::ShowAnimated(const PartyEventData& event) {
  return ShowAnimated(event.GetCategoryMap(), event.GetEventName());
}

float PartyEventLogoComponent::ShowAnimated(const questions::CategorySpriteMap* category, const std::string& name) {
  Object().SetActive(true);
  ShowCategoryBadge(*_categoryImage, category);
  _eventNameText->Content = name;
  Tween::Alpha(*_canvasGroupLogo, 1, _logoAnimDuration).From(0).Ease(Ease::InOutCubic);
  Tween::Alpha(*_nameCanvasGroup, 1, _nameAnimDuration).From(0).Delay(_nameDelay).Ease(Ease::InOutCubic);
  // With the default values this is 0.5 + 0.25 + 0.4 = 1.15 seconds; both fades are over by 0.65.
  return std::max(_logoAnimDuration, _nameAnimDuration) + _nameDelay + _displayDuration;
}

void PartyEventLogoComponent::AnimateToTopPosition(Action<> completed) {
  _morphableTransform->MorphTo(ui::MorphableTransform::Target::Alternative, std::move(completed));
}

void PartyEventLogoComponent::HideAndReset() {
  // A name still fading in would otherwise work against the fade to 0.
  Tween::StopAllOf(*_nameCanvasGroup);
  Tween::Alpha(*_canvasGroupLogo, 0, 0.25);
  // The transform jumps back only after the fade, when the name can't be seen.
  Tween::Alpha(*_nameCanvasGroup, 0, 0.25)
      .OnComplete({_morphableTransform.Get(), &ui::MorphableTransform::ResetToOriginalTransform});
}

const Register<PartyEventLogoComponent> registered;

}  // namespace vexmo::party
