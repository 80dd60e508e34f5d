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
  for (const int64_t userId : AccountsLinkedTo(call, request.facebookIds))
    if (userId != call.userId && std::ranges::count(friends, userId, &VexmoUser::userId) == 0)
      friends.push_back(DescribePlayer(call, userId));
  return friends;
}

using QuizIds = std::set<std::string>;
constexpr int QuizLength = quizzes::SpecialQuizDataModel::QuestionsPerQuiz;

// Two in three of the cast, unless dormant, are among a quiz's synthesised players, with the same score each time.
std::optional<int> CastScore(Call& call, const VexmoUser& user, const std::string& quizId) {
  const auto member = CastMemberOf(call, user.userId);
  const auto seed = std::accumulate(quizId.begin(), quizId.end(), static_cast<uint32_t>(user.userId));
  if (!member || user.reactivationCandidate || seed % 3 == 0) return {};
  std::mt19937 generator(seed);
  return std::binomial_distribution(QuizLength, member->skill)(generator);
}

std::map<int64_t, int> ScoresOf(const std::vector<VexmoUser>& friends, const std::string& quizId, Call& call) {
  auto scores = QuizScores(call, quizId);
  for (const VexmoUser& each : friends)
    if (const auto score = CastScore(call, each, quizId)) scores.emplace(each.userId, *score);
  return scores;
}

VexmoUserListResponse WhoHasPlayed(const RequestSpecialQuizFriendsTopList& request, Call& call) {
  auto friends = AllFriends(request, call);
  const auto scores = ScoresOf(friends, request.quizId, call);
  std::erase_if(friends, [&](const VexmoUser& each) { return !scores.contains(each.userId); });
  for (VexmoUser& each : friends) each.score = scores.at(each.userId);
  std::ranges::stable_sort(friends, std::greater(), &VexmoUser::score);
  return {{}, friends};
}

VexmoUserListResponse WhoHasNot(const RequestSpecialQuizFriendsNotInTopList& request, Call& call) {
  auto friends = AllFriends(request, call);
  const auto scores = ScoresOf(friends, request.quizId, call);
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
    if (!finished || std::to_string(finished->Year()) != year) continue;
    ++sums.numberOfQuizzes;
    sums.numberOfQuestionsAnswered += static_cast<int>(record.answers.size());
    sums.numberOfQuestionsCorrect += score;
  }
  return sums;
}

// The cast has played its quizzes in the current year.
VexmoUserStatisticsSpecialYearly YearOfFriend(Call& call, const VexmoUser& user, const std::string& year,
                                              const QuizIds& quizIds) {
  auto sums = YearOf(call, user.userId, year);
  if (year != std::to_string(DateTime::FromEpochMilliseconds(call.now).Year())) return sums;
  for (const std::string& quizId : quizIds) {
    const auto score = CastScore(call, user, quizId);
    if (!score) continue;
    ++sums.numberOfQuizzes;
    sums.numberOfQuestionsAnswered += QuizLength;
    sums.numberOfQuestionsCorrect += *score;
  }
  return sums;
}

SpecialQuizzesYearlyStatisticsResponse BestOfYear(const RequestYearlySpecialQuizTopList& request, Call& call,
                                                  const QuizIds& quizIds) {
  std::vector<VexmoFriendStatisticsSpecialYearly> best;
  for (const VexmoUser& each : AllFriends(request, call))
    if (const auto sums = YearOfFriend(call, each, request.year, quizIds); sums.numberOfQuizzes > 0)
      best.push_back({sums, each});
  std::ranges::stable_sort(best, std::greater(),
                           [](const auto& each) { return each.apiYearlyQuizStatistics.numberOfQuestionsCorrect; });
  return {{}, YearOf(call, call.userId, request.year), best};
}

const Area friendsQuizLists([](Handlers& handlers) {
  handlers.Answer<RequestSpecialQuizFriendsTopList>(WhoHasPlayed);
  handlers.Answer<RequestSpecialQuizFriendsNotInTopList>(WhoHasNot);
  QuizIds quizIds;
  for (const auto& file : handlers.DataFiles("quizzes")) quizIds.insert(file.first);
  handlers.Answer<RequestYearlySpecialQuizTopList>(
      [quizIds](const RequestYearlySpecialQuizTopList& request, Call& call) {
        return BestOfYear(request, call, quizIds);
      });
});

}  // namespace
}  // namespace vexmo::server
