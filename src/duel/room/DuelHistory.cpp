/*
 * Answers questions about rounds, scores and moves by reading the room's command stack. The
 * helpers at the top turn an invocation into its submitted answers, and the scores and round
 * counts are built on them. Answers about the last move ask the stack for the newest matching
 * command, while those about a given round walk the invocations and compare the RoundIndex in each
 * payload. Nothing is cached, so a call made in a loop reads the stack each time.
 */
#include "duel/room/DuelHistory.h"

#include "duel/room/QuizGameInfo.h"
#include "engine/core/Numbers.h"
#include "services/time/CommonHelper.h"

namespace vexmo::duel {

namespace {

// Null for a null invocation, for another command and for a submit without a payload, so a
// lookup's result can be passed straight in.
const SubmitAnswersPayload* AnswersOf(const DuelHistory::Invocation* invocation) {
  if (!invocation || invocation->Command != SubmitAnswersCommand::Name) return nullptr;
  return invocation->GenericPayload.GetPayloadOrNull<SubmitAnswersPayload>();
}

// No submit counts as 0 points, the same as a round played without success. Use GetScoreForRound
// where the two must be told apart.
int ScoreOf(const DuelHistory::Invocation* invocation) {
  const SubmitAnswersPayload* answers = AnswersOf(invocation);
  return answers ? answers->GetScore() : 0;
}

// Counts submits, not users: each one for this round adds 1, whoever sent it.
int CountSubmits(const multiplayer::IRoom& room, int roundIndex) {
  int count = 0;
  for (const auto& invocation : DuelHistory::GetCommandStack(room).GetAllAvailableInvocations())
    if (const auto* answers = AnswersOf(&invocation)) count += answers->RoundIndex == roundIndex;
  return count;
}

}  // namespace

const multiplayer::CommandInvocationStack& DuelHistory::GetCommandStack(const IRoom& room) {
  return room.RequireGameState().CommandInvocationStack();
}

const DuelHistory::Invocation* DuelHistory::GetLastCommandInvocation(const IRoom& room, Names commands) {
  return GetCommandStack(room).GetLastInvocationOrNull(commands);
}

const DuelHistory::Invocation* DuelHistory::GetLastCommandInvocationFromInvoker(const IRoom& room, int64_t userId,
                                                                                Names commands) {
  return GetCommandStack(room).GetLastInvocationByPredicateOrNull([&](const Invocation& invocation) {
    return invocation.InvokerUserId == userId && std::ranges::count(commands, invocation.Command) > 0;
  });
}

const SubmitAnswersPayload* DuelHistory::GetLastSubmit(const IRoom& room) {
  return GetLastPayloadFromCommand<SubmitAnswersPayload>(room, SubmitAnswersCommand::Name);
}

std::optional<int64_t> DuelHistory::GetInviteeId(const IRoom& room) {
  const auto* invite = GetLastPayloadFromCommand<InvitePayload>(room, InviteCommand::Name);
  return invite ? std::optional(invite->Invitee) : std::nullopt;
}

std::optional<int> DuelHistory::GetSelectedCategoryId(const IRoom& room, int roundIndex) {
  for (const auto& invocation : GetCommandStack(room).GetAllAvailableInvocations()) {
    if (invocation.Command != SelectCategoryCommand::Name) continue;
    const auto* choice = invocation.GenericPayload.GetPayloadOrNull<SelectCategoryPayload>();
    // The first match in the stack's order decides; a choice without a payload is passed over.
    if (choice && choice->RoundIndex == roundIndex) return choice->CategoryId;
  }
  return std::nullopt;
}

int DuelHistory::CountRerolls(const IRoom& room, int roundIndex) {
  return int(std::ranges::count_if(GetCommandStack(room).GetAllAvailableInvocations(), [&](const Invocation& each) {
    if (each.Command != RerollOutcomeCommand::Name) return false;
    const auto* outcome = each.GenericPayload.GetPayloadOrNull<RerollOutcomePayload>();
    return outcome && outcome->RoundIndex == roundIndex;
  }));
}

// Sums the user's submits over all rounds, so submits of 300 and 200 points give 500.
int DuelHistory::GetScore(const IRoom& room, int64_t userId) {
  int score = 0;
  for (const auto& invocation : GetCommandStack(room).GetAllAvailableInvocations())
    if (invocation.InvokerUserId == userId) score += ScoreOf(&invocation);
  return score;
}

int DuelHistory::GetScoreForLastRound(const IRoom& room) {
  return ScoreOf(GetLastCommandInvocation(room, {SubmitAnswersCommand::Name}));
}

// Takes the user's newest submit, whatever its round: one who still has to play round 2 gets the
// score of round 1.
int DuelHistory::GetScoreForLastRound(const IRoom& room, int64_t userId) {
  return ScoreOf(GetLastCommandInvocationFromInvoker(room, userId, {SubmitAnswersCommand::Name}));
}

std::optional<int> DuelHistory::GetScoreForRound(const IRoom& room, int64_t userId, int roundIndex) {
  for (const auto& invocation : GetCommandStack(room).GetAllAvailableInvocations()) {
    const SubmitAnswersPayload* answers = invocation.InvokerUserId == userId ? AnswersOf(&invocation) : nullptr;
    if (answers && answers->RoundIndex == roundIndex) return answers->GetScore();
  }
  return std::nullopt;
}

int DuelHistory::GetCurrentRoundIndex(const IRoom& room) {
  const SubmitAnswersPayload* last = GetLastSubmit(room);
  if (!last) return 0;
  // One submit for round 1 keeps the index at 1; the second moves it to 2. The final round has no
  // successor, so the index must not move on from there.
  const bool isOver = last->RoundIndex < DuelRules::FinalRoundIndex && BothPlayersSubmitted(room, last->RoundIndex);
  return isOver ? last->RoundIndex + 1 : last->RoundIndex;
}

// Relies on each player submitting a round once, as two submits are taken to be one from each.
bool DuelHistory::BothPlayersSubmitted(const IRoom& room, int roundIndex) {
  return CountSubmits(room, roundIndex) == 2;
}

bool DuelHistory::IsRoundStarted(const IRoom& room, int roundIndex) { return CountSubmits(room, roundIndex) > 0; }

bool DuelHistory::IsFinalRound(const IRoom& room) {
  const SubmitAnswersPayload* last = GetLastSubmit(room);
  return last && last->RoundIndex == DuelRules::FinalRoundIndex;
}

bool DuelHistory::HasPlayedARound(const IRoom& room) {
  return GetLastCommandInvocation(room, {SubmitAnswersCommand::Name}) != nullptr;
}

int64_t DuelHistory::GetLastTurnInvokerUserId(const IRoom& room) {
  const Invocation* last = GetLastCommandInvocation(room, {SubmitAnswersCommand::Name});
  return last ? last->InvokerUserId : 0;
}

// Only the newest resignation counts: if both players have resigned, this is true just for the
// later one.
bool DuelHistory::DidUserGiveUp(const IRoom& room, int64_t userId) {
  const Invocation* last = GetLastCommandInvocation(room, {ResignCommand::Name});
  return last && last->InvokerUserId == userId;
}

// Answers, an invitation and a join count as moves. Choosing a category or rerolling doesn't, so
// neither of them extends the time left. Without a move, the room's own time is used, turned into
// UTC to be comparable with the commands' times.
int64_t DuelHistory::LastUpdated(const IRoom& room) {
  const Invocation* last =
      GetLastCommandInvocation(room, {SubmitAnswersCommand::Name, InviteCommand::Name, JoinGameCommand::Name});
  return last ? last->UtcTimeInMilliSeconds : room.LastUpdated.ToUtc().EpochMilliseconds();
}

int DuelHistory::ElapsedTimeInMinutes(const IRoom& room) {
  const DateTime lastMove = DateTime::FromEpochMilliseconds(LastUpdated(room));
  return ToInt((services::CommonHelper::GetCurrentServerTime() - lastMove).TotalMinutes());
}

}  // namespace vexmo::duel
