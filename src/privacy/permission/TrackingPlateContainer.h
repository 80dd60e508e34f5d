/*
 * Declares the plate that TrackingWrapper shows while the phone's question is open, with the
 * measures for its free space.
 */
#pragma once

#include "engine/canvas/CanvasScaler.h"
#include "privacy/consent/IdfaOptInConfig.h"
#include "privacy/elements/LogoElement.h"
#include "privacy/elements/TextElement.h"

namespace vexmo::privacy {

// Stands round the phone's own question about tracking.
class TrackingPlateContainer : public Component {
 public:
  static constexpr float NativeAlertApproxSizeInInches = 2;
  // The scale is worked out against this size; the canvas scaler supplies just its width or height
  // match.
  static constexpr float ReferenceScreenWidth = 1080;
  static constexpr float ReferenceScreenHeight = 1920;

  void UpdateUi(const IdfaOptInConfig& config, Language language);

  void OnEnable() override;

  static constexpr auto Fields() {
    using P = TrackingPlateContainer;
    // The scaler may be left out, and OnEnable then uses a match of 0. The other fields aren't
    // optional, and the code uses them without a null check.
    return FieldTable(Optional("scaler", &P::_canvasScaler), Field("alertSpace", &P::_nativeAlertSpace),
                      Field("logo", &P::_logo), Field("title", &P::_title), Field("description", &P::_description),
                      Field("arrow", &P::_arrow));
  }

 private:
  Ref<CanvasScaler> _canvasScaler;  // the centre's
  Ref<GameObject> _nativeAlertSpace;
  Ref<LogoElement> _logo;
  Ref<TitleElement> _title;
  Ref<TextElement> _description;
  Ref<Image> _arrow;
};

}  // namespace vexmo::privacy
