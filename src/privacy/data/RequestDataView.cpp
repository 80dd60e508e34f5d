/*
 * Lets a player ask for a copy of their data by email and follows that request until the copy is
 * ready. Every state is drawn by Show, which sets the description, the status and whether an
 * address can be sent. Send checks the address and passes it to Privacy(), and
 * OnDataRequestStatusResponse turns the answer into the matching state. The send button's
 * visibility also serves as the record of whether the form is already on screen.
 */
#include "engine/core/Strings.h"
#include "privacy/data/AbstractDataManagementView.h"
#include "privacy/elements/InputTextElement.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/StringExtension.h"

namespace vexmo::privacy {

// Asks for a copy of the player's data by mail, and shows the password that opens it.
class RequestDataView : public AbstractDataManagementView {
 public:
  void Open() override {
    AbstractDataManagementView::Open();
    _title->SetText(Localisation::GetString("request_data_title"));
    _emailInput->SetText("");  // this view outlives a logout
    // The form is shown before the status is followed, so the view has a full set of texts from
    // the start.
    ShowDefault();
    FollowStatus();
    Report("request_data_view");
  }

  void Awake() override {
    AbstractDataManagementView::Awake();
    _sendButton->OnClick().Add({this, &RequestDataView::Send});
    _emailInput->InputField().OnValueChanged.Add({this, &RequestDataView::OnEmailChanged});
  }

  static constexpr auto Fields() {
    using V = RequestDataView;
    return ExtendFields<AbstractDataManagementView>(Field("email", &V::_emailInput), Field("send", &V::_sendButton));
  }

 protected:
  PrivacyManager::Change Subject() const override { return PrivacyManager::Change::Copy; }

  void OnDataRequestStatusResponse(const PrivacyResponseModel& answer) override {
    using enum connector::DataRequestState;
    const auto& copy = answer.DataDumpStatus();
    // An answer without a copy counts as None, so below this check copy can be dereferenced.
    const auto state = copy ? copy->GetState() : None;
    // An expired copy is treated like none at all: the player may ask again.
    if (state == None || state == Expired) {
      if (!_sendButton->Object().IsActive()) ShowDefault();  // else somebody may be typing
      return;
    }
    // Shows the address that the request was made with, in a field that Show then locks.
    _emailInput->InputField().SetValueSilently(copy->email);
    if (state == Pending) ShowUnanswered();
    // The password is escaped so that its characters are not read as markup in the status text. A
    // missing password is filled in as an empty string.
    if (state == Ready)
      Show(
          "request_data_ready_description",
          FillIn(Localisation::GetString("data_ready_description_status"), {EscapeMarkup(copy->password.value_or(""))}),
          false);
  }

  void ShowUnanswered() override {
    Show("request_data_pending_description", Localisation::GetString("your_request_is_pending_status"), false);
  }

  void ShowUnknown() override { Show("request_data_description", Localisation::GetString("loading"), false); }

 private:
  void OnEmailChanged(std::string text) {
    _status->SetText(Localisation::GetString(StringExtension::IsValidEmail(text) ? "press_ok" : "enter_your_email"));
  }

  void Send() {
    const std::string email = _emailInput->GetText();
    // An invalid address is reported and complained about, and no request is made.
    if (!StringExtension::IsValidEmail(email)) {
      Report("request_data_invalid_ok_button");
      return Complain("invalid_email");
    }
    Report("request_data_ok_button");
    Privacy().RequestDataDump(email, AwaitChange());
  }

  void ShowDefault() {
    _sendButton->SetText(Localisation::GetString("ok"));
    Show("request_data_description", Localisation::GetString("enter_your_email"), true);
  }

  // Sending and typing are switched together, so a state without the button also has a locked
  // field.
  void Show(std::string_view descriptionKey, const std::string& status, bool canSend) {
    _description->SetText(Localisation::GetString(descriptionKey));
    _status->SetText(status);
    _sendButton->Object().SetActive(canSend);
    _emailInput->InputField().IsInteractable = canSend;  // typing would replace the status
  }

  Ref<InputTextElement> _emailInput;
  Ref<ButtonElement> _sendButton;
};

const Register<RequestDataView> registered;

}  // namespace vexmo::privacy
