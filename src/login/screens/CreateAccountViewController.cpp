/*
 * Runs the form for a new account: it judges three fields, shows the first complaint, and sends
 * name, password and address to the user methods. An edit leads to OnChanged, which derives the
 * message and the state of the button from Check. Create asks again before it sends, because a
 * submit from a field reaches it past the button. The avatar takes a path of its own: it is kept
 * in _avatar, changed by a broadcast message, and laid down in the user state just before the
 * account is requested.
 */
#include "login/screens/CreateAccountViewController.h"

#include "account/state/VexmoUserStateMethods.h"
#include "engine/core/Strings.h"
#include "login/scenes/LoginMain.h"
#include "services/bus/Broadcaster.h"
#include "social/avatar/catalogue/AvatarSource.h"
#include "social/editor/AvatarEditorViewController.h"
#include "tracking/Tracking.h"

namespace vexmo::login {

using services::Broadcaster;
using services::UserCosmeticsDataUpdatedMessage;
using ui::InputFieldValidations;

namespace {

using ValidationResult = CreateAccountViewController::ValidationResult;

// The order of the tests decides which complaint wins: a text that IsBlank accepts is refused for
// its characters even when it is also too short. Lengths are in UTF-16 units, so a character
// beyond U+FFFF counts twice. With a longest of 16, 2 units are too few, 3 to 16 go on to the
// field's own validation, and 17 are too many.
ValidationResult CheckWord(const ui::VXInputField& field, size_t longest) {
  const std::string& text = field.Text();
  const size_t length = Utf16Length(text);
  if (length == 0) return ValidationResult::FailEmpty;
  if (IsBlank(text)) return ValidationResult::FailIllegalChars;
  if (length < 3) return ValidationResult::FailTooShort;
  if (length > longest) return ValidationResult::FailTooLong;
  return field.Accepts(text) ? ValidationResult::Success : ValidationResult::FailInvalid;
}

// It may be left empty, also after a second thought.
ValidationResult CheckAddress(const ui::VXInputField& field) {
  return field.IsEmpty() || field.Accepts(field.Text()) ? ValidationResult::Success : ValidationResult::FailInvalid;
}

// An empty text stands for nothing to complain about. Success and FailEmpty both end there, and
// OnChanged relies on it to find the first result worth showing.
std::string TextOf(ValidationResult result) {
  switch (result) {
    case ValidationResult::FailTooShort:
      return Terms::create_account_err_too_short();
    case ValidationResult::FailTooLong:
      return Terms::create_account_err_too_long();
    case ValidationResult::FailIllegalChars:
      return Terms::create_account_err_forbidden_chars();
    case ValidationResult::FailInvalid:
      return Terms::create_account_err_invalid();
    default:
      return {};
  }
}

}  // namespace

void CreateAccountViewController::Awake() {
  LoginScreen::Awake();
  using Self = CreateAccountViewController;
  // One pair of listeners serves all three fields, since both ignore the text they are handed and
  // read the fields themselves.
  const auto setUp = [this](ui::VXInputField& field, bool (*validation)(const std::string&)) {
    field.SetValidation(validation);
    field.InputField().OnValueChanged.Add({this, &Self::OnChanged});
    field.InputField().OnSubmit.Add({this, &Self::OnSubmit});
  };
  setUp(*_usernameField, &InputFieldValidations::UsernameValidation);
  setUp(*_emailField, &InputFieldValidations::EmailValidation);
  setUp(*_passwordField, &InputFieldValidations::PasswordValidation);

  _changeAvatarButton->OnClick.Add({this, &Self::ChangeAvatar});
  _createUserButton->OnClick.Add({this, &Self::Create});
  // Sets _avatar too, so Create has one to send even if the editor is never opened.
  ShowAvatar(social::AvatarSource::Instance().CreateDefaultAvatarData());

  OnWillShow.Add({this, [this] { OnChanged({}); }});  // the language may be another one by now
  Broadcaster::Subscribe<UserCosmeticsDataUpdatedMessage>().Do({this, &Self::OnCosmeticsUpdated});
  _userMethods->OnCreateUserFailed.Add({this, &Self::OnCreateUserFailed});
}

void CreateAccountViewController::OnDestroy() {
  // Object and method have to be the same pair as in Awake, for that is what names the listener to
  // take away.
  Broadcaster::Unsubscribe(this, &CreateAccountViewController::OnCosmeticsUpdated);
  _userMethods->OnCreateUserFailed.Remove({this, &CreateAccountViewController::OnCreateUserFailed});
  LoginScreen::OnDestroy();
}

void CreateAccountViewController::SetModel(const ui::ViewModelRef& viewModel) {
  LoginScreen::SetModel(viewModel);
  // Message and button are set outright after the clearing, so the form starts quiet and locked
  // whatever the fields reported meanwhile. The avatar stays as it was.
  for (const auto& field : {_usernameField, _emailField, _passwordField}) field->Clear();
  _debugText->Object().SetActive(false);
  _createUserButton->SetInteractable(false);
}

// The order of the entries is the order of complaint, as OnChanged shows the first one with a
// text. A name may have 3 to 16 units, a password 3 to 15, and the address may be missing.
std::array<CreateAccountViewController::Entry, 3> CreateAccountViewController::Check() const {
  return {{{_usernameField, Terms::GENERAL_USERNAME, CheckWord(*_usernameField, 16)},
           {_emailField, Terms::GENERAL_EMAIL, CheckAddress(*_emailField)},
           {_passwordField, Terms::GENERAL_PWD, CheckWord(*_passwordField, 15)}}};
}

// FailEmpty counts as incomplete here, so the button can be locked while no message is shown.
bool CreateAccountViewController::IsComplete() const {
  return std::ranges::all_of(Check(), [](const Entry& each) { return each.result == ValidationResult::Success; });
}

// What is still empty needs no word: the player hasn't come to it yet.
void CreateAccountViewController::OnChanged(std::string) {
  const auto entries = Check();
  // With the name "ab" and no password the results are FailTooShort, Success and FailEmpty: the
  // message speaks of the name, and the button stays locked.
  const auto wrong = std::ranges::find_if(entries, [](const Entry& each) { return !TextOf(each.result).empty(); });
  _debugText->Object().SetActive(wrong != entries.end());
  if (wrong != entries.end()) _debugText->Content = wrong->name() + " " + TextOf(wrong->result);
  _createUserButton->SetInteractable(IsComplete());
}

void CreateAccountViewController::Create() {
  if (!IsComplete()) {
    // Here an empty field gets its feedback too, unlike in OnChanged: the player has asked to go
    // on.
    for (const Entry& each : Check())
      if (each.result != ValidationResult::Success) each.field->PingValidationErrorFeedback();
    return;
  }
  tracking::Tracking::TrackFunnel(tracking::FirstTimeFunnel, 2, 2);
  Main().Wait().Begin(ui::LoadingTextPosition::None);
  // CreateUser is given three texts and no avatar, so the avatar has to be in place before the
  // call.
  account::VexmoUserStateMethods::TemporaryCreateUserCosmeticsData() = _avatar;
  _userMethods->CreateUser(_usernameField->Text(), _passwordField->Text(), _emailField->Text());
}

// Ends the wait that Create began. The fields keep their texts for another try.
void CreateAccountViewController::OnCreateUserFailed(const std::exception&) { Main().Wait().End(); }

// The editor starts from the avatar shown now. The model isn't read again afterwards: a new avatar
// arrives through OnCosmeticsUpdated.
void CreateAccountViewController::ChangeAvatar() {
  const auto model = std::make_shared<social::AvatarEditorViewModel>();
  model->IsCreateAccount = true;
  model->CosmeticsData = {.AvatarData = _avatar};
  Displayer().ShowView(_avatarEditor, model);
}

void CreateAccountViewController::ShowAvatar(const services::CosmeticsAvatarPublicData& avatar) {
  _avatar = avatar;
  _userAvatar->SetAvatar(avatar, std::nullopt);
}

void CreateAccountViewController::OnCosmeticsUpdated(const UserCosmeticsDataUpdatedMessage& message) {
  // Both parts are optional, and a message without an avatar leaves the present one alone.
  if (message.CosmeticsData && message.CosmeticsData->AvatarData) ShowAvatar(*message.CosmeticsData->AvatarData);
}

const Register<CreateAccountViewController> registered;

}  // namespace vexmo::login
