// What the duel's screen does beside the turn: giving up, the rematch, advertisements and prompts.

#include "ads/AdsFreeWithCoinsHandler.h"
#include "ads/AdsService.h"
#include "ads/PlacementName.h"
#include "backend/HubModules.h"
#include "duel/invites/Challenge.h"
#include "duel/invites/ClassicGameUtilities.h"
#include "duel/lists/ActiveGamesLimiter.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/view/ClassicGameViewController.h"
#include "duel/view/OpenGameView.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "platform/ScreenReader.h"
#include "quizzes/special/ClassicSpecialGameViewModel.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/audio/GameSounds.h"
#include "services/extensions/StringExtensions.h"
#include "services/texts/Localisation.h"
#include "shell/push/PermissionsMethods.h"
#include "ui/popups/ShowInformation.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using ads::AdsFreeWithCoinsHandler;
using ads::AdsService;
using ads::PlacementName;
using services::Localisation;
using ui::GenericPopupData;
using Duel = ClassicRoomExtensions;

namespace {

constexpr float BannerHeight = 168;
constexpr const char* MostRatingAtStake = "24";

void Confirm(const std::string& title, const std::string& text, const std::string& yes, const std::string& no,
             Action<> confirmed) {
  const auto answered = [confirmed](GenericPopupData::PopupResult result) {
    if (result == GenericPopupData::PopupResult::Accept) confirmed();
    return true;
  };
  ui::UISystem::Instance()->ShowPopup(
      std::make_shared<GenericPopupData>()->SetChoiceCritical(title, text, answered, {}, yes, no));
}

std::string WithValue(const std::string& pattern, const std::string& value) {
  return FillIn(services::ConvertToCSharpFormat(pattern), {value, value});
}

void SetBottomOffset(RectTransform& rect, float offset) {
  rect.SetOffsets({rect.OffsetMin().x, offset}, rect.OffsetMax());
}

}  // namespace

void ClassicGameViewController::GiveUp() {
  if (!IsShowing(*_statsView)) return;
  if (QuizModel())
    return Confirm(Localisation::Text("QUIZ_NOT_INTERESTED"), Localisation::Text("QUIZ_NOT_INTERESTED_MESSAGE"),
                   Localisation::Text("QUIZ_NOT_INTERESTED"), Localisation::Text("GENERAL_CANCEL"),
                   {this, &ClassicGameViewController::SkipQuiz});
  const auto room = TryGetCurrentRoom();
  if (!room) throw std::invalid_argument("Room with Id:" + DuelModel()->RoomId + " does not exist!");
  if (!Duel::GetOpponent(*room)) {  // somebody may have joined unheard: to them it wouldn't be a defeat
    BackToMainView();
    return MultiplayerFrameworkProvider::Instance().GetService()->InviteModule.RemoveSentInvite(room->Id);
  }
  Confirm(Localisation::Text("GAME_GIVEUP_TITLE_Q"),
          WithValue(Localisation::Text("GAME_GIVEUP_MESS"), MostRatingAtStake), Localisation::Text("GENERAL_YES"),
          Localisation::Text("GENERAL_NO"), {this, &ClassicGameViewController::Resign});
}

void ClassicGameViewController::Resign() {
  const auto room = TryGetCurrentRoom();
  if (!room || !Duel::CanBePlayed(*room)) return;  // it has ended while the player was asked
  BackToMainView();
  MultiplayerFrameworkProvider::Instance().GetService()->GameSessionModule.GiveUp(room->Id);
}

void ClassicGameViewController::SkipQuiz() {
  auto& quizzes = *backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>();
  const std::string& quizId = QuizModel()->QuizId;
  quizzes.SubmitQuizAnswers(quizId, quizzes.TryGetCurrentAnswers(quizId), true).Catch([](const std::exception&) {
  });  // logged there
  BackToMainView();
}

multiplayer::RoomPtr ClassicGameViewController::GetRematchOffer() const {
  const auto room = TryGetCurrentRoom();
  return room ? Challenge::InvitationFrom(Duel::GetOpponentId(*room)) : nullptr;
}

void ClassicGameViewController::TryRematch() {
  if (!IsShowing(*_matchResultView) && !IsShowing(*_statsView)) return;
  const auto room = TryGetCurrentRoom();
  const auto opponent = room ? Duel::GetOpponent(*room) : std::nullopt;
  if (!opponent) {
    Log::Error("Rematch failed: Room or opponent is null");
    return ui::ShowInformation(Localisation::Text("ERROR_OOPS_TITLE"), Localisation::Text("ERROR_OOPS_MESS"));
  }
  if (const auto offer = GetRematchOffer()) {
    MultiplayerFrameworkProvider::Instance().GetService()->InviteModule.AcceptInvite(offer->Id, opponent->userId);
    return OpenGameView(std::make_shared<ClassicDefaultGameViewModel>(
        ClassicDefaultGameViewModel::StartReasons::AcceptInvite, offer->Id));
  }
  const FriendStatus status = Challenge::StatusOf(opponent->userId);
  if (status == FriendStatus::SentInvite) return Challenge::ShowAlreadyInvited(*opponent);
  if (status == FriendStatus::Playing)
    return ui::ShowInformation(
        Localisation::Text("ERROR_ALREADY_PLAYING_TITLE"),
        WithValue(Localisation::Text("ERROR_ALREADY_PLAYING_VS_X"), EscapeMarkup(opponent->username.value_or(""))));
  if (!ActiveGamesLimiter::NewGameAllowed(true)) return;
  BackToMainView();
  ClassicGameUtilities::Invite(opponent->userId, ClassicDefaultGameViewModel::StartReasons::InviteRematch);
}

