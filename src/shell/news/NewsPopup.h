/*
 * Declares a popup that pages through a message, and the model that brings the message in. The
 * model owns its message by value and the popup keeps a copy, so the view doesn't lean on the
 * model after SetModel. The page on show is held as an index, from which SetData derives the
 * texts, picture, countdown and button.
 */
#pragma once

#include "shell/news/NewsPopupConfig.h"
#include "ui/pages/SwipeManager.h"
#include "ui/texts/CountdownTimerText.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/CustomTintedButton.h"
#include "ui/widgets/toggles/CarouselIndicatorBar.h"

namespace vexmo::shell {

struct NewsPopupData : ui::IViewModel {
  explicit NewsPopupData(NewsMessage message) : Message(std::move(message)) {}

  NewsMessage Message;
};

// A message of the server's, on one page or several.
class NewsPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;
  void Awake() override;

  static constexpr auto Fields() {
    using N = NewsPopup;
    // The strings needn't match the members, as "message" for _messageText and "swipes" for
    // _swipeManager show, so a member can be renamed without touching its string.
    return ExtendFields<UIViewController>(
        Field("image", &N::_image), Field("defaultImage", &N::_defaultImage), Field("videoArea", &N::_videoArea),
        Field("title", &N::_title), Field("message", &N::_messageText), Field("caption", &N::_caption),
        Field("countdown", &N::_countdown), Field("indicator", &N::_indicator), Field("button", &N::_button),
        Field("buttonTint", &N::_buttonTint), Field("nextColor", &N::_nextColor), Field("lastColor", &N::_lastColor),
        Field("swipes", &N::_swipeManager));
  }

 private:
  // Adding to the index, not subtracting from the unsigned size, keeps an empty message from
  // wrapping round: 0 + 1 >= 0 is true.
  bool IsLastPage() const { return _pageIndex + 1 >= _message.Pages.size(); }
  void SetData();
  void SetPicture(const NewsMessagePage& page);
  void SetCountdownVisibility(const std::string& countdownDate);
  void SetButtonState(const std::optional<std::string>& buttonText);
  void OnButtonClick();
  void OnSwipeLeft();
  void OnSwipeRight();

  Ref<Image> _image;
  SpriteRef _defaultImage;
  Ref<GameObject> _videoArea;
  Ref<Text> _title, _messageText, _caption;
  Ref<ui::CountdownTimerText> _countdown;
  Ref<ui::CarouselIndicatorBar> _indicator;
  Ref<ui::VXButton> _button;
  Ref<ui::CustomTintedButton> _buttonTint;
  Ref<ui::TwoColorTintedColor> _nextColor, _lastColor;
  Ref<ui::SwipeManager> _swipeManager;

  NewsMessage _message;
  // Stays below the page count once a message is set, since both swipes stop at the ends.
  size_t _pageIndex = 0;
  float _messageHeight = 0;  // without a countdown
  // Null while the page shows its still image.
  Ref<GameObject> _video;
};

}  // namespace vexmo::shell
