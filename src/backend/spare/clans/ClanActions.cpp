/*
 * Builds the invocations that a clan request carries; nothing is sent from here. Each function
 * pairs the name of an action with one text argument, and ClanMethods puts the results into its
 * requests. The helpers differ in how that argument comes about: Plain takes it as it is, WithJson
 * turns JSON into text, and OnMember and OnReaction first build the object.
 */
#include "backend/spare/clans/ClanActions.h"

namespace vexmo::backend {

namespace {

// An action without an argument gets an empty text.
ClanApiInvocation Plain(std::string_view action, std::string argument = "") {
  return {{std::string(action)}, std::move(argument)};
}
// The argument has room for text only, so the JSON is written out here instead of being nested.
ClanApiInvocation WithJson(std::string_view action, const Json& argument) { return Plain(action, JsonText(argument)); }
// For user 42 the argument is the text of an object whose id is the number 42.
ClanApiInvocation OnMember(std::string_view action, int64_t userId) { return WithJson(action, {{"id", userId}}); }

// The sender is the one who wrote the message, not the player who reacts to it or removes it.
Json MessageKey(int64_t timestamp, int64_t senderUserId) {
  return {{"messageTimeStamp", timestamp}, {"senderUserId", senderUserId}};
}
ClanApiInvocation OnReaction(std::string_view action, int64_t timestamp, int64_t senderUserId,
                             const connector::OptionalText& emojiId) {
  Json argument = MessageKey(timestamp, senderUserId);
  // Set even when there is no emoji, so the key is present in each reaction.
  argument["emojiId"] = ToJson(emojiId);
  return WithJson(action, argument);
}

}  // namespace

// The argument goes out as given, without being wrapped in JSON; JoinRequest leaves it empty.
ClanApiInvocation MembershipRequest(const std::string& argument) { return Plain("MembershipRequest", argument); }
ClanApiInvocation MembershipRequestCancel(const NonClanMemberRequest& request) {
  // Hands on the JSON held by the request unchanged, as approve and deny do below.
  return WithJson("MembershipRequestCancel", request.request);
}
ClanApiInvocation MembershipRequestApprove(const NonClanMemberRequest& request) {
  return WithJson("MembershipRequestApprove", request.request);
}
ClanApiInvocation MembershipRequestDeny(const NonClanMemberRequest& request) {
  return WithJson("MembershipRequestDeny", request.request);
}
// Join puts this first, ahead of the extra actions of its caller.
ClanApiInvocation MembershipMaxMembersLimit() { return Plain("MembershipMaxMembersLimit"); }
ClanApiInvocation MembershipLeave() { return Plain("MembershipLeave"); }
ClanApiInvocation MembershipKickout(int64_t userId) { return OnMember("MembershipKickout", userId); }
ClanApiInvocation LeadershipHandover(int64_t userId) { return OnMember("LeadershipHandover", userId); }
ClanApiInvocation ModeratorPromote(int64_t userId) { return OnMember("ModeratorPromote", userId); }
ClanApiInvocation ModeratorDemote(int64_t userId) { return OnMember("ModeratorDemote", userId); }

ClanApiInvocation ChatMessageSend(const std::string& message) { return Plain("ChatMessageSend", message); }
ClanApiInvocation ChatMessageClientControlled(const std::string& message) {
  return Plain("ChatMessageClientControlled", message);
}
ClanApiInvocation ChatMessageReaction(int64_t timestamp, int64_t senderUserId, const connector::OptionalText& emojiId) {
  return OnReaction("ChatMessageReaction", timestamp, senderUserId, emojiId);
}
ClanApiInvocation ChatMessageReactionRemove(int64_t timestamp, int64_t senderUserId,
                                            const connector::OptionalText& emojiId) {
  return OnReaction("ChatMessageReactionRemove", timestamp, senderUserId, emojiId);
}
ClanApiInvocation ChatMessageRemove(int64_t timestamp, int64_t senderUserId) {
  return WithJson("ChatMessageRemove", MessageKey(timestamp, senderUserId));
}

// Whether the JSON is an object is not checked here; ClanDictionary reads a text that is none as
// empty.
ClanApiInvocation ClanDictionaryUpdate(const Json& dictionary) { return WithJson("ClanDictionaryUpdate", dictionary); }
ClanApiInvocation ClanDictionaryUpdateAdditive(const Json& dictionary) {
  return WithJson("ClanDictionaryUpdateAdditive", dictionary);
}
ClanApiInvocation PublicDictionaryUpdate(const Json& dictionary) {
  return WithJson("PublicDictionaryUpdate", dictionary);
}
ClanApiInvocation PublicDictionaryUpdateAdditive(const Json& dictionary) {
  return WithJson("PublicDictionaryUpdateAdditive", dictionary);
}

}  // namespace vexmo::backend
