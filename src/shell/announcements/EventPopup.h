/*
 * Declares the page of an announcement and the model that it is filled from. The model carries the
 * announcement together with the texts of one language, chosen beforehand, so the page never deals
 * with locales.
 */
#pragma once

#include "shell/announcements/EventPopupConfig.h"
#include "ui/views/UIViewController.h"
#include "ui/widgets/buttons/VXButton.h"

namespace vexmo {
class Image;
}

namespace vexmo::shell {

class EventTimeLeft;

// Owns both parts, so it outlives the configuration that they were copied from.
struct EventPopupModel : ui::IViewModel {
  EventPopupModel(EventPopupData data, EventPopupMessages message)
      : PopupData(std::move(data)), PopupMessage(std::move(message)) {}

  EventPopupData PopupData;
  EventPopupMessages PopupMessage;
};

// An announcement: a large picture, a few words, and a button that leads to what is announced.
class EventPopup : public ui::UIViewController {
 public:
  void SetModel(const ui::ViewModelRef& viewModel) override;

  static constexpr auto Fields() {
    using P = EventPopup;
    return ExtendFields<UIViewController>(
        Field("loading", &P::_loading), Field("body", &P::_body), Field("background", &P::_background),
        Field("logo", &P::_logo), Field("defaultLogo", &P::_defaultLogo), Field("title", &P::_title),
        Field("message", &P::_message), Field("messageHeightWithTimer", &P::_messageHeightWithTimer),
        Field("timeLeft", &P::_timeLeft), Field("playButton", &P::_playButton));
  }

 private:
  void SetTexts();
  void SetLogo();
  void SetBackground();
  void OnPlay();
  void SaySomethingWentWrong();

  Ref<GameObject> _loading, _body, _defaultLogo;
  Ref<Image> _background, _logo;
  Ref<Text> _title, _message;
  // Applied only when the announcement has a CountdownEndDate.
  float _messageHeightWithTimer = 0;
  Ref<EventTimeLeft> _timeLeft;
  Ref<ui::VXButton> _playButton;

  // Null until SetModel gets a model of this type; without one SetModel fills in nothing and adds
  // no click handler.
  std::shared_ptr<EventPopupModel> _model;
};

}  // namespace vexmo::shell
