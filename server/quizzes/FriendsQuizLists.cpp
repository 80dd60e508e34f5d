#include "questions/models/SpecialQuizAnswersDataModel.h"
#include "server/accounts/SocialNetwork.h"
#include "server/accounts/VexmoAccounts.h"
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

VexmoUserListResponse WhoHasPlayed(const RequestSpecialQuizFriendsTopList& request, Call& call) {
  const auto scores = QuizScores(call, request.quizId);
  auto friends = AllFriends(request, call);
  std::erase_if(friends, [&](const VexmoUser& each) { return !scores.contains(each.userId); });
  for (VexmoUser& each : friends) each.score = scores.at(each.userId);
  std::ranges::stable_sort(friends, std::greater(), &VexmoUser::score);
  return {{}, friends};
}

VexmoUserListResponse WhoHasNot(const RequestSpecialQuizFriendsNotInTopList& request, Call& call) {
  const auto scores = QuizScores(call, request.quizId);
  auto friends = AllFriends(request, call);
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

SpecialQuizzesYearlyStatisticsResponse BestOfYear(const RequestYearlySpecialQuizTopList& request, Call& call) {
  std::vector<VexmoFriendStatisticsSpecialYearly> best;
  for (const VexmoUser& each : AllFriends(request, call))
    if (const auto sums = YearOf(call, each.userId, request.year); sums.numberOfQuizzes > 0)
      best.push_back({sums, each});
  std::ranges::stable_sort(best, std::greater(),
                           [](const auto& each) { return each.apiYearlyQuizStatistics.numberOfQuestionsCorrect; });
  return {{}, YearOf(call, call.userId, request.year), best};
}

const Area friendsQuizLists([](Handlers& handlers) {
  handlers.Answer<RequestSpecialQuizFriendsTopList>(WhoHasPlayed);
  handlers.Answer<RequestSpecialQuizFriendsNotInTopList>(WhoHasNot);
  handlers.Answer<RequestYearlySpecialQuizTopList>(BestOfYear);
});

}  // namespace
}  // namespace vexmo::server
