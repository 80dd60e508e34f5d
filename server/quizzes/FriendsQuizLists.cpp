/*
 * Tells a player which friends have played a special quiz, which have not, and who did best in a
 * year. Each request gathers the friends with AllFriends, then puts their stored results together
 * with those that CastResults works out for members of the cast. Quiz ids and dormant names are
 * read once, at registration, and copied into each handler, so requests share no changing state
 * here.
 */
#include <numeric>
#include <random>
#include <set>

#include "questions/models/SpecialQuizAnswersDataModel.h"
#include "quizzes/special/SpecialQuizDataModel.h"
#include "server/accounts/SocialNetwork.h"
#include "server/accounts/VexmoAccounts.h"
#include "server/opponents/Cast.h"
#include "server/quizzes/QuizResults.h"
#include "server/social/VexmoFriends.h"
#include "social/leaderboards/TopListRequests.h"

namespace vexmo::server {

using namespace social;
using account::VexmoUser;
using account::VexmoUserListResponse;

namespace {

// Those of the game, then those of the social network.
template <class R>
std::vector<VexmoUser> AllFriends(const R& request, Call& call) {
  auto friends = FriendsOfCaller(call, request.vexmoLocale.value_or(""));
  // The check runs against the growing list, so an account that is both a friend and linked, or
  // linked twice, appears once.
  for (const int64_t userId : AccountsLinkedTo(call, request.facebookIds))
    if (userId != call.userId && std::ranges::count(friends, userId, &VexmoUser::userId) == 0)
      friends.push_back(DescribePlayer(call, userId));
  return friends;
}

constexpr int QuizLength = quizzes::SpecialQuizDataModel::QuestionsPerQuiz;

// Two in three of the cast, unless dormant, are among a quiz's synthesised players, with the same score each time.
struct CastResults {
  std::set<std::string> quizIds;
  std::vector<std::string> dormant;

