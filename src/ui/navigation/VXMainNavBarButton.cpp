/*
 * Draws the states of a main bar button with tweens of colour, background, size and height. Init
 * stores the page's data, and the SetAs methods then pick a look and blend to it. Each part's
 * running tweens are stopped before new ones start, so quick changes of state don't work against
 * each other.
 */
#include "engine/canvas/CanvasGroup.h"
#include "ui/navigation/NotificationBadgeController.h"
#include "ui/navigation/UINavBarButton.h"
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::ui {

// Grows, lifts and takes its page's colours when it is selected; a badge tells what is new on the others.
class VXMainNavBarButton : public UINavBarButton {
 public:
  void Init(const NavBarButtonData& data) override {
    UINavBarButton::Init(data);
    Object().Name = data.text + "Tab";
    // Replaces the default icon that the base has just set; the states differ by tint and not by
    // picture. Whether the icon is visible still depends on iconDefault.
    if (_icon) _icon->SetSprite(data.iconActive);
    // Kept before the badge gets its raw pointer: this copy shares ownership of the handle and
    // keeps it alive for the badge.
    _dataModel = data;
    _gradientBackground->SetGradientColors(data.gradientColor1, data.gradientColor2);
    _badge->Init(data.unreadDataHandle.get());
  }

  void SetAsSelected() override {
    UINavBarButton::SetAsSelected();
    BlendTo({_textColorActive, _dataModel.textColor, 1, 1, 33});
    WriteIn(_fontSelected, 45);
    // The page is open, so its badge is hidden even if there is something unread.
    _badge->SetEnabled(false);
  }

  void SetAsDefault() override {
    UINavBarButton::SetAsDefault();
    BlendTo({_textColorDefault, _textColorDefault, 0, 0.94f, 0});
    WriteIn(_fontDefault, 40);
    _badge->SetEnabled(true);
  }

  void SetAsHighlighted() override {
    UINavBarButton::SetAsHighlighted();
    // Only shrinks and lowers the content, in 0.04 seconds; the colours, background and font stay
    // until the click decides.
    MoveContent(0.88f, 0, 0.04, {});
  }

  static constexpr auto Fields() {
    using B = VXMainNavBarButton;
    return ExtendFields<UINavBarButton>(Field("content", &B::_content), Field("background", &B::_bgCanvasGroup),
                                        Field("gradient", &B::_gradientBackground), Field("badge", &B::_badge),
                                        Field("textColour", &B::_textColorDefault),
                                        Field("activeColour", &B::_textColorActive), Field("font", &B::_fontDefault),
                                        Field("selectedFont", &B::_fontSelected),
                                        Field("selectTime", &B::_selectDuration));
  }

 private:
  struct Look {
    Colour icon, text;
    float background, scale, height;
  };

  void BlendTo(const Look& look) {
    if (_icon) {
      Tween::StopAllOf(*_icon);
      Tween::Colour(*_icon, look.icon, _selectDuration);
    }
    Tween::StopAllOf(*_text);
    Tween::Colour(*_text, look.text, _selectDuration);
    Tween::StopAllOf(*_bgCanvasGroup);
    // The background fades in half the time: 0.1 seconds with the default of 0.2.
    Tween::Alpha(*_bgCanvasGroup, look.background, _selectDuration / 2);
    MoveContent(look.scale, look.height, _selectDuration, Ease::OutBack);
  }

  void MoveContent(float scale, float height, double seconds, const Ease& ease) {
    Tween::StopAllOf(*_content);
    Tween::Scale(*_content, scale, seconds).Ease(ease);
    // Takes x as it is now and moves only the height, so the content keeps its place across the
    // button.
    Tween::LocalPosition(*_content, Vector2{_content->Transform.LocalPosition().x, height}, seconds).Ease(ease);
  }

  void WriteIn(const std::string& font, float size) {
    // Font and size can't be blended here; they change at once while the tweens run.
    _text->Font = font;
    _text->FontSize = size;
  }

  Ref<GameObject> _content;
  Ref<CanvasGroup> _bgCanvasGroup;
  Ref<GradientImageY> _gradientBackground;
  Ref<NotificationBadgeController> _badge;
  Colour _textColorDefault, _textColorActive;
  std::string _fontDefault = "Quicksand";
  std::string _fontSelected = "Quicksand";
  float _selectDuration = 0.2f;
  NavBarButtonData _dataModel;
};

const Register<VXMainNavBarButton> registered;

}  // namespace vexmo::ui
