/*
 * Carries out the actions of players on a clan that the caller has loaded. DoClanAction looks the
 * action up in Rules, checks the player's rank and the size of the argument, and then runs the
 * rule's method on a Deed made for this one action. The methods change the Clan in place and
 * report a refusal by throwing, so the caller has to save the clan afterwards and drop it after an
 * error. Only clan_members, which spans the clans, is written here directly.
 */
#include "server/social/spare/ClanRules.h"

#include <algorithm>

#include "engine/core/Strings.h"
#include "server/core/Limits.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr size_t LongestClanMessage = 250, LongestGameMessage = 2000, LongestEmoji = 32;  // characters
constexpr size_t LargestArgument = 8192, LargestDictionary = 8192;                        // bytes
// The 101st message pushes out the oldest, whereas reactions and requests beyond their limit are
// refused.
constexpr size_t MessagesKept = 100, MostReactions = 100, MostRequests = 50;

ServerError Forbidden(const std::string& description) { return ServerError("not allowed", description); }

void RefuseClanMember(Call& call, int64_t userId) {
  if (call.database.Value<int>("select 1 from clan_members where user = ?", userId))
    throw ServerError("already in a clan", "a player is in one clan at a time");
}

// What the argument of an action may name.
struct Subject {
  // One record serves the arguments and the stored requests. A stored request has only the
  // requestee of these, and the other fields keep their defaults.
  int64_t id = 0, requestee = 0, messageTimeStamp = 0, senderUserId = 0;
  std::string emojiId;

  static constexpr auto Fields() {
    return FieldTable(Field("id", &Subject::id), Field("requestee", &Subject::requestee),
                      Field("messageTimeStamp", &Subject::messageTimeStamp),
                      Field("senderUserId", &Subject::senderUserId), Field("emojiId", &Subject::emojiId));
  }
};

// One action on its way through a clan.
class Deed {
 public:
  Deed(Call& call, Clan& clan, const std::string& argument) : _call(call), _clan(clan), _argument(argument) {}

  void Ask() {
    RefuseClanMember(_call, _call.userId);
    // A new request replaces the player's earlier one. It goes before the limit is checked, so
    // with 50 waiting, one of the 50 can still reword theirs: 49 remain, then 50 again.
    EndRequest(_call.userId);
    if (_clan.NonMemberActionList->size() >= MostRequests) throw Forbidden("too many wait to be let in");
    _clan.NonMemberActionList->push_back(
        JsonText({{"requestee", _call.userId}, {"argument", Text(0, LongestClanMessage)}, {"timestamp", _call.now}}));
  }
  void Cancel() {
    // Outsiders may use this action, so without the check one could end the request of another.
    if (Named().requestee != _call.userId) throw Forbidden("this is another player's request");
    Deny();
  }
  void Deny() {
    if (!EndRequest(Named().requestee)) throw ServerError(ServerError::EntityNotFound, "there is no such request");
  }
  void Approve() {
    // Throws when there is no request, which keeps a moderator from bringing in somebody who
    // hasn't asked.
    Deny();
    Admit(Named().requestee);
  }
  void Join() {
    // The static dictionary comes from the clan's template. A clan without the key counts as
    // closed.
    if (!ParseJson(*_clan.StaticDictionary).value("isOpen", false)) throw Forbidden("this clan has to be asked");
    EndRequest(_call.userId);
    Admit(_call.userId);
  }
  void Leave() {
    if (_clan.Leader == _call.userId) throw Forbidden("the leader hands the clan over first, or deletes it");
    Dismiss(_call.userId);
  }
  void KickOut() { Dismiss(Subordinate()); }
  void HandOver() {
    // The former leader stays in Members and falls to a plain member. The new one is struck from
    // the moderators, or they would be one again after handing the clan over in turn.
    _clan.Leader = Subordinate();
    std::erase(*_clan.Moderators, _clan.Leader);
  }
  void Promote() {
    const int64_t member = Subordinate();
    // Keeps a second promotion from listing the member twice.
    if (RankOf(_clan, member) != ClanRank::Moderator) _clan.Moderators->push_back(member);
  }
  void Demote() {
    if (!std::erase(*_clan.Moderators, Subordinate())) throw InvalidRequest("this member is no moderator");
  }

