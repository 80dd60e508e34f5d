#include "social/profile/PublicUserActions.h"

#include "account/VexmoUserExtensions.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/view/GameViewModel.h"
#include "services/texts/ScriptLocalization.h"
#include "social/chat/VexmoChatMethodsV2.h"
#include "social/chat/VexmoChatWrapper.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/report/ReportUserPopup.h"
#include "tracking/Tracking.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

using services::ScriptLocalization;
using tracking::Tracking;

const RegisterComponent<PublicUserActions> publicUserActions("PublicUserActions");

void PublicUserActions::Awake() {
  _playButton->OnClick.Add({this, &PublicUserActions::Play});
  _friendStatusButton->OnToggled.Add({this, &PublicUserActions::TrackFriendship});
  if (_includeBlocking) _blockOrReportUserButton->OnClick.Add({this, &PublicUserActions::Report});
  VexmoFriendMethods::Instance().BlockedListChanged.Add({this, &PublicUserActions::OnBlockedListChanged});
}

void PublicUserActions::InitButtons(std::shared_ptr<ProfileViewModel> model) {
  _model = std::move(model);
  VexmoFriendMethods::Instance()
      .FindUser(User().username.value_or(""))
      .Then(this, [this](const std::optional<VexmoUser>& user) { OnUserFound(user); })
      .Catch(this, [](const std::exception& error) { Log::Error(error.what()); });
  _friendStatusButton->SetUser(User());
  _friendStatusButton->Show();
  UpdateReportButton();
  UpdatePlayPlace();
}

void PublicUserActions::OnUserFound(const std::optional<VexmoUser>& user) {
  if (user && user->userId == User().userId) _model->UserData = *user;  // the name may be somebody else's by now
  UpdatePlayButton();
}

void PublicUserActions::OnBlockedListChanged() {
  if (!_model) return;
  UpdateReportButton();
  UpdatePlayButton();
}

bool PublicUserActions::IsBlocked() const { return VexmoFriendMethods::Instance().UserIsBlocked(User()); }

bool PublicUserActions::CanBeInvited() const {
  using Duels = duel::ClassicRefreshResultExtensions;
  const int64_t id = User().userId;
  if (account::VexmoUserExtensions::IsLocalUser(id) || IsBlocked()) return false;
  const auto rooms = multiplayer::RefreshService::Instance().GetCurrentRefreshResult();
  if (Duels::HasSentInviteToUser(rooms, id) || Duels::HasAnyPlayableClassicRoomWithUser(rooms, id)) return false;
  return _model->ShowInviteButton;
}

void PublicUserActions::UpdateReportButton() {
  if (!_includeBlocking) return;
  _blockedIndicator->SetActive(IsBlocked());
  _blockOrReportUserButton->Text->Content = ReportUserPopup::ButtonLabel(User());
  _blockOrReportUserButton->Object().SetActive(true);
}

void PublicUserActions::UpdatePlayPlace() { _playPlace->SetActive(_model->ShowInviteButton && !IsBlocked()); }

void PublicUserActions::UpdatePlayButton() {
  const bool canBeInvited = CanBeInvited();
  _playButton->Text->Content = canBeInvited ? ScriptLocalization::profile_popup_button_invite()
                                            : ScriptLocalization::profile_popup_button_invite_sent();
  _playButtonIcon->SetActive(canBeInvited);
  _playButton->SetInteractable(canBeInvited);
  _playButton->Object().SetActive(true);
  UpdatePlayPlace();
}

void PublicUserActions::Play() {
  if (!duel::ActiveGamesLimiter::NewGameAllowed(true)) return;
  _playButton->SetInteractable(false);  // the card takes a moment to leave
  duel::ClassicGameUtilities::Invite(User().userId, duel::ClassicDefaultGameViewModel::StartReasons::InviteSent);
  if (!_model->ParentViewName.empty()) Tracking::TrackChallengeUser(_model->ParentViewName, User().userId);
  ui::UISystem::Instance()->GoHome();
}

void PublicUserActions::Report() {
  const auto thread = VexmoChatWrapper::ChatMethodsV2()->FindMostRecentChatThread(User().userId);
  ReportUserPopup::Open(User(), thread ? thread->Id()->LongId : 0, *_card, *_blockOrReportUserButton);
}

void PublicUserActions::TrackFriendship() {
  Tracking::TrackGuiInteraction(
      _card->GetTag(), _card->GetTrackingValue(), _friendStatusButton->Name(),
      fmt::format("{}{}", _friendStatusButton->IsFriend() ? "befriended" : "unfriended", User().userId));
}

}  // namespace vexmo::social
