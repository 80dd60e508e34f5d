#pragma once

#include "services/caching/PromiseListCaching.h"
#include "social/SocialModule.h"
#include "social/statistics/SpecialQuizzesYearlyStatistics.h"

namespace vexmo::social {

// The game's top lists, each in the server's order.
class VexmoLeaderboardMethods : public SocialModule {
 public:
  using Users = std::vector<account::VexmoUser>;
  using Ids = std::vector<std::string>;  // of the player's friends in the social network

  static VexmoLeaderboardMethods& Instance();

  // Each is kept for a minute, whatever `deltaDays` it was fetched with.
  Promise<Users> GetGlobalLeaderboard(int deltaDays, bool forceRefresh);
  Promise<Users> GetFriendsLeaderboard(int deltaDays, bool forceRefresh);
  Promise<Users> GetWritersLeaderboard(int deltaDays, bool forceRefresh);

  // Fetched at every call.
  Promise<Users> GetSpecialQuizFriendsLeaderboard(const std::string& quizId, const Ids& facebookIds);
  Promise<Users> GetSpecialQuizFriendsNotInLeaderboard(const std::string& quizId, const Ids& facebookIds);
  Promise<SpecialQuizzesYearlyStatisticsResponse> GetYearlySpecialQuizLeaderboard(const std::string& year,
                                                                                  const Ids& facebookIds);

  void OnLogout(bool clearPersistence) override;

 private:
  using Cache = services::PromiseListCaching<account::VexmoUser>;
  static constexpr float RefreshLimitSeconds = 60;

  template <class Request>
  Promise<Users> GetCached(Cache& cache, int deltaDays, bool forceRefresh);

  Cache _global{RefreshLimitSeconds, "globalLeaderboard"};
  Cache _friends{RefreshLimitSeconds, "friendsLeaderboard"};
  Cache _writers{RefreshLimitSeconds, "writersLeaderboard"};
};

}  // namespace vexmo::social
