/*
 * Shows one dormant friend and turns the player's answer into a challenge or into a record that
 * the friend was passed over. The model marks the open question: whoever takes it out of _model
 * has answered, and later taps do nothing.
 */
#include "shell/dormant/InviteChurnedFriendsPopupView.h"

#include "duel/invites/Challenge.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "engine/core/Strings.h"
#include "services/bus/Broadcaster.h"
#include "services/texts/Localisation.h"
#include "shell/dormant/FindChurnedFriendCandidateHelper.h"
#include "shell/dormant/Messages.h"
#include "tracking/typed/TrackingApi.h"

namespace vexmo::shell {
namespace {

void TrackTap(const char* element) {
  tracking::TrackingApi::Trackgui_interaction({}, element, "InviteChurnedFriendPopup", {});
}

}  // namespace

void InviteChurnedFriendsPopupView::Awake() {
  _inviteButton->OnClick.Add({this, &InviteChurnedFriendsPopupView::OnInvite});
  _closeButton->OnClick.Add({this, &InviteChurnedFriendsPopupView::OnClose});
}

void InviteChurnedFriendsPopupView::SetModel(const ui::ViewModelRef& viewModel) {
  _model = ui::ModelAs<InviteChurnedFriendsPopupModel>(viewModel);
  if (!_model) return;
  // A friend without a username gets an empty name here and in the text.
  const std::string name = _model->Player.username.value_or("");
  _avatar->SetAvatar(_model->Player.GetCosmeticsData());
  _name->Content = name;
  _infoText->Content = FillIn(services::Localisation::Text("reconnect_popup_text"), {name});
}

void InviteChurnedFriendsPopupView::OnInvite() {
  if (!_model) return;
  // Taken out before Navigateback, which would otherwise record the invited friend as passed over.
  // The local copy keeps the friend's data for the challenge.
  const auto model = std::exchange(_model, nullptr);
  if (duel::ActiveGamesLimiter::NewGameAllowed(false)) TrackTap("InviteButton");  // while this is the view on top
  Navigateback();  // the limit's popup takes this one's place
  using Reasons = duel::ClassicDefaultGameViewModel::StartReasons;
  // The message goes out only if Act returns true.
  if (duel::Challenge::Act(model->Player, {.ViewName = GetTag(), .StartReason = Reasons::InviteDormantFriendPopup}))
    services::Broadcaster::Publish(InvitedChurnedUserMessage{.userID = model->Player.userId});
}

void InviteChurnedFriendsPopupView::OnClose() {
  if (!_model) return;
  TrackTap("CloseButton");
  Navigateback();
}

// Leaving with the model still in place counts as passing the friend over, whether by the close
// button or another call to this method. The exchange makes sure that this is recorded once for
// each model.
void InviteChurnedFriendsPopupView::Navigateback(bool triggeredByAndroidBack) {
  if (_model) FindChurnedFriendCandidateHelper::RecordUninvited(std::exchange(_model, nullptr)->Player.userId);
  UIViewController::Navigateback(triggeredByAndroidBack);
}

const Register<InviteChurnedFriendsPopupView> registered;

}  // namespace vexmo::shell
