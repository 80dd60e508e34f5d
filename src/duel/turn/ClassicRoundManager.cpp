/*
 * Runs the local side of a duel: it works out from the room which step is due, collects the chosen
 * category and the answers, and sends them as one turn. StartTurn picks the screen,
 * SelectCategoryById and PreAnswerCurrentQuestion record and save, and AnswerCurrentQuestion moves
 * on to the next view. _first, _category and _second hold what is not yet sent and decide together
 * with the flow state whether the turn is complete. A save accompanies each step, so that Restore
 * can resume it. UpdateBehaviour compares the new room with the former one and drops this progress
 * when the turn has changed.
 */
#include "duel/turn/ClassicRoundManager.h"

#include "duel/question/QuestionViewModel.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "duel/turn/ClassicRoundSaveData.h"
#include "tracking/CrashReportModule.h"
#include "tracking/counters/StatisticSets.h"
#include "ui/popups/SomethingWentWrongPopup.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

using multiplayer::IRoom;
using multiplayer::RoomPtr;
using tracking::CrashReportModule;
using Completion = RoundCompletionState;
using Flow = RoundFlowState;
using Status = ClassicGameStatusEnum;
using View = RoundViewState;

namespace {

// Highest valid question index; _roundQuestionIndex stands one above it once a round is fully
// answered.
constexpr int LastQuestion = DuelRules::QuestionsPerRound - 1;

// An absent payload counts as not ready, so callers need no check of their own.
template <class Payload>
bool IsReady(const std::optional<Payload>& payload) {
  return payload && payload->IsReady;
}

// Each argument must hold a value. The order of the arguments becomes the order of the payloads,
// and being copies they outlast a later reset of the members.
template <class... Payloads>
GamePayloads CopiesOf(const std::optional<Payloads>&... payloads) {
  return {std::make_shared<const Payloads>(*payloads)...};
}

// No room answers none, 0 or false.
template <class Answer>
Answer Ask(const RoomPtr& room, Answer (*query)(const IRoom&)) {
  return room ? query(*room) : Answer();
}

// A reroll on another device may have replaced it.
bool IsOffered(const IRoom& room, const std::optional<SelectCategoryPayload>& category) {
  // With no category chosen there is nothing to be replaced, so the answer is yes.
  return !category ||
         Duel::GetCategoryOptionIndex(Duel::GetQuestionsData(room), category->RoundIndex, category->CategoryId) >= 0;
}

void GoHome() {
  if (auto* screens = ui::UISystem::Instance()) screens->GoHome();
}

}  // namespace

ClassicRoundManager::ClassicRoundManager(RoomService& roomService, std::shared_ptr<connector::IPersistence> store,
                                         std::shared_ptr<IPayloadReadyListener> listener, std::string roomId)
    : IRoundManager(std::move(listener)),
      _roomService(roomService),
      _store(std::move(store)),
      _roomId(std::move(roomId)) {
  const RoomPtr room = Room();
  if (!room) return;
  // Must come before the checks below, which read _room, and before Restore, which compares the
  // save with _roundIndex.
  ClassicRoundManager::UpdateBehaviour(false);
  if (IsGameActive() && IsLocalUserTurn())
    Restore(*room);
  else
    _store->Remove(SaveName());
}

