/*
 * Fills the explanatory popup from the config and passes a click on its button on as OnApproved.
 */
#include "privacy/permission/TrackingPopupContainer.h"

namespace vexmo::privacy {

void TrackingPopupContainer::Awake() {
  _acknowledgeButton->OnClick().Add({this, [this] { OnApproved(); }});
}

void TrackingPopupContainer::UpdateUi(const IdfaOptInConfig& config, Language language) {
  constexpr Language fallback = Language::EN_US;
  _logo->SetColor(config.logo.GetColor());
  _title->SetText(config.title.GetText(language, fallback, "tracking_title"));
  _title->SetTextColor(config.title.GetColor());

  const MultipleParagraphsConfig& description = config.description;
  // The first paragraph has a built-in text to fall back on, so it is there even with an empty
  // config. The second is added only if the config has one, and further ones aren't shown: three
  // configured paragraphs give two.
  std::string text = description.GetParagraphText(0, language, fallback, "tracking_description_a") + "\n\n";
  if (description.HasParagraph(1))
    text += description.GetParagraphText(1, language, fallback, "tracking_description_b");
  _description->SetText(text);
  _description->SetTextColor(description.GetColor());

  _acknowledgeButton->SetText(config.buttonOk.GetText(language, fallback, "ok"));
  _acknowledgeButton->SetTextColor(config.buttonOk.GetColor());
  _acknowledgeButton->SetBackgroundColor(config.buttonOk.GetBackgroundColor());
}

const Register<TrackingPopupContainer> registered;

}  // namespace vexmo::privacy
