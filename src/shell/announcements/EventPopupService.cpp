/*
 * Finds the first announcement that may be shown now and keeps the records that this depends on.
 * Both TryShow methods give ShowFirst a test that ends in ValidEventPopup, which weighs the
 * configuration against the records in _userState. The Register methods change those records and
 * save them, and they feed back into the next test: a page that reports itself as seen is then
 * blocked or delayed by its own rule.
 */
#include "shell/announcements/EventPopupService.h"

#include "account/state/PersistedState.h"
#include "backend/HubModules.h"
#include "engine/core/Version.h"
#include "platform/Device.h"
#include "services/container/ServicesSource.h"
#include "services/language/VXLanguageHelper.h"
#include "services/time/CommonHelper.h"
#include "services/time/SerializableDateTime.h"
#include "shell/announcements/EventPopup.h"
#include "solo/single/SingleModeService.h"
#include "ui/system/UISystem.h"

namespace vexmo::shell {

namespace {

EventPopupConfig ReadConfig() { return backend::ClientProperty<EventPopupConfig>(EventPopupConfig::key); }

// As instants: the record and the question may go by different clocks.
double MinutesSince(const std::map<std::string, int64_t>& packedDates, const std::string& key, DateTime now) {
  const auto found = packedDates.find(key);
  // Without a record the time runs from the default date, which reads as very long ago and passes
  // the usual waiting times.
  if (found == packedDates.end()) return (now - DateTime()).TotalMinutes();
  // At two hours ahead of UTC, a local 14:00 and a UTC 12:00 are thus 0 minutes apart, not 120.
  const auto instant = [](DateTime date) { return date.Kind() == DateTimeKind::Local ? date.ToUtc() : date; };
  return (instant(now) - instant(DateTime::FromPacked(found->second))).TotalMinutes();
}

bool ValidVersion(const std::string& minVersion) {
  // A minimum version that can't be parsed refuses the announcement instead of letting it through.
  const auto least = Version::Parse(minVersion);
  return least && Version::Parse(platform::Device::Get().AppVersion()) >= least;
}

bool ValidEventPopupDate(const std::string& startDate, const std::string& endDate, DateTime now) {
  using services::SerializableDateTime;
  // A missing date is replaced by `now`, so its comparison holds. Both ends are inclusive.
  return SerializableDateTime::StringToDate(startDate).value_or(now) <= now &&
         now <= SerializableDateTime::StringToDate(endDate).value_or(now);
}

// The result points into `popup` and is valid only as long as that lives.
const EventPopupMessages* LocalMessage(const EventPopupData& popup) {
  const std::string locale = services::VXLanguageHelper::GetCurrentLocale();
  for (const EventPopupMessages& message : popup.LocalizedMessages)
    if (message.Locale == locale) return &message;
  return nullptr;
}

// Of this month, as far as this device knows: the solo mode itself is ready a moment after the player's arrival.
bool HasReachedSummit() {
  auto& solo = solo::SingleModeService::Instance();
  const auto event = solo.GetCurrentEventConfig();
  // The stored progress can belong to another event than the current one, so the ids must agree
  // before its end counts.
  return event && solo.Progress().eventId == event->eventId && solo.EndIsReached();
}

bool ShowFirst(const std::function<bool(const EventPopupData&)>& isDue) {
  const EventPopupConfig config = ReadConfig();
  if (!config.Enabled) return false;
  const auto popup = std::find_if(config.Events.begin(), config.Events.end(), isDue);
  if (popup == config.Events.end()) return false;
  // LocalMessage can be dereferenced because both callers' tests go through ValidEventPopup, which
  // refuses an announcement without a message. A new test must keep to that. The model takes
  // copies, since `config` ends with this function.
  ui::UISystem::Instance()->ShowPopup<EventPopup>(std::make_shared<EventPopupModel>(*popup, *LocalMessage(*popup)),
                                                  false);
  return true;
}

}  // namespace

EventPopupService& EventPopupService::Instance() { return Assets::Named<EventPopupService>("EventPopupService"); }

Routine EventPopupService::Initialize() {
  Resolve();
  co_return;
}

// ---- the rules

DateTime EventPopupService::Now(bool useLocalTime) {
  const DateTime now = services::CommonHelper::GetCurrentServerTime();
  return useLocalTime ? now.ToLocal() : now;
}

bool EventPopupService::ValidEventPopup(const EventPopupData& popup) const {
  const auto& completed = _userState->EventPopupData().CompletedEvents;
  // One reading of the clock serves the dates and the rules, so they can't disagree about the
  // moment.
  const DateTime now = Now(popup.UseLocalTime);
  if (!popup.Enabled || !ValidVersion(popup.MinVersion) || !ValidEventPopupDate(popup.StartDate, popup.EndDate, now))
    return false;
  if (std::find(completed.begin(), completed.end(), popup.EventID) != completed.end()) return false;
  if (popup.ViewName == "SingleModeGameView" && HasReachedSummit()) return false;
  if ((popup.BackgroundImage.empty() && popup.BackgroundURL.empty()) || !LocalMessage(popup)) return false;
  // The once rule decides alone: if it is there, a repeat rule beside it isn't asked.
  if (popup.PopupOnceInfo) return CheckPopupOnceInfo(popup.ID, *popup.PopupOnceInfo, now);
  return popup.PopupRepeatInfo && CheckPopupRepeatInfo(popup.ID, *popup.PopupRepeatInfo, now);
}

bool EventPopupService::ValidTriggerEventPopup(const EventPopupData& popup, const std::string& tag) const {
  return popup.PopupTriggerInfo && popup.PopupTriggerInfo->Tag == tag && ValidEventPopup(popup);
}

bool EventPopupService::CheckPopupOnceInfo(const std::string& id, const PopupOnceInfo& rule, DateTime now) const {
  const auto& seen = _userState->EventPopupData();
  // A single recorded showing ends it for good, however long ago it was.
  if (seen.LastSeenPopup.contains(id)) return false;
  return rule.Tag.empty() || MinutesSince(seen.LastSeenTag, rule.Tag, now) > rule.MinutesSinceSeenTag;
}

bool EventPopupService::CheckPopupRepeatInfo(const std::string& id, const PopupRepeatInfo& rule, DateTime now) const {
  const auto& seen = _userState->EventPopupData();
  // The activity counts like a showing here: with 60 minutes between views, doing it 20 minutes
  // ago holds the announcement back even if it was last shown yesterday.
  if (!rule.RepeatTag.empty() && MinutesSince(seen.LastSeenTag, rule.RepeatTag, now) <= rule.MinutesBetweenViews)
    return false;
  if (MinutesSince(seen.LastSeenPopup, id, now) <= rule.MinutesBetweenViews) return false;
  const auto times = seen.TimesSeenPopup.find(id);
  // No record counts as 0 showings. With TimesToRepeat at 3, a count of 2 still allows the third
  // showing and a count of 3 refuses a fourth.
  return rule.TimesToRepeat < 0 || (times == seen.TimesSeenPopup.end() ? 0 : times->second) < rule.TimesToRepeat;
}

bool EventPopupService::TryShowStartupEventPopup() const {
  return ShowFirst([this](const EventPopupData& popup) { return ValidStartupEventPopup(popup); });
}

bool EventPopupService::TryShowEventPopup(const std::string& tag) const {
  return ShowFirst([&](const EventPopupData& popup) { return ValidTriggerEventPopup(popup, tag); });
}

// ---- the records

void EventPopupService::RegisterTagAsSeen(const std::string& tag) {
  TryShowEventPopup(tag);  // before this time counts
  const EventPopupConfig config = ReadConfig();
  // The first announcement that repeats by this tag chooses the clock for the record; without one
  // it is the server's. MinutesSince brings both kinds to UTC, so the waiting time comes out the
  // same.
  const auto repeated = std::find_if(config.Events.begin(), config.Events.end(), [&](const EventPopupData& popup) {
    return popup.PopupRepeatInfo && popup.PopupRepeatInfo->RepeatTag == tag;
  });
  _userState->EventPopupData().LastSeenTag[tag] =
      Now(repeated != config.Events.end() && repeated->UseLocalTime).Packed();
  _userState->Save(true);
}

void EventPopupService::RegisterEventAsCompleted(const std::string& eventId) {
  auto& completed = _userState->EventPopupData().CompletedEvents;
  // The empty id would end every announcement that names no event.
  if (eventId.empty() || std::find(completed.begin(), completed.end(), eventId) != completed.end()) return;
  // Each id is stored once; a repeated report returns above without a save.
  completed.push_back(eventId);
  _userState->Save(true);
}

void EventPopupService::RegisterPopupAsSeen(const std::string& id, bool useLocalTime) {
  auto& seen = _userState->EventPopupData();
  seen.LastSeenPopup[id] = Now(useLocalTime).Packed();
  // A new id starts from 0, so its first showing makes this 1.
  ++seen.TimesSeenPopup[id];
  _userState->Save(true);
}

const Register<EventPopupService> registered;

}  // namespace vexmo::shell