// Only the overview sells something; the choice of a category has a counter of its own.
void ClassicGameViewController::UpdateCoinCounter() {
  const bool isShown = IsShowing(*_statsView) && economy::ShopHelper::IsCoinsAvailable() && OffersAdFreeRound();
  _coinCounter->Object().SetActive(isShown);
  if (isShown)
    _coinCounter->Init(services::CurrencyType::Coins, this, true,
                       [](services::CurrencyType type) { economy::ShopHelper::OpenShopPopup(type); });
}

void ClassicGameViewController::ShowBanner() {
  auto& banner = AdsService::Instance().Banner;
  if (!banner.IsEnabled() || platform::ScreenReader::Get().IsActive() || IsPayToRetryEnabled()) return;
  SetBottomOffset(Transform(), BannerHeight);
  banner.TryShow(PlacementName::BannerClassic);
}

void ClassicGameViewController::HideBanner() {
  const auto& banner = AdsService::Instance().Banner;
  if (!banner.IsEnabled()) return;
  SetBottomOffset(Transform(), 0);
  banner.Hide();
}

// At most one interruption: a prompt, or else an advertisement.
void ClassicGameViewController::AfterRound(const ClassicRoundState& state) {
  const shell::PermissionsMethods& permissions = *shell::PermissionsMethods::Instance();
  constexpr auto pushContext = shell::PushPermissionContext::ClassicDuel;
  const bool waitsForOpponent = DuelModel() && !_roundManager->IsLocalUserTurn();
  if (waitsForOpponent && permissions.CanShowPushPermissionPopup(pushContext) &&
      !platform::ScreenReader::Get().IsActive()) {
    permissions.TryAskForPushPermission(pushContext, 1.5, {}, _roundManager->GetOpponentName());
    return;
  }
  const bool isStepCompleted = state.CompletionState == RoundCompletionState::StepCompleted;
  // In the middle of a turn the manager stands at the next round already, unless each round is sent by itself.
  const bool isAtPlayedRound = isStepCompleted || state.FlowState == RoundFlowState::ClassicChoosePlay;
  const int nextRound = _roundManager->RoundIndex() + isAtPlayedRound;
  const auto advertise = [this, isStepCompleted, nextRound](bool wasAsked) {
    if (!wasAsked && _roundManager) TryShowInterstitial(isStepCompleted, nextRound);
  };
  permissions.TryAskForTrackingPermission(shell::TrackingPermissionContext::ClassicDuel, {this, advertise},
                                          _roundManager->RoundIndex());
}

bool ClassicGameViewController::IsAdDue(bool isStepCompleted, int nextRound) const {
  return (isStepCompleted || (QuizModel() && nextRound % 2 == 1) || ads::AdsConfig::GetConfig().AdsEveryRoundEnabled) &&
         !platform::ScreenReader::Get().IsActive() && !IsPayToRetryEnabled();
}

// In a duel it spares the advertisement at the end of the step, in a quiz the one after the next round.
bool ClassicGameViewController::OffersAdFreeRound() const {
  return AdsFreeWithCoinsHandler::IsEnabled() && _roundManager &&
         IsAdDue(!QuizModel(), _roundManager->RoundIndex() + 1);
}

void ClassicGameViewController::TryShowInterstitial(bool isStepCompleted, int nextRound) {
  const bool isQuiz = QuizModel();
  const char* placement = isQuiz ? PlacementName::InterstitialSpecialQuiz
                          : isStepCompleted || AdsFreeWithCoinsHandler::IsEnabled()
                              ? PlacementName::InterstitialClassicSelectCategory
                              : PlacementName::InterstitialClassicTurnCompleted;
  // What was bought before the opponent's round was answered spares the one after the player's own.
  const auto isPaidFor = [this](int round) {
    const bool isFree = AdsFreeWithCoinsHandler::IsRoundAdsFree(_model.get(), round);
    if (isFree) AdsFreeWithCoinsHandler::RemoveAdsFree(_model.get(), round);
    return isFree;
  };
  if (IsAdDue(isStepCompleted, nextRound) && !isPaidFor(nextRound) && !isPaidFor(nextRound - 1) &&
      AdsService::Instance().Interstital.TryShow(placement))
    return;
  if (isStepCompleted) services::GameSounds::PlayQuestionRoundOver();
}

}  // namespace vexmo::duel
