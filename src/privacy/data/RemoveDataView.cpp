#include "privacy/data/RemoveDataView.h"

#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {

const RegisterComponent<RemoveDataView> removeDataView("RemoveDataView");

void RemoveDataView::Awake() {
  AbstractDataManagementView::Awake();
  _model.emplace(Privacy());
  _removeButton->OnClick().Add({this, &RemoveDataView::Remove});
  _cancelButton->OnClick().Add({this, &RemoveDataView::CancelRemoval});
  _emailToggle->OnToggleValueChanged().Add({this, &RemoveDataView::OnEmailToggled});
  _emailInput->InputField().OnValueChanged.Add({this, &RemoveDataView::OnEmailChanged});
}

void RemoveDataView::Open() {
  AbstractDataManagementView::Open();
  _removeButton->SetText(Localisation::GetString("remove_data_title"));
  _cancelButton->SetText(Localisation::GetString("cancel_data_removal"));
  _emailToggle->SetText(Localisation::GetString("notify_me_via_email_when_done"));
  ShowDefault();
  FollowStatus();
  Log::Information("REMOVE DATA VIEW");
  Report("remove_data_view");
}

void RemoveDataView::Dismiss() {
  if (_confirmationView->IsOpen()) return _confirmationView->Dismiss();
  AbstractDataManagementView::Dismiss();
}

void RemoveDataView::Close() {
  _confirmationView->Close();
  AbstractDataManagementView::Close();
}

void RemoveDataView::OnEmailToggled(bool isOn) {
  _emailInput->InputField().SetValueSilently("");
  _emailInput->Object().SetActive(isOn);
  _status->SetText(Localisation::GetString(isOn ? "enter_your_email" : "remove_data_cannot_be_undone_status"));
}

void RemoveDataView::OnEmailChanged(std::string text) {
  const char* verdict = StringExtension::IsValidEmail(text) ? "remove_data_cannot_be_undone_status" : "invalid_email";
  _status->SetText(Localisation::GetString(text.empty() ? "enter_your_email" : verdict));
}

void RemoveDataView::Remove() {
  const std::string email = _emailInput->GetText();
  if (_emailToggle->IsOn() && !StringExtension::IsValidEmail(email)) return;
  _confirmationView->Ask(email, {this, [this, email](bool isConfirmed) {
                                   if (!isConfirmed) return ShowDefault();
                                   _model->RequestDataRemoval(email, AwaitChange());
                                 }});
}

void RemoveDataView::CancelRemoval() { _model->CancelDataRemoval(AwaitChange()); }

void RemoveDataView::OnDataRequestStatusResponse(const PrivacyResponseModel& answer) {
  if (!answer.HasDataRemovalStatus()) {
    if (!_removeButton->Object().IsActive()) ShowDefault();  // else it would wipe an address that is being typed
    return;
  }
  _model->UpdateDataRemovalProcessingTime(answer.DataRemovalStatus()->timeCreated);
  if (answer.DataRemovalStatus()->GetState() == connector::DataRequestState::Pending) ShowPending();
}

void RemoveDataView::ShowDefault() { ShowControls(true, false); }

void RemoveDataView::ShowUnanswered() {
  ShowControls(false, false);
  const auto& latest = Privacy().LatestDataRequestStatus();
  if (latest && latest->HasDataRemovalStatus()) _title->SetText(Localisation::GetString("cancel_data_removal"));
  _description->SetText(Localisation::GetString("your_request_is_pending_status"));
  _status->SetText("");
}

void RemoveDataView::ShowPending() {
  ShowControls(false, true);
  const int days = _model->GetNumberOfDaysRemaining();
  _status->SetText(
      FillIn(Localisation::GetString(days < 2 ? "day_remaining" : "days_remaining"), {std::to_string(days)}) + ". " +
      Localisation::GetString("data_removal_pending_status"));
}

void RemoveDataView::ShowControls(bool canRemove, bool canCancel) {
  _title->SetText(Localisation::GetString("remove_data_title"));
  _description->SetText(Localisation::GetString("remove_data_description"));
  _emailToggle->SetOn(false);
  OnEmailToggled(false);
  _emailToggle->Object().SetActive(canRemove);
  _removeButton->Object().SetActive(canRemove);
  _cancelButton->Object().SetActive(canCancel);
}

}  // namespace vexmo::privacy