void ClassicRoundManager::UpdateBehaviour(bool onRefresh) {
  const RoomPtr room = Room();
  if (!room) return;
  // The former room is kept for the comparison; from here on the query methods at the end answer
  // from the new one.
  const RoomPtr former = std::exchange(_room, room);
  const int roomRound = Duel::GetCurrentRoundIndex(*room);
  if (onRefresh && former) {
    // The opponent can also join or hand the turn over within a round.
    const bool isTurnOver = Duel::CanBePlayed(*room) != Duel::CanBePlayed(*former) || roomRound > _roundIndex ||
                            Duel::IsLocalUserTurn(*room) != Duel::IsLocalUserTurn(*former);
    // A changed turn or a replaced category makes the local progress worthless. If the game can be
    // played and neither turn nor status has changed, the method returns instead, so that a
    // refresh doesn't throw the round state back to the stats view.
    if (isTurnOver || !IsOffered(*room, _category))
      CleanUp();
    else if (Duel::CanBePlayed(*room) && Duel::GetGameStatus(*room) == Duel::GetGameStatus(*former))
      return;
  }
  // The local index may be ahead of the room: after the opponent's round 1 is answered but not
  // sent, it is 2 here while the room still says 1. The larger one wins.
  _roundIndex = std::max(_roundIndex, roomRound);
  if (_category && _category->RoundIndex != _roundIndex) _category.reset();
  // A fully answered round wraps to 0 instead of pointing past the last question.
  _roundQuestionIndex = CountAnswersOfRound() % DuelRules::QuestionsPerRound;
  // Only now, as DeriveFlow depends on _roundIndex and on whether _first is ready.
  const Flow flow = DeriveFlow(*room);
  _roundState = {flow, View::StatsView,
                 flow == Flow::ClassicFinished ? Completion::MatchCompleted : Completion::Ongoing};
}

// Translates the room's status into the step that is due for the local player. It changes nothing
// and may be called again at any time.
Flow ClassicRoundManager::DeriveFlow(const IRoom& room) const {
  const auto answerOpponent = [] { return SubmitsEveryRound() ? Flow::ClassicPlay : Flow::ClassicPlayChoosePlay; };
  switch (Duel::GetGameStatus(room)) {
    case Status::Invite:
      if (Duel::IsLocalUserInviter(room)) return Flow::ClassicPendingAcceptSentInvite;
      return Duel::IsLocalUserInvited(room) ? Flow::ClassicPendingAcceptReceivedInvite : Flow::None;
    case Status::OnGoing:
      // An invitation is in the room and no round has been played yet, so the local player opens
      // the match.
      if (!Duel::HasPlayedARound(room) && Duel::GetLastCommandInvocation(room, {InviteCommand::Name}))
        return Flow::ClassicChoosePlayFirst;
      // If _first is ready here, the opponent's round is already answered and the player's own
      // belongs to the same turn; otherwise the turn consists of the own round alone.
      if (!Duel::IsRoundStarted(room, _roundIndex))
        return IsReady(_first) ? Flow::ClassicPlayChoosePlay : Flow::ClassicChoosePlay;
      return _roundIndex == DuelRules::FinalRoundIndex ? Flow::ClassicPlayFinal : answerOpponent();
    case Status::RandomWaiting:
      return answerOpponent();
    case Status::RandomUnstarted:
      return Flow::ClassicChoosePlayFirst;
    case Status::Finished:
      return Flow::ClassicFinished;
    default:
      return Flow::ClassicInterrupted;
  }
}

// Takes the first payload that belongs to the current round, so answers to the opponent's round
// don't count towards the player's own.
int ClassicRoundManager::CountAnswersOfRound() const {
  for (const auto* answers : {GetFirstTurnPayload(), GetSecondTurnPayload()})
    if (answers && answers->RoundIndex == _roundIndex) return answers->CountGivenAnswers();
  return 0;
}

// Leads to the category choice or straight to the questions, depending on what has been recorded.
void ClassicRoundManager::StartTurn() {
  const auto playOwnRound = [this] {
    IsReady(_category) ? ShowQuestions() : SetViewState(View::CategoryView, Completion::Ongoing);
  };
  switch (_roundState.FlowState) {
    case Flow::ClassicChoosePlayFirst:
    case Flow::ClassicChoosePlay:
      return playOwnRound();
    case Flow::ClassicPlay:
    case Flow::ClassicPlayFinal:
      return ShowQuestions();
    case Flow::ClassicPlayChoosePlay:
      // This flow has two halves: first the questions of the opponent's round, then, once _first
      // is ready, the player's own. With both complete there is nothing to start, and it falls
      // through to the error.
      if (!IsTurnComplete()) return IsReady(_first) ? playOwnRound() : ShowQuestions();
      [[fallthrough]];
    default:
      Log::Error("Unexpected state, debug this! - {}", _roundState.ToString());
      SetViewState(View::None, Completion::Ongoing);
  }
}

