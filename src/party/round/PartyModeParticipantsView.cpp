/*
 * Moves the row of players through a round: their arrival, the start of a question, the marking of
 * answers, the scores and the final hail. Init, or Prepare for a subclass, has to run first,
 * because it fills _allPlayers, the list the shared animations walk. The row's height follows
 * _descent: SetStateQuestionStart tweens it to 0, the score animation to 1, and Update turns it
 * into a position. Scores are read through virtual methods, in which a slot is an index into
 * _opponents or LocalSlot for the local player.
 */
#include "party/round/PartyModeParticipantsView.h"

#include "party/model/PartyEventData.h"
#include "party/round/PartyEventLogoComponent.h"
#include "services/audio/GameSounds.h"

namespace vexmo::party {

namespace {
constexpr double CloudSeconds = 1.5;
}  // namespace

void PartyModeParticipantsView::Init(const PartyEventData& event) {
  _round = event.GetCurrentGameData();
  const int scoreMax = Prepare(event.GetMaxScore(), _round->GetLocalPlayerGameData().GetQuestionCount());
  // Views without an opponent are switched off but stay in _allPlayers, so the shared animations
  // still call them.
  for (int slot = 0; slot < std::ssize(_opponents); ++slot) {
    const auto opponent = _round->User(slot);
    _opponents[slot]->Object().SetActive(opponent != nullptr);
    if (opponent) _opponents[slot]->Init(*opponent, scoreMax);
  }
}

int PartyModeParticipantsView::Prepare(int scoreMaxPerQuestion, int questionCount) {
  _clouds->SetAlpha(0);
  _descent = 1;
  _scoreMaxPerQuestion = scoreMaxPerQuestion;
  _localPlayer->InitAsLocalPlayer(scoreMaxPerQuestion * questionCount);
  _allPlayers = _opponents;
  // Rounding up puts the odd opponent before the local player: 4 opponents give index 2, two on
  // each side, and 3 also give index 2, two before and one after.
  _allPlayers.insert(_allPlayers.begin() + (std::ssize(_opponents) + 1) / 2, _localPlayer);
  return scoreMaxPerQuestion * questionCount;
}

void PartyModeParticipantsView::Update() {
  // Recomputed from the current height on each frame: with height 1000, _questionY 200 and
  // _scoresY 300, the row goes from 800 to 300 as _descent goes from 0 to 1.
  _row->Transform.AnchoredPosition.y = Mix(Transform().Size().y - _questionY, _scoresY, _descent);
}

int PartyModeParticipantsView::OpponentCount() const {
  return int(std::min(_opponents.size(), _round->GetOpponents().size()));
}

// Expects LocalSlot or a slot below OpponentCount(), since the opponent is dereferenced directly.
const PartyGamePlayerData& PartyModeParticipantsView::PlayerAt(int slot) const {
  return slot == LocalSlot ? _round->GetLocalPlayerGameData() : *_round->GetOpponent(slot);
}

PartyAnswerData PartyModeParticipantsView::AnswerOf(int slot, int questionIndex) const {
  return PlayerAt(slot).GetAnswerData(questionIndex);
}

int PartyModeParticipantsView::TotalOf(int slot, int questionIndex) const {
  return PlayerAt(slot).GetAccumulatedScoreAtQuestion(questionIndex);
}

int PartyModeParticipantsView::LocalPosition(int questionIndex) const {
  return _round->GetPositionForLocalPlayerForQuestion(questionIndex);
}

Routine PartyModeParticipantsView::ArriveBelow(Ref<PartyEventLogoComponent> logo) {
  services::GameSounds::PlayPartyCategoryIntro();
  const Promise<> moved;
  logo->AnimateToTopPosition([moved] { moved.Resolve(); });
  co_await moved;

  co_await ShowAndRunLoadParticipantsAnimation();
  co_await Seconds{0.25};
  logo->HideAndReset();
  co_await Seconds{0.25};
  HideCheckMarks(1.5f);
}

Routine PartyModeParticipantsView::ShowAndRunLoadParticipantsAnimation() {
  SetActive(true, true);
  ShowBars(false, 0);
  AnimateAllPlayersTo(_avatarsIntroPositionY, 0);
  float place = 0;
  for (const auto& player : _allPlayers) {
    // Each player draws its own delays, scaled by its place: the first avatar has none, the third
    // between 0.1 and 0.7. The check mark's delay is longer than the avatar's by at least 0.5.
    const float arrival = Random::Between(0.05f, 0.35f), check = Random::Between(0.05f, 0.25f);
    player->SetNameMovable(false);
    player->ShowAvatar(0.25f, place * arrival);
    player->ShowCheckMark(true, place * (arrival + check) + 0.5f);
    ++place;
  }
  co_await Seconds{1.85};
}

void PartyModeParticipantsView::HideCheckMarks(float delay) {
  for (const auto& player : _allPlayers) player->ShowCheckMark(false, delay);
}

void PartyModeParticipantsView::SetActive(bool active, bool animated) {
  // A fade-out leaves the object active here and switches it off when the tween completes;
  // otherwise the row would vanish before it could fade.
  if (active || !animated) Object().SetActive(active);
  if (!animated) return;
  if (active)
    Tween::Alpha(*_canvasGroup, 1, 0.2).From(0);
  else
    Tween::Alpha(*_canvasGroup, 0, 0.2).OnComplete({this, [this] { Object().SetActive(false); }});
}

void PartyModeParticipantsView::ShowBars(bool show, float duration) {
  for (const auto& player : _allPlayers) player->ShowBar(show, duration);
}

void PartyModeParticipantsView::AnimateAllPlayersTo(float height, float duration, Ease ease) {
  for (const auto& player : _allPlayers) player->AnimateToNormalizedPosY(height, duration, ease);
}

void PartyModeParticipantsView::SetStateQuestionStart() {
  for (const auto& player : _allPlayers) player->EndScoring();
  const Ease settle = Ease::OutBack.Overshooting(0.5f);
  Tween::StopAllOf(*_clouds);
  Tween::Alpha(*_clouds, 0, CloudSeconds);
  Tween::Of(*this, &PartyModeParticipantsView::_descent, 0, 0.55).Ease(settle);
  AnimateAllPlayersTo(0, 0.55f, settle);
  for (const auto& player : _allPlayers) player->SetDefaultColor(0.5f);
  ShowBars(false, 0.5f);
}

// The local player's mark has no delay and the others follow one by one: slot 0 after 0.4, slot 2
// after 0.4 + 0.15 * 2 = 0.7.
void PartyModeParticipantsView::SetAnswersOnParticipants(int questionIndex) {
  _localPlayer->SetAnswerCorrect(AnswerOf(LocalSlot, questionIndex).correct, 0.1f, 0);
  for (int slot = 0; slot < OpponentCount(); ++slot)
    _opponents[slot]->SetAnswerCorrect(AnswerOf(slot, questionIndex).correct, 0.1f, 0.4f + 0.15f * float(slot));
}

void PartyModeParticipantsView::SetStateQuestionActive(bool active) {
  for (const auto& player : _allPlayers) {
    // Only switching on pins the names; ShowAndRunRoundAnimation frees them again.
    if (active) player->SetNameMovable(false);
    player->SetQuestionActiveMode(active);
  }
}

Routine PartyModeParticipantsView::ShowScores(int questionIndex, bool isLastQuestion) {
  ShowBars(true, 0.25f);
  co_await Seconds{ShowAndRunRoundAnimation(questionIndex, isLastQuestion) + 0.2};
  if (!isLastQuestion) co_return;
  SetActive(false, true);
  co_await Seconds{0.25};
}

float PartyModeParticipantsView::TransferSeconds(int points) const {
  // Grows with the points: with a maximum of 20, 10 points take 0.3 + 0.38 * 0.5 = 0.49 seconds
  // and 20 take 0.68. The lower bound of 1 avoids dividing by zero.
  return 0.3f + 0.38f * float(points) / float(std::max(_scoreMaxPerQuestion, 1));
}

// The local player's bar moves last.
float PartyModeParticipantsView::ShowAndRunRoundAnimation(int questionIndex, bool isLastQuestion) {
  constexpr float lead = 0.3f, rest = 1.5f, settling = 0.45f;
  Tween::Alpha(*_clouds, 1, CloudSeconds);
  Tween::Of(*this, &PartyModeParticipantsView::_descent, 1, 0.55).Ease(Ease::InOutCubic);
  for (const auto& player : _allPlayers) player->SetNameMovable(true);

  bool hasAnyoneScored = false;
  // Also notes whether anybody scored, so hasAnyoneScored is complete only after the local
  // player's call below.
  const auto update = [&](PartyModeParticipantController& column, int slot, int position, float delay) {
    const PartyAnswerData answer = AnswerOf(slot, questionIndex);
    hasAnyoneScored |= answer.score != 0;
    return column.UpdateUI(TotalOf(slot, questionIndex), answer, position, delay, TransferSeconds(answer.score));
  };
  float longest = 0;
  for (int slot = 0; slot < OpponentCount(); ++slot) {
    update(*_opponents[slot], slot, 0, lead);
    longest = std::max(longest, TransferSeconds(AnswerOf(slot, questionIndex).score));
  }
  const float seconds = update(*_localPlayer, LocalSlot, LocalPosition(questionIndex), longest + lead);
  CallAfter(seconds, [this] { _localPlayer->PunchPositionBadge(0.35f); });
  // If nobody scored there is no transfer to wait for, and just the rest remains.
  const float settled = hasAnyoneScored ? seconds : 0;
  // The hail falls within the rest, 0.45 of its 1.5 seconds in. questionIndex is captured by value
  // because the call runs after this method has returned.
  if (isLastQuestion) CallAfter(settled + settling, [=, this] { HailWinner(questionIndex); });
  return settled + rest;
}

void PartyModeParticipantsView::HailWinner(int questionIndex) {
  constexpr float hop = 24;
  int winner = 0;
  // A tie keeps the lower slot: totals of 40, 55 and 55 pick slot 1.
  for (int slot = 1; slot < OpponentCount(); ++slot)
    if (TotalOf(slot, questionIndex) > TotalOf(winner, questionIndex)) winner = slot;
  // First place in the round's ranking decides for the local player, whatever the comparison above
  // found. A total of 0 hails nobody.
  const bool isOwn = LocalPosition(questionIndex) == 1;
  if (TotalOf(isOwn ? LocalSlot : winner, questionIndex) == 0) return;
  (isOwn ? _localPlayer : _opponents[winner])->Hail();
  Tween::AnchoredPosition(_clouds->Object(), OnlyY(hop), 0.16).Relative().Ease(Ease::OutQuad).BackAndForth(4);
}

const Register<PartyModeParticipantsView> registered;

}  // namespace vexmo::party
