/*
 * Runs the buttons on another player's card. InitButtons takes the model, draws the buttons at
 * once from what it holds and then asks for the user by name. The answer, like each refresh of the
 * card, only redraws the labels and states. Clicks go on to the challenge, the report popup or
 * tracking, and they read the player from the same shared model.
 */
#include "social/profile/PublicUserActions.h"

#include "duel/invites/Challenge.h"
#include "social/chat/VexmoChatMethodsV2.h"
#include "social/chat/VexmoChatWrapper.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/report/ReportUserPopup.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

using duel::Challenge;
using tracking::Tracking;

void PublicUserActions::Awake() {
  _playButton->OnClick.Add({this, &PublicUserActions::Play});
  _friendStatusButton->OnToggled.Add({this, &PublicUserActions::TrackFriendship});
  if (_includeBlocking) _blockOrReportUserButton->OnClick.Add({this, &PublicUserActions::Report});
  _card->OnRefresh.Add({this, &PublicUserActions::Refresh});
}

// The model is stored first because User(), which the following lines call, dereferences it.
void PublicUserActions::InitButtons(std::shared_ptr<ProfileViewModel> model) {
  _model = std::move(model);
  _friendStatusButton->SetUser(User());
  _friendStatusButton->Show();
  Refresh();
  VexmoFriendMethods::Instance()
      .FindUser(User().username.value_or(""))
      .Then(this, [this](const std::optional<VexmoUser>& user) { OnUserFound(user); })
      .Catch(this, [](const std::exception& error) { Log::Error(error.what()); });
}

void PublicUserActions::OnUserFound(const std::optional<VexmoUser>& user) {
  // This writes into the shared model, so everyone who holds it sees the newer user as well.
  if (user && user->userId == User().userId) _model->UserData = *user;  // the name may be somebody else's by now
  UpdatePlayButton();
}

void PublicUserActions::Refresh() {
  // Awake subscribes to the card's refresh before InitButtons has brought a model, and the updates
  // below would dereference null.
  if (!_model) return;
  UpdateReportButton();
  UpdatePlayButton();
}

bool PublicUserActions::IsBlocked() const { return VexmoFriendMethods::Instance().UserIsBlocked(User()); }

void PublicUserActions::UpdateReportButton() {
  if (!_includeBlocking) return;
  _blockedIndicator->SetActive(IsBlocked());
  _blockOrReportUserButton->Text->Content = ReportUserPopup::ButtonLabel(User());
  _blockOrReportUserButton->Object().SetActive(true);
}

void PublicUserActions::UpdatePlayButton() {
  const duel::FriendStatus status = Challenge::StatusOf(User().userId);
  // With SentInvite, for example, the button stays visible with its text but loses its icon and
  // can't be pressed.
  const bool canAct = status != duel::FriendStatus::SentInvite && status != duel::FriendStatus::CantSendInvite;
  _playButton->Text->Content = Challenge::ButtonText(User().userId);
  _playButtonIcon->SetActive(canAct);
  _playButton->SetInteractable(canAct);
  // A block hides only the button, while ShowInviteButton governs the place around it.
  _playButton->Object().SetActive(!IsBlocked());
  _playPlace->SetActive(_model->ShowInviteButton);
}

void PublicUserActions::Play() {
  // When Act returns false the player stays on the card and nothing is redrawn.
  if (!Challenge::Act(User(), {.ViewName = _model->ParentViewName, .LeadsHome = true})) return;
  UpdatePlayButton();  // the card takes a moment to leave
  ui::UISystem::Instance()->GoHome();
}

void PublicUserActions::Report() {
  const auto thread = VexmoChatWrapper::ChatMethodsV2()->FindMostRecentChatThread(User().userId);
  // A chat ID of 0 stands for having no thread with this player.
  ReportUserPopup::Open(User(), thread ? thread->Id()->LongId : 0, *_card, *_blockOrReportUserButton);
}

void PublicUserActions::TrackFriendship() {
  Tracking::TrackGuiInteraction(
      _card->GetTag(), _card->GetTrackingValue(), _friendStatusButton->Name(),
      fmt::format("{}{}", _friendStatusButton->IsFriend() ? "befriended" : "unfriended", User().userId));
}

const Register<PublicUserActions> registered;

}  // namespace vexmo::social
