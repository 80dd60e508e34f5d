#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/motion/Tween.h"
#include "party/model/PartyAnswerData.h"
#include "social/avatar/UserAvatar.h"
#include "ui/widgets/looks/GradientImage.h"

namespace vexmo::party {

class PartyParticipant;

// One player of a round: a face that stands on a bar as high as their score. The template "PartyParticipant".
class PartyModeParticipantController : public Component {
 public:
  void Init(const PartyParticipant& participant, int maxScore);
  void InitAsLocalPlayer(int maxScore);

  void SetNameMovable(bool isPinnedToColumn);  // else the name rides with the face
  void ShowAvatar(float duration, float delay);
  void ShowCheckMark(bool show, float delay);
  void ShowName(bool show) { Tween::Alpha(*_nameText, show ? 1 : 0, 0.15); }
  void ShowBar(bool show, float duration) { Tween::Alpha(*_barCanvasGroup, show ? 1 : 0, duration); }
  Tween AnimateToNormalizedPosY(float height, float duration, Ease ease = Ease::InOutCubic);

  void SetDefaultColor(float duration);
  void SetQuestionActiveMode(bool active);  // the name goes with a face that makes room
  void SetAnswerCorrect(bool isCorrect, float duration, float delay);
  // Counts the answer's points over to the total. Answers how long to wait for it.
  float UpdateUI(int total, const PartyAnswerData& answer, int position, float delay, float duration);
  void EndScoring();  // at the total, or a late bar would rise out of the next question
  void PunchPositionBadge(float delay);
  void Hail();  // as the winner of the round

  static constexpr auto Fields() {
    using C = PartyModeParticipantController;
    return FieldTable(Field("score", &C::_scoreText), Field("name", &C::_nameText), Field("added", &C::_addedScore),
                      Optional("position", &C::_positionText), Optional("positionBadge", &C::_positionContainer),
                      Field("nameBadge", &C::_nameBadge), Field("avatar", &C::_avatar),
                      Field("holder", &C::_avatarContainer), Field("crown", &C::_crown),
                      Field("gradient", &C::_gradientBG), Field("fill", &C::_barCanvasGroup),
                      Field("bar", &C::_barTransform), Field("barMinHeight", &C::_barMinHeight),
                      Field("questionScale", &C::_questionScale), Field("answerStatus", &C::_avatarBGAnswerStatus),
                      Field("checkMark", &C::_checkMark), Field("localTop", &C::_localUserTopColor),
                      Field("localBottom", &C::_localUserBottomColor), Field("opponentTop", &C::_opponentTopColor),
                      Field("opponentBottom", &C::_opponentBottomColor), Field("correct", &C::_answerStatusCorrect),
                      Field("wrong", &C::_answerStatusWrong), Field("waiting", &C::_avatarBGWaiting));
  }

 protected:
  void Reset(const std::string& name, int maxScore, bool isLocalUser);
  virtual void ShowAnswerColour(bool isCorrect) {
    _gradientBG->SetGradientColors(isCorrect ? _answerStatusCorrect : _answerStatusWrong, _opponentBottomColor);
  }

 private:
  float GetPosition(float height) const;
  float ShareOf(int score) const { return float(score) / float(std::max(_maxScore, 1)); }
  Routine AnimateAddedScore(int total, int points, float delay, float duration);
  void ShowTransfer(int before, int points, float progress);
  void SetScore(int score);

  Ref<Text> _scoreText, _nameText, _addedScore, _positionText;
  Ref<GameObject> _positionContainer, _barTransform, _checkMark, _crown;
  Ref<CanvasGroup> _nameBadge, _avatarContainer, _barCanvasGroup;
  Ref<social::UserAvatar> _avatar;
  Ref<ui::GradientImageY> _gradientBG;
  Ref<Image> _avatarBGAnswerStatus;
  float _barMinHeight = 0;
  float _questionScale = 0.65f;  // of an opponent's face
  Colour _localUserTopColor, _localUserBottomColor, _opponentTopColor, _opponentBottomColor;
  Colour _answerStatusCorrect, _answerStatusWrong, _avatarBGWaiting;

  bool _isLocalUser = false;
  int _maxScore = 0;
  int _total = 0;
  RoutineHandle _scoring;
  int _currentScore = 0;
  int _position = 0;
};

}  // namespace vexmo::party
