/*
 * Turns a round's result into a list of score lines and plays them one after another while a
 * running total grows with them. Init builds the list, AnimateScore spawns a line for each entry
 * and drives the total in parallel, and Reset clears both. Reset has to run between two Inits,
 * because Init takes the present height of the line area as its resting height.
 */
#include "party/result/PartyScoreCounter.h"

#include "party/model/PartyEventData.h"
#include "services/audio/AudioManager.h"
#include "ui/widgets/PositionTextHelper.h"
#include "ui/widgets/effects/Confetti.h"

namespace vexmo::party {

using services::AudioManager;
using enum PartyScoreCounterData::ScoreType;

namespace {

constexpr float RoomOfBoostLine = 165;
// Counted from the start of the ticket line. With the default durations AnimateScore ends 3.0 s
// after that start (0.4 fade, 0.6 count, 0.6 and 1.4 pauses), so the confetti comes just before
// the view is hidden.
constexpr double ConfettiAfter = 2.7;
}  // namespace

void PartyScoreCounter::Init(const PartyEventData& event) {
  // Must precede Reset, which writes this value back to the area.
  _scoreAreaOriginY = _scoreItemArea->Transform.AnchoredPosition.y;
  Reset();
  const PartyGameData& round = *event.GetCurrentGameData();
  const int position = round.GetFinalPositionForLocalPlayer();
  _scoreDataList = {{Terms::GAME_SCORE(), round.GetLocalPlayerGameData().GetFinalScore()},
                    {FillIn(Terms::GAME_PLACE_BONUS(), {ui::PositionTextHelper::GetPositionString(position)}),
                     event.GetBonusForPosition(position)}};

  const ArenaConfigCommon config = ArenaConfigCommon::Read();
  if (!config.TicketScoreBoosterEnabled || !event.GetTicketScoreBoost()) {
    _scoreItemArea->Transform.AnchoredPosition.y = _scoreAreaOriginY - RoomOfBoostLine;
    return;
  }
  const int modifier = config.TicketScoreBoosterBonusModifier;
  _scoreDataList.push_back({fmt::format("{} <color=white>x {}</color>", Terms::GENERAL_BONUS(), modifier),
                            round.GetTicketScoreBonus(), Tickets, modifier});
}

Routine PartyScoreCounter::AnimateScore() {
  // Loops over a copy, since the routine pauses inside the loop and Reset may clear the member
  // meanwhile.
  for (const PartyScoreCounterData& data : std::vector(_scoreDataList)) {
    auto& line = Instantiate(data.Type == Tickets ? *_ticketLine : *_standardLine, _scoreItemArea.Get());
    const float duration = line.CountUpDuration, delay = line.FadeInDuration;
    if (data.Type == Tickets) {
      // The total waits for the line's fade, so both count at the same time. A modifier of 3 gives
      // two steps here and three on the line; a modifier of 1 gives none, and the total takes the
      // score at once after the delay.
      StartRoutine(_totalScore->AddMultipliedScore(data.Score, data.Multipliers - 1, duration, delay));
      StartRoutine(DoTicketBoostCelebration(duration, std::max(data.Multipliers, 1), delay));
    } else {
      StartRoutine(_totalScore->AddScore(data.Score, duration, delay, false));
    }
    co_await line.ShowScore(data);
    co_await Seconds{0.6};
  }
  co_await Seconds{1.4};
}

Routine PartyScoreCounter::DoTicketBoostCelebration(float duration, int count, float delay) {
  AudioManager::PlayBossWon();
  // A duration of 0.6 s and a count of 3 make pulses of 0.2 s, with the outline changing direction
  // every 0.1 s.
  const float pulse = duration / float(count);
  Tween::Alpha(*_ticketScoreBonusOutline, 0.7f, pulse / 2).From(0).Delay(delay).BackAndForth(2 * count);
  Tween::PunchScale(_totalScore->Object(), 0.01f, pulse).Delay(delay).Repeat(count);
  co_await Seconds{ConfettiAfter};
  if (auto* confetti = ui::Confetti::Instance()) confetti->ShowConfetti();  // it outlasts this screen
  if (auto* audio = AudioManager::Instance()) audio->PlayAudio(services::AudioEnum::ArenaTicketScoreBoostMultiply);
}

void PartyScoreCounter::Reset() {
  for (GameObject* line : _scoreItemArea->Children()) line->Destroy();
  _scoreDataList.clear();
  _scoreItemArea->Transform.AnchoredPosition.y = _scoreAreaOriginY;
  _totalScore->SetScore(0);
}

const Register<PartyScoreCounter> registered;

}  // namespace vexmo::party
