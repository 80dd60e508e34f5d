/*
 * Keeps a card's text in step with the state of the player's requests. ShowStatus picks between
 * unanswered, known and unknown, and subclasses supply the display through the virtual methods. It
 * runs when following starts, after a successful poll and when a change is answered.
 */
#include "privacy/data/AbstractDataManagementView.h"

#include "platform/ScreenReader.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void AbstractDataManagementView::Awake() { _closeButton->OnClick().Add({this, &AbstractDataManagementView::Dismiss}); }

void AbstractDataManagementView::Open() {
  Object().SetActive(true);
  Object().MoveToFront();
}

void AbstractDataManagementView::FollowStatus() {
  ShowStatus();
  // Stopped first, so that following again does not leave two loops asking.
  _asking.Stop();
  _asking = StartRoutine(AskRepeatedly());
}

Routine AbstractDataManagementView::AskRepeatedly() {
  constexpr double interval = 15;
  for (;;) {
    Privacy().GetPrivacyRequestStatus({this, [this](const PrivacyResponseModel& answer) {
                                         // A failed poll leaves the card as it is, and the loop
                                         // asks again after the interval.
                                         if (answer.Success()) ShowStatus();
                                       }});
    co_await RealSeconds(interval);
  }
}

void AbstractDataManagementView::ShowStatus() {
  // Comes before the stored status, because a poll may have fetched that before the server took up
  // the change.
  if (Privacy().IsUnanswered(Subject())) return ShowUnanswered();
  const auto& latest = Privacy().LatestDataRequestStatus();
  latest ? OnDataRequestStatusResponse(*latest) : ShowUnknown();
}

PrivacyManager::Receiver AbstractDataManagementView::AwaitChange() {
  ShowUnanswered();
  return {this, [this](const PrivacyResponseModel& answer) {
            // The complaint goes last, since ShowStatus may write to the same text and would cover
            // it.
            ShowStatus();
            if (!answer.Success()) Complain("request_failed");
          }};
}

void AbstractDataManagementView::Complain(std::string_view key) {
  const std::string problem = Localisation::GetString(key);
  // The colour markup is for the screen only; the screen reader gets the plain words.
  _status->SetText(fmt::format("<color=#FF0000>{}</color>", problem));
  platform::ScreenReader::Get().Speak(problem);
}

PrivacyManager& AbstractDataManagementView::Privacy() { return ZephCenter::Instance()->Privacy(); }

void AbstractDataManagementView::Report(std::string_view interaction) {
  ZephCenter::TriggerEvent({interaction, ZephCenterEventType::Interaction});
}

}  // namespace vexmo::privacy
