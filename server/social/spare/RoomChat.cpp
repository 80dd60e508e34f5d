// What the two players of a room write to each other there. It ends with the room.
#include "server/core/Limits.h"
#include "server/rooms/Room.h"
#include "server/social/Chats.h"
#include "server/social/OtherUsers.h"
#include "social/spare/roomchat/VexmoChatRequests.h"

namespace vexmo::server {

namespace {

using namespace social::roomchat;

// Ids come from a message's place in the list, counted before it is added, so the first gets 0 and
// the third 2. They hold because new messages go to the end and those of a room are deleted
// together. The cache key names the caller too, so the two players have different ones.
VexmoChatResponse ChatOfRoom(Call& call, const Room& room) {
  VexmoChatResponse chat;
  chat.chatId = chat.roomId = room.Id();
  chat.userId = call.userId;
  chat.cacheKey = fmt::format("roomChat_{}_{}", call.userId, room.Id());
  auto& messages = chat.messages.emplace();
  // Two messages can share a millisecond, so the rowid and not the time gives the order of
  // writing.
  for (const auto& [sender, recipient, text, time] : call.database.Rows<int64_t, int64_t, std::string, int64_t>(
           "select user, recipient, text, time from room_messages where room = ? order by rowid", room.number))
    messages.push_back({.from = sender,
                        .to = recipient,
                        .id = ChatMessage::GetChatMessageId(room.Id(), int(messages.size())),
                        .message = text,
                        .messageTime = DateTime::FromEpochMilliseconds(time)});
  return chat;
}

VexmoChatResponse WriteInRoom(const RequestVexmoSendChatMessage& request, Call& call) {
  const Room room = Room::OfCaller(call, request.roomId);
  RequireChatMessage(request.message);
  Require(room.seats.size() == 2, "only a room of two has a chat");
  // The seat that isn't the caller's: with users 7 and 9 seated, caller 9 doesn't match seat 0 and
  // so writes to 7.
  const int64_t recipient = room.seats[room.seats[0].userId == call.userId ? 1 : 0].userId;
  RefuseBlocked(call, recipient);
  // Messages of rooms that are gone are cleared whenever somebody writes, so the end of a room
  // needn't do it.
  call.database.Run("delete from room_messages where room not in (select id from rooms)");
  call.database.Run("insert into room_messages values (?, ?, ?, ?, ?)", room.number, call.userId, recipient,
                    request.message, call.now);
  return ChatOfRoom(call, room);
}

const Area roomChat([](Handlers& handlers) {
  handlers.Table("room_messages (room integer, user integer, recipient integer, text text, time integer)");
  handlers.Answer<RequestVexmoGetChatMessages>([](const RequestVexmoGetChatMessages& request, Call& call) {
    return ChatOfRoom(call, Room::OfCaller(call, request.roomId));
  });
  handlers.Answer<RequestVexmoSendChatMessage>(WriteInRoom);
});

}  // namespace

}  // namespace vexmo::server
