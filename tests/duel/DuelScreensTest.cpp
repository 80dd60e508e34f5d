/*
 * Plays the duel's screens in a whole game with a server of its own, after two plain checks of the
 * score model and of the version rule. Steps go to `_game.Do` as lines of text that tap, wait and
 * check what is shown, while tests reach into the server's database to prepare a case or count
 * what arrived. The fixture starts no game by itself: each of its tests calls Begin or BeginWith
 * first, and settings have to be stored before that, so that Ada's game starts with them in place.
 */
#include <gmock/gmock.h>

#include "duel/review/QuestionPopup.h"
#include "duel/session/MultiplayerFrameworkProvider.h"
#include "duel/stats/StatsViewModel.h"
#include "duel/view/ClassicGameViewController.h"
#include "engine/objects/Template.h"
#include "engine/objects/World.h"
#include "platform/ScreenReader.h"
#include "questions/timer/TimerController.h"
#include "questions/view/QuestionRatingComponent.h"
#include "services/caching/StateVersion.h"
#include "tests/support/WholeGame.h"
#include "ui/system/UISystem.h"

namespace vexmo::duel {

namespace {

// Each number becomes the index of one answer, in order. Index 0 is the right answer, so {0, 9, 0}
// scores two.
PlayerTurnModel Turn(std::initializer_list<int> answers) {
  PlayerTurnModel turn;
  for (const int answer : answers) turn.Answers.push_back({.index = answer});
  return turn;
}

TEST(StatsViewModel, KeepsTheOpponentsOpenRoundSecretInADuelAlone) {
  constexpr auto running = ClassicGameStatusEnum::OnGoing;
  // The first turn of a round is player A's and the second is B's. In the second round A has no
  // turn yet, while B already has three right answers.
  StatsViewModel stats{{FullRoundModel{running, Turn({0, 9, 0}), Turn({0, 1, 8})},
                        FullRoundModel{running, std::nullopt, Turn({0, 0, 0})}},
                       true};
  // A has two zeros in the first round. B has one there, and the three of the open round are held
  // back, so B shows 1 and not 4.
  EXPECT_EQ(stats.GetPlayerAScore(), 2);
  EXPECT_EQ(stats.GetPlayerBScore(), 1);
  // Rounds count from 0, so round 1 is the open one, and round 2 lies past the end of the list,
  // which is answered with false.
  EXPECT_EQ(stats.GetPlayerAScoreForRound(1), std::nullopt);
  EXPECT_FALSE(stats.IsRoundPlayed(2));

  // A special quiz hides nothing: 1 from the first round and 3 from the open one make 4.
  stats.IsSpecialQuiz = true;
  EXPECT_EQ(stats.GetPlayerBScore(), 4);
}

TEST(QuestionRatingConfig, ComparesVersionsNumberByNumber) {
  // As text "3.9.5" would sort after "3.10.0", because '9' is greater than '1'; as numbers 9 is
  // less than 10. A version equal to the least one is enough, and an empty least version switches
  // the rating off even though Enabled is true.
  for (const auto& [least, isEnabled] : {std::pair{"3.9.5", true}, {"3.10.0", true}, {"3.10.1", false}, {"", false}})
    EXPECT_EQ((questions::QuestionRatingConfig{.Enabled = true, .MinVersion = least}.IsEnabled("3.10.0")), isEnabled)
        << least;
}

class DuelScreens : public testing::Test {
 protected:
  void Begin() { _game.Do("do begin-at-home-as Ada\nas Ben multiplayer/refresh"); }

  // Stores one client property before Ada's game begins. A test that needs a second property has
  // to write it itself before this call.
  void BeginWith(const std::string& key, const std::string& value) {
    _game.server.WithDatabase(
        [&](server::Database& database) { database.Run("replace into client_properties values (?, ?)", key, value); });
    Begin();
  }
  // The query has to yield a value, because value() throws on an empty optional.
  int64_t Number(const std::string& sql) {
    return _game.server.WithDatabase([&](server::Database& database) { return database.Value<int64_t>(sql).value(); });
  }
  // And presses the back key.
  void TapTwice(GameObject& object) {
    // The place is taken before the first tap, since that tap may move or remove the object. The
    // second tap goes to the same spot, whatever lies there by then.
    const Vector2 place = object.Transform.WorldBounds().Centre();
    _game.walk.Tap(object);
    _game.walk.TapAt(place);
    _game.Do("press back");
  }
  // Waits until the object is there and then a little longer before tapping, because Find is
  // dereferenced without a check.
  void TapTwice(const std::string& path) {
    _game.Do("wait for " + path + "\nwait 2");
    TapTwice(*walks::Target{path}.Find());
  }

