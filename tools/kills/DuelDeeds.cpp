/*
 * Plays the turns of classic duels and shows the state of the duels for reports. PlayDuel brings a
 * duel to the player's turn and opens it; PlayTurn then looks at the open view again and again and
 * does whatever it asks for, until the view closes. Each answer is told as Answering before its
 * tap and as Answered once the button has taken it.
 */
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/view/ClassicGameViewController.h"
#include "economy/currency/CurrencyManager.h"
#include "engine/objects/World.h"
#include "multiplayer/game/RefreshService.h"
#include "questions/answers/QuestionAnswerButton.h"
#include "shell/home/OpenDuel.h"
#include "tools/kills/Deeds.h"

namespace vexmo::kills {

namespace {

// Serves both for the check and for the note and isn't read from the button, so it must match the
// game's price.
constexpr int FirstRerollPrice = 10;

// The player keeps to one duel at a time.
multiplayer::RoomPtr RunningDuel() {
  const auto rooms = duel::ClassicRefreshResultExtensions::GetAllClassicPlayableRooms(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult());
  return rooms.empty() ? nullptr : rooms.front();
}

bool IsOwnTurn(const multiplayer::RoomPtr& room) { return room && duel::Duel::IsLocalUserTurn(*room); }

}  // namespace

// Null once the view is closed, which is how PlayTurn knows its end.
duel::ClassicGameViewController* Deeds::OpenDuelView() {
  for (auto* view : World::Get().FindAll<duel::ClassicGameViewController>())
    if (view->IsOpen()) return view;
  return nullptr;
}

std::vector<questions::QuestionAnswerButton*> Deeds::OpenAnswers() {
  auto buttons = World::Get().FindAll<questions::QuestionAnswerButton>();
  std::erase_if(buttons, [](auto* button) { return !button->AwaitsTap(); });
  return buttons;
}

// With a duel running that waits for the opponent, the opponents are moved up to ten times until
// the turn is back. Without one a random duel is opened.
void Deeds::PlayDuel() {
  for (int tries = 0; RunningDuel() && !IsOwnTurn(RunningDuel()); _phone.MoveOpponents())
    if (++tries > 10) throw std::runtime_error("the opponent's move never arrives");
  const auto room = RunningDuel();
  room ? shell::ContinueDuel(room->Id) : shell::OpenRandomDuel();
  PlayTurn();
}

void Deeds::ShowDuels(Amounts& shown) {
  for (const auto& room : duel::ClassicRefreshResultExtensions::GetAllClassicRooms(
           multiplayer::RefreshService::Instance().GetCurrentRefreshResult())) {
    shown["state of " + room->Id] = int64_t(duel::Duel::GetGameStatus(*room));
    shown["points in " + room->Id] = duel::Duel::GetLocalPlayerScore(*room);
  }
}

// Does nothing when no duel is running or the opponent is to move, so it never starts a new one.
void Deeds::FinishTurn() {
  if (IsOwnTurn(RunningDuel())) PlayDuel();
}

void Deeds::PlayTurn() {
  // One reroll at most in a turn: the first chance uses this up, even if the coins don't suffice,
  // and the next pass takes the first category offered.
  bool mayReroll = _phone.chance.Happens(0.3);
  // The view is fetched anew in each pass since it may close in between. 600 looks at 0.5 each
  // make 300 of game time before the turn counts as stuck.
  for (int looks = 0; const auto* view = OpenDuelView(); _walk.PassTime(0.5)) {
    if (++looks > 600) throw std::runtime_error("the turn never ends");
    const duel::IRoundManager* turn = view->RoundManager();
    // Dialogs come first; after a tap on one, the next pass looks at everything afresh.
    if (!turn || TapIfThere({"Yes, please!", true}) || TapIfThere({"Continue", true})) continue;
    if (!OpenAnswers().empty())
      AnswerQuestion();
    else if (walks::Walk::CanTouch(walks::Target{"First/Offered"}.Find()))
      std::exchange(mayReroll, false) ? Reroll() : void(TapIfThere({"First/Offered"}));
    else if (turn->RoundState().ViewState == duel::RoundViewState::MatchResult)
      TapIfThere({"MatchResultView/Close"});
    else if (turn->RoundState().ViewState == duel::RoundViewState::StatsView)
      turn->IsLocalUserTurn() && turn->IsGameActive() ? void(TapIfThere({"Buttons/Play"})) : _walk.Do("press back");
  }
  _walk.PassTime(3);
  if (TapIfThere({"Yes, please!", true})) _walk.PassTime(1);
}

void Deeds::AnswerQuestion() {
  const duel::ClassicGameViewController& view = *OpenDuelView();
  // Room, round and question: "r/1/2" is question index 2 of round index 1 in room r. Taken before
  // the tap, so both notes carry the same place even if the game moves on.
  const std::string place = fmt::format("{}/{}/{}", view.DuelModel()->RoomId, view.RoundManager()->RoundIndex(),
                                        view.RoundManager()->RoundQuestionIndex());
  const auto buttons = OpenAnswers();
  questions::QuestionAnswerButton& button = *_phone.chance.OneOf(buttons);
  _phone.Tell({Note::Answering, place, button.AnswerIndex()});
  _phone.Aim(view.RoundManager()->RoundQuestionIndex() == 2 ? 0.3 : 0.08);
  _walk.Tap(button.Object());
  _walk.PassFrame();
  // Answered must not be told for a tap that the button missed, as the books would then expect an
  // answer the game never got.
  if (button.AwaitsTap()) throw std::runtime_error("an answer isn't taken");
  _phone.Tell({Note::Answered, place});
}

void Deeds::Reroll() {
  if (economy::CurrencyManager::Instance()->CanAfford(services::CurrencyType::Coins, FirstRerollPrice))
    Spend("reroll", {{"use_one_glint", FirstRerollPrice}, {"rerolls", 1}}, Await({"Rerolls/Reroll"}));
}

}  // namespace vexmo::kills
