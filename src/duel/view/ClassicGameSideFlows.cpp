// What the duel's screen does beside the turn: giving up, the rematch, advertisements and prompts.

#include "ads/AdsService.h"
#include "ads/PlacementName.h"
#include "duel/invites/Challenge.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/view/ClassicGameViewController.h"
#include "duel/view/OpenGameView.h"
#include "economy/AdsFreeWithCoinsHandler.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "platform/Device.h"
#include "platform/ScreenReader.h"
#include "services/audio/GameSounds.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/Localisation.h"
#include "shell/push/PermissionsMethods.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using ads::AdsService;
using ads::PlacementName;
using economy::AdsFreeWithCoinsHandler;
using services::Localisation;
namespace {

// Height kept free under the screen for the banner; ShowBanner sets it as the bottom offset and
// HideBanner puts 0 back.
constexpr float BannerHeight = 168;

// Moves the lower edge alone: the left side and the upper corner are handed back as they were, so
// 168 shortens the screen from below and 0 gives it its full height again.
void SetBottomOffset(RectTransform& rect, float offset) {
  rect.SetOffsets({rect.OffsetMin().x, offset}, rect.OffsetMax());
}

}  // namespace

void ClassicGameViewController::GiveUp() {
  // Ignored unless the overview is on show. What giving up does is left to the view model, so a
  // duel and a quiz can differ.
  if (IsShowing(*_statsView)) _model->GiveUp(*this);
}

multiplayer::RoomPtr ClassicGameViewController::GetRematchOffer() const {
  // A quiz has no room and so yields null here as well.
  const auto room = TryGetCurrentRoom();
  return room ? Challenge::InvitationFrom(Duel::GetOpponentId(*room)) : nullptr;
}

// Excludes CantSendInvite alone. An opponent who is already invited or already playing still
// passes, because TryRematch answers those two cases with a message of its own.
bool ClassicGameViewController::CanRematch() const {
  const auto room = TryGetCurrentRoom();
  return room && Challenge::StatusOf(Duel::GetOpponentId(*room)) != FriendStatus::CantSendInvite;
}

void ClassicGameViewController::TryRematch() {
  // The request counts only from the result or the overview, so one that arrives after the player
  // has moved on does nothing.
  if (!IsShowing(*_matchResultView) && !IsShowing(*_statsView)) return;
  const auto room = TryGetCurrentRoom();
  // Empty both without a room and for a room without an opponent, so the single test below covers
  // the two cases, and past it the opponent can be used freely.
  const auto opponent = room ? Duel::GetOpponent(*room) : std::nullopt;
  if (!opponent) {
    Log::Error("Rematch failed: Room or opponent is null");
    return ui::ShowInformation(Localisation::Text("ERROR_OOPS_TITLE"), Localisation::Text("ERROR_OOPS_MESS"));
  }
  // An invitation from the opponent is accepted instead of sending one back. This comes before the
  // checks on status, number of games and connection, which therefore apply only to a new
  // invitation.
  if (const auto offer = GetRematchOffer()) {
    MultiplayerFrameworkProvider::Instance().GetService()->InviteModule.AcceptInvite(offer->Id, opponent->userId);
    return OpenGameView(std::make_shared<ClassicDefaultGameViewModel>(
        ClassicDefaultGameViewModel::StartReasons::AcceptInvite, offer->Id));
  }
  const FriendStatus status = Challenge::StatusOf(opponent->userId);
  // From here on an invitation of one's own is meant. Each refusal returns before BackToMainView,
  // so the player stays on this screen when nothing is sent.
  if (status == FriendStatus::SentInvite) return Challenge::ShowAlreadyInvited(*opponent);
  if (status == FriendStatus::Playing)
    return ui::ShowInformation(Localisation::Text("ERROR_ALREADY_PLAYING_TITLE"),
                               FillIn(services::ConvertToCSharpFormat(Localisation::Text("ERROR_ALREADY_PLAYING_VS_X")),
                                      {EscapeMarkup(opponent->username.value_or(""))}));
  if (!ActiveGamesLimiter::NewGameAllowed(true)) return;
  if (!platform::Device::Get().IsOnline()) return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  // The screen is left only after every check has passed, and before the invitation goes out.
  BackToMainView();
  ClassicGameUtilities::Invite(opponent->userId, ClassicDefaultGameViewModel::StartReasons::InviteRematch);
}

// Only the overview sells something; the choice of a category has a counter of its own.
void ClassicGameViewController::UpdateCoinCounter() {
  // ShowSubView calls this after each change of stage, so the counter disappears by itself when
  // the overview gives way to another view.
  const bool isShown = IsShowing(*_statsView) && economy::ShopHelper::IsCoinsAvailable() && OffersAdFreeRound();
  _coinCounter->Object().SetActive(isShown);
  if (isShown)
    _coinCounter->Init(services::CurrencyType::Coins, this, true,
                       [](services::CurrencyType type) { economy::ShopHelper::OpenShopPopup(type); });
}

