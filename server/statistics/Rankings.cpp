/*
 * Keeps a rating for each template, namespace and player, and answers requests to read one. The
 * duel functions work on the same table with the template fixed, and the namespace they take is a
 * locale. A player without a row has no rating yet: the request then gets the template's value
 * from the data file, ShownDuelRatingOf uses FirstDuelRating, and DuelRatingOf returns nothing so
 * that its caller can choose.
 */
#include "server/statistics/Rankings.h"

#include "connector/records/Rankings.h"
#include "engine/core/Numbers.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;

namespace {

std::optional<double> RatingOf(Call& call, const std::string& ranking, const std::string& nameSpace, int64_t userId) {
  return call.database.Value<double>("select rating from rankings where template = ? and namespace = ? and user = ?",
                                     ranking, nameSpace, userId);
}

// A rating for each template and namespace, which everybody may read. No request changes one.
const Area rankings([](Handlers& handlers) {
  handlers.Table(
      "rankings (template text, namespace text, user integer, rating real, primary key (template, namespace, user))");
  const auto firstRatings = handlers.DataFile<std::map<std::string, double>>("firstRatings.json");

  // The map is copied into the handler, which runs after this function and its locals are gone. It
  // also decides which templates exist.
  handlers.Answer<RequestGetRanking>([firstRatings](const RequestGetRanking& request, Call& call) {
    RequireWord(request.rankingNamespace, "the namespace");
    const auto first = firstRatings.find(request.templateName);
    if (first == firstRatings.end()) throw ServerError(ServerError::EntityNotFound, "there is no such ranking");
    // An id that isn't a number becomes 0 and is then looked up like any other.
    const int64_t userId = ParseInteger<int64_t>(request.ownerId).value_or(0);
    if (request.ownerType != "user" || !HasAccount(call, userId))
      throw ServerError(ServerError::UserNotFound, "there is no such player");
    const auto rating = RatingOf(call, request.templateName, request.rankingNamespace, userId);
    RankingResponse answer;
    answer.Ranking = Ranking{request.applicationId,    request.ownerId,      request.ownerType,
                             request.rankingNamespace, request.templateName, rating.value_or(first->second)};
    return answer;
  });
});

}  // namespace

std::optional<double> DuelRatingOf(Call& call, int64_t userId, const std::string& nameSpace) {
  return RatingOf(call, DuelRanking, nameSpace, userId);
}

int ShownDuelRatingOf(Call& call, int64_t userId, const std::string& nameSpace) {
  // Rounds for display alone, so 1203.5 shows as 1204 while the table keeps the fraction.
  return ToInt(std::round(DuelRatingOf(call, userId, nameSpace).value_or(FirstDuelRating)));
}

void SetDuelRating(Call& call, int64_t userId, const std::string& nameSpace, double rating) {
  // The primary key makes this one statement serve for the first rating and for later ones.
  call.database.Run("insert or replace into rankings values (?, ?, ?, ?)", DuelRanking, nameSpace, userId, rating);
}

}  // namespace vexmo::server
