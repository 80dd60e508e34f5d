#pragma once

#include "privacy/elements/ButtonElement.h"

namespace vexmo::privacy {

// Leads to where the game's makers talk with players.
class SocialBarElement : public BaseElement {
 public:
  void OnStart() override;
  void ApplyTheme() override { SetBackgroundColor(Theme().GenericElementBackgroundColor); }

  static constexpr auto Fields() {
    using S = SocialBarElement;
    return ExtendFields<BaseElement>(Field("twitter", &S::_twitterButton), Field("facebook", &S::_facebookButton),
                                     Field("website", &S::_websiteButton));
  }

 private:
  Ref<GenericButton> _twitterButton;
  Ref<GenericButton> _facebookButton;
  Ref<GenericButton> _websiteButton;
};

}  // namespace vexmo::privacy
