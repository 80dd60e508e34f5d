/*
 * Turns moments of the game into named analytics events. A public function builds a list of
 * variables and hands it to Send, either directly or through a helper that first appends the
 * context of the entered event or of the daily quiz. Event modes also share state: entering,
 * challenge start, attempt start, continues and attempt end build on each other and should come in
 * that order. TrackEvent and the funnel functions go around Send.
 */
#include "tracking/Tracking.h"

#include <fmt/ranges.h>

#include "engine/core/Clock.h"
#include "engine/core/ProcessWide.h"
#include "events/model/EventData.h"
#include "services/time/CommonHelper.h"
#include "tracking/events/AssertedTrackingVariables.h"
#include "tracking/events/Funnel.h"
#include "tracking/events/TrackingMethods.h"
#include "ui/system/UISystem.h"

namespace vexmo::tracking {

namespace {

using Variable = AssertedTrackingVariables;
using Variables = std::vector<TrackedVariable>;
using Text = Tracking::Text;

constexpr Text DailyQuizName = "StarStreak", StreakName = "Stars";

// What must be remembered between calls, in one instance for the process. The event mode functions
// use all but the last two fields; isStarted belongs to TrackStartupTime and funnel to the two
// funnel functions.
struct TrackingState {
  std::shared_ptr<const events::EventData> event;  // the one entered last
  NullableText currentChallenge;
  // Continues since the last TrackEventAttemptStart, which sets both to zero. The daily quiz
  // doesn't use them; its callers pass their own counts.
  int paidContinues = 0, rewardedVideoContinues = 0;
  // Taken at the attempt's start, so that its end can tell whether this attempt made the
  // difference.
  bool canProgressBeforeRound = false;
  // Set by the first "Ready" and not reset here.
  bool isStarted = false;
  Funnel funnel;
};
TrackingState& SharedTracking() { return ProcessWide<TrackingState>(); }

// Hands GetGenericInt a 0 after the value. Balance changes leave that argument out, and the rating
// passes 0 and 5.
TrackedVariable Count(Text key, int value) { return Variable::GetGenericInt(key, value, 0); }
TrackedVariable Flag(Text key, bool value) { return Variable::GetGenericBool(key, value); }
TrackedVariable Word(Text key, NullableText value) { return Variable::GetGenericString(key, std::move(value)); }
// Keeps an empty text as an empty text. Where null is wanted instead, the caller goes through
// NullIfEmpty.
TrackedVariable Word(Text key, Text value) { return Word(key, NullableText(value)); }

NullableText NullIfEmpty(Text text) { return text.empty() ? NullableText() : NullableText(text); }
// An empty list gives null, so back() is never called on it.
NullableText LastOf(const Tracking::CategoryIds& ids) { return ids.empty() ? NullableText() : ids.back(); }

void Send(Text eventName, const Variables& variables) { TrackingMethods::EvaluateEvent(eventName, variables); }

// Appends the entered event's mode, name, id and leaderboard place to the caller's variables.
// Before any event was entered the four variables are still sent, with nulls and a place of 0.
void SendWithEventContext(Text eventName, Variables variables) {
  NullableText gameMode, name, id;
  int place = 0;
  // The copied pointer keeps the event alive for this block, even if another one is entered
  // meanwhile.
  if (const auto event = SharedTracking().event) {
    gameMode = NullIfEmpty(event->CustomData().GlobalGameModeConfig.ComponentName);
    name = NullIfEmpty(event->CustomData().TrackingName);
    // An event that starts on 5 March 2024 UTC gets the id "20240305".
    id = event->StartTimeUtc().ToString("yyyyMMdd");
    // The position counts from 0 and the place from 1, so position 0 is sent as 1. The lookup is
    // guarded: if it fails, place stays 0 and the event still goes out.
    Guarded(eventName, [&] { place = event->GetCurrentPositionInEvent() + 1; });
  }
  variables.insert(variables.end(), {Word("game_mode", gameMode), Word("events_event_name", name),
                                     Word("events_event_id", id), Count("events_leaderboard_position", place)});
  Send(eventName, variables);
}

// The daily quiz has no EventData, so its context is made from constants, the date and the streak,
// under the same key names where they overlap with SendWithEventContext.
void SendWithDailyQuizContext(Text eventName, int streak, Variables variables) {
  // The day is the local one, so the id changes at local midnight; event ids use the UTC start.
  const DateTime today = services::CommonHelper::GetCurrentServerTime().ToLocal();
  variables.insert(variables.end(), {Word("game_mode", DailyQuizName), Word("events_event_name", DailyQuizName),
                                     Count("events_event_id", today.Year() * 10000 + today.Month() * 100 + today.Day()),
                                     Word("events_streak_name", StreakName), Count("events_streak_value", streak)});
  Send(eventName, variables);
}

// Started and finished quizzes send the same variables. The unlocked event has quizLoaded as well
// and builds its own list.
void SendQuizProgress(Text eventName, int level, Text quizId, bool playedBefore, bool finishedBefore) {
  Send(eventName, {Count("level", level), Word("quizId", quizId), Flag("hasPlayedBefore", playedBefore),
                   Flag("hasFinishedBefore", finishedBefore)});
}

// The amount goes without the 0 that Count passes, since a balance can change in both directions.
void SendBalanceChange(Text eventName, Text view, int amount, Text reason) {
  Send(eventName, {Variable::GetView(view), Variable::GetGenericInt("amount", amount), Variable::GetReason(reason)});
}

}  // namespace

// The event must be stored before the send, because the context is read from the shared state. It
// is held there, and described by later event calls, until the next one is entered. A null pointer
// leaves the context empty.
void Tracking::TrackEventEntered(std::shared_ptr<const events::EventData> event, Text entryPoint) {
  SharedTracking().event = std::move(event);
  SendWithEventContext("events_event_entered", {Word("entry_point", entryPoint)});
}

void Tracking::TrackEventChallengeStart(const CategoryIds& categoryIds) {
  // Attempts send this category along with their own, so a challenge has to be started before its
  // attempts. It stays until the next challenge start.
  SharedTracking().currentChallenge = LastOf(categoryIds);
  SendWithEventContext("events_challenge_start", {Word("event_challenge_category", LastOf(categoryIds))});
}

// Opens an attempt: zeroes the continue counts and notes whether the player could already
// progress. TrackEventAttemptEnd reads both, so each attempt needs this call first.
void Tracking::TrackEventAttemptStart(const CategoryIds& categoryIds, EventPurchaseType purchaseType, int cost,
                                      bool canProgress) {
  TrackingState& state = SharedTracking();
  state.paidContinues = state.rewardedVideoContinues = 0;
  state.canProgressBeforeRound = canProgress;
  // Whatever isn't a rewarded video counts as currency, None included.
  const Text costType = purchaseType == EventPurchaseType::RV ? "video" : "currency";
  SendWithEventContext(
      "events_attempt_start",
      {Word("event_attempt_category", LastOf(categoryIds)), Word("event_challenge_category", state.currentChallenge),
       Word("events_challenge_currency_name", NameOf(purchaseType)), Count("event_challenge_cost", cost),
       Word("event_challenge_cost_type", costType)});
}

// Closes the attempt with the continues counted since its start. Nothing is reset here; the next
// attempt start does that.
void Tracking::TrackEventAttemptEnd(const CategoryIds& categoryIds, int score, bool canProgressNow) {
  const TrackingState& state = SharedTracking();
  SendWithEventContext(
      "events_attempt_end",
      {Word("event_attempt_category", LastOf(categoryIds)), Word("event_challenge_category", state.currentChallenge),
       Flag("event_attempt_success", canProgressNow && !state.canProgressBeforeRound),
       Count("event_attempt_score", score), Count("paid_continues", state.paidContinues),
       Count("rewarded_video_continues", state.rewardedVideoContinues)});
}

// Only videos and coins are counted; Energy and None are sent without raising a count. The counts
// themselves go out later, with the attempt's end.
void Tracking::TrackEventContinuePurchased(EventPurchaseType purchaseType, int price, int questionNumber) {
  if (purchaseType == EventPurchaseType::RV) ++SharedTracking().rewardedVideoContinues;
  if (purchaseType == EventPurchaseType::Coins) ++SharedTracking().paidContinues;
  SendWithEventContext("EventContinuePurchased", {Word("Type", NameOf(purchaseType)), Count("Price", price),
                                                  Count("event_question_number", questionNumber)});
}

void Tracking::TrackDailyQuizScreenEntered(Text entryPoint, int streak) {
  SendWithDailyQuizContext("events_event_entered", streak, {Word("entry_point", entryPoint)});
}

void Tracking::TrackDailyQuizChallengeStarted(int tier, int streak) {
  SendWithDailyQuizContext("events_challenge_start", streak,
                           {Word("event_challenge_category", Text(std::to_string(tier)))});
}

void Tracking::TrackDailyQuizAttemptStarted(int tier, int cost, EventPurchaseType currencyName,
                                            EventPurchaseType costType, Text category, bool cooldownPurchaseUsed,
                                            int cooldownCost, int streak) {
  // Both purchase types go out as enumerator names, so a video is "RV" here, where event attempts
  // send "video" as the cost type.
  SendWithDailyQuizContext(
      "events_attempt_start", streak,
      {Count("event_challenge_category", tier), Count("event_challenge_cost", cost),
       Word("event_challenge_currency_name", NameOf(currencyName)), Word("event_challenge_cost_type", NameOf(costType)),
       Word("event_attempt_category", category), Flag("cooldown_purchase_used", cooldownPurchaseUsed),
       Count("cooldown_purchase_cost", cooldownCost)});
}

// Stateless, unlike TrackEventAttemptEnd: the continue counts and the result come from the caller.
void Tracking::TrackDailyQuizAttemptFinished(Text categoryId, int score, int level, int paidContinues,
                                             int rewardedVideoContinues, bool levelWon, int streak, int totalStreak) {
  SendWithDailyQuizContext(
      "events_attempt_end", streak,
      {Count("event_challenge_category", level), Word("event_attempt_category", categoryId),
       Flag("event_attempt_success", levelWon), Count("paid_continues", paidContinues), Count("attempt_score", score),
       Count("rewarded_video_continues", rewardedVideoContinues), Count("total_streak_value", totalStreak)});
}

void Tracking::TrackDailyQuizContinuePressed(int level, Text categoryId, int coinsSpent, int questionNumber,
                                             int streak) {
  // The way of paying is derived from the price: 50 coins are sent as "Coins" with price 50, and 0
  // coins mean a rewarded video.
  const auto purchaseType = coinsSpent > 0 ? EventPurchaseType::Coins : EventPurchaseType::RV;
  SendWithDailyQuizContext(
      "EventContinuePurchased", streak,
      {Word("Type", NameOf(purchaseType)), Count("Price", coinsSpent), Count("event_challenge_category", level),
       Word("event_attempt_category", categoryId), Count("event_question_number", questionNumber)});
}

// From here on, events carry only the variables listed in their own function, without the event or
// daily quiz context.
void Tracking::TrackSinglePlayerEventScreenEntered(Text entryPoint) {
  Send("SinglePlayerEventScreenEntered", {Word("EntryPoint", entryPoint)});
}

void Tracking::TrackSinglePlayerEventRoundStarted(Text categoryId, int level, int chapter) {
  Send("SinglePlayerEventRoundStarted",
       {Word("CategoryId", categoryId), Count("Level", level), Count("chapter", chapter)});
}

void Tracking::TrackSinglePlayerEventRoundFinished(Text categoryId, int level, const QuestionIds& questionIds,
                                                   bool levelWon, int chapter) {
  Send("SinglePlayerEventRoundFinished",
       {Word("CategoryId", categoryId), Count("Level", level), Count("chapter", chapter),
        Variable::GetLongList("QuestionIds", questionIds), Flag("LevelWon", levelWon)});
}

void Tracking::TrackCategoryReroll(int level, int coinsSpent, int rerollNumber, int chapter) {
  Send("CategoryReroll", {Count("Level", level), Count("chapter", chapter), Count("CoinsSpend", coinsSpent),
                          Count("RerollNumber", rerollNumber)});
}

// The number of this continue comes from the caller; the shared continue counts are for event
// modes and stay untouched.
void Tracking::TrackContinuePressed(int level, int coinsSpent, int continueNumber, int questionNumber, int chapter) {
  Send("ContinuePressed", {Count("Level", level), Count("chapter", chapter), Count("CoinsSpend", coinsSpent),
                           Count("ContinueNumber", continueNumber), Count("QuestionNr", questionNumber)});
}

void Tracking::TrackSwapPressed(int level, int coinsSpent, int swapNumber, int questionNumber, int chapter) {
  Send("SwapPressed", {Count("Level", level), Count("chapter", chapter), Count("CoinsSpend", coinsSpent),
                       Count("SwapNumber", swapNumber), Count("QuestionNr", questionNumber)});
}

void Tracking::TrackEntryPurchase(int coinsSpent) { Send("EntryPurchase", {Count("CoinsSpend", coinsSpent)}); }

void Tracking::TrackClassicRoundStarted(Text room, int64_t opponentUserId, int roundIndex, Text categoryId) {
  Send("ClassicRoundStarted", {Variable::GetRoom(room), Variable::GetOpponentUserId(opponentUserId),
                               Variable::GetRoundIndex(roundIndex), Variable::GetCategoryId(categoryId)});
}

void Tracking::TrackClassicRoundFinished(Text room, int64_t opponentUserId, int roundIndex, Text categoryId,
                                         int roundScore, bool isFriend, const QuestionIds& questionIds) {
  Send("ClassicRoundFinished",
       {Variable::GetRoom(room), Variable::GetOpponentUserId(opponentUserId), Variable::GetRoundIndex(roundIndex),
        Variable::GetCategoryId(categoryId), Variable::GetRoundScore(roundScore), Variable::GetIsFriend(isFriend),
        Variable::GetLongList("questionIDs", questionIds)});
}

void Tracking::TrackSpecialRoundStarted(Text quiz, Text quizName, int roundIndex) {
  Send("SpecialRoundStarted",
       {Variable::GetQuiz(quiz), Word("quizName", quizName), Variable::GetRoundIndex(roundIndex)});
}

void Tracking::TrackSpecialRoundFinished(Text quiz, Text quizName, int roundIndex, int roundScore,
                                         const QuestionIds& questionIds) {
  Send("SpecialRoundFinished",
       {Variable::GetQuiz(quiz), Word("quizName", quizName), Variable::GetRoundIndex(roundIndex),
        Variable::GetRoundScore(roundScore), Variable::GetLongList("questionIDs", questionIds)});
}

void Tracking::TrackSpecialQuizFinished(Text quiz, Text quizName, int correctAnswers) {
  Send("SpecialQuizFinished",
       {Variable::GetQuiz(quiz), Word("quizName", quizName), Count("numCorrectAnswers", correctAnswers)});
}

void Tracking::TrackProgressionQuizUnlocked(int level, Text quizId, bool quizLoaded, bool playedBefore,
                                            bool finishedBefore) {
  Send("ProgressionQuizUnlocked", {Count("level", level), Word("quizId", quizId), Flag("quizLoaded", quizLoaded),
                                   Flag("hasPlayedBefore", playedBefore), Flag("hasFinishedBefore", finishedBefore)});
}

void Tracking::TrackProgressionQuizStarted(int level, Text quizId, bool playedBefore, bool finishedBefore) {
  SendQuizProgress("ProgressionQuizStarted", level, quizId, playedBefore, finishedBefore);
}

void Tracking::TrackProgressionQuizFinished(int level, Text quizId, bool playedBefore, bool finishedBefore) {
  SendQuizProgress("ProgressionQuizFinished", level, quizId, playedBefore, finishedBefore);
}

void Tracking::TrackLevelUp(int newLevel) { Send("LevelUp", {Count("newLevel", newLevel)}); }

void Tracking::TrackPartyEntered(Text partyId, Text categoryId, Text roomId, Text entryType, int duration) {
  Send("PartyEntered", {Variable::GetPartyId(partyId), Variable::GetCategoryId(categoryId), Variable::GetRoomId(roomId),
                        Variable::GetPartyEntryType(entryType), Variable::GetPartyDuration(duration)});
}

void Tracking::TrackPartyScored(Text partyId, Text categoryId, Text roomId, int roundScore, int roundPosition,
                                int roundParticipants, int xp, int duration) {
  Send("PartyScored",
       {Variable::GetPartyId(partyId), Variable::GetCategoryId(categoryId), Variable::GetRoomId(roomId),
        Variable::GetRoundScore(roundScore), Variable::GetRoundPosition(roundPosition),
        Variable::GetRoundParticipants(roundParticipants), Variable::GetXp(xp), Variable::GetPartyDuration(duration)});
}

// Rewards are sent as two comma-separated texts in the same order, so that the nth type belongs to
// the nth amount. Type 1 with 50 and type 3 with 2 give "1,3" and "50,2". Without rewards both
// texts are empty.
void Tracking::TrackPartyRewards(Text partyId, Text categoryId, int totalScore, int finalPosition, int participants,
                                 const std::vector<Reward>& rewards, int duration) {
  std::vector<int> types, amounts;
  for (const Reward& reward : rewards) {
    types.push_back(reward.RewardType);
    amounts.push_back(reward.Amount);
  }
  Send("PartyRewards2",
       {Variable::GetPartyId(partyId), Variable::GetCategoryId(categoryId), Variable::GetTotalScore(totalScore),
        Variable::GetFinalPosition(finalPosition), Variable::GetParticipants(participants),
        Variable::GetRewardTypes(fmt::to_string(fmt::join(types, ","))),
        Variable::GetRewardAmounts(fmt::to_string(fmt::join(amounts, ","))), Variable::GetPartyDuration(duration)});
}

void Tracking::TrackPartyLevelUp(Text categoryId, int oldLevel, int newLevel) {
  Send("PartyLevelUp",
       {Variable::GetCategoryId(categoryId), Variable::GetOldLevel(oldLevel), Variable::GetNewLevel(newLevel)});
}

void Tracking::TrackArenaRoomJoined(int segment) { Send("ArenaRoomJoined", {Count("matchMakingSegment", segment)}); }
void Tracking::TrackLeaderboardPosition(int position) { Send("NewLeaderBoardPosition", {Count("position", position)}); }
void Tracking::TrackClaimLeagueChest(Text league) { Send("ClaimLeagueChest", {Word("league", league)}); }
void Tracking::TrackVuduredAnswer(Text answerType) { Send("VuduredAnswer", {Word("answerType", answerType)}); }

void Tracking::TrackTicketsReceived(Text view, Text product, int64_t ticketCount, bool isReward, Text reason) {
  Send("TicketsReceived",
       {Variable::GetView(view), Variable::GetProduct(product), Variable::GetTicketCount(int(ticketCount)),
        Variable::GetIsReward(isReward), Variable::GetReason(reason)});
}

// Takes the signed change of the balance and sends its size: -3 is sent as 3.
void Tracking::TrackTicketsSpent(Text view, Text product, int64_t change) {
  Send("TicketsSpent",
       {Variable::GetView(view), Variable::GetProduct(product), Variable::GetTicketCount(int(std::abs(change)))});
}

void Tracking::TrackPurchaseFlowStarted(Text product, Text details) {
  Send("PurchaseFlowStarted",
       {Variable::GetProduct(product), Variable::GetGenericString("details", std::string(details))});
}

// Details may be missing here and are then handed on as an empty optional. The started and failed
// events always pass a text.
void Tracking::TrackPurchaseFlowSuccess(Text product, const std::optional<std::string>& details) {
  Send("PurchaseFlowSuccess", {Variable::GetProduct(product), Variable::GetGenericString("details", details)});
}

void Tracking::TrackPurchaseFlowFailed(Text product, Text details) {
  Send("PurchaseFlowFailed",
       {Variable::GetProduct(product), Variable::GetGenericString("details", std::string(details))});
}

void Tracking::TrackCoinBalanceChanged(Text view, int amount, Text reason) {
  SendBalanceChange("CoinsBalanceChanged", view, amount, reason);
}

void Tracking::TrackStarBalanceChanged(Text view, int amount, Text reason) {
  SendBalanceChange("StarsBalanceChanged", view, amount, reason);
}

void Tracking::TrackAdShown(Text adClass, Text placement, Text action, bool generatedRevenue) {
  // Placement "home" with action "click" gives "home/click". Without a placement the action stands
  // alone, with no leading slash.
  const std::string info = placement.empty() ? std::string(action) : fmt::format("{}/{}", placement, action);
  Send("ShowAd",
       {Variable::GetAd_class(adClass), Variable::GetGenerated_rev(generatedRevenue), Variable::GetAd_info(info)});
}

void Tracking::TrackChallengeUser(Text view, int64_t opponentUserId) {
  Send("ChallengeUser", {Variable::GetView(view), Variable::GetOpponentUserId(opponentUserId)});
}

void Tracking::TrackInviteFriend(Text view) { Send("InviteFriend", {Variable::GetView(view)}); }
void Tracking::TrackSearchFindOpponent(Text view) { Send("SearchFindOpponent", {Variable::GetView(view)}); }

void Tracking::TrackRateUsFeedbackRating(Text closeReason, int stars, Text feedback, Text gameMode) {
  // The rating is the one number here that is passed with two limits, 0 and 5.
  Send("RateUsPopupClosed", {Variable::GetGenericInt("rating", stars, 0, 5), Word("closeReason", closeReason),
                             Word("feedback", feedback), Word("gameMode", gameMode)});
}

void Tracking::TrackPushOptIn(bool enabled, bool arenaEnabled, bool liveEnabled) {
  // Count takes an int, so the flags go out as 1 or 0 rather than through Flag.
  Send("PushOptIn",
       {Count("enabled", enabled), Count("arenaEnabled", arenaEnabled), Count("liveEnabled", liveEnabled)});
}

void Tracking::TrackGuiShown(Text view, Text viewData) {
  Send("GuiShown", {Variable::GetView(view), Variable::GetViewData(NullIfEmpty(viewData))});
}

void Tracking::TrackGuiInteraction(Text view, Text viewData, Text element, Text value) {
  Send("GuiInteraction", {Variable::GetView(view), Variable::GetViewData(NullIfEmpty(viewData)),
                          Variable::GetElement(element), Variable::GetValue(NullIfEmpty(value))});
}

// Fills in the tag and tracking value of the view on screen. Without a UISystem or a current view
// nothing is sent.
void Tracking::TrackGuiInteractionAutoView(Text element, Text value) {
  const ui::UIViewController* view =
      ui::UISystem::InstanceExists() ? ui::UISystem::Instance()->GetCurrentView() : nullptr;
  if (view) TrackGuiInteraction(view->GetTag(), view->GetTrackingValue(), element, value);
}

// Reports the seconds since the start for each startup status up to the first "Ready". That one is
// still sent, because the flag is set only after the send; later calls return at once.
void Tracking::TrackStartupTime(Text view, Text status) {
  if (SharedTracking().isStarted) return;
  Send("StartupTime",
       {Variable::GetView(view), Variable::GetStatus(status), Variable::GetSeconds(float(Clock::SinceStart()))});
  // Other statuses leave the flag false, so reporting goes on after them.
  SharedTracking().isStarted = status == "Ready";
}

void Tracking::TrackRefreshTime(double seconds) { Send("RefreshTime", {Variable::GetSeconds(float(seconds))}); }

void Tracking::TrackOpenedEventWithMultipleRooms(const std::vector<std::string>& roomIds) {
  Send("OpenedEventWithMultipleRooms", {Variable::GetStringList("room_ids", roomIds)});
}

// Goes to LogEvent rather than EvaluateEvent, with an empty list.
void Tracking::TrackEvent(Text eventName) { TrackingMethods::LogEvent(eventName, {}); }

// Progress is kept by the shared Funnel object, so this and TrackFunnel must use the same funnelId
// to meet.
void Tracking::TrackFunnelBegin(Text funnelId, int variant, int step, bool overwrite) {
  SharedTracking().funnel.Begin(std::string(funnelId), variant, step, overwrite);
}

void Tracking::TrackFunnel(Text funnelId, int step, int subStep) {
  SharedTracking().funnel.Reach(std::string(funnelId), step, subStep);
}

}  // namespace vexmo::tracking
