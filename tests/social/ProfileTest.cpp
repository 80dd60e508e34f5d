/*
 * Checks how a player is shown to others and to themselves: shares and medals reckoned from
 * statistics, the cells of the profile, and the card with its friend and block buttons. The two
 * statistics tests call static functions and start no game, while the rest use a fixture that
 * begins a whole game as Ada. Cells are made from named templates and read through their text
 * objects, and cards are driven by walk scripts. Calls to the friend methods are awaited on the
 * same game that runs the scripts.
 */
#include <gtest/gtest.h>

#include "account/VexmoUserExtensions.h"
#include "engine/objects/Template.h"
#include "server/statistics/Counting.h"
#include "social/friends/VexmoFriendMethods.h"
#include "social/profile/ProfilePopup.h"
#include "social/profile/cells/CellProfileCategoriesStats.h"
#include "social/profile/cells/CellProfileMedalStats.h"
#include "social/report/FriendStatusButton.h"
#include "social/spare/BlockUserButton.h"
#include "social/widgets/OutcomeCharts.h"
#include "social/widgets/StatsMeterComponent.h"
#include "tests/support/Await.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

namespace {

using support::Await;

// The search includes inactive children, since a template may hold its component on an object that
// is switched off. The result is dereferenced at once, so the view has to contain a T.
template <class T>
T& Make(const std::string& view) {
  return *Instantiate(Templates::Named(view)).GetComponentInChildren<T>(true);
}

const std::string& TextAt(const Component& root, std::string_view path) {
  return root.Object().Find(path)->GetComponent<Text>()->Content;
}

TEST(Statistics, SharesOfOutcomesRoundToEvenAndLeaveTheRestToTheLosses) {
  struct Case {
    int played, won, tied;
    OutcomeCharts::Percentages shown;
  };
  // The losses get what is left of a hundred: one win and one tie in three games give 33, 33 and
  // 34. Halves go to the even neighbour, so 1 of 8 (12.5) becomes 12 and 27 of 200 (13.5) becomes
  // 14. Without games all three stay 0.
  for (const auto& [played, won, tied, shown] :
       {Case{0, 0, 0, {0, 0, 0}}, {3, 1, 1, {33, 33, 34}}, {8, 1, 0, {12, 0, 88}}, {200, 27, 0, {14, 0, 86}}}) {
    VexmoUserStatisticsClassic statistics;
    statistics.numberOfGamesPlayed = played;
    statistics.numberOfGamesWon = won;
    statistics.numberOfGamesTied = tied;
    EXPECT_EQ(OutcomeCharts::PercentagesOf(statistics), shown) << won << " of " << played;
  }
}

// Lists of different lengths are added place by place: 2+1, 0+3 and 1+0 give 3, 3, 1. The 9 in a
// fourth place is dropped and an empty list adds nothing.
TEST(Statistics, MedalsAreAddedUpWhateverAnotherGameWrote) {
  EXPECT_EQ(CellProfileMedalStats::GetMedalsFromProgression(
                {{.Medals = {2, 0, 1}}, {.Medals = {1, 3, 0, 9}}, {.Medals = {}}}),
            (CellProfileMedalStats::Medals{3, 3, 1}));
}

class Profile : public testing::Test {
 protected:
  Profile() { _game.Do("do begin-at-home-as Ada"); }

  // Dereferences the answer, so the name must belong to an account that the server knows.
  VexmoUser Find(const std::string& name) { return *Await(_game, VexmoFriendMethods::Instance().FindUser(name)); }

