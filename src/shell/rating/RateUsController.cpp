/*
 * Runs the rating popup as a small state machine. A tapped star leads through TouchStar to
 * PositiveRating or BadRating1, and SetState then sets the texts and decides which buttons work.
 * The two buttons change their meaning with the state: later, store, feedback panel or sending the
 * mail. All ways out end in ClosePopup, which reports the result once.
 */
#include "shell/rating/RateUsController.h"

#include "account/VexmoUserExtensions.h"
#include "platform/AddressOpener.h"
#include "platform/Device.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/texts/StringExtension.h"
#include "services/texts/Localisation.h"
#include "shell/rating/AppStore.h"
#include "tracking/Tracking.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::shell {

using services::Localisation;

namespace {

// The whole body is escaped after it is put together, so line breaks and signs such as "&" in the
// feedback can't break up the mailto address.
std::string FeedbackMail(const std::string& feedback) {
  using privacy::StringExtension;
  auto& device = platform::Device::Get();
  const auto user = account::VexmoUserExtensions::GetLocalUser();
  const std::string body =
      fmt::format("\n\n{}\n\nU:{}\nV:{}\nD:{} - {} [{}]\n{}", feedback, user.userId, device.AppVersion(),
                  device.Model(), device.OperatingSystem(), device.Language(), user.username.value_or(""));
  return fmt::format("mailto:{}?subject={}&body={}", privacy::ZephCenterSettings::Instance().SupportEmailAddress,
                     StringExtension::Escape(Localisation::Text("game_name")), StringExtension::Escape(body));
}

}  // namespace

void RateUsController::Awake() {
  _button1->OnClick.Add({this, &RateUsController::Button1Clicked});
  _button2->OnClick.Add({this, &RateUsController::Button2Clicked});
  // Positions count from 1, and each listener captures its own by value, since the counter goes
  // on.
  for (int position = 1; const auto& star : _stars)
    star->GetComponent<Button>()->OnClick.Add({this, [this, tapped = position++] { TouchStar(tapped); }});
}

void RateUsController::SetModel(const ui::ViewModelRef& viewModel) {
  // With another kind of model the popup still opens and _gameMode keeps its default.
  if (const auto model = ui::ModelAs<RateusPopupModel>(viewModel)) _gameMode = model->GameMode;
  ListenToBackdrop();
  SetState(PopupState::Start);
  SetStars(0);
}

void RateUsController::ListenToBackdrop() {
  const auto* layer = dynamic_cast<ui::UIPopupDisplayer*>(ParentDisplayer());
  if (!layer || !layer->GetBlur()) return;
  layer->GetBlur()->Button().OnClick.Add({this, [this] {
                                            // The blur belongs to the layer, not to this popup, so
                                            // a tap counts only while this is the current view.
                                            if (ParentDisplayer()->GetCurrentView() == this) Navigateback();
                                          }});
}

void RateUsController::SetState(PopupState state) {
  _state = state;
  const bool asksWhy = state == PopupState::BadRating2;
  _headerText->Content = Localisation::Text(asksWhy ? "rate_us_feedback_title" : "rate_us_title");
  _bodyText->Content = Localisation::Text("rate_us_message");
  _tipText->Content = Localisation::Text("rate_us_tip");
  _button1->Text->Content = Localisation::Text(asksWhy ? "rate_us_rate_in_store" : "rate_us_feedback_cancel");
  _button2->Text->Content = Localisation::Text(asksWhy ? "rate_us_feedback_button" : "rate_us_button");
  // Start allows only the first button, PositiveRating only the second; both bad states allow
  // both.
  _button1->SetInteractable(state != PopupState::PositiveRating);
  _button2->SetInteractable(state != PopupState::Start);
  _starRow->SetActive(!asksWhy);
  _feedbackField->Object().SetActive(asksWhy);
  // From here on only BadRating2 remains. Its star row is hidden, so no star tap leads back and
  // the panel can stay up.
  if (!asksWhy) return;
  Tween::LocalPosition(*_panel, _topPosition->Transform.LocalPosition(), 0.4);  // clear of the keyboard
  _feedbackField->Select();
}

void RateUsController::TouchStar(int position) {
  // With the threshold at 4, three stars give BadRating1 and four give PositiveRating.
  SetState(position < _positiveRatingThreshold ? PopupState::BadRating1 : PopupState::PositiveRating);
  SetStars(position);
}

void RateUsController::SetStars(int count) {
  _starsAmount = count;
  const Colour& chosen = count < _positiveRatingThreshold ? _selectedColor : _selectedPositiveColor;
  // With a count of 2 the first two stars are coloured and the rest get the default; 0 clears them
  // all.
  for (int position = 1; const auto& star : _stars) star->SetColour(position++ <= count ? chosen : _defaultColor);
}

void RateUsController::Button1Clicked() {
  if (_state == PopupState::BadRating2) return OpenStore();
  OnLaterClicked();
}

void RateUsController::Button2Clicked() {
  if (_state == PopupState::PositiveRating) return OpenStore();
  if (_state == PopupState::BadRating2) return OnSubmitFeedbackClicked();
  // Reached from BadRating1, as the button is off in Start.
  OpenFeedbackPanel();
}

void RateUsController::OpenStore() {
  // A second tap while the popup goes away mustn't open the page again.
  if (_isClosed) return;
  const std::string& page = Assets::Named<AppStore>("AppStore").Address;
  // Without an address no page opens, but the popup still closes as AppStoreRating.
  if (!page.empty()) platform::AddressOpener::Get().Open(page);
  ClosePopup(RateUsDialogClicked::AppStoreRating);
}

void RateUsController::OnSubmitFeedbackClicked() {
  // An empty field keeps the popup open, and no mail is prepared.
  if (_isClosed || _feedbackField->Value().empty()) return;
  privacy::ZephCenter::TriggerEvent({"Contact", privacy::ZephCenterEventType::Interaction});
  platform::AddressOpener::Get().Open(FeedbackMail(_feedbackField->Value()));
  ClosePopup(RateUsDialogClicked::DidSendFeedback);
}

void RateUsController::ClosePopup(RateUsDialogClicked reason) {
  // Only the first reason is reported; later calls just navigate back.
  if (!std::exchange(_isClosed, true))
    RateusPopupHelper::SetPopupClosed(reason, _starsAmount, _feedbackField->Value(), _gameMode);
  // Named with its class on purpose: the override in this class calls ClosePopup and would recurse
  // without end.
  UIViewController::Navigateback();
}

const Register<RateUsController> registered;

}  // namespace vexmo::shell
