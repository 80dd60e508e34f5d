/*
 * Runs the editor for avatar and theme: the player dresses _userAvatar, and _edits records how
 * that differs from the look it began with. A change of the avatar is noted at once, while the
 * pages are refreshed in LateUpdate. What becomes of the edits depends on the player. During
 * account creation the look is handed back in a message, a guest is asked to create an account
 * first, and others save to their public state. After a save the edits begin anew from the stored
 * look.
 */
#include "social/editor/AvatarEditorViewController.h"

#include "account/LocalPlayer.h"
#include "account/VexmoUserExtensions.h"
#include "account/state/FirstAvatar.h"
#include "engine/data/Preferences.h"
#include "engine/motion/Animator.h"
#include "services/audio/GameSounds.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "services/texts/Localisation.h"
#include "social/avatar/catalogue/AvatarSource.h"
#include "social/avatar/legacy/AvatarCode.h"
#include "social/editor/AvatarEditorPageViewController.h"
#include "social/editor/AvatarEditorSubViewController.h"
#include "social/editor/ThemeEditorScrollView.h"
#include "social/editor/ThemeEditorViewModel.h"
#include "social/editor/ThemeUISwitcher.h"
#include "social/settings/EditProfileViewController.h"
#include "social/themes/ThemeSource.h"
#include "tracking/typed/TrackingApi.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

using account::VexmoUserExtensions;
using services::Broadcaster;
using services::Localisation;
using ui::GenericPopupData;

namespace {

// Resolves the stored id through ThemeSource, even if there is none, so that the comparison for
// unsaved changes is made with the id of an actual theme.
const std::string& StoredThemeId() {
  const auto& theme = account::PublicState().CosmeticsPublicData().ThemeData;
  return ThemeSource::Instance().GetThemeWithId(theme ? theme->ThemeId : std::nullopt, true).Id();
}

void TrackGuiInteraction(std::string_view element, std::string_view value) {
  tracking::TrackingApi::Trackgui_interaction({}, element, "AvatarEditor", value);
}

void Announce(const services::CosmeticsPublicData& cosmetics) {
  services::UserCosmeticsDataUpdatedMessage message;
  // The message gets a copy of its own, because the argument may be a temporary, as it is in
  // HandBack.
  message.CosmeticsData = std::make_shared<services::CosmeticsPublicData>(cosmetics);
  Broadcaster::Publish(message);
}

// The level comes as text because the speech bubble wraps it in colour tags. The bubble joins the
// two sentences with a space, the popup with a line break.
std::string LevelMessage(const char* between, const std::string& level) {
  return Localisation::Text("general-avatar-unlock-message") + between +
         FillIn(Localisation::Text("theme-arena-level-condition"), {level});
}

void Ask(const std::shared_ptr<GenericPopupData>& question) {
  ui::UISystem::Instance()->ShowPopup(question->SetBackground(GenericPopupData::BackgroundType::DarkOverlay), true);
}

}  // namespace

void AvatarEditorViewController::Awake() {
  using Self = AvatarEditorViewController;
  _randomAvatarButton->OnClick.Add({this, &Self::OnRandomAvatarClick});
  _saveAvatarButton->OnClick.Add({this, &Self::OnSaveClick});
  _toggleEditThemeButton->OnClick.Add({this, &Self::OnToggleEditThemeClick});
  _tabs->OnPageChanged.Add({this, [this](int) { RefreshActivePage(true); }});
  _userAvatar->AvatarChanged.Add({this, &Self::AvatarDidChange});
  _userAvatar->SetEditorMode(true);
}

void AvatarEditorViewController::SetModel(const ui::ViewModelRef& viewModel) {
  const auto model = ui::ModelAs<AvatarEditorViewModel>(viewModel);
  // Without a model the editor is the ordinary one, for the player's own look.
  _isCreateAccount = model && model->IsCreateAccount;
  _toggleEditThemeButton->Object().SetActive(!_isCreateAccount);  // a theme can't be handed back
  _themeUISwitcher->InitProfilePopup(!_isCreateAccount);
  ShowFirstAvatar(model ? *model : AvatarEditorViewModel());
  // Begin follows ShowFirstAvatar, so that putting on the first look doesn't count as an edit.
  _edits.Begin(_userAvatar->GetCurrentAvatarData());
  // The tabs are made once. They refer to the same _userAvatar, so a later SetModel can keep them.
  if (_tabs->Pages().empty()) AddPages();
  RefreshEditor();
}

