/*
 * Shows the player's standing and keeps the ways into the next tier current. Show draws stars and
 * leaderboard once, then starts a routine that looks every second for changes and updates the
 * buttons. The offer behind the buttons is renewed with them, so a click buys what was last shown.
 */
#include "quizzes/daily_quiz/panels/DailyQuizIntroViewComponent.h"

#include "ads/PlacementName.h"
#include "economy/shop/TimeFormatHelper.h"
#include "quizzes/daily_quiz/DailyQuizService.h"
#include "services/time/CommonHelper.h"

namespace vexmo::quizzes {

constexpr int RegularStars = 3;

void DailyQuizIntroViewComponent::Awake() {
  for (const auto& button : {_playButton, _coinButton}) button->OnClick.Add({this, [this] { economy::Buy(_entry); }});
  // Wrapped in a lambda because OnVideoWatched is assigned only later, by the screen; it is looked
  // up when the video has been watched.
  _videoButton->Init(ads::PlacementName::RewardedVideoDailyQuizEntry, {this, [this] { OnVideoWatched(); }});
}

void DailyQuizIntroViewComponent::Show(const DailyQuizGameData& data, bool celebratesWin) {
  Activate();
  _instanceId = data.InstanceId;
  ShowStars(celebratesWin);
  // Noted before the routine starts, so that its first pass sees no change and doesn't replace a
  // climb with the plain leaderboard.
  _isInRoom = DailyQuizService::Instance().HasJoinedRoom(_instanceId);
  celebratesWin&& _isInRoom ? _leaderboard->ShowClimb(_instanceId, data.LeaderboardAnimationModel)
                            : _leaderboard->Show(_instanceId);
  // Showing the panel again would otherwise leave two update loops running.
  StopRoutines();
  StartRoutine(KeepUpToDate());
}

// At 5 tiers the regular row is full and the bonus row gets 2. Only the second bonus star
// animates, as no regular place is number 5; at 3 it is the third regular star.
void DailyQuizIntroViewComponent::ShowStars(bool animateLast) {
  _shownTiers = DailyQuizService::Instance().GetCurrentTierNumber(_instanceId);
  _stars->Init(_shownTiers, animateLast);
  _bonusStars->Object().SetActive(_shownTiers >= RegularStars &&
                                  DailyQuizService::Instance().GetTotalNumBonusTiers() > 0);
  _bonusStars->Init(std::max(_shownTiers - RegularStars, 0), animateLast);
}

// A try comes back, a video is loaded, the room is joined, midnight passes.
Routine DailyQuizIntroViewComponent::KeepUpToDate() {
  while (true) {
    const bool wasInRoom = std::exchange(_isInRoom, DailyQuizService::Instance().HasJoinedRoom(_instanceId));
    const bool hasNewTiers = DailyQuizService::Instance().GetCurrentTierNumber(_instanceId) != _shownTiers;
    if (hasNewTiers) ShowStars(false);
    if (hasNewTiers || _isInRoom != wasInRoom) _leaderboard->Show(_instanceId);
    UpdateButtons();
    co_await Seconds{1};
  }
}

void DailyQuizIntroViewComponent::UpdateButtons() {
  DailyQuizService& service = DailyQuizService::Instance();
  const bool isFinished = !service.CanProgressToNewTier(_instanceId);
  _entry = OfferEntry();
  // At most one of the play and coin buttons is active, and neither once the day's tiers are
  // finished.
  const bool mustPay = !isFinished && _entry.Price > 0;
  _finishedMessage->SetActive(isFinished);
  _inactivePlay->SetActive(isFinished);
  _playButton->Object().SetActive(!isFinished && !mustPay);
  _coinButton->Object().SetActive(mustPay);
  _videoButton->SetOffered(mustPay && !service.HasEnded(_instanceId));
  _priceText->Content = std::to_string(_entry.Price);

  const TimeSpan wait = service.GetNextFreeTry() - services::CommonHelper::GetCurrentServerTime();
  _nextTry->Object().SetActive(mustPay);
  _nextTry->Text->Content = economy::TimeFormatHelper::GetFreeTryText(wait);
}

const Register<DailyQuizIntroViewComponent> registered;

}  // namespace vexmo::quizzes