void ClassicGameViewController::ShowBanner() {
  auto& banner = AdsService::Instance().Banner;
  // Awake ties this to the screen's appearing. A screen reader or a game with paid retries
  // suppresses the banner, just as GetAdPlacement does for interstitials.
  if (!banner.IsEnabled() || platform::ScreenReader::Get().IsActive() || IsPayToRetryEnabled()) return;
  // Space is made before the banner is asked for, so that it doesn't cover the lower part of the
  // screen.
  SetBottomOffset(Transform(), BannerHeight);
  banner.TryShow(PlacementName::BannerClassic);
}

void ClassicGameViewController::HideBanner() {
  const auto& banner = AdsService::Instance().Banner;
  // Tests less than ShowBanner does: if the banner was suppressed there, setting the offset to 0
  // changes nothing.
  if (!banner.IsEnabled()) return;
  SetBottomOffset(Transform(), 0);
  banner.Hide();
}

// At most one interruption: a prompt, or else an advertisement.
void ClassicGameViewController::AfterRound(const ClassicRoundState& state) {
  // Must run before the overview is shown, since that lets the manager move on and the round index
  // read here would then be a different one.
  const shell::PermissionsMethods& permissions = *shell::PermissionsMethods::Instance();
  constexpr auto pushContext = shell::PushPermissionContext::ClassicDuel;
  if (!_roundManager->IsLocalUserTurn() && permissions.CanShowPushPermissionPopup(pushContext) &&
      !platform::ScreenReader::Get().IsActive()) {
    permissions.TryAskForPushPermission(pushContext, 1.5, {}, _roundManager->GetOpponentName());
    // Leaving here skips both the tracking question and the advertisement.
    return;
  }
  const bool isStepCompleted = state.CompletionState == RoundCompletionState::StepCompleted;
  // In the middle of a turn the manager stands at the next round already, unless each round is sent by itself.
  const bool isAtPlayedRound = isStepCompleted || state.FlowState == RoundFlowState::ClassicChoosePlay;
  // Adds 1 only if the index still names the round just played. With index 2 after a completed
  // step the result is 3; in the middle of a turn the index has already advanced to 2, and 2 is
  // kept.
  const int nextRound = _roundManager->RoundIndex() + isAtPlayedRound;
  // Runs once the tracking question is settled. The round and the completed step were captured
  // beforehand, so a later move of the manager doesn't alter them; the manager is tested because
  // the player may have left meanwhile.
  const auto advertise = [this, isStepCompleted, nextRound](bool wasAsked) {
    if (!wasAsked && _roundManager) TryShowInterstitial(nextRound, isStepCompleted);
  };
  permissions.TryAskForTrackingPermission(shell::TrackingPermissionContext::ClassicDuel, {this, advertise},
                                          _roundManager->RoundIndex());
}

// Null means that no advertisement is due, and callers test for just that.
const char* ClassicGameViewController::GetAdPlacement(int nextRound, bool isStepCompleted) const {
  const bool mayShow = !platform::ScreenReader::Get().IsActive() && !IsPayToRetryEnabled();
  return mayShow ? _model->GetAdPlacement(nextRound, isStepCompleted) : nullptr;
}

// In a duel it spares the advertisement at the end of the step, in a quiz the one after the next round.
bool ClassicGameViewController::OffersAdFreeRound() const {
  // Asks whether an advertisement would be due if the step ended with the current round: at index
  // 2 it inquires about round 3, the same number AfterRound computes. A round already paid for
  // isn't offered again.
  if (!AdsFreeWithCoinsHandler::IsEnabled() || !_roundManager) return false;
  const int round = _roundManager->RoundIndex();
  return GetAdPlacement(round + 1, true) && !AdsFreeWithCoinsHandler::IsRoundAdsFree(_model.get(), round);
}

void ClassicGameViewController::TryShowInterstitial(int nextRound, bool isStepCompleted) {
  const char* placement = GetAdPlacement(nextRound, isStepCompleted);
  // What was bought before the opponent's round was answered spares the one after the player's own.
  const auto isPaidFor = [this](int round) {
    // Asking uses the purchase up: a round found to be free loses its mark at once, so one payment
    // spares one advertisement.
    const bool isFree = AdsFreeWithCoinsHandler::IsRoundAdsFree(_model.get(), round);
    if (isFree) AdsFreeWithCoinsHandler::RemoveAdsFree(_model.get(), round);
    return isFree;
  };
  // The order matters. Without a placement no purchase is touched, and if the next round is paid
  // for, the one before it isn't looked at and keeps its mark. For next round 3 that means 3
  // first, then 2.
  if (placement && !isPaidFor(nextRound) && !isPaidFor(nextRound - 1) &&
      AdsService::Instance().Interstital.TryShow(placement))
    return;
  // Reached only when no advertisement was shown, so the sound doesn't compete with one.
  if (isStepCompleted) services::GameSounds::PlayQuestionRoundOver();
}

}  // namespace vexmo::duel