// Takes the first look that fits. A look given by the model goes before the stored one, and during
// account creation the stored one isn't read at all. A player who isn't a guest gets the avatar of
// a valid code if there are no items, or else the items unless they are the default avatar. In the
// remaining cases, guests included, it is a starter avatar.
void AvatarEditorViewController::ShowFirstAvatar(const AvatarEditorViewModel& model) {
  account::VexmoUser user = VexmoUserExtensions::GetLocalUser();
  const auto stored = _isCreateAccount ? std::nullopt : GetAvatarData(user.GetCosmeticsData());
  const auto given = model.CosmeticsData ? model.CosmeticsData->AvatarData : std::nullopt;
  const auto& avatar = given ? given : stored;
  const std::string code = user.avatarCode.value_or("");

  const bool hasItems = avatar && !avatar->Components.empty();  // else everybody sees the code
  if (!VexmoUserExtensions::IsGuest()) {
    if (!hasItems && IsValidAvatarCode(code)) return _userAvatar->SetMappedAvatar(code);
    if (hasItems && !AvatarSource::Instance().IsDefaultAvatar(avatar)) return _userAvatar->ApplyAvatar(avatar);
  }
  _userAvatar->CreateStarterAvatar();
  // The starter avatar replaces the stored look, but a stored frame is put back on it.
  if (const auto* frame = stored ? FindWithType(*stored, AvatarComponentType::Frame) : nullptr)
    _userAvatar->SetAvatarComponent(*frame);
}

// Each page shows its items together with what was chosen on the pages before it.
void AvatarEditorViewController::AddPages() {
  std::vector<std::string> previewTypes;
  for (const auto& group : AvatarSource::Instance().AvatarComponentTypeGroups())
    _tabs->Add(*_tabTemplate, group->Name(), group->TabIcon(),
               [&](AvatarEditorSubViewController& tab) { tab.AddPages(*_userAvatar, *group, previewTypes); });
}

// Only notes the change. Several changes in one frame then cost one refresh, and the list isn't
// rebuilt while one of its cells is still handling the tap.
void AvatarEditorViewController::AvatarDidChange(const AvatarComponentModel&) {
  _edits.Wear(_userAvatar->GetCurrentAvatarData());
  _avatarDidChange = true;
}

void AvatarEditorViewController::LateUpdate() {
  // The flag is cleared before the refresh, so a change that happens during it is kept for the
  // next frame.
  if (std::exchange(_avatarDidChange, false)) RefreshEditor();
}

// False if nothing is stored, if the stored avatar has no items, and if it is the default one.
// SaveAvatar then starts the record from the baseline.
bool AvatarEditorViewController::HasOwnFace() {
  const auto& stored = account::PublicState().CosmeticsPublicData().AvatarData;
  return stored && !stored->Components.empty() && !AvatarSource::Instance().IsDefaultAvatar(stored);
}

bool AvatarEditorViewController::HasUnsavedChanges() const { return _edits.HasUnsavedChanges(StoredThemeId()); }

void AvatarEditorViewController::RefreshEditor() {
  _arenaLevelRequirementContainer->SetActive(_edits.MissingArenaLevel().has_value());
  ShowSpeechBubble();
  _saveAvatarButton->SetInteractable(CanSave());
  // Doesn't scroll to the worn item, so the list stays under the player's finger after a tap.
  RefreshActivePage(false);
}

void AvatarEditorViewController::RefreshActivePage(bool gotoSelected) {
  for (auto* page : Object().GetComponentsInChildren<AvatarEditorPageViewController>())
    page->RefreshScroller(gotoSelected);
  _themeScrollView->Scroller().RefreshActiveCellViews();
}

void AvatarEditorViewController::ShowSpeechBubble() {
  // The bubble belongs to the theme editor. OnToggleEditThemeClick calls this again after the
  // switch, so a missing level shows up then.
  if (!_themeUISwitcher->IsShowingThemeEditor()) return;
  const auto level = _edits.MissingArenaLevel();
  _speechBubble->SetActive(level.has_value());
  if (!level) return;
  _speechBubble->GetComponent<vexmo::Animator>()->Play("Pop");
  _arenaLevelRequirementText->Content = LevelMessage(" ", fmt::format("<color=#0B77AA>{}</color>", *level)) + "!";
}

void AvatarEditorViewController::PlayAudio(int partIndex) {
  using Sounds = services::GameSounds;
  // The order has to match GetAvatarTypeIndex: 0 is the face, 1 the eyes, 2 the mouth, 3 the hair
  // and 4 everything else. An index outside of that, such as -1, plays nothing.
  constexpr std::array sounds{Sounds::PlayAvatarChangeSkin, Sounds::PlayAvatarChangeEyes, Sounds::PlayAvatarChangeMouth,
                              Sounds::PlayAvatarChangeHair, Sounds::PlayAvatarChangeExtras};
  if (partIndex >= 0 && partIndex < std::ssize(sounds)) sounds[partIndex]();
}

// ---- the buttons

