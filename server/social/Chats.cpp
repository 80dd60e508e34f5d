/*
 * Keeps chats between two players in the database and answers the requests to list, read, start,
 * write and mark them. Requests that write, and other server code through WriteTo, end in Write,
 * which checks the text and the members, stores the message, raises the thread's stamp, archives
 * old messages and then announces the change. Message numbers grow across all threads, and each
 * member's read mark is such a number, so it stays valid when messages move to another thread.
 * Handlers must call RequireMember before they use a thread id from a client.
 */
#include "server/social/Chats.h"

#include <algorithm>
#include <set>

#include "backend/userstate/UserStateData.h"
#include "connector/records/Chat.h"
#include "engine/core/Strings.h"
#include "server/accounts/Accounts.h"
#include "server/core/Limits.h"
#include "server/social/OtherUsers.h"

namespace vexmo::server {

using namespace connector;

namespace {

constexpr int64_t System = -1;  // the sender of what no player wrote
constexpr size_t LongestMessage = 250, MostThreadsWithOne = 10;
constexpr const char *Direct = "direct", *ReadOnly = "read-only";
// A page is moved once 75 messages are there, which leaves 25.
constexpr int PageLength = 50, LeastKept = 25;  // messages

std::vector<int64_t> MembersOf(Call& call, int64_t thread) {
  std::vector<int64_t> members;
  for (const auto& [user] : call.database.Rows<int64_t>("select user from chat_members where thread = ?", thread))
    members.push_back(user);
  return members;
}

// By the switch in the player's settings.
bool HasChat(Call& call, int64_t userId) {
  // Chat counts as on unless the setting is stored as false: a player without the record or
  // without the field has it.
  return !call.database.Value<int>(
      "select 1 from user_states where user = ? and type = ? and namespace = '' and json_extract(data, "
      "'$.chatEnabled') = 0",
      userId, backend::UserStateType::PublicClientReadWrite);
}

// A thread that doesn't exist and one that belongs to others give the same error. Passing this
// also means that the thread has a member row for the caller, which later lookups rely on.
void RequireMember(Call& call, int64_t thread) {
  if (!call.database.Value<int>("select 1 from chat_members where thread = ? and user = ?", thread, call.userId))
    throw ServerError(ServerError::EntityNotFound, "the player has no such chat");
}

// The thread must exist, as the result is used without a check.
std::string TypeOf(Call& call, int64_t thread) {
  return *call.database.Value<std::string>("select type from chat_threads where id = ?", thread);
}

CacheableChatThread Tell(Call& call, int64_t id) {
  RequireMember(call, id);
  CacheableChatThread thread;
  thread.chatThreadId = id;
  thread.type = TypeOf(call, id);
  thread.lastUpdate = *call.database.Value<int64_t>("select updated from chat_threads where id = ?", id);
  thread.members = MembersOf(call, id);
  thread.messages.emplace();
  // The number of the last message that the caller has seen. With 7 here, message 7 is read and 8
  // is new, unless the caller wrote it: own messages count as read without moving the mark.
  const auto read =
      *call.database.Value<int64_t>("select read from chat_members where thread = ? and user = ?", id, call.userId);
  for (const auto& [number, sender, text, time] : call.database.Rows<int64_t, int64_t, std::string, int64_t>(
           "select number, sender, text, time from chat_messages where thread = ? order by number", id))
    thread.messages->push_back({text, sender, time, sender == call.userId || number <= read});
  return thread;
}

// Without a timestamp everything is marked, otherwise what was written up to that time. The mark
// only moves forward, so a late request with an older timestamp changes nothing.
void MarkAsRead(Call& call, int64_t thread, int64_t lastTimestamp = 0) {
  const auto last = call.database.Value<int64_t>(
      "select max(number) from chat_messages where thread = ?1 and (?2 = 0 or time <= ?2)", thread, lastTimestamp);
  // The running count of changes tells whether the update below moved the mark. The thread's stamp
  // is raised only if it did.
  const int64_t before = call.database.TotalChanges();
  call.database.Run("update chat_members set read = ?1 where thread = ?2 and user = ?3 and read < ?1", *last, thread,
                    call.userId);
  // Or the player's device that was off would take its copy for the current one.
  if (call.database.TotalChanges() > before)
    call.database.Run("update chat_threads set updated = updated + 1 where id = ?", thread);
}

// Finds the oldest direct thread with exactly these members. The caller must be among them, since
// only the caller's threads are searched. Archived pages have the same members but another type,
// so they are passed over.
std::optional<int64_t> FindThread(Call& call, const std::set<int64_t>& members) {
  for (const auto& [thread] : call.database.Rows<int64_t>(
           "select id from chat_threads join chat_members on thread = id where user = ? and type = ? order by id",
           call.userId, Direct)) {
    const auto known = MembersOf(call, thread);
    if (std::set<int64_t>(known.begin(), known.end()) == members) return thread;
  }
  return std::nullopt;
}

// Checks every other member before the first insert, so a refusal leaves no half-made thread
// behind.
int64_t StartThread(Call& call, const std::set<int64_t>& members) {
  for (const int64_t member : members) {
    if (member == call.userId) continue;
    RequireOtherPlayer(call, member);
    RefuseBlocked(call, member);
    // Only direct threads count, not their archived pages. With 10 shared already, 10 + 1 is over
    // the limit and the next is refused.
    const auto shared = call.database.Value<size_t>(
        "select count(*) from chat_threads join chat_members as own on own.thread = id join chat_members as other on "
        "other.thread = id where type = ? and own.user = ? and other.user = ?",
        Direct, call.userId, member);
    RequireAtMost(*shared + 1, MostThreadsWithOne, "chats with one player");
  }
  // The type isn't given, so the column's default makes it a direct thread.
  call.database.Run("insert into chat_threads (updated) values (?)", call.now);
  // Taken before the members are inserted, as each insert changes the last id.
  const int64_t thread = call.database.LastId();
  for (const int64_t member : members) call.database.Run("insert into chat_members values (?, ?, 0)", thread, member);
  return thread;
}

void Announce(Call& call, int64_t member, int64_t thread, bool isInAnswer = true) {
  call.Notify(member, "chats/chatThread/" + std::to_string(thread), isInAnswer);
}

// Every answer holds its whole thread. So that it stays short, the oldest messages move into a read-only thread of the
// same members, a page at a time; the client lists them all as one chat. What somebody hasn't seen stays, to be
// counted.
void ArchivePage(Call& call, int64_t thread) {
  // At 74 messages nothing happens. At 75 the oldest 50 move and 25 stay.
  if (*call.database.Value<int>("select count(*) from chat_messages where thread = ?", thread) < PageLength + LeastKept)
    return;
  // The number of the 50th oldest message, since the offset counts from 0.
  const int64_t last = *call.database.Value<int64_t>(
      "select number from chat_messages where thread = ? order by number limit 1 offset ?", thread, PageLength - 1);
  // The page stays if somebody hasn't seen its last message. Having written that message or a
  // later one counts as having seen it, because writing doesn't move the read mark: with a last
  // number of 120, a member whose mark is 90 but who wrote message 130 doesn't hold the page back.
  if (call.database.Value<int>(
          "select 1 from chat_members as member where thread = ? and read < ? and not exists"
          " (select 1 from chat_messages where thread = member.thread and sender = member.user and number >= ?)",
          thread, last, last))
    return;

  // The type keeps FindThread from choosing the page and the send request from adding to it.
  call.database.Run("insert into chat_threads (updated, type) values (?, ?)", call.now, ReadOnly);
  const int64_t page = call.database.LastId();
  // The messages keep their numbers, so their order within the page stays the same.
  call.database.Run("update chat_messages set thread = ? where thread = ? and number <= ?", page, thread, last);
  for (const int64_t member : MembersOf(call, thread)) {
    // The mark is set to the page's last message, so nothing in the archive shows as unread.
    call.database.Run("insert into chat_members values (?, ?, ?)", page, member, last);
    Announce(call, member, page, false);
  }
}

const Area chats([](Handlers& handlers) { handlers.Shared<Chats>(); });

}  // namespace

// The limit is on characters, not bytes, so text beyond ASCII isn't cut short by its encoding.
void RequireChatMessage(const std::string& text) {
  if (text.empty() || CharacterCount(text) > LongestMessage)
    throw InvalidRequest(fmt::format("a message has 1 to {} characters", LongestMessage));
}

Chats::Chats(Handlers& handlers) {
  handlers.Table("chat_threads (id integer primary key autoincrement, updated integer)");
  handlers.Table("chat_members (thread integer, user integer, read integer, primary key (thread, user))");
  handlers.Table(
      "chat_messages (number integer primary key autoincrement, thread integer, sender integer, text text, time "
      "integer)");
  // Gives every thread stored without a type the type that FindThread and the send request look
  // for.
  handlers.Column("chat_threads", "type", "text default 'direct'");
  handlers.Run("create index if not exists messages_of_threads on chat_messages (thread)");

  handlers.Answer<RequestAllMyChatThreads>([](const RequestAllMyChatThreads&, Call& call) {
    // Lists archived pages along with direct threads, without messages but with the stamp by which
    // a client can tell whether its copy is current.
    CacheableChatThreadOverviewList overview;
    overview.chatThreadsStripped.emplace();
    for (const auto& [thread, type, updated] : call.database.Rows<int64_t, std::string, int64_t>(
             "select id, type, updated from chat_threads join chat_members on thread = id where user = ? order by id",
             call.userId))
      overview.chatThreadsStripped->push_back({thread, MembersOf(call, thread), type, updated});
    return overview;
  });
  handlers.Answer<RequestGetChatThread>(
      [](const RequestGetChatThread& request, Call& call) { return Tell(call, request.chatThreadId); });
  handlers.Answer<RequestStartNewChatThread>([this](const RequestStartNewChatThread& request, Call& call) {
    // The set drops repeated recipients: 7 and 7 from caller 3 become 3 and 7, which is a valid
    // chat. Naming only oneself leaves one member and is refused.
    std::set<int64_t> members(request.recipientUserIds.begin(), request.recipientUserIds.end());
    members.insert(call.userId);
    Require(members.size() == 2, "a chat has two members");  // a third could pass for one of them
    const auto known = request.tryFindExistingThread ? FindThread(call, members) : std::nullopt;
    const int64_t thread = known ? *known : StartThread(call, members);
    // Written before Tell, so that the answer already holds the message.
    if (request.message) Write(call, thread, *request.message, request.system);
    return Tell(call, thread);
  });
  handlers.Answer<RequestSendMessageToThread>([this](const RequestSendMessageToThread& request, Call& call) {
    RequireMember(call, request.chatThreadId);
    // The membership check has to come first, as TypeOf expects a thread that exists.
    Require(TypeOf(call, request.chatThreadId) == Direct, "the thread is read-only");
    Write(call, request.chatThreadId, request.message, request.system);
    return Tell(call, request.chatThreadId);
  });
  handlers.Answer<RequestMarkThreadAsRead>([](const RequestMarkThreadAsRead& request, Call& call) {
    RequireMember(call, request.chatThreadId);
    MarkAsRead(call, request.chatThreadId, request.lastTimestamp);
    Announce(call, call.userId, request.chatThreadId);
    return Response();
  });
}

// Uses the oldest direct thread of the two and goes through the same checks as a request, so it
// throws if the other one is blocked or has no chat.
void Chats::WriteTo(Call& call, int64_t other, const std::string& text) {
  const std::set<int64_t> members{call.userId, other};
  const auto known = FindThread(call, members);
  Write(call, known ? *known : StartThread(call, members), text, false);
}

// Doesn't check that the caller belongs to the thread or that it is a direct one; that is up to
// whoever calls it. All refusals come before the insert.
void Chats::Write(Call& call, int64_t thread, const std::string& text, bool isSystem) {
  RequireChatMessage(text);
  const std::vector<int64_t> members = MembersOf(call, thread);
  for (const int64_t member : members) {
    RefuseBlocked(call, member);
    if (member != call.userId && !HasChat(call, member))
      throw ServerError("blocked", "the other one has switched the chat off");
  }
  call.database.Run("insert into chat_messages (thread, sender, text, time) values (?, ?, ?, ?)", thread,
                    isSystem ? System : call.userId, text, call.now);
  // Two messages of one instant have different stamps, or a client would miss the second.
  call.database.Run("update chat_threads set updated = max(updated + 1, ?) where id = ?", call.now, thread);
  if (isSystem) MarkAsRead(call, thread);  // or it would be news to the one who sent it
  // Runs after the insert, so the new message counts towards the page, and after the mark is set,
  // so a system message doesn't hold the page back for its sender.
  ArchivePage(call, thread);
  for (const int64_t member : members) {
    Announce(call, member, thread);
    if (member == call.userId) continue;
    for (const Listener& listener : _listeners) listener(call, member);
  }
}

}  // namespace vexmo::server
