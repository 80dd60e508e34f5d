/*
 * Shows the screen for deleting a player's data and switches it between four states: offering
 * removal, loading, waiting for an answer, and counting down to a removal that can still be
 * cancelled. Each state first goes through ShowControls, which resets the texts and the email
 * part, and then writes what differs. The buttons and the confirmation hand their work to the
 * model, and the answers come back through OnDataRequestStatusResponse. Awake must run before the
 * rest, since it creates the model that the handlers use unchecked.
 */
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "privacy/data/RemoveDataConfirmationView.h"
#include "privacy/data/RemoveDataModel.h"
#include "privacy/elements/InputTextElement.h"
#include "privacy/elements/ToggleElement.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {

// Asks for the removal of the player's data, or counts down to it.
class RemoveDataView : public AbstractDataManagementView {
 public:
  void Open() override {
    AbstractDataManagementView::Open();
    _removeButton->SetText(Localisation::GetString("remove_data_title"));
    _cancelButton->SetText(Localisation::GetString("cancel_data_removal"));
    _emailToggle->SetText(Localisation::GetString("notify_me_via_email_when_done"));
    // ShowDefault puts the screen in a complete state before the status is followed, so nothing
    // from an earlier visit remains.
    ShowDefault();
    FollowStatus();
    Log::Information("REMOVE DATA VIEW");
    Report("remove_data_view");
  }

  void Dismiss() override {
    // While the confirmation is open it takes the dismissal, and this view stays open beneath it.
    if (_confirmationView->IsOpen()) return _confirmationView->Dismiss();
    AbstractDataManagementView::Dismiss();
  }

  void Close() override {
    _confirmationView->Close();
    AbstractDataManagementView::Close();
  }

  void Awake() override {
    AbstractDataManagementView::Awake();
    // The model comes before the click handlers, because Remove and CancelRemoval dereference it
    // without a check.
    _model.emplace(Privacy());
    _removeButton->OnClick().Add({this, &RemoveDataView::Remove});
    _cancelButton->OnClick().Add({this, &RemoveDataView::CancelRemoval});
    _emailToggle->OnToggleValueChanged().Add({this, &RemoveDataView::OnEmailToggled});
    _emailInput->InputField().OnValueChanged.Add({this, &RemoveDataView::OnEmailChanged});
  }

  static constexpr auto Fields() {
    using V = RemoveDataView;
    return ExtendFields<AbstractDataManagementView>(
        Field("remove", &V::_removeButton), Field("cancel", &V::_cancelButton), Field("emailToggle", &V::_emailToggle),
        Field("email", &V::_emailInput), Field("confirmation", &V::_confirmationView));
  }

 protected:
  PrivacyManager::Change Subject() const override { return PrivacyManager::Change::Removal; }

  void OnDataRequestStatusResponse(const PrivacyResponseModel& answer) override {
    const auto& removal = answer.DataRemovalStatus();
    // The model gets the creation time before ShowPending asks it for the days that remain.
    if (removal) _model->UpdateDataRemovalProcessingTime(removal->timeCreated);
    if (removal && removal->GetState() == connector::DataRequestState::Pending) return ShowPending();
    if (!_removeButton->Object().IsActive()) ShowDefault();  // else it would wipe an address that is being typed
  }

  void ShowUnanswered() override {
    ShowControls(false, false);
    const auto& latest = Privacy().LatestDataRequestStatus();
    // ShowControls has just written the removal title, so this replacement has to come after it.
    // It applies only if the latest known status includes a removal.
    if (latest && latest->HasDataRemovalStatus()) _title->SetText(Localisation::GetString("cancel_data_removal"));
    _description->SetText(Localisation::GetString("your_request_is_pending_status"));
    // Clears the warning that ShowControls left here by way of OnEmailToggled.
    _status->SetText("");
  }

  void ShowUnknown() override {
    ShowControls(false, false);
    _status->SetText(Localisation::GetString("loading"));
  }

 private:
  void OnEmailToggled(bool isOn) {
    _emailInput->InputField().SetValueSilently("");
    _emailInput->Object().SetActive(isOn);
    // Written after the field is emptied, so this text is the one that stays.
    _status->SetText(Localisation::GetString(isOn ? "enter_your_email" : "remove_data_cannot_be_undone_status"));
  }

  void OnEmailChanged(std::string text) {
    const char* verdict = StringExtension::IsValidEmail(text) ? "remove_data_cannot_be_undone_status" : "invalid_email";
    // An empty field asks for an address instead of being called invalid, whatever the verdict
    // was.
    _status->SetText(Localisation::GetString(text.empty() ? "enter_your_email" : verdict));
  }

  void Remove() {
    const std::string email = _emailInput->GetText();
    // An address is needed only with the toggle on. With it off, OnEmailToggled has emptied the
    // field, so the request carries an empty address.
    if (_emailToggle->IsOn() && !StringExtension::IsValidEmail(email)) return;
    // The address is captured by value, so the one that was checked is the one sent, even if the
    // field changes before the player answers. A refusal only shows the status again.
    _confirmationView->Ask(email, {this, [this, email](bool isConfirmed) {
                                     if (!isConfirmed) return ShowStatus();
                                     _model->RequestDataRemoval(email, AwaitChange());
                                   }});
  }

  void CancelRemoval() { _model->CancelDataRemoval(AwaitChange()); }
  void ShowDefault() { ShowControls(true, false); }

  void ShowPending() {
    ShowControls(false, true);
    // One day or fewer takes the singular text: 1 gives "day_remaining" filled with "1", while 2
    // gives "days_remaining" filled with "2".
    const int days = _model->GetNumberOfDaysRemaining();
    _status->SetText(
        FillIn(Localisation::GetString(days < 2 ? "day_remaining" : "days_remaining"), {std::to_string(days)}) + ". " +
        Localisation::GetString("data_removal_pending_status"));
  }

  void ShowControls(bool canRemove, bool canCancel) {
    _title->SetText(Localisation::GetString("remove_data_title"));
    _description->SetText(Localisation::GetString("remove_data_description"));
    _description->Object().SetActive(!canCancel);  // a term that has begun has fewer days left
    _emailToggle->SetOn(false);
    // Called directly, so the field is emptied and hidden even if the toggle was already off. It
    // also leaves the warning in the status, which ShowDefault keeps and the other states
    // overwrite.
    OnEmailToggled(false);
    _emailToggle->Object().SetActive(canRemove);
    _removeButton->Object().SetActive(canRemove);
    _cancelButton->Object().SetActive(canCancel);
  }

  Ref<ButtonElement> _removeButton, _cancelButton;
  Ref<ToggleElement> _emailToggle;
  Ref<InputTextElement> _emailInput;
  Ref<RemoveDataConfirmationView> _confirmationView;
  // Empty until Awake, because the model is built from Privacy().
  std::optional<RemoveDataModel> _model;
};

const Register<RemoveDataView> registered;

}  // namespace vexmo::privacy