void AvatarEditorViewController::OnRandomAvatarClick() {
  services::GameSounds::PlayAvatarChangeRandom();
  _userAvatar->RandomizeAvatar();
  _userAvatar->PlayAnimation(AvatarAnimationType::Wink);
  // The refresh in LateUpdate doesn't scroll. This one also takes the pages to the items that were
  // drawn.
  CallAfter(0, [this] { RefreshActivePage(true); });
}

void AvatarEditorViewController::OnToggleEditThemeClick() {
  _themeUISwitcher->ToggleState();
  ShowSpeechBubble();
  // The list of themes is built at the first click. Later clicks only switch between the two
  // editors.
  if (std::exchange(_hasLoadedThemes, true)) return;

  const auto model = std::make_shared<ThemeEditorViewModel>();
  model->Themes = ThemeSource::Instance().GetThemesAll(false);
  std::erase_if(model->Themes, [](const ThemeData* theme) { return theme->HideInEditor(); });
  // The lowest level comes first, and themes of the same level keep the order of the source.
  std::ranges::stable_sort(model->Themes, {}, &ThemeData::RequiredArenaLevel);
  model->OnThemeSelected = {this, &AvatarEditorViewController::OnThemeSelected};
  model->Card = _themeUISwitcher->Card();
  _themeScrollView->Init(model);
}

void AvatarEditorViewController::OnThemeSelected(const ThemeData& theme) {
  // Picked before the refresh, which asks _edits for the level that is missing.
  _edits.PickTheme(theme);
  _themeUISwitcher->SetProfileTheme(theme.Id());
  RefreshEditor();
}

// Account creation is tested first, because such a player may still count as a guest and should
// get the look handed back, not a question about creating an account.
void AvatarEditorViewController::OnSaveClick() {
  if (_isCreateAccount) {
    TrackGuiInteraction("SaveButton", "CreateAccount");
    HandBack();
    UIViewController::Navigateback();
  } else if (VexmoUserExtensions::IsGuest()) {
    TrackGuiInteraction("SaveButton", "IsGuest");
    ShowGuestCreateAccountPopup(false);
  } else if (_edits.MeetRequirements()) {
    TrackGuiInteraction("SaveButton", "MeetsRequirements");
    SaveAvatar();
  } else {
    TrackGuiInteraction("SaveButton", "MissingRequirements");
    ShowSavePopup(false);
  }
}

void AvatarEditorViewController::Navigateback(bool) {
  // Only the view in front answers, so a call that comes while another one is current does
  // nothing.
  if (!ParentDisplayer() || ParentDisplayer()->GetCurrentView() != this) return;
  // During account creation a changed look is handed back without a question, and an unchanged one
  // isn't announced.
  if (_isCreateAccount && HasUnsavedChanges()) HandBack();
  if (_isCreateAccount || !HasUnsavedChanges()) return UIViewController::Navigateback();
  if (VexmoUserExtensions::IsGuest()) return ShowGuestCreateAccountPopup(true);
  ShowSavePopup(true);
}

// ---- saving

void AvatarEditorViewController::ShowSavePopup(bool isLeaving) {
  std::string body = Localisation::Text("avatar_edit_unsaved_popup_message");
  if (const auto level = _edits.MissingArenaLevel()) body += "\n\n" + LevelMessage("\n", std::to_string(*level));
  const auto answered = [this, isLeaving](PopupResult result) {
    // A dismissed popup leaves the editor and its edits as they were, even on the way out.
    // Otherwise the look is saved only if accepted, and the editor closes only if the player was
    // leaving.
    if (result == PopupResult::Dismiss) return true;
    const bool saves = result == PopupResult::Accept;
    TrackGuiInteraction(saves ? "AcceptButton" : "DeclineButton", isLeaving ? "OnBack" : "MissingRequirements");
    if (saves) SaveAvatar();
    if (isLeaving) LeaveAfterPopup();
    return true;
  };
  // With a requirement missing, the player can still save, but the button then says so and has a
  // colour of its own.
  const bool isUnlocked = _edits.MeetRequirements();
  Ask(std::make_shared<GenericPopupData>()->SetChoiceOptional(
      Localisation::Text("avatar_edit_unsaved_popup_title"), body, {this, answered}, {},
      Localisation::Text(isUnlocked ? "avatar_edit_unsaved_popup_btn_save" : "save-anyway"),
      Localisation::Text("avatar_edit_unsaved_popup_btn_dismiss"), isUnlocked ? nullptr : _saveAnywayColor.Get()));
}