// The id must parse as an integer. A former choice is replaced entirely and the questions start
// from the first.
void ClassicRoundManager::SelectCategoryById(const std::string& categoryId) {
  const int id = ParseInteger(categoryId).value();
  _roundQuestionIndex = 0;
  _category.emplace();
  _category->RoundIndex = _roundIndex;
  _category->CategoryId = id;
  _category->IsReady = true;
  // Before the view changes, so that the choice is already stored when the questions appear.
  Save();
  SetViewState(View::QuestionView, Completion::StepCompleted);
}

void ClassicRoundManager::PreAnswerCurrentQuestion(int answerIndex, float elapsedTime, int) {
  if (_roundQuestionIndex > LastQuestion)
    return CrashReportModule::LogException(std::out_of_range(fmt::format(
        "Attempted to PreAnswerCurrentQuestion with an invalid RoundQuestionIndex: {}", _roundQuestionIndex)));
  // Fetched while _roundQuestionIndex still points at the question being answered; it is advanced
  // further down.
  const auto questionId = GetCurrentQuestionId();
  // Without a question the progress can't be continued, so it is dropped and the player is sent
  // home with a popup.
  if (!questionId) {
    CrashReportModule::LogError("there is no question to answer: " + ToString());
    CleanUp();
    GoHome();
    if (auto* screens = ui::UISystem::Instance())
      screens->ShowSomethingWentWrongPopup(std::make_shared<ui::SomethingWentWrongPopupData>());
    return;
  }

  const questions::AnswerDataModel selected{
      .index = answerIndex, .questionIndex = _roundQuestionIndex, .elapsedTime = elapsedTime};
  // Finishing the round may send the turn, after which this manager may be gone; the reference
  // tells whether the listener can still be called.
  const Ref self(this);
  Record({answerIndex, *questionId});
  // Record needs the old index, so it is raised only here. From the last question it passes
  // LastQuestion and ends the round; before that, the answer is just saved.
  ++_roundQuestionIndex > LastQuestion ? FinishRound() : Save();
  if (self) OnAnswerSelected(selected);
}

std::optional<int> ClassicRoundManager::GetCurrentQuestionId() const {
  const RoomPtr room = Room();
  if (!room) return std::nullopt;
  // An index outside the data, including a negative one for a category that isn't found, throws in
  // at() and ends as "no question".
  try {
    const auto game = Duel::GetQuestionsData(*room);
    const auto& position =
        game.rounds.at(_roundIndex).categories.at(GetCurrentCategory()).questions.at(_roundQuestionIndex);
    const auto* shown = Duel::GetShownVariant(position);
    return shown ? std::optional(int(shown->id)) : std::nullopt;
  } catch (const std::out_of_range&) {
    return std::nullopt;
  }
}

// Answers go to _first until it is ready and to _second from then on, which is how one turn can
// hold two rounds.
void ClassicRoundManager::Record(const Answer& answer) {
  auto& answers = IsReady(_first) ? _second : _first;
  // Both sets are full, and a further answer must not overwrite one.
  if (IsReady(answers)) return;
  if (!answers) answers.emplace();
  // Keeps the answers given so far and leaves places for the rest.
  answers->Answers.resize(DuelRules::QuestionsPerRound);
  answers->RoundIndex = _roundIndex;
  answers->Answers[_roundQuestionIndex] = answer;
  answers->IsReady = _roundQuestionIndex == LastQuestion;
}

// Lists what each flow must have collected before it may be sent. SendTurn copies these same
// payloads without checking them again.
bool ClassicRoundManager::IsTurnComplete() const {
  switch (_roundState.FlowState) {
    case Flow::ClassicChoosePlayFirst:
    case Flow::ClassicChoosePlay:
      return IsReady(_category) && IsReady(_first);
    case Flow::ClassicPlayChoosePlay:
      return IsReady(_first) && IsReady(_category) && IsReady(_second);
    case Flow::ClassicPlay:
    case Flow::ClassicPlayFinal:
      return IsReady(_first);
    default:
      return false;
  }
}

