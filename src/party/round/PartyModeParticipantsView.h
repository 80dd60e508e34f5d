#pragma once

#include "engine/motion/Tween.h"
#include "party/round/PartyModeParticipantController.h"

namespace vexmo::party {

class PartyEventData;
class PartyEventLogoComponent;
class PartyGameData;
class PartyGamePlayerData;

// The players of a round in a row, the local one in the middle. It stands above the question, and comes down between
// questions to give the bars room.
class PartyModeParticipantsView : public Component {
 public:
  void Init(const PartyEventData& event);                  // once its round has started
  Routine ArriveBelow(Ref<PartyEventLogoComponent> logo);  // which makes room for them, and then leaves
  Routine ShowAndRunLoadParticipantsAnimation();
  void HideCheckMarks(float delay);
  void SetActive(bool active, bool animated);
  void ShowBars(bool show, float duration);

  void SetStateQuestionStart();
  void SetAnswersOnParticipants(int questionIndex);
  void SetStateQuestionActive(bool active);  // the others step back, and the player's face makes room for a timer
  Routine ShowScores(int questionIndex,
                     bool isLastQuestion);  // after the last one the winner is hailed, then all leave

  void Update() override;  // keeps the row in its place while the window changes

  static constexpr auto Fields() {
    using V = PartyModeParticipantsView;
    return FieldTable(Field("opponents", &V::_opponents), Field("localPlayer", &V::_localPlayer),
                      Field("group", &V::_canvasGroup), Field("clouds", &V::_clouds), Field("row", &V::_row),
                      Field("introHeight", &V::_avatarsIntroPositionY), Field("questionY", &V::_questionY),
                      Field("scoresY", &V::_scoresY));
  }

 protected:
  static constexpr int LocalSlot = -1;

  int Prepare(int scoreMaxPerQuestion, int questionCount);  // all but the opponents; answers the highest score

  // Where the scores come from.
  virtual int OpponentCount() const;
  virtual PartyAnswerData AnswerOf(int slot, int questionIndex) const;
  virtual int TotalOf(int slot, int questionIndex) const;
  virtual int LocalPosition(int questionIndex) const;

  std::vector<Ref<PartyModeParticipantController>> _opponents, _allPlayers;

 private:
  const PartyGamePlayerData& PlayerAt(int slot) const;
  void AnimateAllPlayersTo(float height, float duration, Ease ease = Ease::InOutCubic);
  float ShowAndRunRoundAnimation(int questionIndex, bool isLastQuestion);  // answers its length
  void HailWinner(int questionIndex);
  float TransferSeconds(int points) const;

  Ref<PartyModeParticipantController> _localPlayer;
  Ref<CanvasGroup> _canvasGroup;
  Ref<Image> _clouds;
  Ref<GameObject> _row;
  float _avatarsIntroPositionY = 0.8f;
  float _questionY = 0, _scoresY = 0;  // of the row: below the upper edge, and above the lower one
  float _descent = 1;                  // from the first to the second

  std::shared_ptr<const PartyGameData> _round;
  int _scoreMaxPerQuestion = 0;
};

}  // namespace vexmo::party