  void Write() { Post(Text(1, LongestClanMessage)); }
  void WriteForGame() { Post(Text(1, LongestGameMessage)); }
  void React() {
    // Checks the emoji and takes out the same reaction of this player, so a repeat doesn't count
    // twice and passes even at the limit. Other emojis of the player stay.
    Unreact();
    auto& reactions = *Message()->Reactions;
    if (reactions.size() >= MostReactions) throw Forbidden("this message has reactions enough");
    reactions.push_back({Named().emojiId, _call.userId});
  }
  void Unreact() {
    const std::string emoji = Named().emojiId;
    if (emoji.empty() || CharacterCount(emoji) > LongestEmoji) throw InvalidRequest("a reaction names an emoji");
    std::erase_if(*Message()->Reactions, [&](const ClanMessageReaction& each) {
      return each.UserId == _call.userId && each.EmojiId == emoji;
    });
    StampChat();
  }
  void RemoveMessage() {
    const auto message = Message();
    // Ranks aren't compared here: a moderator may remove a message of the leader's too.
    if (message->SenderUserId != _call.userId && RankOf(_clan, _call.userId) < ClanRank::Moderator)
      throw Forbidden("this is another player's message");
    _clan.Chat->Messages->erase(message);
    StampChat();
  }

  template <OptionalText Clan::*dictionary>
  void Replace() {
    // Extending an empty dictionary leaves just the keys of the argument. If that throws, the
    // emptied text remains in the clan, which therefore must not be saved.
    _clan.*dictionary = "{}";
    Extend<dictionary>();
  }
  template <OptionalText Clan::*dictionary>
  void Extend() {
    Json members = ParseJson(*(_clan.*dictionary));
    // Sets top-level keys only: {"a":1,"b":2} with {"b":3} becomes {"a":1,"b":3}, and a nested
    // object is replaced whole. The size is checked after merging, since small additions can add
    // up.
    members.update(Object());
    _clan.*dictionary = JsonText(members);
    if ((_clan.*dictionary)->size() > LargestDictionary) throw InvalidRequest("the dictionary grows too large");
  }

 private:
  const std::string& Text(size_t shortest, size_t longest) const {
    if (const size_t length = CharacterCount(_argument); length < shortest || length > longest)
      throw InvalidRequest(fmt::format("the text has {} to {} characters", shortest, longest));
    return _argument;
  }
  Json Object() const {
    Json object = ParseJson(_argument, "argument", DeepestJson);
    if (!object.is_object()) fields::Refuse(object, "an object");
    return object;
  }
  Subject Named() const {
    Subject subject;
    FromJson(Object(), subject);
    return subject;
  }
  int64_t Subordinate() const {
    const int64_t userId = Named().id;
    const ClanRank rank = RankOf(_clan, userId);
    // Has to come first, because an outsider is below the other ranks and would pass the next
    // check. That one asks for a strictly lower rank, so a moderator can't remove another
    // moderator, and nobody can act on themselves.
    if (rank == ClanRank::Outsider) throw ServerError(ServerError::UserNotFound, "the clan has no such member");
    if (rank >= RankOf(_clan, _call.userId)) throw Forbidden("this member is of no lower rank");
    return userId;
  }
  std::vector<ClanMessage>::iterator Message() const {
    const Subject named = Named();
    auto& messages = *_clan.Chat->Messages;
    const auto found = std::ranges::find(messages, named.messageTimeStamp, &ClanMessage::Timestamp);
    // The iterator holds only until the list of messages changes.
    if (found == messages.end() || found->SenderUserId != named.senderUserId)
      throw ServerError(ServerError::EntityNotFound, "there is no such message");
    return found;
  }

  bool EndRequest(int64_t userId) {
    return std::erase_if(*_clan.NonMemberActionList, [=](const auto& each) { return RequesteeOf(each) == userId; });
  }
  void Admit(int64_t userId) {
    EnterClanMember(_call, userId);
    // The seat is checked before the member is added: with 30 members and a limit of 30, the next
    // is refused.
    if (std::ssize(*_clan.Members) >= _clan.MaxMembers) throw ServerError("clan is full", "no seat is free");
    _clan.Members->push_back({userId});
  }
  void Dismiss(int64_t userId) {
    // All three places have to agree. An entry left among the moderators would still give that
    // rank, and one left in clan_members would bar the player from other clans.
    std::erase_if(*_clan.Members, [=](const ClanMember& each) { return each.UserId == userId; });
    std::erase(*_clan.Moderators, userId);
    StrikeClanMember(_call, userId);
  }
  // No two are alike, since a message is known by its time.
  int64_t StampChat() { return _clan.Chat->LastUpdateOfChat = std::max(_clan.Chat->LastUpdateOfChat + 1, _call.now); }
  void Post(const std::string& text) {
    auto& messages = *_clan.Chat->Messages;
    // If the last stamp is 1000 and the clock still says 1000, this message gets 1001. Stamps
    // rise, so the first message is the oldest and the one to drop.
    messages.push_back({_call.userId, StampChat(), text, std::vector<ClanMessageReaction>()});
    if (messages.size() > MessagesKept) messages.erase(messages.begin());
  }

