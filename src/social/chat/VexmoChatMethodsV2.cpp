/*
 * Joins the hub's threads with one opponent into a single conversation in order of time, picks the
 * thread to write in, and counts what is unread there. Init has to run before anything is read,
 * because it fetches the hub module that ThreadsWith goes through. That module's overview
 * refreshes set _lastRefresh, and the resume handler measures its delay from it, so coming back to
 * the app soon after a refresh asks the server for nothing.
 */
#include "social/chat/VexmoChatMethodsV2.h"

#include <algorithm>

#include "backend/HubModules.h"
#include "duel/lists/ClassicRefreshResultExtensions.h"
#include "duel/room/ClassicRoomExtensions.h"
#include "multiplayer/game/RefreshService.h"
#include "services/device/ApplicationPauseListener.h"
#include "services/texts/Localisation.h"
#include "social/chat/ChatConfig.h"
#include "ui/popups/ShowInformation.h"

namespace vexmo::social {

using backend::ChatMessage;
using backend::ChatMethods;

namespace {
bool IsReadOnly(const ChatMethods::Thread& thread) { return thread->Type() == "read-only"; }
}  // namespace

void VexmoChatMethodsV2::Init(const backend::VantorMethodsParams& params) {
  VantorMethods::Init(params);
  _chatMethods = Assets::Named<ChatMethods>("ChatMethods");
  // Each handler is taken off before it is put on, so that a repeated Init doesn't leave it
  // registered twice.
  _chatMethods->OnOverviewRefresh.Remove({this, &VexmoChatMethodsV2::NoteRefresh});
  _chatMethods->OnOverviewRefresh.Add({this, &VexmoChatMethodsV2::NoteRefresh});
  _chatMethods->OnMessageRefused.Remove({this, &VexmoChatMethodsV2::ReportRefusal});
  _chatMethods->OnMessageRefused.Add({this, &VexmoChatMethodsV2::ReportRefusal});
  // Counts Init itself as a refresh, so the delay runs from here until the hub reports the first
  // one.
  NoteRefresh();
  ListenToResume();
}

void VexmoChatMethodsV2::ListenToResume() {
  auto& resumed = services::ApplicationPauseListener::OnResumeEvent();
  resumed.Remove({this, &VexmoChatMethodsV2::TryRefreshAfterResume});
  resumed.Add({this, &VexmoChatMethodsV2::TryRefreshAfterResume});
}

void VexmoChatMethodsV2::NoteRefresh() { _lastRefresh = Clock::SinceStart(); }

void VexmoChatMethodsV2::ReportRefusal(const std::exception& error) {
  // Only the server's "blocked" error gets the chat's own text. Other failures get the general
  // one.
  const bool isBlocked = connector::IsServerError(error, "blocked");
  ui::ShowNotice(services::Localisation::Text(isBlocked ? "duel_chat_refused" : "ERROR_OOPS_MESS"));
}

void VexmoChatMethodsV2::TryRefreshAfterResume() {
  auto* common = backend::FindModule<backend::CommonMethods>();
  const auto config = common ? common->SettingsData().GetClientProperty<ChatConfig>(ChatConfig::Key) : std::nullopt;
  // Without settings or before Init nothing is asked for. With a last refresh at 100 and a delay
  // of 60, a resume at 160 is still ignored and one at 161 goes through.
  if (!config || !_chatMethods || Clock::SinceStart() <= _lastRefresh + config->RefreshAfterResumeDelay) return;
  // Noted before the answer is there, so that a second resume in the meantime doesn't send another
  // request. A failed request waits out the delay too.
  NoteRefresh();
  _chatMethods->RefreshAll().Catch([](const std::exception& error) { Log::Warning(error.what()); });
}

VexmoChatMethodsV2::ChatMessages VexmoChatMethodsV2::Messages(int64_t otherPlayerId) const {
  ChatMessages messages;
  ReadMessages(otherPlayerId, messages);
  return messages;
}

// A thread with a third member isn't between the two, whose words it would show as the other's.
std::vector<ChatMethods::Thread> VexmoChatMethodsV2::ThreadsWith(int64_t otherPlayerId) const {
  auto threads = _chatMethods->GetChatThreadsWithUser(otherPlayerId);
  std::erase_if(threads, [](const auto& thread) { return thread->Participants().size() > 2; });
  return threads;
}

void VexmoChatMethodsV2::ReadMessages(int64_t otherPlayerId, ChatMessages& messages) const {
  // The server keeps the past of a long chat in read-only threads. With those first there is mostly nothing to sort.
  auto threads = ThreadsWith(otherPlayerId);
  std::ranges::stable_partition(threads, IsReadOnly);
  size_t count = 0;
  for (const auto& thread : threads)
    for (const ChatMessage& message : thread->Messages()) {
      // Writes over the elements that the caller's vector already has before it grows. With five
      // old messages and three new ones, three are overwritten and the erase below drops the other
      // two.
      if (count < messages.size())
        messages[count] = message;
      else
        messages.push_back(message);
      ++count;
    }
  messages.erase(messages.begin() + std::ptrdiff_t(count), messages.end());
  // A stable sort keeps messages with equal timestamps in the order of their threads.
  if (!std::ranges::is_sorted(messages, {}, &ChatMessage::Timestamp))
    std::ranges::stable_sort(messages, {}, &ChatMessage::Timestamp);
}

ChatMethods::Thread VexmoChatMethodsV2::FindMostRecentChatThread(int64_t otherPlayerId) const {
  ChatMethods::Thread newest;
  for (const auto& thread : ThreadsWith(otherPlayerId)) {
    if (IsReadOnly(thread) || !thread->Id()) continue;
    // The comparison is strict, so of two threads updated at the same time the first one found
    // stays.
    if (!newest || thread->LastUpdated() > newest->LastUpdated()) newest = thread;
  }
  return newest;
}

int VexmoChatMethodsV2::GetUnreadMessagesCount(int64_t opponentId) const {
  // Counts the newest writable thread alone, not the older or read-only ones that Messages also
  // shows.
  const auto thread = FindMostRecentChatThread(opponentId);
  return thread ? thread->GetUnreadMessages() : 0;
}

int VexmoChatMethodsV2::GetUnreadMessagesCount(const std::string& roomId) const {
  const auto room = duel::ClassicRefreshResultExtensions::TryGetClassicRoom(
      multiplayer::RefreshService::Instance().GetCurrentRefreshResult(), roomId, true);
  return room ? GetUnreadMessagesCount(duel::Duel::GetOpponentId(*room)) : 0;
}

const Register<VexmoChatMethodsV2> registered;

}  // namespace vexmo::social
