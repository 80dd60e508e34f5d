/*
 * Checks how questions are chosen, fetched and given their pictures. The sampling tests feed
 * made-up difficulties to GetQuestionsHelper and need no server. The fetching tests start a
 * server, log a client in and run that client through Await and RunUntil until a promise or a
 * download has settled. Two of them add a picture server of their own and follow each picture by
 * the index of its question in the round.
 */
#include <gmock/gmock.h>

#include "backend/questions/QuestionMethods.h"
#include "engine/data/Folders.h"
#include "questions/fetching/GetQuestionsHelper.h"
#include "questions/fetching/RequestVexmoGetImageQuestion.h"
#include "questions/pictures/ImageQuestionTextureDownloadHelper.h"
#include "server/core/Server.h"
#include "services/images/RemoteTextureLoader.h"
#include "tests/questions/Examples.h"
#include "tests/support/Await.h"
#include "tests/support/GameClient.h"
#include "tests/support/PictureServer.h"

namespace vexmo::questions {

namespace {

using support::Await;
using testing::ElementsAre;
using Status = TextureDownloadData::Status;

// The defaults cover the whole range from 0 to 100, so a test names only what it varies.
struct Level : IQuestionGroup {
  int count, easiest, hardest;
  std::string type;

  Level(int count, int easiest = 0, int hardest = 100, std::string type = "mixed")
      : count(count), easiest(easiest), hardest(hardest), type(std::move(type)) {}
  int GetQuestionCount() const override { return count; }
  int GetDifficultyMin() const override { return easiest; }
  int GetDifficultyMax() const override { return hardest; }
  std::string GetQuestionType() const override { return type; }
};

// Difficulty runs against the share of right answers, so the ends change places: 20 to 80 at
// handicap 0.5 gives 100 - 80 * 0.5 = 60 and 100 - 20 * 0.5 = 90. The rows with 1.5 and 0.1 fit
// handicaps of 1 and 0.2. A window narrower than the span grows upwards, 40 to 50 becoming 40 to
// 70, even past 100 as in 85 + 30 = 115. One that already ends at 100 grows downwards, so 90 to
// 100 becomes 80 to 100.
TEST(QuestionSampling, TheWindowFollowsHandicapAndSpan) {
  const struct {
    int easiest, hardest;
    float handicap;
    int span, from, to;
  } cases[] = {{20, 80, 1.5f, 0, 20, 80}, {20, 80, 0.5f, 0, 60, 90}, {50, 100, 0.1f, 0, 80, 90},
               {50, 60, 1, 30, 40, 70},   {0, 10, 1, 20, 80, 100},   {5, 15, 1, 30, 85, 115}};
  for (const auto& each : cases) {
    const auto window =
        GetQuestionsHelper::GetDifficultyWindow(Level(3, each.easiest, each.hardest), each.handicap, each.span);
    EXPECT_EQ(std::pair(window.From, window.To), std::pair(each.from, each.to));
  }
}

TEST(QuestionSampling, ThoseToPlayAreSpreadFromEasyToHard) {
  const auto sample = [](int fetched, int count) {  // an id is a place among the sorted ones
    std::vector<connector::QuestionWithDifficulty> questions;
    // The hardest question goes in first: id 0 has 90 percent right answers and each higher id one
    // percent less. The order that comes back is therefore made by the sorting and not by the
    // input.
    for (int id = fetched; id-- > 0;)
      questions.push_back({.id = id, .Stats = connector::QuestionStats{.PercentCorrect = 90 - id}});
    GetQuestionsHelper::Response response;
    response.Categories = std::vector{connector::QuestionResponse{4, questions}};
    std::vector<int> ids;
    for (const auto& question : GetQuestionsHelper::SortResponseQuestions(count, response)) ids.push_back(question.id);
    // The smaller of the two numbers keeps the start inside the list when fewer were fetched than
    // are to be played.
    std::sort(ids.begin() + std::min(count, fetched), ids.end());  // the reserve is shuffled
    return ids;
  };
  // Three of 15 are taken in steps of five. Of the 12 left over, the five easiest (1, 2, 3, 4 and
  // 6) are dropped and the others form the reserve.
  EXPECT_THAT(sample(15, 3), ElementsAre(0, 5, 10, 7, 8, 9, 11, 12, 13, 14));
  // Steps of two give 0, 2 and 4, then the fourth place is filled with the hardest one left, which
  // is 3.
  EXPECT_THAT(sample(5, 4), ElementsAre(0, 2, 4, 3, 1));
  EXPECT_THAT(sample(2, 3), ElementsAre(0, 1));
  // Five left over all stay in reserve, whereas the six of the next case lose their five easiest
  // and keep only id 6.
  EXPECT_THAT(sample(6, 1), ElementsAre(0, 1, 2, 3, 4, 5));
  EXPECT_THAT(sample(7, 1), ElementsAre(0, 6));
}

TEST(QuestionSampling, ExcludedCategoriesStayOutUntilThePoolRunsLow) {
  std::set<std::string> offered;
  std::vector<std::string> last;
  for (int choice = 0; choice < 7; ++choice) {
    last = GetQuestionsHelper::GetRandomCategoryIds(3, last);
    EXPECT_EQ(std::set(last.begin(), last.end()).size(), 3);
    offered.insert(last.begin(), last.end());
  }
  // Seven choices of three are 21 draws for 19 ids. Excluding just the previous three could not
  // guarantee that each id turns up, so the helper has to remember earlier choices as well.
  EXPECT_EQ(offered.size(), 19);
  EXPECT_FALSE(offered.contains("18"));
  EXPECT_THROW(GetQuestionsHelper::GetRandomCategoryIds(20), std::out_of_range);
}

class QuestionFetching : public testing::Test {
 protected:
  QuestionFetching() { EXPECT_TRUE(_game.LogIn()); }

