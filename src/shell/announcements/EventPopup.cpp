/*
 * Fills an announcement's page from its model and carries out its button. SetModel sets the texts,
 * the logo, the countdown and the background, and has the showing recorded through WhenInFront.
 * The button opens an event or the solo mode, after which the page closes or an error message
 * appears, or else it passes ViewName on as the tag of a page.
 */
#include "shell/announcements/EventPopup.h"

#include "events/framework/GameEventService.h"
#include "events/model/VexmoEventMethods.h"
#include "shell/announcements/EventPopupService.h"
#include "shell/announcements/EventTimeLeft.h"
#include "solo/single/SingleModeService.h"
#include "ui/popups/SomethingWentWrongPopup.h"
#include "ui/system/UISystem.h"
#include "ui/widgets/RemotePicture.h"

namespace vexmo::shell {

namespace {

using ui::UISystem;

// Null for a picture that the app doesn't contain, which is how SetLogo knows to turn to the
// default logo.
SpriteRef BuiltInPicture(const std::string& name) {
  const std::string path = "EventPopupImages/" + name;
  return Sprite::Exists(path) ? Sprite::Named(path) : nullptr;
}

// The configuration holds the id as text, so the numbers are compared as texts. False when no
// active event has this id, and OnPlay then shows the error message.
bool OpenEvent(const std::string& happeningId) {
  for (const auto& event : events::VexmoEventMethods::Instance().GetEvents()) {
    if (event->GetEventState() != ui::EventState::Active ||
        std::to_string(event->Happening().HappeningId) != happeningId)
      continue;
    events::GameEventService::Instance().JoinAndOpenEvent(event, events::EventEntryPoint::EventPopup);
    return true;
  }
  return false;
}

}  // namespace

void EventPopup::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<EventPopupModel>(viewModel);
  if (!_model) return;
  const EventPopupData& data = _model->PopupData;
  SetTexts();
  SetLogo();
  _playButton->OnClick.Add({this, &EventPopup::OnPlay});
  _timeLeft->Init(data.CountdownEndDate, EventPopupService::Now(data.UseLocalTime), data.TimerBackgroundColor,
                  _model->PopupMessage.TimerHeaderText);
  if (data.FullscreenPopup) _body->Transform.StretchOverParent();
  SetBackground();
  // The id and the flag are captured as copies, so the callback doesn't depend on the model.
  WhenInFront(
      [id = data.ID, isLocal = data.UseLocalTime] { EventPopupService::Instance().RegisterPopupAsSeen(id, isLocal); });
}

void EventPopup::SetTexts() {
  _title->Content = _model->PopupMessage.Title;
  // A colour that can't be parsed makes the underlay transparent.
  if (_title->Underlay)
    _title->Underlay->colour = ParseColour(_model->PopupData.TitleShadowColor).value_or(Colour{0, 0, 0, 0});
  _message->Content = _model->PopupMessage.Message;
  if (!_model->PopupData.CountdownEndDate.empty()) _message->Transform().SetHeight(_messageHeightWithTimer);
  _playButton->Text->Content = _model->PopupMessage.ButtonText;
}

void EventPopup::SetLogo() {
  const EventPopupData& data = _model->PopupData;
  _logo->SetSprite(BuiltInPicture(data.Logo));
  _logo->Object().SetActive(!data.HideLogo && _logo->Sprite());
  _defaultLogo->SetActive(!data.HideLogo && !_logo->Sprite());
}

void EventPopup::SetBackground() {
  const EventPopupData& data = _model->PopupData;
  // A built-in picture wins over the address and needs no waiting, so the body is never hidden for
  // it.
  if (!data.BackgroundImage.empty()) return _background->SetSprite(BuiltInPicture(data.BackgroundImage));
  _body->SetActive(false);
  _loading->SetActive(true);
  // Without its picture the announcement still has its words and its buttons.
  const Action<bool> onDone{this, [this](bool) {
                              // This runs after a failed load too, since otherwise the body would
                              // stay hidden behind the loading sign.
                              _loading->SetActive(false);
                              _body->SetActive(true);
                            }};
  ui::ShowRemotePicture(*_background, data.BackgroundURL, {.onDone = onDone});
}

void EventPopup::OnPlay() {
  if (!IsOpen()) return;  // a second tap
  const EventPopupData& data = _model->PopupData;
  bool hasOpened = false;
  if (data.ViewName == "event") {
    hasOpened = OpenEvent(data.EventID);
  } else if (data.ViewName == "SingleModeGameView") {
    hasOpened = solo::SingleModeService::Instance().StartSingleMode("EventPopup");
  } else {
    // No result comes back from here, so this branch neither closes the page itself nor shows the
    // error message.
    UISystem::Instance()->GoToTag(data.ViewName);
    return;
  }
  if (hasOpened)
    Navigateback();
  else
    SaySomethingWentWrong();
}

void EventPopup::SaySomethingWentWrong() {
  const auto failure = std::make_shared<ui::SomethingWentWrongPopupData>();
  failure->OnClose = {this, [] { UISystem::Instance()->GoHome(); }};
  failure->OnTryAgain = {this, [this] {
                           // The message lies over this page and has to go first.
                           ParentDisplayer()->NavigateBack();  // the message
                           Navigateback();
                         }};
  UISystem::Instance()->ShowSomethingWentWrongPopup(failure, true);
}

const Register<EventPopup> registered;

}  // namespace vexmo::shell
