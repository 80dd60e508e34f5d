/*
 * Runs the data page and the two cards that open over it. Awake wires the buttons, and Open
 * fetches the texts anew each time, after the base class has been given the language. Leaving
 * works from the top down: the escape key dismisses an open card first and closes the page only
 * when neither card is open, while Close hides cards and page together.
 */
#include "privacy/data/DataManagementWrapper.h"

#include "engine/input/Input.h"
#include "platform/ConsentManagement.h"
#include "privacy/hub/ZephCenter.h"
#include "privacy/texts/Localisation.h"

namespace vexmo::privacy {

void DataManagementWrapper::Awake() {
  _requestButton->OnClick().Add({this, [this] { _requestView->Open(); }});
  _removeButton->OnClick().Add({this, [this] { _removeView->Open(); }});
  _privacySettingsButton->OnClick().Add([] { ZephCenter::Instance()->ConsentApi().ShowFirstLayer(); });
  _closeButton->OnClick().Add({this, &DataManagementWrapper::Close});
}

void DataManagementWrapper::Open(privacy::Language language) {
  AbstractViewWrapper::Open(language);
  _title->SetText(Localisation::GetString("data_management_title"));
  _description->SetText(Localisation::GetString("data_management_description"));
  _requestButton->SetText(Localisation::GetString("request_data_title"));
  _removeButton->SetText(Localisation::GetString("remove_data_title"));
  _privacySettingsButton->SetText(Localisation::GetString("privacy_settings"));
  ZephCenter::TriggerEvent({"privacy_controls_view", ZephCenterEventType::Interaction});
}

void DataManagementWrapper::Close() {
  // Close and not Dismiss, because a card may treat Dismiss as an answer, as
  // RemoveDataConfirmationView does.
  for (const auto& view : {_requestView, _removeView}) view->Close();
  AbstractViewWrapper::Close();
}

// Late, so that the game below has seen the centre open and left the key alone.
void DataManagementWrapper::LateUpdate() {
  // While the consent service is showing its own layer, which the privacy settings button can
  // open, the key is not meant for this page.
  if (!Input::WentDown(Key::Escape) || platform::ConsentManagement::Get().IsShowing()) return;
  for (const auto& view : {_requestView, _removeView})
    if (view->IsOpen()) return view->Dismiss();
  Close();
}

const Register<DataManagementWrapper> registered;

}  // namespace vexmo::privacy
