/*
 * Shows one page of a message at a time and redraws the whole view when the page changes. SetModel
 * copies the message and returns to the first page; the button and the two swipes then move
 * _pageIndex and call SetData, which fills the view from that index. A countdown that runs out
 * calls SetData too, so the same page is drawn again without its timer. Awake has to measure the
 * text before SetData first changes its height.
 */
#include "shell/news/NewsPopup.h"

#include "services/language/VXLanguageHelper.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/CommonHelper.h"
#include "services/time/SerializableDateTime.h"

namespace vexmo::shell {

void NewsPopup::Awake() {
  UIViewController::Awake();
  // SetCountdownVisibility subtracts from this stored height, not from the current one, which
  // would shrink with each page that has a countdown.
  _messageHeight = _messageText->Transform().Size().y;
  _button->OnClick.Add({this, &NewsPopup::OnButtonClick});
  _swipeManager->OnSwipeLeft.Add({this, &NewsPopup::OnSwipeLeft});
  _swipeManager->OnSwipeRight.Add({this, &NewsPopup::OnSwipeRight});
}

void NewsPopup::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<NewsPopupData>(viewModel);
  // SetData indexes Pages without a check of its own, so a message without pages has to stop here.
  if (!model || model->Message.Pages.empty()) return;
  _message = model->Message;
  _pageIndex = 0;
  _indicator->Init(int(_message.Pages.size()), 0);
  SetData();
}

void NewsPopup::SetData() {
  const NewsMessagePage& page = _message.Pages[_pageIndex];
  const auto found = std::ranges::find(page.LocalizedMessages, services::VXLanguageHelper::GetCurrentLocale(),
                                       &NewsMessageLocalizedMessage::Locale);
  // Without a text in the current locale, title and message stay empty and the button takes its
  // default label.
  const auto texts = found != page.LocalizedMessages.end() ? *found : NewsMessageLocalizedMessage();
  _title->Content = texts.Title;
  _messageText->Content = texts.Message;
  _caption->Content = page.ImageText;
  _caption->Object().SetActive(!page.ImageText.empty());
  SetPicture(page);
  _indicator->SetCurrent(int(_pageIndex));
  SetCountdownVisibility(page.CountdownDate);
  SetButtonState(texts.ButtonText);
}

void NewsPopup::SetPicture(const NewsMessagePage& page) {
  const std::string picture = "NewsImages/" + page.ImageId, video = "NewsVideo" + page.VideoId;
  _image->SetSprite(Sprite::Exists(picture) ? Sprite::Named(picture) : _defaultImage);
  // _video is about to be overwritten, so the page before must give up its instance first.
  if (_video) _video->Destroy();
  _video = Templates::Exists(video) ? &Instantiate(Templates::Named(video), _videoArea) : nullptr;
  _image->Object().SetActive(!_video);
}

void NewsPopup::SetCountdownVisibility(const std::string& countdownDate) {
  const auto end = services::SerializableDateTime::StringToDate(countdownDate);
  // A date that yields no value and one that has passed are treated alike: no countdown.
  const bool isRunning = end && *end > services::CommonHelper::GetCurrentServerTime();
  _countdown->StopCountdown();
  _countdown->Object().SetActive(isRunning);
  // With a full height of 300 and a countdown of 40 the text gets 260; the next page without a
  // countdown gets 300 again.
  _messageText->Transform().SetHeight(_messageHeight - (isRunning ? _countdown->Transform().Size().y : 0));
  if (!isRunning) return;
  _countdown->Init(*end, "", "", ui::CountdownTimeFormat::ExtraLong);
  _countdown->StartCountdown({this, &NewsPopup::SetData});
}

void NewsPopup::SetButtonState(const std::optional<std::string>& buttonText) {
  _button->Text->Content = buttonText.value_or(IsLastPage() ? Terms::GENERAL_OK() : Terms::GENERAL_NEXT());
  _buttonTint->SetOverrideColor(IsLastPage() ? _lastColor : _nextColor);
}

void NewsPopup::OnButtonClick() {
  // With three pages, indexes 0 and 1 move on as a left swipe does, and index 2 runs the action or
  // closes.
  if (!IsLastPage()) return OnSwipeLeft();
  if (_message.ActionModel && !_message.ActionModel->action.empty())
    return ui::GameActions::Execute(*_message.ActionModel)();
  Navigateback();
}

void NewsPopup::OnSwipeLeft() {
  if (IsLastPage()) return;
  ++_pageIndex;
  SetData();
}

void NewsPopup::OnSwipeRight() {
  if (_pageIndex == 0) return;
  --_pageIndex;
  SetData();
}

const Register<NewsPopup> registered;

}  // namespace vexmo::shell