  support::WholeGame _game;
};

TEST_F(DuelScreens, DoubleTapsAndTheBackKeyNeitherSkipAQuestionNorSendATurnTwice) {
  Begin();
  _game.Do("do accept-duel Ben");
  const auto* view = World::Get().Find<ClassicGameViewController>();
  TapTwice("Buttons/Play");
  TapTwice("Second/Offered");
  for (int question = 0; question < 3; ++question) {
    TapTwice("Board/Continue");
    // The second tap and the back key must leave the question where it is: in the first pass the
    // index is still 0 here.
    EXPECT_EQ(view->RoundManager()->RoundQuestionIndex(), question);
    TapTwice("Answers/B");
    // One answer moves the index by exactly one, from 0 to 1 in the first pass. If the second tap
    // counted as an answer too, it would be 2.
    EXPECT_EQ(view->RoundManager()->RoundQuestionIndex(), question + 1);
  }
  TapTwice("Board/Continue");
  _game.Do("tap \"Yes, please!\"\nserver do move Ben 3\nwait for \"Your move\"");
  EXPECT_EQ(view->RoundManager()->RoundIndex(), 1);
}

TEST_F(DuelScreens, TheScreenReaderHasThirtySecondsAndCanPlayToTheEnd) {
  Begin();
  auto& reader = platform::ScreenReader::Get();
  reader.SetEnabled(true);  // which leads to the start screen
  _game.Do("tap \"Ada\"\ndo arrive\ndo accept-duel Ben");
  _game.Do(
      "tap Buttons/Play\nwait for \"Pick a category\"\nexpect no Rerolls\ntap First/Offered\ntap \"Continue\"\nwait "
      "27");
  // After a wait of 27 the timer must still be running, which a limit shorter than that would
  // fail.
  EXPECT_TRUE(World::Get().Find<questions::TimerController>()->IsRunning());
  EXPECT_TRUE(reader.IsActive());
  reader.MoveFocus(1);
  EXPECT_EQ(reader.Focused()->Object().Name, "A") << "the question comes first, then the answers as they stand";
  _game.Do("answer right\ntap \"Continue\"\nanswer right\ntap \"Continue\"\nanswer right\ntap \"Continue\"");
  _game.Do(
      "wait for \"Their move\"\nlisten until \"Round 1, 2: Correct!\"\npress enter\nwait for QuestionPopup\npress "
      "back\nwait for no QuestionPopup");

  // Ada opened round 1, so she replies in rounds 2, 4 and 6. After 2 and 4 she also opens the next
  // round, but after 6 there is none left. Both answer everything right, three in each of six
  // rounds, hence the draw.
  for (const std::string round : {"2", "4", "6"}) {
    _game.Do("wait for \"Their move\"\nserver do move Ben 3\nwait for \"Play Round " + round +
             "\"\ndo answer-round right right right");
    if (round != "6") _game.Do("do open-round right right right");
  }
  _game.Do("wait for \"It's a draw\"\nexpect no Honours");
}

TEST_F(DuelScreens, NewCategoriesAreSoldOnlyAsOftenAsTheServerDealsThem) {
  Begin();
  _game.Do("win 400 Coins\ndo accept-duel Ben");
  const std::string roomId = World::Get().Find<ClassicGameViewController>()->DuelModel()->RoomId;
  // Counting from 1 uses up all rerolls but one; with a limit of 3 this would make two. The last
  // one is left for the button on the screen, which has to disappear after it.
  for (int count = 1; count < DuelRules::MostRerolls; ++count) {
    const Promise<> dealt;
    MultiplayerFrameworkProvider::Instance().GetService()->GameSessionModule.Reroll(roomId, [&] { dealt.Resolve(); });
    // Each reroll is awaited before the next is asked for. This also keeps `dealt` alive until the
    // callback, which holds it by reference, has run.
    support::Await(_game, dealt);
  }
  _game.Do("tap Buttons/Play\ntap Reroll\nwait for no Rerolls\nwait 2\ntap First/Offered\ntap \"Continue\"");
}

TEST_F(DuelScreens, AThumbReachesTheServer) {
  // The question "Any good?" comes from this setting, so the test also shows that the stored
  // message reaches the screen.
  BeginWith("QuestionRatingConfig", R"({"Enabled": true, "MinVersion": "0.0.1", "ShowProbability": 1,
                                        "LocalizedMessages": [{"Locale": "en_GB", "Message": "Any good?"}]})");
  _game.Do("do accept-duel Ben\ntap Buttons/Play\ntap First/Offered\ntap \"Continue\"\nanswer right");
  _game.Do("tap \"No\"\nwait for no \"Any good?\"\nwait 1");
  // The wait before this gives the thumb time to reach the database. A thumb sent twice would make
  // the sum 2.
  EXPECT_EQ(Number("select sum(count) from question_thumbs where thumbs = 'DOWN'"), 1);
}

TEST_F(DuelScreens, CoinsSpareOneRoundItsAdvertisement) {
  // BeginWith stores a single property and then starts the game, so this one has to be written
  // ahead of it.
  _game.server.WithDatabase([](server::Database& database) {
    database.Run(R"(insert into client_properties
                    values ('AdsFreeWithCoinsConfig', '{"EnabledAndroid": true, "Price": 100}'))");
  });
  BeginWith("AdsConfig", R"({"AndroidAppKey": "x", "InterstitialsEnabled": true, "RewardedVideosEnabled": true,
                             "PlacementCaps": [{"Placement": "InterstitialClassic", "Cap": 5},
                                               {"Placement": "RVClassicRerollCategory", "Cap": 5}]})");
  _game.Do("do accept-duel Ben\ndo open-round right right right\ntap \"Yes, please!\"");
  _game.Do("server do move Ben 1\ndo answer-round right right right\ntap Buttons/NoAds");
  // The advertisement for a reroll still plays after the coins were spent, because it is the
  // player who asks for it. The purchase covers only the one that would follow the round.
  _game.Do("tap Rerolls/Video\nwait for HouseAd\nwait for no HouseAd\nwait for no Rerolls/Video\ntap First/Offered");
  // Waiting a moment before looking gives a late advertisement the chance to show up and fail the
  // test.
  _game.Do(
      "do play-round right right right\nwait for \"Their move\"\nwait 1\nexpect no HouseAd\nexpect balance 100 Coins");
  // The purchase lasted for one round, so after the next turn the advertisement is back.
  _game.Do(
      "server do move Ben 1\ndo answer-round right right right\ndo open-round right right right\nwait for HouseAd");
}

