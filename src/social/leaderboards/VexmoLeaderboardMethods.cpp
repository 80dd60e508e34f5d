/*
 * Requests the top lists and turns the answers into users. The global, friends' and writers' lists
 * go through GetCached, each with a cache of its own, while the quiz lists are sent for directly.
 * A logout empties the three caches, so the next player doesn't get lists fetched for the last
 * one.
 */
#include "social/leaderboards/VexmoLeaderboardMethods.h"

#include "social/leaderboards/TopListRequests.h"

namespace vexmo::social {

using Users = VexmoLeaderboardMethods::Users;

namespace {

Users UsersIn(const account::VexmoUserListResponse& answer) { return answer.Users.Items(); }
}  // namespace

VexmoLeaderboardMethods& VexmoLeaderboardMethods::Instance() {
  return Assets::Named<VexmoLeaderboardMethods>("VexmoLeaderboardMethods");
}

// The type chooses the call and must have a deltaDays member. The cache isn't told the days: an
// unforced request for 7 days, made twenty seconds after one for 1 day, gets the list of that 1
// day.
template <class Request>
Promise<Users> VexmoLeaderboardMethods::GetCached(Cache& cache, int deltaDays, bool forceRefresh) {
  // Refers to this call's arguments, so it must not be kept and run after GetCached has returned.
  const auto fetch = [&] {
    Request request;
    request.deltaDays = deltaDays;
    return SendLocalised(request).Then(Login(),
                                       [](const auto& answer) { return std::make_shared<Users>(UsersIn(answer)); });
  };
  // Callers get a copy of the shared list and can sort it or erase from it without changing what
  // the cache holds.
  return cache.Get(forceRefresh, fetch).Then([](const Cache::List& users) { return *users; });
}

Promise<Users> VexmoLeaderboardMethods::GetGlobalLeaderboard(int deltaDays, bool forceRefresh) {
  return GetCached<RequestVexmoGlobalTopList>(_global, deltaDays, forceRefresh);
}

Promise<Users> VexmoLeaderboardMethods::GetFriendsLeaderboard(int deltaDays, bool forceRefresh) {
  return GetCached<RequestVexmoFriendsTopList>(_friends, deltaDays, forceRefresh);
}

Promise<Users> VexmoLeaderboardMethods::GetWritersLeaderboard(int deltaDays, bool forceRefresh) {
  return GetCached<RequestVexmoQuestionWritersTopList>(_writers, deltaDays, forceRefresh);
}

Promise<Users> VexmoLeaderboardMethods::GetSpecialQuizFriendsLeaderboard(const std::string& quizId,
                                                                         const Ids& facebookIds) {
  // The innermost braces leave the localised part at its defaults; the next level fills the shared
  // quiz request.
  return SendLocalised(RequestSpecialQuizFriendsTopList{{{}, quizId, facebookIds}}).Then(UsersIn);
}

Promise<Users> VexmoLeaderboardMethods::GetSpecialQuizFriendsNotInLeaderboard(const std::string& quizId,
                                                                              const Ids& facebookIds) {
  return SendLocalised(RequestSpecialQuizFriendsNotInTopList{{{}, quizId, facebookIds}}).Then(UsersIn);
}

Promise<SpecialQuizzesYearlyStatisticsResponse> VexmoLeaderboardMethods::GetYearlySpecialQuizLeaderboard(
    const std::string& year, const Ids& facebookIds) {
  return SendLocalised(RequestYearlySpecialQuizTopList{{}, year, facebookIds}).Then([](auto answer) {
    // An answer without the list gets an empty one, so a caller can read the optional without
    // testing it first.
    if (!answer.yearlyToplistWithStatistics) answer.yearlyToplistWithStatistics.emplace();
    return answer;
  });
}

void VexmoLeaderboardMethods::OnLogout(bool clearPersistence) {
  SocialModule::OnLogout(clearPersistence);
  // The quiz lists aren't here because nothing of them is kept.
  for (Cache* cache : {&_global, &_friends, &_writers}) cache->Clear();
}

const Register<VexmoLeaderboardMethods> registered;

}  // namespace vexmo::social