void AvatarEditorViewController::ShowGuestCreateAccountPopup(bool isLeaving) {
  const std::string title = Localisation::Text("avatar_edit_guest_popup_title");
  const std::string body = Localisation::Text("avatar_edit_guest_popup_message");
  const std::string create = Localisation::Text("avatar_edit_guest_popup_btn_create");
  const GenericPopupData::Asked answered(this, &AvatarEditorViewController::OnGuestWithAvatarChoice);
  struct Question : GenericPopupData {
    bool IsStillTrue() const override { return VexmoUserExtensions::IsGuest(); }  // an account may be on its way
  };
  const auto question = std::make_shared<Question>();
  // A guest who is leaving has to choose between creating an account and going without the look.
  // After a click on save there is only the offer to create one.
  Ask(isLeaving ? question->SetChoiceForced(title, body, answered, {}, create,
                                            Localisation::Text("avatar_edit_guest_popup_btn_dismiss"))
                : question->SetInformation(title, body, answered, {}, create));
}

bool AvatarEditorViewController::OnGuestWithAvatarChoice(PopupResult result) {
  if (result == PopupResult::Decline) LeaveAfterPopup();
  if (result == PopupResult::Accept) {
    // Kept before the profile popup opens, so that the look is there when the account is made.
    // OnSaved then runs SaveAvatar for the same edits.
    account::KeepGuestsLook(Look());
    const auto model = std::make_shared<EditProfileViewModel>();
    model->OnSaved = {this, &AvatarEditorViewController::SaveAvatar};
    // Forced: in the queue it would wait for this editor to close.
    ui::UISystem::Instance()->ShowPopup<EditProfileViewController>(model, true);
  }
  return true;
}

void AvatarEditorViewController::SaveAvatar() {
  services::GameSounds::PlayAvatarSave();
  // The popups call this too, so it can't rely on the save button being disabled. Without a user
  // id there is no account to save to.
  if (VexmoUserExtensions::GetLocalUserId() == 0 || !CanSave()) return;

  // A stored record may name items of a newer catalogue, which the baseline has replaced. Another device may have
  // changed it since the editor was opened.
  if (!HasOwnFace()) {
    CosmeticsAvatarPublicData offered = _edits.Baseline();
    const auto& stored = account::PublicState().CosmeticsPublicData().AvatarData;
    const auto* frame = stored ? FindWithType(*stored, AvatarComponentType::Frame) : nullptr;
    if (frame) Add(offered, *frame);
    account::BeginWithAvatar(account::PublicState(), offered);
  }
  // Read anew at each save, so the edits are laid over what is stored now and not over a record
  // from when the editor opened. The public state is replaced once avatar and theme are both in
  // the copy.
  services::CosmeticsPublicData cosmetics = account::PublicState().CosmeticsPublicData();
  _edits.ApplyTo(*cosmetics.AvatarData);
  // A theme that is still locked gives no id, and the stored theme stays.
  if (const auto theme = _edits.UnlockedThemeId()) cosmetics.GetThemeData().ThemeId = theme;
  account::PublicState().CosmeticsPublicData() = cosmetics;
  account::PublicState().Save(true);
  account::KeepGuestsLook({});  // the account may be on its way, and would bring the look before this one

  // Has to come before Begin, while _edits still holds the items of this save.
  const std::string lastWon = Preferences::GetText("LastWonAvatarItem");
  if (!lastWon.empty() && _edits.HasProduct(lastWon))
    tracking::TrackingApi::Trackmagic("last_avatar_win_equipped", lastWon);
  // Sent after the public state is replaced, so a listener who reads it finds the new look.
  Announce(cosmetics);
  Broadcaster::Publish(services::UserLiveDataUpdatedMessage());

  _userAvatar->ApplyAvatar(cosmetics.AvatarData);
  _userAvatar->PlayAnimation(AvatarAnimationType::Excited);
  // Shows the theme that was stored, which differs from the picked one if that is still locked.
  _themeUISwitcher->SetProfileTheme(StoredThemeId());
  // The saved look becomes the new baseline, so leaving now doesn't ask about it again.
  _edits.Begin(_userAvatar->GetCurrentAvatarData());
  RefreshEditor();
}

// The baseline with the edits laid over it, on a copy, so _edits stays as it is. The stored record
// plays no part.
services::CosmeticsAvatarPublicData AvatarEditorViewController::Look() const {
  CosmeticsAvatarPublicData avatar = _edits.Baseline();
  _edits.ApplyTo(avatar);
  return avatar;
}

// Fills in the avatar alone and saves nothing. Whoever listens for the message has to take the
// look from it.
void AvatarEditorViewController::HandBack() const { Announce({.AvatarData = Look()}); }

void AvatarEditorViewController::LeaveAfterPopup() {
  account::KeepGuestsLook({});  // what isn't saved by now was turned down
  CallAfter(0.15, [this] {
    // Another view may have come to the front during the 0.15 seconds, hence the check. The base
    // method is called directly, since this class's own Navigateback would ask about the unsaved
    // changes once more.
    if (ParentDisplayer()->GetCurrentView() == this) UIViewController::Navigateback();
  });
}

const Register<AvatarEditorViewController> registered;

}  // namespace vexmo::social
