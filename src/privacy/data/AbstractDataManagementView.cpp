#include "privacy/data/AbstractDataManagementView.h"

#include "privacy/hub/ZephCenter.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void AbstractDataManagementView::Awake() { _closeButton->OnClick().Add({this, &AbstractDataManagementView::Dismiss}); }

void AbstractDataManagementView::Open() {
  Object().SetActive(true);
  Object().MoveToFront();
}

void AbstractDataManagementView::Close() {
  _isAwaitingChange = false;
  Object().SetActive(false);
}

void AbstractDataManagementView::FollowStatus() {
  _isAwaitingChange ? ShowUnanswered() : ShowLastAnswer();
  Privacy().GetPrivacyRequestStatus({this, [this](const PrivacyResponseModel& answer) {
                                       if (answer.Success() && !_isAwaitingChange) OnDataRequestStatusResponse(answer);
                                     }});
}

void AbstractDataManagementView::ShowLastAnswer() {
  static const PrivacyResponseModel none{connector::PrivacyResponse()};
  const auto& latest = Privacy().LatestDataRequestStatus();
  OnDataRequestStatusResponse(latest ? *latest : none);
}

PrivacyManager::Receiver AbstractDataManagementView::AwaitChange() {
  _isAwaitingChange = true;
  ShowUnanswered();
  return {this, [this](const PrivacyResponseModel& answer) {
            _isAwaitingChange = false;
            ShowLastAnswer();
            if (!answer.Success()) Complain("request_failed");
          }};
}

void AbstractDataManagementView::Complain(std::string_view key) {
  _status->SetText(fmt::format("<color=#FF0000>{}</color>", Localisation::GetString(key)));
}

PrivacyManager& AbstractDataManagementView::Privacy() { return ZephCenter::Instance()->Privacy(); }

void AbstractDataManagementView::Report(std::string_view interaction) {
  ZephCenter::TriggerEvent({interaction, ZephCenterEventType::Interaction});
}

}  // namespace vexmo::privacy
