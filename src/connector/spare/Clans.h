#pragma once

#include "connector/Cacheable.h"

namespace vexmo::connector {

struct ClanId {
  int64_t clanId = 0;

  static constexpr auto Fields() { return FieldTable(Field("id", &ClanId::clanId)); }
};

struct ClanMember {
  int64_t UserId = 0;

  static constexpr auto Fields() { return FieldTable(Field("userId", &ClanMember::UserId)); }
};

struct ClanMessageReaction {
  std::string EmojiId;
  int64_t UserId = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("emojieId", &ClanMessageReaction::EmojiId),  // so named in answers only
                      Field("userId", &ClanMessageReaction::UserId));
  }
};

struct ClanMessage {
  int64_t SenderUserId = 0;
  int64_t Timestamp = 0;  // with the sender it names the message
  std::string Message;
  SingleOrArray<ClanMessageReaction> Reactions;

  static constexpr auto Fields() {
    using R = ClanMessage;
    return FieldTable(Field("senderUserId", &R::SenderUserId), Field("timestamp", &R::Timestamp),
                      Field("message", &R::Message), Field("reactions", &R::Reactions));
  }
};

struct ClanChat {
  int64_t LastUpdateOfChat = 0;
  SingleOrArray<ClanMessage> Messages = std::vector<ClanMessage>();

  static constexpr auto Fields() {
    return FieldTable(Field("lastUpdate", &ClanChat::LastUpdateOfChat), Field("messages", &ClanChat::Messages));
  }
};

struct Clan {
  int64_t Id = 0;
  OptionalText Name;
  SingleOrArray<ClanMember> Members;
  int64_t Leader = 0;
  OptionalText PublicDictionary;
  OptionalText ClanDictionary;
  OptionalText StaticDictionary;
  int MemberCount = 0;
  int MaxMembers = 0;
  std::optional<ClanChat> Chat = ClanChat();
  SingleOrArray<int64_t> Moderators;
  SingleOrArray<std::string> NonMemberActionList;  // a JSON object each
  int64_t Updated = 0;
  int64_t Created = 0;

  static constexpr auto Fields() {
    using R = Clan;
    return FieldTable(Field("clanId", &R::Id), Field("name", &R::Name), Field("members", &R::Members),
                      Field("leader", &R::Leader), Field("publicDictionary", &R::PublicDictionary),
                      Field("clanDictionary", &R::ClanDictionary), Field("staticDictionary", &R::StaticDictionary),
                      Field("memberCount", &R::MemberCount), Field("maxMembers", &R::MaxMembers),
                      Field("chat", &R::Chat), Field("moderators", &R::Moderators),
                      Field("nonMemberActionList", &R::NonMemberActionList), Field("updated", &R::Updated),
                      Field("created", &R::Created));
  }
};

// Somebody who asks to join.
struct NonClanMemberRequest {
  Json request;

  static NonClanMemberRequest Parse(const std::string& text);  // of a JSON object
};

struct ClanResult : CachedResponse {
  std::optional<Clan> clan;

  std::string CacheIdentifier() const;
  std::vector<NonClanMemberRequest> getNonMemberRequests() const;

  static constexpr auto Fields() { return ExtendFields<CachedResponse>(Field("clan", &ClanResult::clan)); }
};

struct ClanSearchParam {
  std::string CriteriaId;

  static constexpr auto Fields() { return FieldTable(Field("searchParameter", &ClanSearchParam::CriteriaId)); }
};

struct CriteriaSearchDefinition {
  std::string GamePropertyName;
  ClanSearchParam SearchParam;

  static constexpr auto Fields() {
    return FieldTable(Field("GamePropertyName", &CriteriaSearchDefinition::GamePropertyName),
                      Field("SearchParam", &CriteriaSearchDefinition::SearchParam));
  }
};

struct ClanTemplateId {
  int64_t Id = 0;

  static constexpr auto Fields() { return FieldTable(Field("id", &ClanTemplateId::Id)); }
};

struct ClanTemplate {
  int ApplicationId = 0;
  int64_t TemplateId = 0;
  int MaxMembers = 0;
  OptionalText StaticDictionary;
  SingleOrArray<CriteriaSearchDefinition> SearchDefinitions;

  static constexpr auto Fields() {
    using R = ClanTemplate;
    return FieldTable(Field("applicationId", &R::ApplicationId), Field("templateId", &R::TemplateId),
                      Field("maxMembers", &R::MaxMembers), Field("staticDictionary", &R::StaticDictionary),
                      Field("searchParameters", &R::SearchDefinitions));
  }
};

struct ClanTemplates : Response {
  SingleOrArray<ClanTemplate> AvailableTemplatesList;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("templates", &ClanTemplates::AvailableTemplatesList));
  }
};

struct ClanAction {
  std::string Id;

  static constexpr auto Fields() { return FieldTable(Field("actionId", &ClanAction::Id)); }
};

struct ClanActionWithDescription {
  std::string Description;
  ClanAction Action;

  static constexpr auto Fields() {
    return FieldTable(Field("description", &ClanActionWithDescription::Description),
                      Field("action", &ClanActionWithDescription::Action));
  }
};

struct ClanActions : Response {
  SingleOrArray<ClanActionWithDescription> AvailableActionsList;

  static constexpr auto Fields() {
    return ExtendFields<Response>(Field("actions", &ClanActions::AvailableActionsList));
  }
};

struct ClanSearchResult : Response {
  SingleOrArray<Clan> SearchResult;

  static constexpr auto Fields() { return ExtendFields<Response>(Field("result", &ClanSearchResult::SearchResult)); }
};

}  // namespace vexmo::connector
