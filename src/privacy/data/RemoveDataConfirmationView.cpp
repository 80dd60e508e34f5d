/*
 * Puts a yes-or-no question on a card, where both buttons and Dismiss end in Answer, which reports
 * the choice, runs the action given to Ask and hides the card.
 */
#include "privacy/data/RemoveDataConfirmationView.h"

#include "engine/core/Strings.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void RemoveDataConfirmationView::Awake() {
  // Wires the close button. Dismiss is virtual, so that button reaches this class's refusal.
  AbstractDataManagementView::Awake();
  _confirmButton->OnClick().Add({this, [this] { Answer("remove_data_confirmation_button", true); }});
  _cancelButton->OnClick().Add({this, [this] { Answer("remove_data_cancel_button", false); }});
}

void RemoveDataConfirmationView::Ask(const std::string& email, Action<bool> answered) {
  Open();
  _answered = std::move(answered);
  _title->SetText(Localisation::GetString("remove_data_confirmation_title"));
  _confirmButton->SetText(Localisation::GetString("confirm"));
  _cancelButton->SetText(Localisation::GetString("cancel"));
  std::string description = Localisation::GetString("remove_data_confirmation_description");
  // The address is escaped so that markup in it is shown and not applied. With no address the line
  // about the mail is left out.
  if (!email.empty())
    description += "\n\n" + Localisation::GetString("notify_me_via_email_when_done") + ": " + EscapeMarkup(email);
  _description->SetText(description);
  Report("remove_data_confirmation_view");
}

void RemoveDataConfirmationView::Answer(std::string_view interaction, bool isConfirmed) {
  Report(interaction);
  // The member is emptied before the action runs, so a second answer cannot run the same action
  // again.
  std::exchange(_answered, {})(isConfirmed);
  Close();
}

const Register<RemoveDataConfirmationView> registered;

}  // namespace vexmo::privacy
