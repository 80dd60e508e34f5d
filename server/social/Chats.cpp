#include "server/social/Chats.h"

#include <algorithm>
#include <set>

#include "connector/records/Chat.h"
#include "engine/core/Strings.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"
#include "server/social/OtherUsers.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr int64_t System = -1;  // the sender of what no player wrote
constexpr size_t LongestMessage = 250, MostMembers = 50;

std::vector<int64_t> MembersOf(Call& call, int64_t thread) {
  std::vector<int64_t> members;
  for (const auto& [user] : call.database.Rows<int64_t>("select user from chat_members where thread = ?", thread))
    members.push_back(user);
  return members;
}

void RequireMember(Call& call, int64_t thread) {
  if (!call.database.Value<int>("select 1 from chat_members where thread = ? and user = ?", thread, call.userId))
    throw ServerError(ServerError::EntityNotFound, "the player has no such chat");
}

CacheableChatThread Tell(Call& call, int64_t id) {
  RequireMember(call, id);
  CacheableChatThread thread;
  thread.chatThreadId = id;
  thread.type = "direct";
  thread.lastUpdate = *call.database.Value<int64_t>("select updated from chat_threads where id = ?", id);
  thread.members = MembersOf(call, id);
  thread.messages.emplace();
  const auto read =
      *call.database.Value<int64_t>("select read from chat_members where thread = ? and user = ?", id, call.userId);
  for (const auto& [number, sender, text, time] : call.database.Rows<int64_t, int64_t, std::string, int64_t>(
           "select number, sender, text, time from chat_messages where thread = ? order by number", id))
    thread.messages->push_back({text, sender, time, sender == call.userId || number <= read});
  return thread;
}

void MarkAsRead(Call& call, int64_t thread) {
  call.database.Run(
      "update chat_members set read = (select coalesce(max(number), 0) from chat_messages where thread = ?)"
      " where thread = ? and user = ?",
      thread, thread, call.userId);
}

std::optional<int64_t> FindThread(Call& call, const std::set<int64_t>& members) {
  for (const auto& [thread] :
       call.database.Rows<int64_t>("select thread from chat_members where user = ? order by thread", call.userId)) {
    const auto known = MembersOf(call, thread);
    if (std::set<int64_t>(known.begin(), known.end()) == members) return thread;
  }
  return std::nullopt;
}

int64_t StartThread(Call& call, const std::set<int64_t>& members) {
  for (const int64_t member : members) {
    if (member != call.userId) RequireOtherPlayer(call, member);
    RefuseBlocked(call, member);
  }
  call.database.Run("insert into chat_threads (updated) values (?)", call.now);
  const int64_t thread = call.database.LastId();
  for (const int64_t member : members) call.database.Run("insert into chat_members values (?, ?, 0)", thread, member);
  return thread;
}

const Area chats([](Handlers& handlers) { handlers.Shared<Chats>(); });

}  // namespace

Chats::Chats(Handlers& handlers) {
  handlers.Table("chat_threads (id integer primary key autoincrement, updated integer)");
  handlers.Table("chat_members (thread integer, user integer, read integer, primary key (thread, user))");
  handlers.Table(
      "chat_messages (number integer primary key autoincrement, thread integer, sender integer, text text, time "
      "integer)");

  handlers.Answer<RequestAllMyChatThreads>([](const RequestAllMyChatThreads&, Call& call) {
    CacheableChatThreadOverviewList overview;
    overview.chatThreadsStripped.emplace();
    for (const auto& [thread, updated] : call.database.Rows<int64_t, int64_t>(
             "select id, updated from chat_threads join chat_members on thread = id where user = ? order by id",
             call.userId))
      overview.chatThreadsStripped->push_back({thread, MembersOf(call, thread), "direct", updated});
    return overview;
  });
  handlers.Answer<RequestGetChatThread>(
      [](const RequestGetChatThread& request, Call& call) { return Tell(call, request.chatThreadId); });
  handlers.Answer<RequestStartNewChatThread>([this](const RequestStartNewChatThread& request, Call& call) {
    std::set<int64_t> members(request.recipientUserIds.begin(), request.recipientUserIds.end());
    members.insert(call.userId);
    if (members.size() < 2 || members.size() > MostMembers)
      throw InvalidRequest(fmt::format("a chat has 2 to {} members", MostMembers));
    const auto known = request.tryFindExistingThread ? FindThread(call, members) : std::nullopt;
    const int64_t thread = known ? *known : StartThread(call, members);
    if (request.message) Write(call, thread, *request.message, request.system);
    return Tell(call, thread);
  });
  handlers.Answer<RequestSendMessageToThread>([this](const RequestSendMessageToThread& request, Call& call) {
    RequireMember(call, request.chatThreadId);
    Write(call, request.chatThreadId, request.message, request.system);
    return Tell(call, request.chatThreadId);
  });
  handlers.Answer<RequestMarkThreadAsRead>([](const RequestMarkThreadAsRead& request, Call& call) {
    RequireMember(call, request.chatThreadId);
    MarkAsRead(call, request.chatThreadId);
    return Response();
  });
}

void Chats::WriteTo(Call& call, int64_t other, const std::string& text) {
  const std::set<int64_t> members{call.userId, other};
  const auto known = FindThread(call, members);
  Write(call, known ? *known : StartThread(call, members), text, false);
}

void Chats::Write(Call& call, int64_t thread, const std::string& text, bool isSystem) {
  if (text.empty() || CharacterCount(text) > LongestMessage)
    throw InvalidRequest(fmt::format("a message has 1 to {} characters", LongestMessage));
  const std::vector<int64_t> members = MembersOf(call, thread);
  for (const int64_t member : members) RefuseBlocked(call, member);
  call.database.Run("insert into chat_messages (thread, sender, text, time) values (?, ?, ?, ?)", thread,
                    isSystem ? System : call.userId, text, call.now);
  // Two messages of one instant have different stamps, or a client would miss the second.
  call.database.Run("update chat_threads set updated = max(updated + 1, ?) where id = ?", call.now, thread);
  if (isSystem) MarkAsRead(call, thread);  // or it would be news to the one who sent it
  for (const int64_t member : members) {
    if (member == call.userId) continue;
    call.Notify(member, "chats/chatThread/" + std::to_string(thread));
    for (const Listener& listener : _listeners) listener(call, member);
  }
}

}  // namespace vexmo::server
