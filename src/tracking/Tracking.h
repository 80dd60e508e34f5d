/*
 * Declares the interface through which game code reports its moments to analytics. The functions
 * are static and take plain values, so callers need no tracking object. The event mode functions
 * remember the entered event, the challenge and the attempt between calls and rely on their order,
 * while the daily quiz, single mode and duel functions expect all they send as arguments.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "tracking/EventPurchaseType.h"

namespace vexmo::events {
// Declared only, since a shared_ptr in a signature doesn't need the full type. Callers that create
// or read an event include its header themselves.
class EventData;
}

namespace vexmo::tracking {

// The funnel from the first screen to the first party round.
inline constexpr std::string_view FirstTimeFunnel = "ftue";

// The hand-written analytics events, one function for each moment of the game. None of them fails: a wrong value is
// sent with a mark. Enumerations of other features are passed by name.
class Tracking {
 public:
  using Text = std::string_view;
  using CategoryIds = std::vector<std::string>;  // only the last one is sent
  using QuestionIds = std::vector<int64_t>;

  // Event modes. Each describes the event that was entered last.
  static void TrackEventEntered(std::shared_ptr<const events::EventData> event, Text entryPoint);
  // Comes before the challenge's attempts, which repeat its last category.
  static void TrackEventChallengeStart(const CategoryIds& categoryIds);
  // Starts counting continues from zero. canProgress tells whether the player could already move
  // on before this attempt.
  static void TrackEventAttemptStart(const CategoryIds& categoryIds, EventPurchaseType purchaseType, int cost,
                                     bool canProgress);
  // Needs the matching attempt start. canProgressNow is compared with the value given there, and
  // only a change from false to true is a success.
  static void TrackEventAttemptEnd(const CategoryIds& categoryIds, int score, bool canProgressNow);
  // Belongs between an attempt's start and end, or the continue is missing from that attempt's
  // counts.
  static void TrackEventContinuePurchased(EventPurchaseType purchaseType, int price, int questionNumber);

  // Daily quiz
  static void TrackDailyQuizScreenEntered(Text entryPoint, int streak);
  static void TrackDailyQuizChallengeStarted(int tier, int streak);
  // cost is for the attempt itself, cooldownCost for skipping the wait; the latter is sent even
  // when cooldownPurchaseUsed is false.
  static void TrackDailyQuizAttemptStarted(int tier, int cost, EventPurchaseType currencyName,
                                           EventPurchaseType costType, Text category, bool cooldownPurchaseUsed,
                                           int cooldownCost, int streak);
  // The caller counts the continues; those given to TrackEventContinuePurchased are not included.
  static void TrackDailyQuizAttemptFinished(Text categoryId, int score, int level, int paidContinues,
                                            int rewardedVideoContinues, bool levelWon, int streak, int totalStreak);
  // A coinsSpent of 0 is reported as a rewarded video.
  static void TrackDailyQuizContinuePressed(int level, Text categoryId, int coinsSpent, int questionNumber, int streak);

  // Single mode
  static void TrackSinglePlayerEventScreenEntered(Text entryPoint);
  static void TrackSinglePlayerEventRoundStarted(Text categoryId, int level, int chapter);
  static void TrackSinglePlayerEventRoundFinished(Text categoryId, int level, const QuestionIds& questionIds,
                                                  bool levelWon, int chapter);
  // rerollNumber is the caller's own count; nothing is counted here. The same holds for the
  // continue and swap numbers below.
  static void TrackCategoryReroll(int level, int coinsSpent, int rerollNumber, int chapter);
  static void TrackContinuePressed(int level, int coinsSpent, int continueNumber, int questionNumber, int chapter);
  static void TrackSwapPressed(int level, int coinsSpent, int swapNumber, int questionNumber, int chapter);
  static void TrackEntryPurchase(int coinsSpent);

  // Duels, special quizzes and levels. Rounds count from 1.
  static void TrackClassicRoundStarted(Text room, int64_t opponentUserId, int roundIndex, Text categoryId);
  static void TrackClassicRoundFinished(Text room, int64_t opponentUserId, int roundIndex, Text categoryId,
                                        int roundScore, bool isFriend, const QuestionIds& questionIds);
  static void TrackSpecialRoundStarted(Text quiz, Text quizName, int roundIndex);
  static void TrackSpecialRoundFinished(Text quiz, Text quizName, int roundIndex, int roundScore,
                                        const QuestionIds& questionIds);
  static void TrackSpecialQuizFinished(Text quiz, Text quizName, int correctAnswers);
  // quizLoaded is sent for this moment only; the two functions below share the other variables.
  static void TrackProgressionQuizUnlocked(int level, Text quizId, bool quizLoaded, bool playedBefore,
                                           bool finishedBefore);
  static void TrackProgressionQuizStarted(int level, Text quizId, bool playedBefore, bool finishedBefore);
  static void TrackProgressionQuizFinished(int level, Text quizId, bool playedBefore, bool finishedBefore);
  static void TrackLevelUp(int newLevel);

  // Parties and leaderboards
  struct Reward {
    // A plain number, so that this header needs no enumeration of another feature.
    int RewardType;
    int Amount;
  };
  static void TrackPartyEntered(Text partyId, Text categoryId, Text roomId, Text entryType, int duration);
  static void TrackPartyScored(Text partyId, Text categoryId, Text roomId, int roundScore, int roundPosition,
                               int roundParticipants, int xp, int duration);
  // The order of the rewards is kept, and an empty list is fine.
  static void TrackPartyRewards(Text partyId, Text categoryId, int totalScore, int finalPosition, int participants,
                                const std::vector<Reward>& rewards, int duration);
  static void TrackPartyLevelUp(Text categoryId, int oldLevel, int newLevel);
  static void TrackArenaRoomJoined(int segment);
  static void TrackLeaderboardPosition(int position);
  static void TrackClaimLeagueChest(Text league);
  static void TrackVuduredAnswer(Text answerType);

  // Currencies and ads
  static void TrackTicketsReceived(Text view, Text product, int64_t ticketCount, bool isReward, Text reason);
  // A negative change is expected as well as a positive one; only its size is sent.
  static void TrackTicketsSpent(Text view, Text product, int64_t change);
  static void TrackPurchaseFlowStarted(Text product, Text details);
  // Pass nullopt when there are no details; an empty string is a value of its own.
  static void TrackPurchaseFlowSuccess(Text product, const std::optional<std::string>& details);
  static void TrackPurchaseFlowFailed(Text product, Text details);
  // The amount is signed, unlike the ticket count above.
  static void TrackCoinBalanceChanged(Text view, int amount, Text reason);
  static void TrackStarBalanceChanged(Text view, int amount, Text reason);
  // An empty placement is left out, so that only the action is sent.
  static void TrackAdShown(Text adClass, Text placement, Text action, bool generatedRevenue);

  // Other players
  static void TrackChallengeUser(Text view, int64_t opponentUserId);
  static void TrackInviteFriend(Text view);
  static void TrackSearchFindOpponent(Text view);

  // The app. An empty viewData or value is sent as null.
  static void TrackRateUsFeedbackRating(Text closeReason, int stars, Text feedback, Text gameMode);
  // The three flags arrive as the numbers 1 and 0.
  static void TrackPushOptIn(bool enabled, bool arenaEnabled, bool liveEnabled);
  static void TrackGuiShown(Text view, Text viewData = {});
  static void TrackGuiInteraction(Text view, Text viewData, Text element, Text value = {});
  // For callers that don't know their view: it is looked up, and without one the interaction is
  // dropped.
  static void TrackGuiInteractionAutoView(Text element, Text value = {});
  static void TrackStartupTime(Text view, Text status);  // silent after the first "Ready"
  static void TrackRefreshTime(double seconds);
  static void TrackOpenedEventWithMultipleRooms(const std::vector<std::string>& roomIds);
  static void TrackEvent(Text eventName);  // without variables or marks

  // Funnels: each moment is sent once, and never after a later one.
  static void TrackFunnelBegin(Text funnelId, int variant, int step, bool overwrite);
  // Uses the progress kept for the process, so callers don't have to remember which steps were
  // reached.
  static void TrackFunnel(Text funnelId, int step, int subStep);
};

}  // namespace vexmo::tracking
