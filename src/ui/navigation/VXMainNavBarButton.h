/*
 * Declares a navigation button with an animated look for each state. Init must come before the
 * first selection, because the selected look uses the text colour of the stored page data. Font,
 * colours and the blend time can be set through the field table.
 */
#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/navigation/NotificationBadgeController.h"
#include "ui/navigation/UINavBarButton.h"
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::ui {

// Grows, lifts and takes its page's colours when it is selected; a badge tells what is new on the others.
class VXMainNavBarButton : public UINavBarButton {
 public:
  void Init(const NavBarButtonData& data) override;
  void Dispose() override;
  void SetAsSelected() override;
  void SetAsDefault() override;
  void SetAsHighlighted() override;

  static constexpr auto Fields() {
    using B = VXMainNavBarButton;
    return ExtendFields<UINavBarButton>(
        Field("content", &B::_content), Field("background", &B::_bgCanvasGroup),
        Field("gradient", &B::_gradientBackground), Field("badge", &B::_badge),
        Field("textColour", &B::_textColorDefault), Field("activeColour", &B::_textColorActive),
        Field("font", &B::_fontDefault), Field("selectedFont", &B::_fontSelected),
        Field("selectTime", &B::_selectDuration));
  }

 private:
  // The end values of one blend. The order of the members matters, as looks can be written as
  // plain lists: icon, text, background, scale, height.
  struct Look {
    Colour icon, text;
    float background, scale, height;
  };
  void BlendTo(const Look& look);
  void MoveContent(float scale, float height, double seconds, const Ease& ease);
  void WriteIn(const std::string& font, float size);

  Ref<GameObject> _content;
  Ref<CanvasGroup> _bgCanvasGroup;
  Ref<GradientImageY> _gradientBackground;
  Ref<NotificationBadgeController> _badge;
  Colour _textColorDefault, _textColorActive;
  std::string _fontDefault = "Quicksand";
  // Equal to the default font, so the two states differ in font only when the data sets another.
  std::string _fontSelected = "Quicksand";
  float _selectDuration = 0.2f;
  // A copy, so it stays valid after the caller's data is gone.
  NavBarButtonData _dataModel;
};

}  // namespace vexmo::ui
