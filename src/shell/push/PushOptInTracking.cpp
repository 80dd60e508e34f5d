/*
 * Sends the player's push choices to tracking, but only when they differ from the last ones
 * recorded. InvokeUpdateIn puts a report off and replaces one that still waits, so several quick
 * changes end in a single call of TrackPushSettings. That method builds a snapshot from the device
 * setting and the PushService topics, compares it with the one in Reports, and stores it after
 * sending.
 */
#include "shell/push/PushOptInTracking.h"

#include "backend/Vantor.h"
#include "services/extensions/StringExtensions.h"
#include "shell/push/PushService.h"
#include "shell/push/TopicNames.h"
#include "tracking/Tracking.h"

namespace vexmo::shell {

namespace {

constexpr const char* StoreKey = "push-opt-in";
constexpr int Allowed = 1;

struct PushTrackingMemory {
  // True in each new snapshot, so a record where it is still false differs from it even if all
  // else is off.
  bool didTrackFirst = false;
  bool alertEnabled = false;
  bool arenaCategoriesEnabled = false;
  bool dailyQuizEnabled = false;
  bool liveEnabled = false;  // there is no such topic

  bool operator==(const PushTrackingMemory&) const = default;

  static constexpr auto Fields() {
    using M = PushTrackingMemory;
    return FieldTable(Field("_didTrackFirst", &M::didTrackFirst), Field("_alertEnabled", &M::alertEnabled),
                      Field("_arenaCategoriesEnabled", &M::arenaCategoriesEnabled),
                      Field("_dailyQuizEnabled", &M::dailyQuizEnabled), Field("_liveEnabled", &M::liveEnabled));
  }
};

struct Reports {
  std::optional<PushTrackingMemory> last;  // read once a run
  DelayedCall next;
};

}  // namespace

void PushOptInTracking::InvokeUpdateIn(double delay) {
  DelayedCall& next = ProcessWide<Reports>().next;
  next.Cancel();
  next = DelayedCall::After(delay, [] { TrackPushSettings(Allowed); });
}

void PushOptInTracking::TrackPushSettings(int systemPushSetting) {
  // Checked when the report runs, not when it is scheduled. Nothing is recorded on this way out,
  // so a later call can still report.
  if (!backend::Vantor::HasInstance() || !backend::Vantor::Instance()->IsLoggedIn()) return;
  const bool alert = systemPushSetting == Allowed;
  const auto& topics = PushService::Instance().Topics();
  // A device that blocks notices makes each topic count as off, whatever the player's list says.
  const auto isOn = [&](const std::string& topic) { return alert && topics && topics->IsListeningToTopic(topic); };
  const PushTrackingMemory now{true, alert, isOn(TopicNames::GetArenaCategoriesTopic()),
                               isOn(TopicNames::GetDailyQuizTopic())};

  auto& store = backend::Vantor::Instance()->Persistence();
  auto& last = ProcessWide<Reports>().last;
  if (!last) last = store.Get<PushTrackingMemory>(StoreKey);
  // The new snapshot replaces the old one in memory while the old one is compared. If arena goes
  // from on to off, the first call reports it and a second one stops here.
  if (std::exchange(*last, now) == now) return;

  Log::Information("+ + + Push notifications enabled, now = {}", services::TrueOrFalse(now.alertEnabled));
  Log::Information("+ + + Push notifications arena, now = {}", services::TrueOrFalse(now.arenaCategoriesEnabled));
  Log::Information("+ + + Push notifications live, now = {}", services::TrueOrFalse(now.liveEnabled));
  tracking::Tracking::TrackPushOptIn(now.alertEnabled, now.arenaCategoriesEnabled, now.liveEnabled);
  store.Put(StoreKey, now);
}

}  // namespace vexmo::shell
