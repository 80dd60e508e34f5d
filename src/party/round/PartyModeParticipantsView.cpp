#include "party/round/PartyModeParticipantsView.h"

#include "party/model/PartyEventData.h"

namespace vexmo::party {

namespace {
const RegisterComponent<PartyModeParticipantsView> registered("PartyModeParticipantsView");
constexpr double CloudSeconds = 1.5;
}  // namespace

void PartyModeParticipantsView::Init(const PartyEventData& event) {
  _round = event.GetCurrentGameData();
  _clouds->SetAlpha(0);
  _row->Transform.AnchoredPosition.y = _scoresY;
  _scoreMaxPerQuestion = event.GetMaxScore();
  const int scoreMax = _scoreMaxPerQuestion * _round->GetLocalPlayerGameData().GetQuestionCount();

  _localPlayer->InitAsLocalPlayer(scoreMax);
  for (int slot = 0; slot < std::ssize(_opponents); ++slot) {
    const auto opponent = _round->User(slot);
    _opponents[slot]->Object().SetActive(opponent != nullptr);
    if (opponent) _opponents[slot]->Init(*opponent, scoreMax);
  }
  _allPlayers = _opponents;
  _allPlayers.insert(_allPlayers.begin() + std::ssize(_opponents) / 2, _localPlayer);
}

int PartyModeParticipantsView::OpponentCount() const {
  return int(std::min(_opponents.size(), _round->GetOpponents().size()));
}

Routine PartyModeParticipantsView::ShowAndRunLoadParticipantsAnimation() {
  SetActive(true, true);
  ShowBars(false, 0);
  float place = 0;
  for (const auto& player : _allPlayers) {
    const float arrival = Random::Between(0.05f, 0.35f), check = Random::Between(0.05f, 0.25f);
    player->SetNameMovable(false);
    player->AnimateToNormalizedPosY(_avatarsIntroPositionY, 0);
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

void PartyModeParticipantsView::SetStateQuestionStart() {
  const Ease settle = Ease::OutBack.Overshooting(0.5f);
  Tween::StopAllOf(*_clouds);
  Tween::Alpha(*_clouds, 0, CloudSeconds);
  Tween::AnchoredPosition(*_row, OnlyY(_questionY), 0.55).Ease(settle);
  for (const auto& player : _allPlayers) {
    player->AnimateToNormalizedPosY(0, 0.55f, settle);
    player->SetDefaultColor(0.5f);
  }
  ShowBars(false, 0.5f);
}

void PartyModeParticipantsView::SetAnswersOnParticipants(int questionIndex) {
  _localPlayer->SetAnswerCorrect(_round->GetLocalPlayerGameData().GetCorrect(questionIndex), 0.1f, 0);
  for (int slot = 0; slot < OpponentCount(); ++slot)
    _opponents[slot]->SetAnswerCorrect(_round->GetOpponent(slot)->GetCorrect(questionIndex), 0.1f,
                                       0.4f + 0.15f * float(slot));
}

float PartyModeParticipantsView::TransferSeconds(int points) const {
  return 0.3f + 0.38f * float(points) / float(std::max(_scoreMaxPerQuestion, 1));
}

// The local player's bar moves last.
float PartyModeParticipantsView::ShowAndRunRoundAnimation(int questionIndex) {
  constexpr float Lead = 0.3f, Rest = 1.5f;
  Tween::Alpha(*_clouds, 1, CloudSeconds);
  Tween::AnchoredPosition(*_row, OnlyY(_scoresY), 0.55).Ease(Ease::InOutCubic);
  for (const auto& player : _allPlayers) player->SetNameMovable(true);

  bool hasAnyoneScored = false;
  const auto update = [&](PartyModeParticipantController& column, const PartyGamePlayerData& player, int position,
                          float delay) {
    const PartyAnswerData& answer = player.GetAnswerData(questionIndex);
    hasAnyoneScored |= answer.score != 0;
    return column.UpdateUI(player.GetAccumulatedScoreAtQuestion(questionIndex), answer, position, delay,
                           TransferSeconds(answer.score));
  };
  float longest = 0;
  for (int slot = 0; slot < OpponentCount(); ++slot) {
    const PartyGamePlayerData& opponent = *_round->GetOpponent(slot);
    update(*_opponents[slot], opponent, 0, Lead);
    longest = std::max(longest, TransferSeconds(opponent.GetScoreForQuestion(questionIndex)));
  }
  const float seconds = update(*_localPlayer, _round->GetLocalPlayerGameData(),
                               _round->GetPositionForLocalPlayerForQuestion(questionIndex), longest + Lead);
  CallAfter(seconds, [this] { _localPlayer->PunchPositionBadge(0.35f); });
  return hasAnyoneScored ? seconds + Rest : Rest;
}

}  // namespace vexmo::party