  Call& _call;
  Clan& _clan;
  const std::string& _argument;
};

struct Rule {
  std::string_view action;
  ClanRank leastRank;
  void (Deed::*deed)();
  std::string_view description;
};

using enum ClanRank;
// DoClanAction and AllClanActions both read this table, so what is offered and what is accepted
// stay the same. The rank is the least that is needed, and Outsider sets no bar; finer conditions
// are up to the methods.
constexpr Rule Rules[] = {
    {"MembershipRequest", Outsider, &Deed::Ask, "Ask to be let in"},
    {"MembershipRequestCancel", Outsider, &Deed::Cancel, "Take back your request"},
    {"MembershipRequestApprove", Moderator, &Deed::Approve, "Let in a player who asked"},
    {"MembershipRequestDeny", Moderator, &Deed::Deny, "Turn down a player who asked"},
    {"MembershipMaxMembersLimit", Outsider, &Deed::Join, "Join an open clan that has a free seat"},
    {"MembershipLeave", Member, &Deed::Leave, "Leave a clan that you don't lead"},
    {"MembershipKickout", Moderator, &Deed::KickOut, "Remove a member of a lower rank"},
    {"LeadershipHandover", Leader, &Deed::HandOver, "Make another member the leader"},
    {"ModeratorPromote", Leader, &Deed::Promote, "Make a member a moderator"},
    {"ModeratorDemote", Leader, &Deed::Demote, "Make a moderator a plain member"},
    {"ChatMessageSend", Member, &Deed::Write, "Write in the chat"},
    {"ChatMessageClientControlled", Member, &Deed::WriteForGame, "Put a message of the game's into the chat"},
    {"ChatMessageReaction", Member, &Deed::React, "React to a message"},
    {"ChatMessageReactionRemove", Member, &Deed::Unreact, "Take back your reaction"},
    {"ChatMessageRemove", Member, &Deed::RemoveMessage, "Remove your message, or as a moderator any"},
    {"ClanDictionaryUpdate", Moderator, &Deed::Replace<&Clan::ClanDictionary>, "Replace the members' dictionary"},
    {"ClanDictionaryUpdateAdditive", Member, &Deed::Extend<&Clan::ClanDictionary>,
     "Set some keys of the members' dictionary"},
    {"PublicDictionaryUpdate", Moderator, &Deed::Replace<&Clan::PublicDictionary>, "Replace the public dictionary"},
    {"PublicDictionaryUpdateAdditive", Moderator, &Deed::Extend<&Clan::PublicDictionary>,
     "Set some keys of the public dictionary"},
};

}  // namespace

ClanRank RankOf(const Clan& clan, int64_t userId) {
  // The highest rank is looked for first, since the leader and the moderators are in Members as
  // well. Comparisons of ranks rest on the order of the enum.
  if (clan.Leader == userId) return Leader;
  if (std::ranges::count(*clan.Moderators, userId)) return Moderator;
  return std::ranges::count(*clan.Members, userId, &ClanMember::UserId) ? Member : Outsider;
}

int64_t RequesteeOf(const std::string& requestToJoin) { return FromText<Subject>(requestToJoin).requestee; }

void EnterClanMember(Call& call, int64_t userId) {
  // Gives a clear refusal before the primary key of the table would reject a second row.
  RefuseClanMember(call, userId);
  call.database.Run("insert into clan_members values (?)", userId);
}

void StrikeClanMember(Call& call, int64_t userId) {
  call.database.Run("delete from clan_members where user = ?", userId);
}

std::vector<ClanActionWithDescription> AllClanActions() {
  std::vector<ClanActionWithDescription> actions;
  for (const Rule& rule : Rules) actions.push_back({std::string(rule.description), {std::string(rule.action)}});
  return actions;
}

void DoClanAction(Call& call, Clan& clan, const ClanApiInvocation& invocation) {
  const std::string& action = invocation.Action.Id;
  const Rule* rule = std::ranges::find(Rules, action, &Rule::action);
  if (rule == std::end(Rules)) throw InvalidRequest("there is no clan action " + action);
  // The rank is worked out anew for each action, so in one list a player can join and then write
  // in the chat as a member.
  if (RankOf(clan, call.userId) < rule->leastRank) throw Forbidden(action + " is for a higher rank");
  if (invocation.Argument.size() > LargestArgument) throw InvalidRequest("the argument of " + action + " is too large");
  try {
    (Deed(call, clan, invocation.Argument).*rule->deed)();
  } catch (const JsonError& error) {
    // Text that can't be read as JSON becomes a refusal that names the action. Refusals thrown by
    // the methods themselves pass through unchanged.
    throw InvalidRequest(action + ": " + error.what());
  }
}

}  // namespace vexmo::server