void ClassicRoundManager::FinishRound() {
  if (IsTurnComplete()) return SendTurn();
  // The opponent's round is done and the player's own follows: index 1 becomes 2.
  // _roundQuestionIndex stays past the end, which AnswerCurrentQuestion relies on, until a
  // category is selected.
  if (_roundState.FlowState == Flow::ClassicPlayChoosePlay) ++_roundIndex;
  Save();
}

void ClassicRoundManager::SendTurn() {
  using enum ClassicGamePayloadType;
  const auto [type, payloads] = [&]() -> std::pair<ClassicGamePayloadType, GamePayloads> {
    switch (_roundState.FlowState) {
      case Flow::ClassicChoosePlayFirst:
        // If the room is still an invitation, accepting it and playing the first round go out as
        // one request.
        return {
            Ask(Room(), Duel::GetGameStatus) == Status::Invite ? DefaultAcceptInviteChoosePlay : DefaultChoosePlayFirst,
            CopiesOf(_category, _first)};
      case Flow::ClassicPlayChoosePlay:
        return {DefaultPlayChoosePlay, CopiesOf(_first, _category, _second)};
      case Flow::ClassicChoosePlay:
        return {DefaultChoosePlay, CopiesOf(_category, _first)};
      case Flow::ClassicPlay:
        return {DefaultPlay, CopiesOf(_first)};
      default:
        // Of the flows that IsTurnComplete lets through, only ClassicPlayFinal is left for this
        // case.
        return {DefaultPlayFinalRound, CopiesOf(_first)};
    }
  }();
  // Copied to locals because the manager may not survive HandOver, while the save has to be
  // removed in either case.
  const auto store = _store;
  const std::string saveName = SaveName();
  const bool livesOn = HandOver(type, payloads);
  store->Remove(saveName);  // only now: the request is on the disk
  // Past a false result no member may be touched.
  if (!livesOn) return;

  // Only answer payloads pass the cast; a category choice has no score to count.
  for (const auto& payload : payloads)
    if (const auto* answers = dynamic_cast<const SubmitAnswersPayload*>(payload.get()))
      UpdateCategoryStatistics(*answers);
  // Takes the room as it is after the handover, so that the status below isn't the old one.
  if (const RoomPtr room = Room()) _room = room;
  if (GetGameStatus() != Status::GiveUp) return;
  Log::Warning("OnPayloadsReady: GameStatus==GiveUp, going home");
  CleanUp();
  GoHome();
}

void ClassicRoundManager::UpdateCategoryStatistics(const SubmitAnswersPayload& answers) const {
  // A failure in the statistics is reported and goes no further, as the turn has already been
  // handed over. The key joins room and round, so round 2 of room "r" is "r:2".
  try {
    const RoomPtr room = Room();
    tracking::VexmoCategoryStatTransaction::CommitRound(
        fmt::format("{}:{}", _roomId, answers.RoundIndex), answers.GetScore(),
        room ? Duel::GetSelectedCategoryId(*room, answers.RoundIndex) : std::nullopt);
  } catch (const std::exception& error) {
    CrashReportModule::LogException(error);
  }
}

// Chooses the next view after PreAnswerCurrentQuestion has advanced the index; the answer itself
// is not used here.
void ClassicRoundManager::AnswerCurrentQuestion(int, float) {
  if (_roundQuestionIndex <= LastQuestion) return SetViewState(View::QuestionView, Completion::Ongoing);
  // All questions are answered but the turn isn't complete: the player's own round is still to
  // come, so the stats view offers play again.
  if (!IsTurnComplete()) return SetState({Flow::ClassicPlayChoosePlay, View::StatsView, Completion::Ongoing});
  switch (_roundState.FlowState) {
    case Flow::ClassicPlay:
      return SetState({Flow::ClassicChoosePlay, View::StatsView, Completion::Ongoing});
    case Flow::ClassicPlayFinal:
      return SetViewState(View::MatchResult, Completion::MatchCompleted);
    default:
      return SetViewState(View::StatsView, Completion::StepCompleted);
  }
}

