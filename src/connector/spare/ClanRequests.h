#pragma once

#include "connector/spare/Clans.h"

namespace vexmo::connector {

struct ClanApiInvocation {
  ClanAction Action;
  std::string Argument;  // JSON

  static constexpr auto Fields() {
    return FieldTable(Field("action", &ClanApiInvocation::Action), Field("argument", &ClanApiInvocation::Argument));
  }
};

struct RequestAllAvailableClanActions : Request<ClanActions> {
  static constexpr APIAttribute Attribute{
      .uri = "clan/listClanActions", .description = "Fetch a list of all available clan actions", .queueId = "clan"};
};

struct RequestAllAvailableClanTemplates : Request<ClanTemplates> {
  static constexpr APIAttribute Attribute{.uri = "clan/listClanTemplates",
                                          .description = "Fetch a list of all available clan templates",
                                          .queueId = "clan"};
};

struct RequestCreateClan : CacheableRequest<ClanResult> {
  int64_t TemplateId = 0;
  std::string clanName;
  std::vector<ClanApiInvocation> ActionInvocations;

  static constexpr APIAttribute Attribute{.uri = "clan/createClan",
                                          .description = "Create a new clan and apply an initial list of actions to it",
                                          .queueId = "clan"};
  static constexpr auto Fields() {
    using R = RequestCreateClan;
    return ExtendFields<CacheableRequest>(Field("templateId", &R::TemplateId), Field("clanName", &R::clanName),
                                          Field("actionInvocations", &R::ActionInvocations));
  }
};

struct RequestExecuteActions : CacheableRequest<ClanResult> {
  int64_t ClanId = 0;
  std::vector<ClanApiInvocation> ActionInvocations;

  static constexpr APIAttribute Attribute{
      .uri = "clan/execute", .description = "Execute a list of actions on a clan", .queueId = "clan"};
  static constexpr auto Fields() {
    return ExtendFields<CacheableRequest>(Field("clanId", &RequestExecuteActions::ClanId),
                                          Field("actionInvocations", &RequestExecuteActions::ActionInvocations));
  }
};

struct RefreshClan : CacheableRequest<ClanResult> {
  int64_t ClanId = 0;

  RefreshClan() = default;
  RefreshClan(connector::ClanId clan, OptionalText key, OptionalText timestamp) : ClanId(clan.clanId) {
    cacheKey = std::move(key);
    cacheTimestamp = std::move(timestamp);
  }

  static constexpr APIAttribute Attribute{
      .uri = "clan/refresh", .description = "Refresh a list of actions on a clan", .queueId = "clan"};
  static constexpr auto Fields() { return ExtendFields<CacheableRequest>(Field("clanId", &RefreshClan::ClanId)); }
};

struct ClanSearchExpression {
  std::string Parameter;
  std::string Operator;  // "EQUALS", "GREATER_THAN" or "LESS_THAN"
  Json Argument;

  static constexpr auto Fields() {
    using R = ClanSearchExpression;
    return FieldTable(Field("parameter", &R::Parameter), Field("operator", &R::Operator),
                      Field("argument", &R::Argument));
  }
};

struct ClanSearchRequest : Request<ClanSearchResult> {
  OptionalText ClanName;
  bool OnlyClansWithOpenSeats = false;
  int MaxPlayers = 0;
  std::optional<std::vector<ClanSearchExpression>> SearchExpressions;

  static constexpr APIAttribute Attribute{
      .uri = "clan/search", .description = "Search for a set of clans", .queueId = "clan"};
  static constexpr auto Fields() {
    using R = ClanSearchRequest;
    return ExtendFields<Request>(
        Field("clanName", &R::ClanName), Field("onlyClansWithOpenSeats", &R::OnlyClansWithOpenSeats),
        Field("maxPlayers", &R::MaxPlayers), Field("searchExpressions", &R::SearchExpressions));
  }
};

struct ClanDeleteRequest : Request<Response> {
  int64_t ClanId = 0;

  static constexpr APIAttribute Attribute{
      .uri = "clan/delete",
      .description = "Delete a clan (you must be leader and no other members in clan)",
      .queueId = "clan"};
  static constexpr auto Fields() { return ExtendFields<Request>(Field("clanId", &ClanDeleteRequest::ClanId)); }
};

}  // namespace vexmo::connector