  // A rejected promise comes out of Await as an exception, which is what the tests for wrong
  // wishes catch.
  QuestionList Fetch(const Level& level, const std::vector<int>& categories) {
    return Await(_game, GetQuestionsHelper::GetQuestions(level, categories));
  }
  bool WaitFor(int question, Status status) {
    return _game.RunUntil([&] { return _downloads.GetDownloadStatus(question) == status; });
  }

  // Members are built in this order: the client needs the address of a running server and names
  // the "questions" methods made just before it.
  server::Server _server{{.folder = Folders::Data() / "server"}};
  backend::QuestionMethods& _supply = Assets::Make<backend::QuestionMethods>("questions");
  support::GameClient _game{_server.ApiUrl(), "Ada", {{"additionalMethods", {"questions"}}}};
  ImageQuestionTextureDownloadHelper& _downloads =
      GameObject::Make("Card").AddComponent<ImageQuestionTextureDownloadHelper>();
};

TEST_F(QuestionFetching, WrongWishesRejectThePromise) {
  EXPECT_THROW(Fetch(Level(3), {}), std::invalid_argument);
  EXPECT_THROW(Fetch(Level(3, 80, 20), {1}), std::invalid_argument);
  // Seven categories are wished for, yet the list ends with one from the fifth.
  EXPECT_EQ(Fetch(Level(1), {1, 2, 3, 4, 5, 6, 7}).back().questionCategoryId, "5");
}

TEST_F(QuestionFetching, NoneThatWasAnsweredComesAgainWhileItsCategoryHasOthers) {
  std::set<int64_t> seen;
  for (int level = 0; level < 8; ++level) {
    // With the client's own memory gone, only the answers reported to the server can keep old
    // questions away. The report below is awaited for that reason: the next fetch must not
    // overtake it.
    _supply.ClearBlacklist();  // as after a restart
    for (const auto& question : Fetch(Level(1, 20, 30), {6})) {
      EXPECT_TRUE(seen.insert(question.id).second);
      _supply.AnswerQuestion({.RevisionId = int(question.id)}, AnswerIndex::TimeOut);
    }
    Await(_game, _supply.ReportUserAnswersToQuestions());
  }
  // Eight fetches without a repeat bring 40 questions, so five on average for a level that plays
  // one. Running out of time counts as an answer here.
  EXPECT_EQ(seen.size(), 40);
}

TEST_F(QuestionFetching, EveryPictureQuestionHasAPictureOnTheServer) {
  const auto answer = Await(_game, _supply.GetQuestionsWithDifficulty("en_GB", 11, "image", 1000, 0, 100));
  const QuestionList all = GetQuestionsHelper::MapToVXType(answer.Categories->at(0).Questions.Items(), "11");
  ASSERT_GE(all.size(), 100);
  for (const QuestionDataModel& question : all) {
    // The assertion ends the test before the next line could reach into a missing picture.
    ASSERT_TRUE(question.IsImageQuestion() && question.IsValid()) << question.id;
    const std::string smallest = question.image->GetUriForResolution(ImageQuality::LDPI);
    EXPECT_EQ(Await(_game, services::RemoteTextureLoader::Load(smallest))->Width(), 300) << smallest;
  }

  RequestVexmoGetImageQuestion one;
  one.questionId = int(all[0].id);
  const auto found = Await(_game, _game.hub.QueueExecutor().QueueRequest(one));
  EXPECT_EQ(found.Categories->at(0).Questions->at(0).Correct, all[0].correct);
}

TEST_F(QuestionFetching, ABrokenPictureHoldsNothingUp) {
  const support::PictureServer pictures;
  QuestionList round{PictureQuestion(pictures.Url("/missing.png")),
                     PictureQuestion(pictures.Url("/words.png")),
                     PictureQuestion("file:///etc/passwd"),
                     PictureQuestion(""),
                     TextQuestion(),
                     PictureQuestion(pictures.Url("/face/1.png"))};
  // An empty address still leaves a picture object behind, so this question loses the object too
  // while its type stays that of a picture question.
  round[3].image.reset();
  _downloads.TryDownloadAllImageQuestionsForRound(round, "room", 0);
  // Only the last picture is waited for. The four broken ones before it must have settled by then,
  // or the loop below would find them unfinished.
  ASSERT_TRUE(WaitFor(5, Status::Completed));
  for (int index = 0; index < 4; ++index) {
    EXPECT_EQ(_downloads.GetDownloadStatus(index), Status::ErrorBrokenURI);
    EXPECT_EQ(_downloads.GetTextureForQuestionIndex(index), Sprite::Named("Question/broken-picture"));
  }

  // Asking again for the same round keeps what is loaded: the swap follows without any waiting and
  // still moves a completed picture to index 4. With the last argument true the round starts over
  // and that picture is gone.
  _downloads.TryDownloadAllImageQuestionsForRound(round, "room", 0);
  _downloads.SwapImageData(4, 5);
  EXPECT_EQ(_downloads.GetDownloadStatus(4), Status::Completed);
  _downloads.TryDownloadAllImageQuestionsForRound(round, "room", 0, true);
  EXPECT_FALSE(_downloads.HasTextureForQuestion(4));
}

TEST_F(QuestionFetching, WithoutAConnectionTheFirstPictureIsTriedAgainAndAgain) {
  const support::PictureServer pictures;
  _downloads.TryDownloadAllImageQuestionsForRound(
      {PictureQuestion("http://127.0.0.1:1/nobody.png"), PictureQuestion(pictures.Url("/face/1.png"))}, "room", 0);
  ASSERT_TRUE(WaitFor(0, Status::ErrorNetwork));
  // The second picture could be had, but it isn't requested while the first one finds no
  // connection.
  EXPECT_EQ(pictures.Requests(), 0);
  _downloads.SwapImageData(0, 1);  // the next try takes what stands first
  EXPECT_TRUE(WaitFor(0, Status::Completed));
  EXPECT_FALSE(_downloads.HasTextureForQuestion(1));
}

}  // namespace

}  // namespace vexmo::questions
