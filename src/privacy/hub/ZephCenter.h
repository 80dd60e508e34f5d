#pragma once

#include "connector/QueueExecutor.h"
#include "engine/canvas/CanvasScaler.h"
#include "privacy/consent/ConsentApi.h"
#include "privacy/consent/PrivacyManager.h"
#include "privacy/data/DataManagementWrapper.h"
#include "privacy/helpcentre/HelpCenterWrapper.h"
#include "privacy/hub/LicensesWrapper.h"
#include "privacy/hub/TermsWrapper.h"
#include "privacy/hub/ZephCenterEventArgs.h"
#include "privacy/permission/TrackingWrapper.h"
#include "privacy/support/SupportChatApi.h"
#include "privacy/support/SupportChatApiStub.h"
#include "privacy/texts/OrientationManager.h"

namespace vexmo::privacy {

// The help and privacy centre: a layer over the whole game for terms, consent, data and help. It lives as long as the
// game, and shows while one of its screens is open.
class ZephCenter : public Component {
 public:
  static constexpr std::string_view Tag = "ZEPH Center";

  static ZephCenter* Instance();  // none before a scene brought it along, which is an error
  static bool Exists();
  static bool IsInitialised();
  static bool IsOpen();
  static GameObject* Page();  // in front, none while it is closed

  using Segmentation = ISegmentationPersistedDataAdapter;
  using CorePlayer = ICorePlayerPersistedDataAdapter;
  // At each start of the login scene. A custom class of settings requests is heard beside the usual one.
  template <connector::IsRequest... CustomSettings>
  static void Init(connector::QueueExecutor& queue, std::shared_ptr<Segmentation> segmentation,
                   std::shared_ptr<CorePlayer> player, backend::IUserMethods* userMethods) {
    ZephCenter* const centre = Instance();
    if (!centre) return;
    centre->_privacyManager->Init<CustomSettings...>(queue);
    centre->SetUp(queue, std::move(segmentation), std::move(player), userMethods);
  }

  // Whoever asks for these needs the centre to be there.
  static TermsWrapper& TermsOfService() { return *Instance()->_terms; }
  static HelpCenterWrapper& HelpCenter() { return *Instance()->_helpCenter; }
  static TrackingWrapper& Tracking() { return *Instance()->_tracking; }
  static DataManagementWrapper& DataManagement() { return *Instance()->_dataManagement; }
  static LicensesWrapper& Licenses() { return *Instance()->_licenses; }

  // What the player opened to read, since the game goes on below it. Questions that need an answer stay.
  static void ClosePages();

  static Event<ZephCenter*, const ZephCenterEventArgs&>& OnInteraction();
  static void TriggerEvent(const ZephCenterEventArgs& args);
  static void TrackCustomEvent(const std::string& eventName, const std::vector<connector::KeyValue>& tracks = {});

  // The player has answered what there was to ask; comes again when the answers are changed.
  static Event<>& OnConsentFlowCompleted();
  bool IsConsentFlowCompleted() const { return _isConsentFlowCompleted; }
  void StartCmp();
  IConsentApi& ConsentApi() { return _consentApi; }
  ConsentEventSubscriber& ConsentEventSub() { return *_consentApi.ConsentEventSub(); }

  ISupportChatApi& SupportChatApi();
  PrivacyManager& Privacy() const { return *_privacyManager; }
  const CorePlayer& Player() const { return *_player; }

  void Awake() override;
  void OnDestroy() override;

  static constexpr auto Fields() {
    using Z = ZephCenter;
    return FieldTable(Field("container", &Z::_container), Field("scaler", &Z::_containerCanvasScaler),
                      Field("orientation", &Z::_orientationManager), Field("privacyManager", &Z::_privacyManager),
                      Field("helpCenter", &Z::_helpCenter), Field("terms", &Z::_terms),
                      Field("tracking", &Z::_tracking), Optional("supportChat", &Z::_supportChat),
                      Field("dataManagement", &Z::_dataManagement), Field("licenses", &Z::_licenses),
                      Field("autoInitializeCmp", &Z::_autoInitializeCMP));
  }

 private:
  void SetUp(connector::QueueExecutor& queue, std::shared_ptr<Segmentation> segmentation,
             std::shared_ptr<CorePlayer> player, backend::IUserMethods* userMethods);
  void OnWrapperOpened(AbstractViewWrapper& wrapper, const CorePlayer& player, Language language);
  void OnWrapperClosed(AbstractViewWrapper& wrapper);
  void OnLoggedOut();
  void MatchCanvas();
  void CompleteConsentFlow() { _isConsentFlowCompleted = true; }

  Ref<GameObject> _container;
  Ref<CanvasScaler> _containerCanvasScaler;
  Ref<OrientationManager> _orientationManager;
  Ref<PrivacyManager> _privacyManager;
  Ref<HelpCenterWrapper> _helpCenter;
  Ref<TermsWrapper> _terms;
  Ref<DataManagementWrapper> _dataManagement;
  Ref<LicensesWrapper> _licenses;
  Ref<TrackingWrapper> _tracking;
  Ref<privacy::SupportChatApi> _supportChat;
  bool _autoInitializeCMP = true;

  privacy::ConsentApi _consentApi;
  SupportChatApiStub _supportChatStub;
  connector::QueueExecutor* _queueExecutor = nullptr;
  std::shared_ptr<Segmentation> _segmentation = std::make_shared<Segmentation>();
  std::shared_ptr<CorePlayer> _player = std::make_shared<CorePlayer>();
  std::vector<AbstractViewWrapper*> _viewWrappers;  // those that are open
  int _originalFrameRate = 0;
  int _originalDragThreshold = 0;
  bool _isConsentFlowCompleted = false;
};

}  // namespace vexmo::privacy
