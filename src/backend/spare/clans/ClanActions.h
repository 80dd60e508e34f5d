#pragma once

#include "connector/spare/ClanRequests.h"

// What can be done to a clan. The server does those of one call in their order.
namespace vexmo::backend {

using connector::ClanApiInvocation;
using connector::NonClanMemberRequest;

ClanApiInvocation MembershipRequest(const std::string& argument = "");
ClanApiInvocation MembershipRequestCancel(const NonClanMemberRequest& request);
ClanApiInvocation MembershipRequestApprove(const NonClanMemberRequest& request);
ClanApiInvocation MembershipRequestDeny(const NonClanMemberRequest& request);
ClanApiInvocation MembershipMaxMembersLimit();
ClanApiInvocation MembershipLeave();
ClanApiInvocation MembershipKickout(int64_t userId);
ClanApiInvocation LeadershipHandover(int64_t userId);
ClanApiInvocation ModeratorPromote(int64_t userId);
ClanApiInvocation ModeratorDemote(int64_t userId);

// A message is known by its time and its sender.
ClanApiInvocation ChatMessageSend(const std::string& message);
ClanApiInvocation ChatMessageClientControlled(const std::string& message);
ClanApiInvocation ChatMessageReaction(int64_t timestamp, int64_t senderUserId, const connector::OptionalText& emojiId);
ClanApiInvocation ChatMessageReactionRemove(int64_t timestamp, int64_t senderUserId,
                                            const connector::OptionalText& emojiId);
ClanApiInvocation ChatMessageRemove(int64_t timestamp, int64_t senderUserId);

// A JSON object takes the place of a dictionary, or is added to it.
ClanApiInvocation ClanDictionaryUpdate(const Json& dictionary);
ClanApiInvocation ClanDictionaryUpdateAdditive(const Json& dictionary);
ClanApiInvocation PublicDictionaryUpdate(const Json& dictionary);
ClanApiInvocation PublicDictionaryUpdateAdditive(const Json& dictionary);

}  // namespace vexmo::backend