  std::optional<int> Score(Call& call, const VexmoUser& user, const std::string& quizId) const {
    const auto member = CastMemberOf(call, user.userId);
    const std::string quiz = QuizRun::FromId(quizId).quiz;  // the same when the run is over
    // The seed is the user id plus the character codes of the quiz name. For user 7 and a quiz
    // "ab" it is 7 + 97 + 98 = 202, which leaves 1 when divided by 3, so that member plays; for
    // user 9 it is 204, and the member sits out.
    const auto seed = std::accumulate(quiz.begin(), quiz.end(), static_cast<uint32_t>(user.userId));
    if (!member || !quizIds.contains(quiz) || std::ranges::count(dormant, user.username) > 0 || seed % 3 == 0)
      return {};
    // A fresh generator for each call keeps the score repeatable; it lies between 0 and
    // QuizLength. How binomial_distribution draws is up to the standard library, so another
    // library may give other scores.
    std::mt19937 generator(seed);
    return std::binomial_distribution(QuizLength, member->skill)(generator);
  }
};

std::map<int64_t, int> ScoresOf(const std::vector<VexmoUser>& friends, const std::string& quizId, Call& call,
                                const CastResults& cast) {
  auto scores = QuizScores(call, quizId);
  // `emplace` leaves a stored result in place, so a member of the cast with a finished row keeps
  // that score.
  for (const VexmoUser& each : friends)
    if (const auto score = cast.Score(call, each, quizId)) scores.emplace(each.userId, *score);
  return scores;
}

VexmoUserListResponse WhoHasPlayed(const RequestSpecialQuizFriendsTopList& request, Call& call,
                                   const CastResults& cast) {
  auto friends = AllFriends(request, call);
  // The caller is ranked among the friends, but drops out below like anyone else without a score.
  friends.push_back(DescribePlayer(call, call.userId));
  const auto scores = ScoresOf(friends, request.quizId, call, cast);
  std::erase_if(friends, [&](const VexmoUser& each) { return !scores.contains(each.userId); });
  for (VexmoUser& each : friends) each.score = scores.at(each.userId);
  // Equal scores keep their order, which puts the caller, added last, behind friends with the same
  // score.
  std::ranges::stable_sort(friends, std::greater(), &VexmoUser::score);
  return {{}, friends};
}

VexmoUserListResponse WhoHasNot(const RequestSpecialQuizFriendsNotInTopList& request, Call& call,
                                const CastResults& cast) {
  auto friends = AllFriends(request, call);
  const auto scores = ScoresOf(friends, request.quizId, call, cast);
  std::erase_if(friends, [&](const VexmoUser& each) { return scores.contains(each.userId); });
  return {{}, friends};
}

// Of the quizzes that the player finished in that year.
VexmoUserStatisticsSpecialYearly YearOf(Call& call, int64_t userId, const std::string& year) {
  VexmoUserStatisticsSpecialYearly sums;
  for (const auto& [answers, score] :
       call.database.Rows<std::string, int>("select answers, score from quiz_answers where user = ?", userId)) {
    const auto record = FromText<questions::SpecialQuizAnswersDataModel>(answers);
    const auto finished = DateTime::Parse(record.finishDate, questions::SpecialQuizAnswerDataModel::TimePattern);
    // A row whose finish date does not parse, as in a quiz still under way, does not count.
    if (!finished || std::to_string(finished->Year()) != year) continue;
    ++sums.numberOfQuizzes;
    sums.numberOfQuestionsAnswered += static_cast<int>(record.answers.size());
    sums.numberOfQuestionsCorrect += score;
  }
  return sums;
}

// The cast has played its quizzes in the current year.
VexmoUserStatisticsSpecialYearly YearOfFriend(Call& call, const VexmoUser& user, const std::string& year,
                                              const CastResults& cast) {
  auto sums = YearOf(call, user.userId, year);
  if (year != std::to_string(DateTime::FromEpochMilliseconds(call.now).Year())) return sums;
  for (const std::string& quizId : cast.quizIds) {
    const auto score = cast.Score(call, user, quizId);
    // A score of 7 adds one quiz, QuizLength answered questions and 7 right ones to what the
    // stored rows gave.
    if (!score) continue;
    ++sums.numberOfQuizzes;
    sums.numberOfQuestionsAnswered += QuizLength;
    sums.numberOfQuestionsCorrect += *score;
  }
  return sums;
}

SpecialQuizzesYearlyStatisticsResponse BestOfYear(const RequestYearlySpecialQuizTopList& request, Call& call,
                                                  const CastResults& cast) {
  std::vector<VexmoFriendStatisticsSpecialYearly> best;
  for (const VexmoUser& each : AllFriends(request, call))
    if (const auto sums = YearOfFriend(call, each, request.year, cast); sums.numberOfQuizzes > 0)
      best.push_back({sums, each});
  // The number of right answers decides, not their share: 40 right of 60 comes before 30 of 30.
  // The caller's own sums are returned beside this list.
  std::ranges::stable_sort(best, std::greater(),
                           [](const auto& each) { return each.apiYearlyQuizStatistics.numberOfQuestionsCorrect; });
  return {{}, YearOf(call, call.userId, request.year), best};
}

const Area friendsQuizLists([](Handlers& handlers) {
  CastResults cast{.dormant = handlers.DataFile<FirstFriends>("firstFriends.json").dormant};
  // The ids have to be in place before the first call of withCast, which copies `cast` into the
  // handler.
  for (const auto& file : handlers.DataFiles("quizzes")) cast.quizIds.insert(file.first);
  const auto withCast = [&cast](auto answer) {
    return [cast, answer](const auto& request, Call& call) { return answer(request, call, cast); };
  };
  handlers.Answer<RequestSpecialQuizFriendsTopList>(withCast(WhoHasPlayed));
  handlers.Answer<RequestSpecialQuizFriendsNotInTopList>(withCast(WhoHasNot));
  handlers.Answer<RequestYearlySpecialQuizTopList>(withCast(BestOfYear));
});

}  // namespace
}  // namespace vexmo::server
