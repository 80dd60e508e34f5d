/*
 * Keeps the one centre of the process and reacts to its screens opening and closing. Awake claims
 * the shared instance and subscribes to the wrapper events; SetUp, reached through Init, then
 * supplies the queue, the player and the support chat's data. The first screen to open saves the
 * game's frame rate and drag threshold and activates the container; the last to close restores
 * them and deactivates it. TriggerEvent reports to listeners within the game, TrackCustomEvent to
 * the request queue.
 */
#include "privacy/hub/ZephCenter.h"

#include "connector/records/CustomEvents.h"
#include "engine/core/Clock.h"
#include "engine/core/ProcessWide.h"
#include "engine/input/Input.h"
#include "engine/screen/Screen.h"
#include "privacy/hub/ZephCenterSettings.h"
#include "privacy/requests/Dispatcher.h"
#include "privacy/texts/Localisation.h"
#include "privacy/texts/ZephLogger.h"
#include "services/core/CoreLogger.h"

namespace vexmo::privacy {

using services::CoreLogger;

namespace {
// Shared by the process rather than held by a centre, so listeners can subscribe to the events
// before one exists.
struct Shared {
  Ref<ZephCenter> instance;
  bool isWaking = false;
  bool isInitialised = false;
  Event<ZephCenter*, const ZephCenterEventArgs&> onInteraction;
  Event<> onConsentFlowCompleted;
};
Shared& State() { return ProcessWide<Shared>(); }
}  // namespace

ZephCenter* ZephCenter::Instance() {
  // While Awake runs, a missing instance is expected and not logged.
  if (!State().instance && !State().isWaking)
    ZephLogger::LogError("ZEPH Center instance not found. Make sure to add the prefab to the scene.", "ZephCenter");
  return State().instance;
}
bool ZephCenter::Exists() { return static_cast<bool>(State().instance); }
bool ZephCenter::IsInitialised() { return State().isInitialised; }
// Reads the shared state rather than Instance(), so that asking without a centre logs no error.
bool ZephCenter::IsOpen() { return State().instance && State().instance->_container->IsActive(); }
GameObject* ZephCenter::Page() {
  return IsOpen() && !Instance()->_viewWrappers.empty() ? &Instance()->_viewWrappers.back()->Page() : nullptr;
}

Event<ZephCenter*, const ZephCenterEventArgs&>& ZephCenter::OnInteraction() { return State().onInteraction; }
Event<>& ZephCenter::OnConsentFlowCompleted() { return State().onConsentFlowCompleted; }

void ZephCenter::Awake() {
  State().isWaking = true;
  OnConsentFlowCompleted().Add({this, &ZephCenter::CompleteConsentFlow});
  if (_autoInitializeCMP && _consentApi.CmpInitState() == CmpInitializationState::NotInitialized)
    _consentApi.StartConsentSdk(false);
  // A second centre, such as one brought by a scene loaded again, destroys itself and leaves the
  // first in place.
  if (State().instance) {
    State().isWaking = false;
    ZephLogger::LogWarning(
        "Clone ZEPH Center instance destroyed. To avoid this, add ZEPH Center to a scene that will NOT be loaded again",
        "ZephCenter");
    return Object().DestroyAtOnce();
  }
  State().instance = this;
  _consentApi.RecallRefusal();

  const ZephCenterSettings& settings = ZephCenterSettings::Instance();
  if (settings.UseDontDestroyOnLoad) Object().KeepAcrossScenes();
  _orientationManager->SetEnabled(settings.CheckForOrientation);
  if (settings.CheckForOrientation)
    OrientationManager::OnOrientationChanged().Add({this, [this](ScreenOrientation) { MatchCanvas(); }});
  if (!GetComponent<Dispatcher>()) Object().AddComponent<Dispatcher>();
  AbstractViewWrapper::OnWrapperOpened().Add({this, &ZephCenter::OnWrapperOpened});
  AbstractViewWrapper::OnWrapperClosed().Add({this, &ZephCenter::OnWrapperClosed});
  State().isWaking = false;
}

void ZephCenter::OnDestroy() {
  // A destroyed clone comes through here too and must not release the state of the centre that
  // remains.
  if (Exists() && Instance() != this) return;
  ZephLogger::LogWarning("Zeph Center static ref. released", "ZephCenter");
  Localisation::Dispose();
  State().instance = nullptr;
  State().isInitialised = false;
}

// A null segmentation or player is logged and the previous one stays, at first an adapter that
// knows nobody, so neither field is ever null.
void ZephCenter::SetUp(connector::QueueExecutor& queue, std::shared_ptr<Segmentation> segmentation,
                       std::shared_ptr<CorePlayer> player, backend::IUserMethods* userMethods) {
  if (!segmentation) CoreLogger::LogError("segmentation persisted data is null");
  if (!player) CoreLogger::LogError("player persisted data is null");
  if (!_supportChat) CoreLogger::LogError("the support chat is missing");
  if (!userMethods) CoreLogger::LogError("userMethods is null");
  _queueExecutor = &queue;
  if (segmentation) _segmentation = std::move(segmentation);
  if (player) _player = std::move(player);
  SupportChatApi().Init(_segmentation, _player, userMethods);
  if (userMethods) {
    // Init runs at each start of the login scene; removing first keeps the handler from being
    // added twice to the same userMethods.
    userMethods->OnLoggedOut.Remove({this, &ZephCenter::OnLoggedOut});
    userMethods->OnLoggedOut.Add({this, &ZephCenter::OnLoggedOut});
  }
  State().isInitialised = true;
}

// What is asked for on a page that stays would be asked for the next player.
void ZephCenter::OnLoggedOut() {
  // Goes through a copy, because each Close comes back through OnWrapperClosed and erases from
  // _viewWrappers.
  for (AbstractViewWrapper* open : std::vector(_viewWrappers)) open->Close();
}

void ZephCenter::ClosePages() {
  if (!Exists()) return;
  for (AbstractViewWrapper* open : std::vector(Instance()->_viewWrappers))
    if (open != &TermsOfService() && open != &Tracking()) open->Close();
}

ISupportChatApi& ZephCenter::SupportChatApi() {
  // The chat is an optional field; the stub spares callers a null check.
  if (_supportChat) return *_supportChat;
  return _supportChatStub;
}

// Starts the consent SDK by hand, for a centre with _autoInitializeCMP off. Only the
// NotInitialized state leads to a start; the others just log.
void ZephCenter::StartCmp() {
  if (_autoInitializeCMP) return CoreLogger::LogError("CMP is auto initialized");
  switch (_consentApi.CmpInitState()) {
    case CmpInitializationState::NotInitialized:
      return _consentApi.StartConsentSdk(false);
    case CmpInitializationState::Initializing:
      return CoreLogger::LogWarning("CMP is initializing");
    case CmpInitializationState::Initialized:
      return CoreLogger::LogError("CMP already initialized");
    case CmpInitializationState::Failed:
      return CoreLogger::LogError("Previous CMP initialization attempt failed. Retry isn't implemented.");
  }
}

// The screens come and go.

void ZephCenter::OnWrapperOpened(AbstractViewWrapper& wrapper, const CorePlayer& player, Language language) {
  if (std::find(_viewWrappers.begin(), _viewWrappers.end(), &wrapper) == _viewWrappers.end())
    _viewWrappers.push_back(&wrapper);  // once: it is closed once, however often it was opened
  MatchCanvas();
  Localisation::SetLanguage(language);

  ZephCenterSettings& settings = ZephCenterSettings::Instance();
  // The container is still inactive only for the first screen, so the game's values are saved
  // once. With the game at 30 and the setting at 60, the first opening keeps 30 and sets 60; if a
  // second screen saved again, it would keep 60, and the game would not get its 30 back.
  if (!IsOpen()) {
    _originalFrameRate = Screen::FrameRate();
    Screen::SetFrameRate(settings.FrameRate);
    _originalDragThreshold = Input::DragThreshold();
    Input::FitDragThreshold();
  }
  ZephLogger::LogEvent(
      fmt::format("UserId {} Lang {} UserName {}", player.GetUserId(), NameOf(language), player.GetUsername()),
      "ZephCenter");
  settings.UserId = player.GetUserId();
  settings.Username = player.GetUsername();
  settings.Language = language;
  // Further screens stop here, so the open event is sent once for each showing of the centre.
  if (IsOpen()) return;
  _container->SetActive(true);
  TriggerEvent({"main", ZephCenterEventType::ZephCenterOpen});
}

void ZephCenter::OnWrapperClosed(AbstractViewWrapper& wrapper) {
  const auto open = std::find(_viewWrappers.begin(), _viewWrappers.end(), &wrapper);
  // Closing a screen that is not listed changes nothing, so the game's values are not restored
  // twice.
  if (open == _viewWrappers.end()) return;
  _viewWrappers.erase(open);
  if (!_viewWrappers.empty()) return;
  Screen::SetFrameRate(_originalFrameRate);
  Input::SetDragThreshold(_originalDragThreshold);
  TriggerEvent({"main", ZephCenterEventType::ZephCenterClose});
  _container->SetActive(false);
}

// Runs at each opening and, with CheckForOrientation set, at each change of orientation.
void ZephCenter::MatchCanvas() {
  _containerCanvasScaler->MatchWidthOrHeight = OrientationManager::Current() == ScreenOrientation::Portrait ? 0 : 1;
}

// What others hear of it.

void ZephCenter::TriggerEvent(const ZephCenterEventArgs& args) {
  // Without listeners the event is not logged either.
  if (OnInteraction().IsEmpty()) return;
  ZephLogger::LogEvent(args.ToString(), "ZephCenter");
  OnInteraction()(State().instance, args);
}

void ZephCenter::TrackCustomEvent(const std::string& eventName, const std::vector<connector::KeyValue>& tracks) {
  const ZephCenter* const centre = Instance();
  // Without a centre, or before SetUp has given it a queue, the event is dropped.
  if (!centre || !centre->_queueExecutor) return;
  connector::RequestRegisterBatchedCustomEvent request;
  auto& event = request.batchedEvents.emplace_back();
  event.name = eventName;
  event.tracks = tracks;
  event.clientTimestamp = Clock::LocalNow().EpochMilliseconds();
  centre->_queueExecutor->QueueRequest(std::move(request));
}

const Register<ZephCenter> registered;

}  // namespace vexmo::privacy
