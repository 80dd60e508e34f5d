/*
 * Finds or makes the process's one AdsApi and queues its events for the backend. Init has to
 * supply the queue first, as TrackEvent drops what comes before. The instance and the mark of its
 * destruction are shared by the whole process, and after that mark Instance gives null.
 */
#include "ads/tracking/AdsApi.h"

#include "connector/records/CustomEvents.h"
#include "engine/objects/World.h"

namespace vexmo::ads {

namespace {
struct Shared {
  Ref<AdsApi> instance;
  bool isDestroyed = false;
};

void LogError(std::string_view message) { Log::Error("[{}] {}", AdsApi::LogTag, message); }
}  // namespace

AdsApi* AdsApi::Instance() {
  auto& [instance, isDestroyed] = ProcessWide<Shared>();
  if (isDestroyed) {
    Log::Warning("[AdsApi] Instance '{}' already destroyed on application quit. Won't create again - returning null.",
                 TypeName<AdsApi>());
    return nullptr;
  }
  if (instance) return instance;

  // A component that is already in the world is taken before a new one is made. If there are two,
  // the first is used and an error is logged.
  const auto found = World::Get().FindAll<AdsApi>();
  instance = found.empty() ? &GameObject::Make("(singleton) " + TypeName<AdsApi>()).AddComponent<AdsApi>() : found[0];
  if (found.size() > 1) {
    LogError(
        "Something went really wrong  - there should never be more than 1 singleton! Reopening the scene might fix "
        "it.");
    return instance;
  }
  if (!found.empty()) Log::Information("[AdsApi] Using instance already created: {}", instance->Object().Name);
  instance->Object().KeepAcrossScenes();
  return instance;
}

// The first executor that isn't null stays, and later calls return at once. After a null one the
// field is still null, so another call can succeed.
void AdsApi::Init(connector::QueueExecutor* queueExecutor) {
  if (_queueExecutor) return;
  if (!queueExecutor)
    LogError("Parameter 'queueExecutor' can not be null for AdsApi.Init() call. Initialization unsuccessful");
  _queueExecutor = queueExecutor;
}

// Queues a request with a single event. The name "Shown" with the key "count" and the value 3
// becomes "CoreAds_Shown" with the track "count" = "3". If the key is empty or the value is
// missing, the event goes out without a track.
void AdsApi::TrackEvent(const std::string& eventName, const std::string& key, std::optional<int> value) {
  if (!_queueExecutor) return;
  connector::RequestRegisterBatchedCustomEvent request;
  connector::BatchedEventData& event = request.batchedEvents.emplace_back();
  event.name = std::string(EventPrefix) + eventName;
  event.clientTimestamp = Clock::LocalNow().EpochMilliseconds();
  if (!key.empty() && value) event.tracks.push_back({key, std::to_string(*value)});
  _queueExecutor->QueueRequest(request);
}

void AdsApi::UpdateConversionValue(int conversionValue) const {
  if (!_queueExecutor)
    LogError("AdsApi was not successfully initialized or Init() was never called. Not precessing this call");
  else if (conversionValue < MINConversionValue || conversionValue > MAXConversionValue)
    LogError(
        fmt::format("Sent in parameter 'conversionValue' must be within the inclusive range of {0} to {1}, but was "
                    "'{2}'. Not precessing this call",
                    MINConversionValue, MAXConversionValue, conversionValue));
}

// A surplus copy may die without ending the singleton: the mark is set when this is the shared
// instance or when none is held. The assignment also empties the reference.
void AdsApi::OnDestroy() {
  Shared& shared = ProcessWide<Shared>();
  if (!shared.instance || shared.instance == this) shared = {.isDestroyed = true};
}

const Register<AdsApi> registered;

}  // namespace vexmo::ads
