/*
 * Describes a rating held by an owner, the request that reads it, and the change that a game made
 * to it. An owner is given by id and type together, and the rating by namespace and template name.
 */
#pragma once

#include "connector/Request.h"

namespace vexmo::connector {

// Has no field table; the records below hold the template name as plain text and not as this type.
struct RankingTemplateName {
  std::string Identifier;
};

struct Ranking {
  int applicationId = 0;
  std::string ownerId;
  std::string ownerType;
  std::string rankingNamespace;
  std::string templateName;
  double rating = 0;

  static constexpr auto Fields() {
    using R = Ranking;
    // The member is called rankingNamespace because namespace is a C++ keyword, while the key
    // keeps the short word.
    return FieldTable(Field("applicationId", &R::applicationId), Field("ownerId", &R::ownerId),
                      Field("ownerType", &R::ownerType), Field("namespace", &R::rankingNamespace),
                      Field("templateName", &R::templateName), Field("rating", &R::rating));
  }
};

// How a game changed it.
struct RankingUpdate {
  // These five members repeat those of Ranking and are not inherited, so a change to one struct
  // has to be made in the other too.
  int applicationId = 0;
  std::string ownerId;
  std::string ownerType;
  std::string rankingNamespace;
  std::string templateName;
  // The change itself is not stored: from 1200 before to 1215 after it is 15, after minus before.
  double ratingBefore = 0;
  double ratingAfter = 0;

  static constexpr auto Fields() {
    using R = RankingUpdate;
    return FieldTable(Field("applicationId", &R::applicationId), Field("ownerId", &R::ownerId),
                      Field("ownerType", &R::ownerType), Field("namespace", &R::rankingNamespace),
                      Field("templateName", &R::templateName), Field("ratingBefore", &R::ratingBefore),
                      Field("ratingAfter", &R::ratingAfter));
  }
};

struct RankingResponse : Response {
  // None means that the answer held no ranking, which is not the same as a rating of 0. The
  // namespace is written out because member and type share a name.
  std::optional<connector::Ranking> Ranking;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("Ranking", &RankingResponse::Ranking)); }
};

struct RequestGetRanking : Request<RankingResponse> {
  std::string templateName;
  std::string rankingNamespace;
  std::string ownerId;
  std::string ownerType;

  // Names no queue, so queueId keeps the default of APIAttribute.
  static constexpr APIAttribute Attribute{.uri = "ranking/read", .description = "Reads the provided user's ranking"};
  static constexpr auto Fields() {
    using R = RequestGetRanking;
    return ExtendFields<Request>(Field("templateName", &R::templateName), Field("namespace", &R::rankingNamespace),
                                 Field("ownerId", &R::ownerId), Field("ownerType", &R::ownerType));
  }
};

}  // namespace vexmo::connector