TEST_F(DuelScreens, AnExplainedQuestionLeadsToItsSourceInPlaceOfTheForm) {
  Begin();
  // Without a link "Report" leads to the form, which is closed again before the second pass. With
  // a link the popup offers "Show more", which opens that link.
  for (const std::string link : {"", "https://example.org/why"}) {
    const questions::QuestionDataModel question{
        .type = "TEXT", .question = "Why?", .questionExplanation = {{.explanation = "Because.", .linkUrl = link}}};
    // The popup is shown straight from its template with a default round, so no duel has to be
    // open.
    ui::UISystem::Instance()->ShowPopup(
        Templates::Named("QuestionPopup").GetComponent<QuestionPopup>(),
        std::make_shared<QuestionPopupModel>(0, question, questions::BaseCategoryDataModel("1", "Nature", "#4E9A1E"),
                                             FullRoundModel()));
    _game.Do("tap \"Report\"");
    _game.Do(link.empty() ? "tap Form/Close\nwait for no QuestionReportPopup"
                          : "tap \"Show more\"\nexpect opened \"" + link + "\"");
  }
}

TEST_F(DuelScreens, AResultWaitsForItsRatingOnlyForAWhile) {
  Begin();
  _game.Do("do accept-duel Ben\nwait 1");
  World::Get().Find<ClassicGameViewController>()->ShowMatchResultView(true);  // the server has no rating yet
  // The loader has to be seen first, otherwise its absence later would prove nothing.
  _game.Do("wait for Rating/Loader\nwait 18\nexpect no Rating/Loader");
}

TEST_F(DuelScreens, ADuelThatIsLeftFadesAwayWithItsOpponent) {
  Begin();
  _game.Do("do accept-duel Ben\nwait 1\npress back");
  // The raised version falls into the moment in which the closed duel is still fading. The check
  // right after it makes sure that the view isn't redrawn with "Random opponent" in place of Ben.
  services::StateVersion::Raise();  // something else changes meanwhile
  _game.Do("wait 0.1\nexpect no \"Random opponent\"\nwait for \"New game\"");
}

TEST_F(DuelScreens, ADuelThatIsGoneLeadsHomeWithAMessage) {
  Begin();
  // Both ways of losing a duel end in these same steps: the message shows, the duel's view is
  // gone, and "OK" closes the popup.
  const std::string message =
      "wait for \"This game can't go on. It may have ended in the meantime.\"\nexpect no ClassicGameView\ntap "
      "\"OK\"\nwait for no GenericPopup";
  _game.Do("do accept-duel Ben\nwait 1");
  // The rooms vanish on the server alone, so the open duel finds out only when the game returns
  // from the background.
  _game.server.WithDatabase([](server::Database& database) { database.Run("delete from rooms"); });
  _game.Do("background 60\n" + message);

  // The second way is to open a duel that can't be found, as no rooms are left in the database.
  ui::UISystem::Instance()->ShowFullScreen<ClassicGameViewController>(
      std::make_shared<ClassicDefaultGameViewModel>("continue", "unknown"));
  _game.Do(message);
}

}  // namespace

}  // namespace vexmo::duel
