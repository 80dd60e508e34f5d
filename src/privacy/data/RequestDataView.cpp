#include "privacy/data/RequestDataView.h"

#include "engine/core/Strings.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {

const RegisterComponent<RequestDataView> requestDataView("RequestDataView");

void RequestDataView::Awake() {
  AbstractDataManagementView::Awake();
  _sendButton->OnClick().Add({this, &RequestDataView::Send});
  _emailInput->InputField().OnValueChanged.Add({this, &RequestDataView::OnEmailChanged});
}

void RequestDataView::Open() {
  AbstractDataManagementView::Open();
  _title->SetText(Localisation::GetString("request_data_title"));
  _emailInput->SetText("");  // this view outlives a logout
  ShowDefault();
  FollowStatus();
  Report("request_data_view");
}

void RequestDataView::OnEmailChanged(std::string text) {
  _status->SetText(Localisation::GetString(StringExtension::IsValidEmail(text) ? "press_ok" : "enter_your_email"));
}

void RequestDataView::Send() {
  const std::string email = _emailInput->GetText();
  if (!StringExtension::IsValidEmail(email)) {
    Report("request_data_invalid_ok_button");
    return Complain("invalid_email");
  }
  Report("request_data_ok_button");
  Privacy().RequestDataDump(email, AwaitChange());
}

void RequestDataView::OnDataRequestStatusResponse(const PrivacyResponseModel& answer) {
  using enum connector::DataRequestState;
  const auto& copy = answer.DataDumpStatus();
  const auto state = copy ? copy->GetState() : None;
  if (state == None || state == Expired) {
    if (!_sendButton->Object().IsActive()) ShowDefault();  // else somebody may be typing
    return;
  }
  _emailInput->InputField().SetValueSilently(copy->email);
  if (state == Pending) ShowUnanswered();
  if (state == Ready)
    Show("request_data_ready_description",
         FillIn(Localisation::GetString("data_ready_description_status"), {EscapeMarkup(copy->password.value_or(""))}),
         false);
}

void RequestDataView::ShowDefault() {
  _sendButton->SetText(Localisation::GetString("ok"));
  Show("request_data_description", Localisation::GetString("enter_your_email"), true);
}

void RequestDataView::ShowUnanswered() {
  Show("request_data_pending_description", Localisation::GetString("your_request_is_pending_status"), false);
}

void RequestDataView::Show(std::string_view descriptionKey, const std::string& status, bool canSend) {
  _description->SetText(Localisation::GetString(descriptionKey));
  _status->SetText(status);
  _sendButton->Object().SetActive(canSend);
  _emailInput->InputField().IsInteractable = canSend;  // typing would replace the status
}

}  // namespace vexmo::privacy
