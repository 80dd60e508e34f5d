#pragma once

#include "economy/rewards/PartyRewardItem.h"
#include "tools/kills/Phone.h"

namespace vexmo::events {
class EventData;
}

namespace vexmo::party {
class PartyEventData;
}

namespace vexmo::duel {
class ClassicGameViewController;
}

namespace vexmo::questions {
class QuestionAnswerButton;
}

namespace vexmo::kills {

// What the player does between two kills. Each deed leads from the home page back to it, and is told before its tap.
class Deeds {
 public:
  explicit Deeds(Phone& phone) : _phone(phone), _walk(phone.walk) {}

  void DoAny();
  void FinishTurn();
  void OpenPage();                           // any, to be left open
  static std::vector<std::string> Claims();  // all that the game shows as claimed
  static void ShowDuels(Amounts& shown);
  static void ShowModes(Amounts& shown);

 private:
  // In DuelDeeds.cpp.
  void PlayDuel();
  void PlayTurn();
  void AnswerQuestion();
  void Reroll();

  // In ModeDeeds.cpp.
  void PlayDailyQuiz();
  void PlayDailyQuestion();
  void PlaySpecialQuiz();
  void PlaySoloLevel();
  void PlayBlasterLevel();
  void PlayEvent();
  void ClaimEvent(const std::shared_ptr<events::EventData>& event);
  static std::vector<std::string> ClaimsOfModes();
  void OpenCard(const std::string& kind);
  bool PassStop();
  void LeaveMap();

  void Buy();
  void WinPrize();
  void ClaimLevel();
  void ClaimDailyReward();
  void VisitParty();
  void PlayParty(const party::PartyEventData& event);
  void ClaimParty(const party::PartyEventData& event);

  void TellOfReward(const std::string& name, const std::vector<economy::PartyRewardItem>& items);
  // For what the game doesn't remember by a name: it is done once the tap has been taken, unless the coins may be gone.
  void Spend(const std::string& kind, const Amounts& amounts, GameObject& button);
  // Until the round begins a kill gives the price back.
  void Enter(const std::string& kind, economy::PartyRewardItemType currency, int price, GameObject& button);
  void BeginRound();
  GameObject& Await(const walks::Target& target);
  bool TapIfThere(const walks::Target& target);

  static duel::ClassicGameViewController* OpenDuelView();
  static std::vector<questions::QuestionAnswerButton*> OpenAnswers();

  Phone& _phone;
  walks::Walk& _walk;
  std::string _refund;  // that is due while the round hasn't begun
};

}  // namespace vexmo::kills
