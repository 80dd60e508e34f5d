#pragma once

#include "engine/objects/DataAsset.h"
#include "ui/popups/UIPopupDisplayer.h"
#include "ui/system/UISystemLayer.h"
#include "ui/system/UISystemSources.h"

namespace vexmo::ui {

struct SomethingWentWrongPopupData;
class UICamera;
class UINotificationDisplayer;
class UIPageDisplayer;
class UIStackDisplayer;

// Opens every screen, popup and notice of the game scene, and leads the back key to the one on top.
//   UISystem::Instance()->ShowFullScreen<ShopView>(model);
class UISystem : public Component {
 public:
  static UISystem* Instance();  // none outside the game scene
  static bool InstanceExists();

  Event<> OnPopupLayerClosed;         // each time the popup layer switches what lies below it back on
  Ref<GameObject> RateUsPopupHelper;  // carries the component that decides when to ask for a rating

  // Each answers the view, which may have to wait for its turn, or none when there is none to show.
  UIViewController* ShowPopup(const UIViewController* viewTemplate, const ViewModelRef& model = {},
                              bool forced = false);
  void ShowPopup(const std::shared_ptr<GenericPopupData>& data, bool forced = false);
  template <class T>
    requires std::is_base_of_v<UIViewController, T>
  T* ShowPopup(const ViewModelRef& model = {}, bool forced = true, Action<> overrideCloseAction = {}) {
    return dynamic_cast<T*>(ShowPopupOverriding(_viewSources->GetTemplate<T>(), model, forced, overrideCloseAction));
  }
  void ShowSomethingWentWrongPopup(const std::shared_ptr<SomethingWentWrongPopupData>& data, bool forced = false);
  void ShowNoInternetConnectionPopup();

  UIViewController* ShowFullScreen(const UIViewController* viewTemplate, Action<> onComplete = {});
  UIViewController* ShowFullScreen(const UIViewController* viewTemplate, const ViewModelRef& model,
                                   UIViewController* parentView = nullptr);
  template <class T>
    requires std::is_base_of_v<UIViewController, T>
  T* ShowFullScreen(const ViewModelRef& model = {}, UIViewController* parentView = nullptr) {
    return dynamic_cast<T*>(ShowFullScreen(_viewSources->GetTemplate<T>(), model, parentView));
  }

  void ShowNotification(const ViewModelRef& model, bool forced = false);
  UIViewController* ShowCustomNotification(const UIViewController* viewTemplate, const ViewModelRef& model,
                                           bool forced = false);
  void HideCustomNotification(UIViewController* view, Action<> onComplete = {});
  void RemovePermanentNotification();

  // Close everything above the pages.
  UIViewController* GoToTag(std::string_view tag);
  void GoHome();

  UIViewController* GetCurrentView() const;
  std::string GetCurrentTag() const;  // empty for none
  // What the player sees and can use, as UIViewController::IsInFront says: none, or the outer view.
  UIViewController* GetFrontView() const;
  bool IsInFront(const UIViewController& view) const;
  UIViewController* HomePage() const;  // the first one
  UIPopupDisplayer* GetPopupDisplayer() const;
  UINotificationDisplayer* GetNotificationDisplayer() const;
  UICamera* GetCamera() const { return _mainCamera; }
  Canvas* RewardCanvas() const { return _rewardCanvas; }
  int GetCanvasHeight() const { return int(Transform().Size().y); }
  float GetHeight() const { return Transform().Size().y; }
  float GetWidth() const { return Transform().Size().x; }

  bool AndroidBackEnabled() const { return _androidBackEnabled; }
  void SetAndroidBackEnabled(bool enabled) { _androidBackEnabled = enabled; }

  void RefreshSafeAreaComponents(bool hasBannerAd, bool animate = false);
  void SetAllLayersActive(bool active, bool makeSurePopupBlurDontEnableOtherLayers = false);
  void SetLayerBelowEnabled(const UISystemLayer& layer, bool enable);
  UISystemLayer* LayerBelow(const UISystemLayer& layer) const;  // the next one with a view, or none

  // Behind clouds.
  void LoadSceneAdditive(const std::string& scene, bool setMainCameraActive = false);
  void UnloadSceneAndGoBackToMainScene(const std::string& scene, bool setMainCameraActive = true);

  void Awake() override;
  void Update() override;
  void LateUpdate() override;

  static constexpr auto Fields() {
    using S = UISystem;
    return FieldTable(Field("viewSources", &S::_viewSources), Field("pageLayer", &S::_defaultLayer),
                      Field("fullscreenLayer", &S::_fullscreenLayer), Field("popupLayer", &S::_popupLayer),
                      Field("notificationLayer", &S::_notificationLayer), Optional("rewardCanvas", &S::_rewardCanvas),
                      Optional("genericPopup", &S::_genericPopupTemplate),
                      Optional("somethingWentWrongPopup", &S::_somethingWentWrongTemplate),
                      Optional("rateUsPopupHelper", &S::RateUsPopupHelper));
  }

 protected:
  virtual void OnQuit() = 0;  // the back key found nothing to close
  virtual void OnInit() = 0;

  Event<UIViewController*> _onViewWillShow;  // of every layer, also for a view that is uncovered
  Event<UIViewController*> _onViewShown;     // another one is in front

 private:
  UIViewController* ShowPopupOverriding(const UIViewController* viewTemplate, const ViewModelRef& model, bool forced,
                                        const Action<>& overrideCloseAction);
  void RelayViewWillShow(UIViewController* view) { _onViewWillShow(view); }
  void OnPopupBlurEnabled(bool isEnabled) { SetLayerBelowEnabled(*_popupLayer, !isEnabled); }
  void CloseAllAbovePages();
  const UISystemLayer& TopLayer() const;  // below the notices
  void RefreshViews();
  void BehindClouds(std::function<void()> call);

  Ref<UISystemSources> _viewSources;
  Ref<UISystemLayer> _defaultLayer, _fullscreenLayer, _popupLayer, _notificationLayer;
  Ref<Canvas> _rewardCanvas;
  Ref<UIViewController> _genericPopupTemplate, _somethingWentWrongTemplate;
  std::vector<Ref<UISystemLayer>> _layers;
  Ref<UICamera> _mainCamera;
  std::vector<Ref<UIViewController>> _inFront;  // at the end of the last frame, the inner view last
  Ref<UIViewController> _lastShown;
  int64_t _minute = 0;  // of the server's time, in which views were last refreshed
  bool _androidBackEnabled = true;
};

}  // namespace vexmo::ui
