/*
 * Runs the party feature from end to end, mostly by giving text commands to a whole game with its
 * own server and then checking what the screens show and what the player's state holds. The first
 * two tests need no game, as they look at medal records alone. The others begin at the party or at
 * home, and several book rounds through Score, which goes straight to the party model and skips
 * the screens. Changes made on another device are imitated by writing to the server or to the
 * saved private state behind the back of the open page.
 */
#include <gtest/gtest.h>

#include "account/LocalPlayer.h"
#include "engine/core/Encoding.h"
#include "party/medals/BadgesViewController.h"
#include "party/model/PartyEventBackend.h"
#include "party/model/PartyProgressionManager.h"
#include "party/model/VexmoPartyMethods.h"
#include "party/progress/LevelUpRewardController.h"
#include "server/core/Database.h"
#include "tests/support/WholeGame.h"
#include "tracking/typed/TrackingParameters.h"
#include "ui/system/UISystem.h"

namespace vexmo::party {
namespace {

// Medals of a renamed party are added place by place to those already under the new key: {1, 0, 2}
// and {0, 1, 0} become {1, 1, 2}. Where one key is renamed twice, the first renaming wins. A key
// renamed to itself, or one the player has no medals for, changes nothing.
TEST(BadgesViewController, ARenamingLosesNoMedal) {
  using Medals = std::map<std::string, std::vector<int>>;
  const Medals before{{"a", {1, 0, 2}}, {"b", {0, 1, 0}}};
  const std::pair<ArenaEventRenamings, Medals> cases[] = {
      {{{{"a", "b"}}}, {{"b", {1, 1, 2}}}},
      {{{{"a", "c"}}}, {{"b", {0, 1, 0}}, {"c", {1, 0, 2}}}},
      {{{{"a", "b"}, {"a", "c"}}}, {{"b", {1, 1, 2}}}},
      {{{{"a", "a"}}}, before},
      {{{{"x", "a"}}}, before},
  };
  for (const auto& [renamings, expected] : cases) {
    PartyProgressions progressions;
    for (const auto& [key, medals] : before) progressions.push_back({key, key, medals});
    // The return value tells whether anything was changed, so it must be false in the last two
    // cases, where the medals stay as they were.
    EXPECT_EQ(BadgesViewController::TryMergeMedals(progressions, renamings), expected != before);
    Medals after;
    for (const auto& each : progressions) after[*each.Key] = each.Medals;
    EXPECT_EQ(after, expected);
  }
}

TEST(PartyBadgeData, AnotherPlayersRecordMayHoldAnything) {
  // A negative count is taken as 0 and a missing one is filled up with 0, so {-4, 2} reads as {0,
  // 2, 0}.
  EXPECT_EQ(PartyBadgeData::CountsOf({.Medals = {-4, 2}}), (PartyBadgeData::Counts{0, 2, 0}));
  // One count in the first place outweighs 999 in both of the others. INT_MAX shows that weighing
  // it does not overflow, since a wrapped score would come out lower.
  EXPECT_GT(PartyBadgeData{.Medals = {INT_MAX}}.MedalScore(), (PartyBadgeData{.Medals = {0, 999, 999}}.MedalScore()));
}

// As a link does it.
TEST(PartyScreens, WhoIsLedHomeFromARoundOrItsStandingsLeavesTheGameModeForTracking) {
  using tracking::TrackingParameters;
  support::WholeGame game;
  game.Do("do begin-at-party");
  // The round has taken its ticket here, 13 to 12, and the way home gives it back because it is
  // left before a question came.
  game.Do("tap \"Inventions\"\ntap \"Play\"\nwait for PartyGame\nexpect balance 12 Tickets");
  ui::UISystem::Instance()->GoHome();
  game.Do("wait for \"New game\"\nexpect balance 13 Tickets\ntap \"Party\"");  // no question had come
  // Three places to be led away from: a round with an answer given, the popup after a finished
  // round, and a round started from the standings. The game type must be set in each and be empty
  // right after GoHome, before another frame is asked for.
  for (const char* place :
       {"tap \"Play\"\nanswer right", "tap \"Play\"\ndo play-party-round\nwait for PartyCompletedPopup",
        "tap PartyLeaderboard/Safe/PlayBar/Starter/Play\nanswer right"}) {
    game.Do(fmt::format("tap \"Inventions\"\n{}", place));
    EXPECT_EQ(TrackingParameters::GetGameType(), "Arena") << place;
    ui::UISystem::Instance()->GoHome();
    EXPECT_EQ(TrackingParameters::GetGameType(), "") << place;
    EXPECT_EQ(TrackingParameters::GetGameId(), "") << place;
    game.Do("wait for \"New game\"\ntap \"Party\"");
  }
  EXPECT_TRUE(game.walk.TakeUnexpectedErrors().empty());
}

TEST(PartyScreens, APartyWithTooFewQuestionsAndNoRewardsIsPlayedAndClaimed) {
  support::WholeGame game;
  // The template has to be in the database before the game begins, so that the game is served this
  // party from the start. A round asks for 50 questions, but the party has 10 in total.
  game.server.WithDatabase([](server::Database& database) {
    database.Run("insert or replace into client_properties values ('ArenaEventTemplates', ?)",
                 R"([{"Key": "quick", "QuestionsPerRound": 50, "QuestionsTotal": 10, "TimerSeconds": 5}])");
  });
  game.Do(R"(do begin-at-party
             tap "Inventions"
             tap "Play")");
  // Ten answers use up QuestionsTotal, and the round must end there instead of waiting for the
  // other 40.
  for (int question = 0; question < 10; ++question) game.Do("answer right");
  // Two hours later the party is over and can be collected. With no rewards in the template the
  // balance stays at 12, the 13 from the start less the ticket for the round.
  game.Do(R"(wait for PartyCompletedPopup 40
             tap Close
             wait 5
             press back
             skip 2 hours
             background 1
             tap "Collect"
             wait for no "Collect"
             wait for no Claim/Overlay
             expect balance 12 Tickets)");
}

// Joins the party that ends first, and books a round there.
std::shared_ptr<PartyEventData> Score(support::WholeGame& game, int score) {
  const auto party = VexmoPartyMethods::Instance().GetEvents()->activeEvents.front();
  // The room is needed before the round is booked, and it comes with the server's answer, so the
  // game runs on until that is there.
  party->SetRoom(Await(game, PartyEventBackend().JoinParty(*party)));
  party->StartNewGame();
  // StartNewGame must come first, as it provides the game data written to here. The whole score is
  // put on question 0, and SetGameCompleted then books the round.
  party->GetCurrentGameData()->SetLocalPlayerScoreForQuestion(0, {.score = score, .correct = true});
  party->SetGameCompleted();
  return party;
}

TEST(PartyScreens, ARoundAddsToWhatAnotherDeviceHasScored) {
  support::WholeGame game;
  game.Do("do begin-at-party");
  const auto party = Score(game, 100);
  // Lets the round of 100 reach the server first. Sent any later, it could replace the 600 written
  // below.
  game.Do("wait 2");
  // The other device's command carries the player state as JSON text in Base64: 600 points after
  // two attempts.
  const auto commands = Json::array(
      {ToJson(connector::EngineCommand{.payload = ToBase64(ToText(PartyPlayerState{.Score = 600, .Attempts = 2})),
                                       .command = multiplayer::CommandName::UpdateParticipantState})});
  game.server.Steer({"do", "as", "guest#1", "multiplayer/invokeEngineCommands", "roomId=" + party->GetRoomId(),
                     "commands=" + JsonText(commands)});
  game.Do("tap \"Inventions\"\ntap PartyLeaderboard/Safe/PlayBar/Starter/Play\ndo play-party-round");
  // The client itself had booked 100. Passing 600 shows that the new round was put on top of the
  // other device's score.
  EXPECT_GT(party->GetScoreForEvent(), 600);
}

TEST(PartyScreens, TheOpenPageFollowsAnotherDevice) {
  support::WholeGame game;
  game.Do("skip until 14\ndo begin-at-home\ntap \"Party\"\nwait for PartyWelcomePopup\nwait 1");
  // Stands for a welcome finished on another device: the popup has to close by itself. The balance
  // stays at 10, while the screen reader's test below taps Continue and has 13.
  account::PrivateState().UserDataState().wasOnboardedToParty = true;
  account::PrivateState().Save(true);
  game.Do("wait for no PartyWelcomePopup\nwait 3\nexpect balance 10 Tickets");

  LevelUpRewardController::SaveLevelUp(1);
  game.Do("wait for LevelUpBox/Flare");
  // Emptying the list of levels is what opening the box elsewhere leaves behind, and the flare
  // must go out while the page stays open.
  account::PrivateState().PartyRewardLevelsToClaim().clear();
  account::PrivateState().Save(true);
  game.Do("wait for no LevelUpBox/Flare");

  Score(game, 100);  // within the half minute after the list was built
  // The place is missing at first because the list is still the old one. Waiting 32 seconds passes
  // the half minute after which it is built anew.
  game.Do("expect no Card/Place\nwait 32\nexpect Card/Place");
}

TEST(PartyScreens, TheScreenReaderOpensTheLevelBoxAndReadsTheStandings) {
  support::WholeGame game;
  game.Do(R"(skip until 14
             do choose-english
             screen-reader on
             tap "Play as guest"
             wait for AccessibilityTermsPopup
             wait 1
             tap Panel/Accept
             do arrive
             tap "Party"
             tap Continue
             expect balance 13 Tickets)");
  for (int round = 0; round < 2; ++round) Score(game, 460);
  // The spoken texts are compared word for word, which is why English was chosen at the start.
  // Going back from the standings and from the profile must leave the reader able to find the next
  // element on the page below.
  game.Do(R"(tap "Inventions"
             wait 2
             listen until "1, You, 1,020, 1 gold medal, 200 XP, 10 Tickets"
             listen until "Score boost, 5 Tickets"
             press back
             wait for no PartyLeaderboard
             listen until "You"
             press enter
             wait for ProfilePopup
             press back
             wait for no ProfilePopup
             listen until "Every party you finish earns XP. Each new level brings a box of tickets."
             listen until "Gift for the next level, Nearly there!")");
  LevelUpRewardController::SaveLevelUp(1);
  game.Do(R"(tap "Home"
             wait 1
             tap "Party"
             wait for DailyRewardPopup
             press back
             wait for no DailyRewardPopup
             listen until "Gift for the next level, Collect"
             press enter
             wait 4)");
  // Enter on the focused box must claim the level just as a tap would, which leaves nothing in the
  // list.
  EXPECT_TRUE(account::PrivateState().PartyRewardLevelsToClaim().empty());
}

// The parameter tells whether the server had heard of the claim.
class KilledPartyClaim : public testing::TestWithParam<bool> {};

TEST_P(KilledPartyClaim, LosesNothingAndPaysNothingTwice) {
  support::WholeGame game;
  game.Do("do begin-at-party");
  for (int round = 0; round < 2; ++round) Score(game, 460);
  game.Do("wait 2\nskip 2 hours\nbackground 1\ntap \"Collect\"");
  // Stops the game at the moment the claim stands in the local state. With the parameter true the
  // update has already gone to the server, with false it is still pending. The restart below
  // follows at once, so nothing may run in between.
  ASSERT_TRUE(game.RunUntil([] {
    return !account::PrivateState().UserDataState().arenaEventScores.empty() &&
           account::PrivateState().HasPendingServerUpdate() != GetParam();
  }));

  game.Do(R"(restart
             wait for "New game"
             tap "Party"
             wait for DailyRewardPopup
             press back
             wait for no DailyRewardPopup
             wait for "On now"
             wait 2
             expect no "Collect"
             expect balance 24 Tickets)");
  // Both cases must end alike: 200 XP, one gold medal and level 1 waiting once. A claim paid twice
  // would show as 400 XP or a second medal, a lost one as nothing.
  auto& progression = PartyProgressionManager::Instance();
  EXPECT_EQ(progression.GetMainProgressionData().XP, 200);
  EXPECT_EQ(progression.GetProgressionData("9")->Medals, (std::vector{1, 0, 0}));
  EXPECT_EQ(account::PrivateState().PartyRewardLevelsToClaim(), std::vector{1});
  // Looks into the server's own table, since the client could show the right numbers without
  // having saved them.
  game.Do(R"(expect row "select 1 from user_states where data like '%\"XP\":200%'")");
}

INSTANTIATE_TEST_SUITE_P(BeforeAndAfterItsSave, KilledPartyClaim, testing::Bool());

}  // namespace
}  // namespace vexmo::party
