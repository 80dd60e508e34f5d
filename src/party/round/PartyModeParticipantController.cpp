/*
 * Drives one player's column: avatar, name, score bar, check mark, position badge and crown. Both
 * ways to initialise end in Reset, which fixes the maximum score and the colours that later calls
 * rely on. After an answer, UpdateUI stores the position and total and starts a routine that first
 * shows the old score, then counts the new points over while the bar grows. EndScoring cuts that
 * routine short at the total, and PunchPositionBadge shows the position stored by UpdateUI, so it
 * belongs after it.
 */
#include "party/round/PartyModeParticipantController.h"

#include "party/model/PartyParticipant.h"
#include "services/audio/GameSounds.h"
#include "services/texts/ScriptLocalization.h"

namespace vexmo::party {

using services::GameSounds;

namespace {
// In seconds; the step from which the scoring delays are built.
constexpr float Beat = 0.3f;
}  // namespace

void PartyModeParticipantController::Init(const PartyParticipant& participant, int maxScore) {
  _avatar->SetAvatar(participant.GetCosmeticsData());
  Reset(participant.Username(), maxScore, false);
}

void PartyModeParticipantController::InitAsLocalPlayer(int maxScore) {
  _avatar->SetLocalUserAvatar();
  Reset(Terms::GENERAL_YOU(), maxScore, true);
}

void PartyModeParticipantController::Reset(const std::string& name, int maxScore, bool isLocalUser) {
  _maxScore = maxScore;
  _isLocalUser = isLocalUser;
  isLocalUser ? _gradientBG->SetGradientColors(_localUserTopColor, _localUserBottomColor)
              : _gradientBG->SetGradientColors(_opponentTopColor, _opponentBottomColor);
  _nameText->Content = name;
  Tween::Alpha(*_nameBadge, 1, 0.4).Ease(Ease::InOutCubic);
  SetScore(0);
  _addedScore->Content.clear();
  SetDefaultColor(0.25f);
  _barTransform->Transform.SetHeight(_barMinHeight);
  // Hidden so that the first PunchPositionBadge of a round lets it pop in and doesn't just shake
  // it. Not every template has one.
  if (_positionContainer) _positionContainer->SetActive(false);
  _crown->SetActive(false);
}

void PartyModeParticipantController::SetNameMovable(bool isPinnedToColumn) {
  _nameBadge->Object().SetParent(isPinnedToColumn ? &Object() : &_avatarContainer->Object());
  // Position and scale are relative to the parent, so they are set anew after the change.
  _nameBadge->Transform().AnchoredPosition = {0, -5};
  _nameBadge->Transform().Scale = {1, 1, 1};
  _scoreText->Object().SetActive(isPinnedToColumn);  // the name would lie over it
}

void PartyModeParticipantController::ShowAvatar(float duration, float delay) {
  Tween::Alpha(*_avatarContainer, 1, duration).From(0).Delay(delay).Ease(Ease::InOutCubic);
}

void PartyModeParticipantController::ShowCheckMark(bool show, float delay) {
  // An inactive player takes the other branch even when the mark is asked for, so no sound is
  // played for them.
  if (show && Object().IsActive()) {
    GameSounds::PlayPartyPlayerAdded(delay + 0.1f);
    _checkMark->SetActive(true);
    Tween::Scale(*_checkMark, 1, 0.3).From(0).Delay(delay).Ease(Ease::OutBack);
  } else {
    // Deactivated only at the end, or the shrinking wouldn't be seen.
    Tween::Scale(*_checkMark, 0, 0.2).Delay(delay).OnComplete({this, [this] { _checkMark->SetActive(false); }});
  }
}

float PartyModeParticipantController::GetPosition(float height) const {
  // Height is a share of the way from the lowest bar to the full column: with a minimum of 50 and
  // a column of 250, 0.5 gives 150.
  return Mix(_barMinHeight, Transform().Size().y, height);
}

Tween PartyModeParticipantController::AnimateToNormalizedPosY(float height, float duration, Ease ease) {
  return Tween::Size(*_barTransform, OnlyY(GetPosition(height)), duration).Ease(ease);
}

void PartyModeParticipantController::SetDefaultColor(float duration) {
  Tween::Colour(*_avatarBGAnswerStatus, _avatarBGWaiting, duration);
}

void PartyModeParticipantController::SetQuestionActiveMode(bool active) {
  const float activeScale = _isLocalUser ? 1.2f : _questionScale;
  // At the default scale of 0.65 an opponent's face shrinks and its name fades out; a template
  // with 1 or more keeps the name. The local player's name goes in either case, along with the
  // face.
  const bool keepsName = !_isLocalUser && _questionScale >= 1;
  Tween::Scale(_avatarContainer->Object(), active ? activeScale : 1, 0.5).Ease(Ease::OutBack.Overshooting(1.5f));
  Tween::Alpha(*_nameBadge, active && !keepsName ? 0 : 1, 0.4).Ease(Ease::InOutCubic);
  if (_isLocalUser) Tween::Alpha(*_avatarContainer, active ? 0 : 1, 0.15).Ease(Ease::InOutCubic);
}

void PartyModeParticipantController::SetAnswerCorrect(bool isCorrect, float duration, float delay) {
  Tween::Colour(*_avatarBGAnswerStatus, isCorrect ? _answerStatusCorrect : _answerStatusWrong, duration).Delay(delay);
  Tween::PunchScale(_avatarContainer->Object(), 0.07f, 0.35).Delay(delay);
}

float PartyModeParticipantController::UpdateUI(int total, const PartyAnswerData& answer, int position, float delay,
                                               float duration) {
  // Kept for PunchPositionBadge, which isn't given the position.
  _position = position;
  ShowAnswerColour(answer.correct);
  _total = total;
  _scoring = StartRoutine(AnimateAddedScore(total, answer.score, delay + Beat, duration));
  return Beat + delay + duration + Beat;
}

// Does nothing if the routine has finished, since it has then written the total itself. A stopped
// one never gets that far, so the total is written here.
void PartyModeParticipantController::EndScoring() {
  if (!_scoring.IsRunning()) return;
  _scoring.Stop();
  SetScore(_total);
  _addedScore->Content.clear();
}

Routine PartyModeParticipantController::AnimateAddedScore(int total, int points, float delay, float duration) {
  // A total of 500 with 120 new points starts at 380. With a maximum of 1000 the bar first goes to
  // 0.38 and later to 0.5.
  const int before = total - points;
  SetScore(before);
  co_await AnimateToNormalizedPosY(ShareOf(before), Beat);

  if (points > 0) {
    _addedScore->Content = std::to_string(points);
    // The fade at the end of the previous scoring left the text at 0.
    _addedScore->SetAlpha(1);
    Tween::Scale(_addedScore->Object(), 1, 0.15).From(0).Delay(Beat).Ease(Ease::OutBack);
    // Limited to the local player, so that the columns don't all play it at once.
    if (_isLocalUser) GameSounds::PlayPartyScoreBarDisplayScore();
  }
  co_await Seconds{0.45 + delay};

  Tween::Alpha(*_addedScore, 0, duration + 0.25).Ease(Ease::InOutCubic);
  if (_isLocalUser && points > 0) GameSounds::PlayPartyScoreBarAnimateToCurrentPosition(0);
  const auto transfer = [this, before, points](float progress) { ShowTransfer(before, points, progress); };
  // Without points there is nothing to count, but the bar's move below is still waited for.
  if (points > 0) Tween::Value(this, 0, 1, duration, transfer).Ease(Ease::Linear);
  co_await AnimateToNormalizedPosY(ShareOf(total), duration);
  // Ends on the exact total, whatever the last step of the transfer showed.
  SetScore(total);
  _addedScore->Content.clear();
}

void PartyModeParticipantController::ShowTransfer(int before, int points, float progress) {
  const float moved = float(points) * progress;
  // Ticks only when the whole number goes up, as several steps in a row can give the same one.
  if (before + int(moved) > _currentScore) GameSounds::PlayPartyScoreTick();
  SetScore(before + int(moved));
  // Rounded up where the score is rounded down, so a point under way shows in neither. From 380
  // with 120 points, 60.48 moved gives a score of 440 and 59 left; at progress 1 it is 500 and 0.
  _addedScore->Content = std::to_string(points - int(std::ceil(moved)));
}

void PartyModeParticipantController::SetScore(int score) {
  _currentScore = score;
  _scoreText->Content = std::to_string(score);
}

void PartyModeParticipantController::PunchPositionBadge(float delay) {
  if (!_positionContainer) return;
  if (_positionContainer->IsActive()) {
    Tween::PunchScale(*_positionContainer, 0.25f, 0.45, {.vibrato = 2}).Delay(delay);
  } else {
    _positionContainer->SetActive(true);
    Tween::Scale(*_positionContainer, 1, 0.45).From(0).Delay(delay).Ease(Ease::OutBack);
  }
  GameSounds::PlayPartyPositionTagUpdated(delay);
  // The position is read when the call fires, not when it is scheduled. The text is a separate
  // optional field, so it is tested apart from the badge.
  if (_positionText) CallAfter(0.27, [this] { _positionText->Content = std::to_string(_position); });
}

void PartyModeParticipantController::Hail() {
  _crown->SetActive(true);  // with its stars
  // Drops into its resting place from an offset of 120.
  Tween::AnchoredPosition(*_crown, Vector2{}, 0.25).From(Vector2{0, 120}).Ease(Ease::OutBack);
  _avatar->PlayAnimation(social::AvatarAnimationType::Excited);
}

const Register<PartyModeParticipantController> registered;

}  // namespace vexmo::party
