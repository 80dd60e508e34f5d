/*
 * Turns pushes into fresh downloads: a push only tells what has changed, and the new data is then
 * fetched from the backend. OnLogin hooks up the message event and a set of observable paths, each
 * tied to one of the Refresh functions, and OnLogout undoes both. Messages whose data lacks
 * "corvel.type" go through OnLegacyPush instead, which ends in a delayed room refresh. The wish to
 * ask for push permission is kept process-wide, so that the static AskForPushPermission works
 * without a module and OnLogin can finish what came too early.
 */
#include "shell/push/PushMessagingModule.h"

#include "account/LocalPlayer.h"
#include "account/state/VexmoUserStateMethods.h"
#include "backend/HubModules.h"
#include "backend/commerce/CommerceMethods.h"
#include "economy/GameBalanceConfig.h"
#include "engine/core/Encoding.h"
#include "multiplayer/game/RefreshService.h"
#include "platform/Device.h"
#include "platform/LocalNotifications.h"
#include "quizzes/special/VexmoSpecialQuizzesMethods.h"
#include "services/extensions/StringExtensions.h"
#include "tracking/CrashReportModule.h"
#include "tracking/wrappers/MessagingWrapper.h"
#include "tracking/wrappers/SdkAppWrapper.h"

namespace vexmo::shell {

using tracking::MessagingWrapper;

namespace {

constexpr std::string_view ModuleName = "PushMessagingModule";
// Seconds to wait before a legacy refresh while there is no GameBalanceConfig to set the delay.
constexpr int DelayWithoutConfig = 5;

struct Permission {
  bool isPending = false;
};

void RefreshRooms() { multiplayer::RefreshService::Instance().Refresh(true); }

void RefreshBelongings() {  // and what is still on sale
  if (auto* commerce = backend::FindModule<backend::CommerceMethods>()) commerce->FetchServerData();
}

void RefreshDocuments() {
  if (auto* states = backend::FindModule<account::VexmoUserStateMethods>()) states->TryRefreshData();
}

// SetUser has to run before TriggerOnUserUpdated, because listeners are handed what UserData()
// holds at that moment; the other way round they would get the old account. A failed read changes
// nothing and announces nothing.
void RefreshAccount() {
  account::VexmoUserRequests(backend::Vantor::Instance()->QueueExecutor())
      .ReadAccount()
      .Then(&account::UserMethods(),
            [](const account::VexmoUser& user) {
              account::UserData().SetUser(user);
              account::UserMethods().TriggerOnUserUpdated(account::UserData().Get());
            })
      .Catch([](const std::exception&) {});  // logged by the queue
}

void RefreshQuizzes() {
  if (auto* quizzes = backend::FindModule<quizzes::VexmoSpecialQuizzesMethods>())
    quizzes->RequestAllQuizzes(true).Catch([](const std::exception&) {});  // logged there
}

// Bytes are read as unsigned and printed as two hex digits each, so "A" followed by a line break
// gives "41-0A". Empty input gives an empty text.
std::string Hyphenated(std::string_view bytes) {
  std::string text;
  for (const unsigned char byte : bytes) text += fmt::format("{}{:02X}", text.empty() ? "" : "-", byte);
  return text;
}

}  // namespace

void PushMessagingModule::InitMessagingWrapper() { MessagingWrapper::UseSwizzler() = false; }

void PushMessagingModule::AskForPushPermission() {
  bool& isPending = ProcessWide<Permission>().isPending;
  // Written anew on each call, so the retry from OnLogin clears the flag by itself once the SDK is
  // there.
  isPending = !tracking::SdkAppWrapper::IsAvailable();
  if (isPending) return;
  // An available MessagingWrapper counts as having asked, which keeps both requests below from
  // being made again.
  if (MessagingWrapper::IsAvailable())
    return Log::Information(Tagged(ModuleName, "Already asked for push permission this session"));
  MessagingWrapper::RequestPermission();
  platform::LocalNotifications::Get().RequestPermission();
  Log::Information(Tagged(ModuleName, "Asking for push permission"));
}

void PushMessagingModule::OnLogin() {
  MessagingWrapper::OnMessageReceived().Add({this, &PushMessagingModule::OnMessageReceived});
  // Makes up for a call that came before the SDK was available.
  if (ProcessWide<Permission>().isPending) AskForPushPermission();
  Note(fmt::format("Login OK - userId:{}", services::TrueOrFalse(UserMethods().GetUserId() != 0)));
  tracking::CrashReportModule::SetKey("MessagingModule", "Available");
  AddObservablePushListeners();
}

void PushMessagingModule::OnLogout() {
  MessagingWrapper::OnMessageReceived().Remove({this, &PushMessagingModule::OnMessageReceived});
  // A request that still waits is dropped here, so the next login won't ask unless
  // AskForPushPermission is called again.
  ProcessWide<Permission>().isPending = false;
  // The handlers have to go with the player: one path contains the user id, and the next OnLogin
  // adds a full set again.
  _handlers.clear();
  CancelDelayedCalls();
  Note("Logout OK");
}

void PushMessagingModule::AddObservablePushListeners() {
  Observe(connector::InviteObservablePath(), "Invites update", RefreshRooms);
  Observe(connector::RoomObservablePath(), "Room update", RefreshRooms);
  Observe(connector::CurrencyUpdatePath(std::to_string(UserMethods().GetUserId())), "currenciesUpdate",
          RefreshBelongings);
  Observe(connector::UserStateObservablePath(), "Documents update", RefreshDocuments);
  Observe(connector::ObservablePath({"account"}), "Account update", RefreshAccount);
  Observe(connector::ObservablePath({"quizzes"}), "Quizzes update", RefreshQuizzes);
}

// The listener keeps news as a view and not as a copy, so pass a literal or other text that
// outlives the handler. The std::list leaves earlier handlers where they are when another one is
// added.
void PushMessagingModule::Observe(connector::ObservablePath path, std::string_view news, void (*fetch)()) {
  auto& handler = _handlers.emplace_back(backend::Vantor::Instance()->ClientPushHandler(), std::move(path));
  handler.NotfiyListeners.Add({this, [this, news, fetch](const connector::ObservablePath&) {
                                 Note(fmt::format("OBSERVABLE PUSH: {}", news));
                                 fetch();
                               }});
}

void PushMessagingModule::OnMessageReceived(const platform::PushMessage& message) {
  // Payloads hold names and what players wrote, so a released game keeps them out of its log.
  if (platform::Device::Get().IsDebugBuild()) Describe(message);
  // A message without data, such as a plain notice, triggers no refresh here.
  if (!message.data.empty() && !message.data.contains("corvel.type")) OnLegacyPush(message);
}

void PushMessagingModule::OnLegacyPush(const platform::PushMessage& message) {
  Note("LEGACY PUSH");
  if (platform::Device::Get().IsDebugBuild())
    for (const auto& [key, value] : message.data) Note(fmt::format("DATA -- {} - {}", key, value));
  // Only "chat" is left out. Another type, or none at all, counts as a room update.
  if (const auto type = message.data.find("type"); type != message.data.end() && type->second == "chat")
    return Note("Got a chat update legacy push. Doing nothing.");

  Note("Got a room update legacy push. Triggering a refresh");
  const auto balance = economy::GameBalanceConfig::TryGet();
  // Without a config the refresh comes after 5 seconds and isn't forced. With one, a delay of 0 or
  // less turns legacy refreshes off.
  const int delay = balance ? balance->GetLegacyPushRefreshDelay() : DelayWithoutConfig;
  if (delay < 1) return;
  const bool force = balance && balance->GetLegacyPushForcesRefresh();
  Note(fmt::format("Legacy push: Will make a forced = {} refresh in {} seconds", services::TrueOrFalse(force), delay));
  // The flag is captured by value because the call runs long after this method has returned.
  CallAfter(delay, [force] { multiplayer::RefreshService::Instance().Refresh(force); });
}

void PushMessagingModule::Describe(const platform::PushMessage& message) const {
  Note("Id: " + message.id);
  Note("Type: " + message.type);
  for (const auto& [key, value] : message.data) Note(fmt::format("Data key: -{}- and value: -{}-", key, value));
  Note("Error: " + message.error);
  Note("Error Desc: " + message.errorDescription);
  Note(fmt::format("Raw data length: {}", message.rawData.size()));
  Note("Raw data 1: " + message.rawData);
  // The same bytes are written as hex and Base64 too, since raw data needn't be readable text.
  Note("Raw data 2: " + Hyphenated(message.rawData));
  Note("Raw data 3: " + ToBase64(message.rawData));

  const auto& shown = message.notification;
  if (!shown) return Note("[USER PUSH] Notification is null.");
  Note("[USER PUSH] Title: " + shown->title);
  Note("[USER PUSH] Body: " + shown->body);
  Note("[USER PUSH] Title Loc Key: " + shown->titleLocKey);
  Note("[USER PUSH] Body Loc Key: " + shown->bodyLocKey);
  Note(fmt::format("[USER PUSH] Body Loc Args Count: {}", shown->bodyLocArgs.size()));
  Note(fmt::format("[USER PUSH] Title Loc Args Count: {}", shown->titleLocArgs.size()));
}

const Register<PushMessagingModule> registered;

}  // namespace vexmo::shell
