/*
 * Reads the inbox messages from the settings and answers, for one message at a time, whom it is
 * for, whether it is active and whether it has been read. `ReadJson` takes the list apart, so that
 * a bad message doesn't cost the others. Which messages have been read isn't kept in them but in
 * the player's private state.
 */
#include "shell/inbox/InboxConfig.h"

#include "account/LocalPlayer.h"
#include "backend/HubModules.h"
#include "engine/core/Version.h"
#include "platform/Device.h"
#include "services/language/VXLanguageHelper.h"
#include "tracking/Tracking.h"

namespace vexmo::shell {

namespace {

constexpr int Everyone = 0, ThisPlatform = 2;

InboxMessageData ReadMessage(const Json& json) {
  InboxMessageData message;
  FromJson(json, message);
  // Checked on reading, so that `IsActive` doesn't meet a minimum it can't compare with.
  if (message.MinVersion && !Version::Parse(*message.MinVersion))
    throw JsonError("MinVersion: \"" + *message.MinVersion + "\" is no version");
  return message;
}

}  // namespace

const InboxMessageTranslationData* InboxMessageData::GetMessage() const {
  const auto found = std::ranges::find(Translations, services::VXLanguageHelper::GetCurrentLocale(),
                                       &InboxMessageTranslationData::Locale);
  // Points into `Translations`, so it is good only as long as the message is there and its list
  // unchanged.
  return found == Translations.end() ? nullptr : &*found;
}

DateTime InboxMessageData::Start() const { return DateTime::Parse(Date).value_or(DateTime()); }

bool InboxMessageData::IsForThisPlayer() const {
  // One fitting code is enough: {1, 2} is for this player, {1} isn't, and an empty list is for
  // everybody.
  return TargetAudience.empty() ||
         std::ranges::any_of(TargetAudience, [](int code) { return code == Everyone || code == ThisPlatform; });
}

bool InboxMessageData::IsActive(DateTime now) const {
  if (Type != "info" || !GetMessage()) return false;
  if (MinVersion && Version::Parse(platform::Device::Get().AppVersion()) < Version::Parse(*MinVersion)) return false;
  const DateTime start = Start(), end = DateTime::Parse(EndDate).value_or(DateTime());
  // An end that is missing, unreadable or not after the start sets no limit. From the 5th to the
  // 3rd thus means from the 5th on, while from the 3rd to the 5th is over once the moment given
  // for the 5th has passed.
  return now > start && !(end > start && now > end);
}

bool InboxMessageData::IsRead() const {
  return std::ranges::count(account::PrivateState().UserDataState().ReadMessagesIDs, MessageID) > 0;
}

void InboxMessageData::MarkAsRead() const {
  // Swiping back to a card comes here again; the id, the save and the event should happen just
  // once.
  if (IsRead()) return;
  account::PrivateState().UserDataState().AddReadMessageID(MessageID);
  account::PrivateState().Save(true);
  tracking::Tracking::TrackEvent("OpenNewInboxMessage");
}

std::optional<InboxConfig> InboxConfig::TryGet() {
  auto* common = backend::FindModule<backend::CommonMethods>();
  return common ? common->SettingsData().GetClientProperty<InboxConfig>(Key) : std::nullopt;
}

void ReadJson(const Json& json, InboxConfig& config) {
  if (!json.is_object()) fields::Refuse(json, "an object");
  if (const Json* id = FindMember(json, "ZEPH10MessageID")) FromJson(*id, config.ZEPH10MessageID);
  // Kept as raw JSON at first: read straight into messages, one bad entry would fail the whole
  // list.
  std::vector<Json> messages;
  if (const Json* list = FindMember(json, "Messages")) FromJson(*list, messages);
  for (const Json& each : messages) try {
      config.Messages.push_back(ReadMessage(each));
    } catch (const JsonError& error) {
      Log::Error("Inbox: a message is left out: {}", error.what());
    }
}

}  // namespace vexmo::shell