  support::WholeGame _game;
};

TEST_F(Profile, MeterEndsOnTheRankAndHidesOneOutsideItsRange) {
  auto& meter = Make<StatsMeterComponent>("CellProfileCountryStats");
  meter.Object().SetActive(true);
  const GameObject& handle = *meter.Object().Find("Handle");
  const float firstPlace = meter.Object().Find("First")->Transform.LocalPosition().x;
  // The label starts at the number of players and counts to the rank, so it reads "1,000" before
  // any time has passed and "1" after 2.1 seconds. With a single player, start and end are the
  // same.
  for (const int players : {1000, 1}) {
    meter.Show(1, players, 1);
    EXPECT_EQ(TextAt(meter, "Handle/Flag/Rank"), players == 1 ? "1" : "1,000");
    _game.Pass(2.1);
    EXPECT_EQ(TextAt(meter, "Handle/Flag/Rank"), "1");
    EXPECT_FLOAT_EQ(handle.Transform.LocalPosition().x, firstPlace);
  }
  // Ranks count from 1, so 0 of 10 has no place on the scale.
  meter.Show(0, 10, 1);
  EXPECT_FALSE(handle.IsActive());
}

TEST_F(Profile, CategoriesStandInRowsOfThreeAlsoWhenTheCellIsUsedAgain) {
  ProfileViewModel model;
  for (int id = 1; id <= 7; ++id)
    model.UserStatistics.playerCategoryStatistics->push_back({id, std::to_string(id), id / 7.0});
  auto& cell = Make<CellProfileCategoriesStats>("CellProfileCategoriesStats");
  cell.Init(model);
  // The second Init stands for a cell that is used again. Rows left over from the first would make
  // more than the three that seven categories need (3 + 3 + 1).
  cell.Init(model);

  const auto rows = cell.Object().GetComponentsInChildren<StatsRowController>();
  ASSERT_EQ(rows.size(), 3u);
  EXPECT_EQ(cell.GetHeight(), 1118);
  // The best ratio comes first: id 7 has 7/7 and heads the list, while id 1 with 1/7 is seventh
  // and alone in the last row.
  EXPECT_EQ(TextAt(*rows[0], "First/Value"), "100%");
  EXPECT_EQ(TextAt(*rows[2], "First/Place/Number"), "7");
  EXPECT_EQ(TextAt(*rows[2], "First/Label"), "1");
  EXPECT_FALSE(rows[2]->Object().Find("Second")->IsActive());
}

TEST_F(Profile, OwnCardAndScreenShowTheDuelsThatWerePlayed) {
  _game.server.WithCall(_game.UserId(), [](server::Call& call) {
    const auto count = [&](const std::string& name, int value) { CountForAllTime(call, call.userId, name, value); };
    count("NumberOfGames:default", 12);
    count("WonGames:default", 7);
    count("TiedGames:default", 2);
    count("LostGames:default", 3);
    count("QuestionsAnswered:default", 216);
    count("QuestionsAnsweredCorrect:default", 126);
    // The categories have to agree with the totals above: 12 times 18 makes 216 questions, and 5
    // to 16 right answers add up to 126. That gives 126/216 = 58% and 126/12 = 10.5 per game, and
    // the twelfth category has 16/18 = 89%.
    for (int category = 1; category <= 12; ++category) {
      count(fmt::format("QuestionsAnswered:{}", category), 18);
      count(fmt::format("QuestionsAnsweredCorrect:{}", category), 4 + category);
    }
  });
  _game.Do(R"(open card
              tap "Statistics"
              wait for "58%"
              wait 3
              expect "10.5"
              drag Back/Scroll up 1100
              wait for "89%"
              tap Card/Close
              open profile
              wait for "10.50p"
              expect "12.00"
              scroll List up to "89%"
              expect "Music")");
}

TEST_F(Profile, CardThatIsClosedBeforeItsAnswersLeavesTheNextOneAlone) {
  const VexmoUser grete = Find("Grete"), bjarke = Find("Bjarke");
  // The card is destroyed while its requests are still open, so their answers arrive when Bjarke's
  // card may already be there. None of them may write Grete's name or state into it.
  ProfilePopup::Open(ProfileViewModel(grete))->Object().DestroyAtOnce();
  ui::UISystem::Instance()->GoHome();
  ProfileViewModel inADuel(bjarke);
  inADuel.ShowInviteButton = false;
  int dismissals = 0;
  ProfilePopup* card = ProfilePopup::Open(inADuel);
  card->OnDismissed.Add({card, [&] { ++dismissals; }});

  _game.Do("wait for \"Remove friend\"\nwait 2\nexpect \"Bjarke\"\nexpect no \"Grete\"\nexpect no Actions/Play");
  // The second tap may hit a card that is already closing, and the dismissal still has to be told
  // just once.
  _game.Do("tap beside\ntap beside\nwait for no ProfilePopup");
  EXPECT_EQ(dismissals, 1);
}

TEST_F(Profile, ToggleUndoesWhatIsStillUnansweredAndNeverShowsForOneself) {
  auto& button = Make<BlockUserButton>("BlockUserButton");
  button.SetUser(account::VexmoUserExtensions::GetLocalUser());
  EXPECT_FALSE(button.Object().IsActive());

  button.SetUser(Find("Grete"));
  // No time passes between the toggles, so each one has to turn the shown state without waiting
  // for the server. Three toggles end on blocked, which is why the list holds one player
  // afterwards.
  for (const bool isBlocked : {true, false, true}) {
    button.ToggleBlocked();
    EXPECT_EQ(button.IsBlocked(), isBlocked);
  }
  _game.Pass(2);
  EXPECT_EQ(Await(_game, VexmoFriendMethods::Instance().ListBlocked()).size(), 1u);
}

TEST_F(Profile, FriendshipThatBeganElsewhereIsNotOfferedAgain) {
  const VexmoUser grete = Find("Grete");
  ProfilePopup::Open(ProfileViewModel(grete));
  _game.Do("wait for \"Add friend\"");
  // Goes past the card's own button, so the open card must learn of the friendship by another way
  // than its own tap.
  Await(_game, VexmoFriendMethods::Instance().AddFriend(grete));
  _game.Do("wait for \"Remove friend\" 1");
}

TEST_F(Profile, RefusedBlockShowsTheTrueState) {
  VexmoUser gone;
  gone.userId = 4711;
  // The tags belong to the name and have to appear as plain letters, not as bold type.
  gone.username = "<b>Gone</b>";
  ProfilePopup::Open(ProfileViewModel(gone));
  _game.Do(R"(tap "Report or block"
              tap NotBlocked/Block
              wait 2
              expect "Report and block"
              expect "<b>Gone</b>"
              expect no "Blocked")");
}

}  // namespace

}  // namespace vexmo::social