int ClassicRoundManager::GetCurrentCategory() const {
  const RoomPtr room = Room();
  if (!room) return 0;
  // A ready local choice goes before the last one in the room, which doesn't know of it until the
  // turn is sent. With neither, option 0 is used.
  const SelectCategoryPayload* choice =
      IsReady(_category) ? &*_category
                         : Duel::GetLastPayloadFromCommand<SelectCategoryPayload>(*room, SelectCategoryCommand::Name);
  return choice ? Duel::GetCategoryOptionIndex(Duel::GetQuestionsData(*room), choice->RoundIndex, choice->CategoryId)
                : 0;
}

std::shared_ptr<QuestionViewModel> ClassicRoundManager::GetQuestions() const {
  const RoomPtr room = Room();
  return room ? QuestionViewModel::ForDuel(*room, *this) : nullptr;
}

// Drops the unsent progress both in the store and in memory. The indices and the round state are
// left for the caller to set.
void ClassicRoundManager::CleanUp() {
  _store->Remove(SaveName());
  _first = _second = std::nullopt;
  _category.reset();
}

void ClassicRoundManager::Save() {
  _store->Put(SaveName(), ClassicRoundSaveData{_first, _category, _second, _roundQuestionIndex, _roundIndex});
}

void ClassicRoundManager::Restore(const IRoom& room) {
  const auto save = _store->Get<ClassicRoundSaveData>(SaveName());
  // A save for another round, or with a category that is no longer offered, is deleted instead of
  // applied.
  if (!save.CanBeAppliedToRound(_roundIndex) || !IsOffered(room, save.SelectCategoryPayload)) {
    _store->Remove(SaveName());
    return;
  }
  _first = save.FirstSubmitAnswerPayload;
  _second = save.SecondSubmitAnswerPayload;
  _category = save.SelectCategoryPayload;
  // Readiness is worked out again: the first answers need to be complete, a category only has to
  // be there.
  if (_first) _first->IsReady = _first->HasAllAnswers();
  if (_category) _category->IsReady = true;
  // Set before the update, which keeps the larger index and counts the answers of that round to
  // find the next question.
  _roundIndex = save.RoundIndex;
  ClassicRoundManager::UpdateBehaviour(false);
}

// These answer from _room, the state of the last update or sent turn, and not from a fresh Room(),
// so they agree with the round state derived from it.
bool ClassicRoundManager::IsLocalUserTurn() const { return Ask(_room, Duel::IsLocalUserTurn); }
bool ClassicRoundManager::IsFinalRound() const { return Ask(_room, Duel::IsFinalRound); }
bool ClassicRoundManager::IsGameActive() const { return Ask<bool>(_room, Duel::CanBePlayed); }
Status ClassicRoundManager::GetGameStatus() const { return Ask(_room, Duel::GetGameStatus); }
std::vector<PlayerTurnModel> ClassicRoundManager::GetAllPlayedTurns() const {
  return Ask(_room, Duel::GetAllPlayedTurns);
}
std::optional<account::VexmoUser> ClassicRoundManager::GetLocalUser() const { return Ask(_room, Duel::GetLocalPlayer); }
std::optional<account::VexmoUser> ClassicRoundManager::GetOpponentUser() const { return Ask(_room, Duel::GetOpponent); }
int64_t ClassicRoundManager::GetOpponentUserId() const { return Ask(_room, Duel::GetOpponentId); }
std::string ClassicRoundManager::GetOpponentName() const { return Ask(_room, Duel::GetOpponentName); }
bool ClassicRoundManager::DidLocalUserGiveUp() const { return Ask(_room, Duel::DidLocalPlayerGiveUp); }
bool ClassicRoundManager::DidOpponentUserGiveUp() const { return Ask(_room, Duel::DidOpponentGiveUp); }

std::string ClassicRoundManager::ToString() const {
  return fmt::format("[GameBehaviour] _currentRoom:{} RoundIndex:{} QuestionRoundIndex:{} RoundState:{}",
                     Room() ? _roomId : "NONE", _roundIndex, _roundQuestionIndex, _roundState.ToString());
}

}  // namespace vexmo::duel
