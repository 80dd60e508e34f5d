/*
 * Sizes the space kept free for the phone's question and fills the plate around it from the
 * config.
 */
#include "privacy/permission/TrackingPlateContainer.h"

#include "engine/screen/Screen.h"

namespace vexmo::privacy {

void TrackingPlateContainer::OnEnable() {
  const float scale = Screen::ScaleFactor(Screen::PixelSize(), {ReferenceScreenWidth, ReferenceScreenHeight},
                                          _canvasScaler ? _canvasScaler->MatchWidthOrHeight : 0);
  // Inches times dots per inch gives pixels, and the division turns them into canvas units. At 400
  // dpi and a scale of 2 the side is 2 * 400 / 2 = 400.
  const float side = NativeAlertApproxSizeInInches * Screen::Dpi() / scale;
  _nativeAlertSpace->Transform.SetSize({side, side});
}

void TrackingPlateContainer::UpdateUi(const IdfaOptInConfig& config, Language language) {
  const IdfaPlateConfig& plate = config.plateConfig;
  _logo->SetColor(config.logo.GetColor());
  // EN_US is the second choice of language; the key's built-in text comes after it.
  _title->SetText(plate.plateTitle.GetText(language, Language::EN_US, "tracking_plate_title"));
  _title->SetTextColor(plate.plateTitle.GetColor());
  _description->SetText(plate.plateDescription.GetText(language, Language::EN_US, "tracking_plate_description"));
  _description->SetTextColor(plate.plateDescription.GetColor());
  // The colour is set even when the arrow is switched off.
  _arrow->Object().SetActive(plate.plateArrow.enabled);
  _arrow->SetColour(plate.plateArrow.GetColor());
}

const Register<TrackingPlateContainer> registered;

}  // namespace vexmo::privacy
