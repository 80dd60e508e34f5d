/*
 * Declares the popup that TrackingWrapper shows first; it doesn't ask the phone itself but reports
 * through OnApproved.
 */
#pragma once

#include "privacy/consent/IdfaOptInConfig.h"
#include "privacy/elements/ButtonElement.h"
#include "privacy/elements/LogoElement.h"

namespace vexmo::privacy {

// Explains the phone's question about tracking before it is asked.
class TrackingPopupContainer : public Component {
 public:
  // Raised on each click, so a listener must cope with repeats, as TrackingWrapper does with
  // _isAsking.
  Event<> OnApproved;

  void UpdateUi(const IdfaOptInConfig& config, Language language);

  void Awake() override;

  static constexpr auto Fields() {
    using P = TrackingPopupContainer;
    return FieldTable(Field("logo", &P::_logo), Field("title", &P::_title), Field("description", &P::_description),
                      Field("acknowledge", &P::_acknowledgeButton));
  }

 private:
  Ref<LogoElement> _logo;
  Ref<TitleElement> _title;
  Ref<TextElement> _description;
  Ref<ButtonElement> _acknowledgeButton;
};

}  // namespace vexmo::privacy
