/*
 * Coordinates the layers of pages, full screens, popups and notices. Requests to open a view pass
 * to the displayer of the matching layer, and layers report back through events set up in Awake.
 * Update sends the back key to the topmost active layer. LateUpdate refreshes views, then compares
 * the views in front with those of the last frame and tells the ones that changed. Layer order
 * matters throughout: the index given in Awake decides which layer is switched off beneath
 * another.
 */
#include "ui/system/UISystem.h"

#include "engine/core/Guarded.h"
#include "engine/core/Log.h"
#include "engine/core/ProcessWide.h"
#include "engine/input/Input.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/World.h"
#include "platform/ScreenReader.h"
#include "services/caching/StateVersion.h"
#include "services/texts/ScriptLocalization.h"
#include "services/time/CommonHelper.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/displayers/UIStackDisplayer.h"
#include "ui/notifications/UINotificationDisplayer.h"
#include "ui/overlays/Cover.h"
#include "ui/pages/UIPageDisplayer.h"
#include "ui/popups/NoInternetViewModel.h"
#include "ui/popups/SomethingWentWrongPopup.h"
#include "ui/system/FullscreenTransition.h"

namespace vexmo::ui {

namespace {
struct Shared {
  Ref<UISystem> instance;
};
}  // namespace

UISystem* UISystem::Instance() {
  auto& cached = ProcessWide<Shared>().instance;
  // The tag search runs only while the cached reference is empty, so it repeats on each call until
  // a system is found.
  if (!cached)
    if (const GameObject* root = World::Get().FindByTag("UISystemInstance")) cached = root->GetComponent<UISystem>();
  return cached;
}

// Looks at the cache alone and doesn't search, so it stays false until Instance has found the
// system once.
bool UISystem::InstanceExists() { return bool(ProcessWide<Shared>().instance); }

void UISystem::Awake() {
  Input::FitDragThreshold();
  for (UISystemLayer* layer : Object().GetComponentsInChildren<UISystemLayer>()) {
    // Taken before the layer is added, so the first gets 0 and Index equals the position in
    // _layers. LayerBelow relies on that.
    layer->Index = int(_layers.size());
    _layers.push_back(layer);
    layer->GetDisplayer()->OnViewWillShow.Add({this, &UISystem::RelayViewWillShow});
  }
  _mainCamera = World::Get().Find<UICamera>();
  GetPopupDisplayer()->GetBlur()->OnBlurEnabled.Add({this, &UISystem::OnPopupBlurEnabled});
  // Comes last so that derived systems find the layers, camera and blur handler in place.
  OnInit();
}

void UISystem::Update() {
  // While a cover is held or back is disabled the key is dropped, not kept for later.
  if (!Input::WentDown(Key::Escape) || !_androidBackEnabled || Cover::IsHeld()) return;
  // Asked from the top down with a return at each step, so one press reaches a single layer.
  // OnQuit is left for when none of the three is active.
  if (_notificationLayer->IsActive()) return _notificationLayer->GetDisplayer()->OnAndroidBackPressed();
  if (_popupLayer->IsActive()) return _popupLayer->GetDisplayer()->OnAndroidBackPressed();
  if (_fullscreenLayer->IsActive()) return _fullscreenLayer->GetDisplayer()->OnAndroidBackPressed();
  OnQuit();
}

void UISystem::LateUpdate() {
  RefreshViews();
  std::vector<Ref<UIViewController>> now;
  // Collects the outer view first and the innermost last. The list is empty while GetFrontView
  // answers none.
  for (UIViewController* view = GetFrontView(); view; view = view->ViewInside()) now.push_back(view);
  // Only the outer view counts here. _lastShown outlives an empty list, so a view that returns
  // after a cover isn't announced again unless another came between.
  if (!now.empty() && _lastShown != now.front()) {
    _lastShown = now.front();
    _onViewShown(_lastShown);
  }
  // Stored before any view is told, so the next frame compares with this frame's list. It is
  // copied because the loops below still need it.
  const auto before = std::exchange(_inFront, now);
  // The screen reader follows the innermost view. Going from [A] to [A, B] enters B; going back to
  // [A] enters nothing, since A was already in the old list.
  if (!now.empty() && std::ranges::find(before, now.back()) == before.end())
    platform::ScreenReader::Get().Enter(now.back()->Object());
  const auto tell = [](const Ref<UIViewController>& view, bool isInFront) {
    if (view) Guarded([&] { return view->Origin("OnFront"); }, [&] { view->OnFront(isInFront); });
  };
  // Views that left hear of it before new ones do. When popup P replaces [A, B], A and B get false
  // first, then P gets true.
  for (const auto& view : before)
    if (std::ranges::find(now, view) == now.end()) tell(view, false);
  for (const auto& view : now) {
    if (std::ranges::find(before, view) == before.end()) tell(view, true);
    if (view) view->MeetFront();
  }
}

// Each minute may end an offer, a countdown's hour or the day. A view that still comes has just been filled.
void UISystem::RefreshViews() {
  // Whole minutes: 119,999 ms gives 1 and 120,000 ms gives 2, which raises the state version once.
  // The version goes up before the views below follow the state.
  const int64_t minute = services::CommonHelper::GetCurrentServerTime().EpochMilliseconds() / 60'000;
  if (std::exchange(_minute, minute) != minute) services::StateVersion::Raise();
  const UISystemLayer& layer = TopLayer();
  if (layer.View()) layer.View()->FollowState();
  for (UIViewController* view = layer.GetDisplayer()->GetCurrentView(); view; view = view->ViewInside()) {
    // Ends the whole walk, so views inside one that is still showing or is inactive are not
    // refreshed either.
    if (view->Animator().IsShowing() || !view->Object().IsActiveInHierarchy()) return;
    view->FollowState();
  }
}

// ---- opening views

UIViewController* UISystem::ShowPopupOverriding(const UIViewController* viewTemplate, const ViewModelRef& model,
                                                bool forced, const Action<>& overrideCloseAction) {
  // A missing template answers none here, without reaching the popup displayer.
  return viewTemplate ? GetPopupDisplayer()->ShowPopup(viewTemplate, model, forced, overrideCloseAction) : nullptr;
}

UIViewController* UISystem::ShowPopup(const UIViewController* viewTemplate, const ViewModelRef& model, bool forced) {
  return GetPopupDisplayer()->ShowPopup(viewTemplate, model, forced);
}

void UISystem::ShowPopup(const std::shared_ptr<GenericPopupData>& data, bool forced) {
  if (!_genericPopupTemplate)
    return Log::Error("Generic Popup Prefab is null, will not show popup. Reference is missing in UISystem.");
  ShowPopup(_genericPopupTemplate, data, forced);
}

void UISystem::ShowSomethingWentWrongPopup(const std::shared_ptr<SomethingWentWrongPopupData>& data, bool forced) {
  if (!_somethingWentWrongTemplate)
    return Log::Error("Something Went Wrong Prefab is null, will not show popup. Reference is missing in UISystem.");
  ShowPopup(_somethingWentWrongTemplate, data, forced);
}

void UISystem::ShowNoInternetConnectionPopup() {
  constexpr const char* noInternetPopup = "NoInternetPopup";
  // Keeps repeated connection failures from stacking the popup while it is the current view.
  if (GetCurrentTag() == noInternetPopup) return;
  const auto model = std::make_shared<NoInternetViewModel>();
  model->TitleText = Terms::ERROR_NO_INTERNET_TITLE();
  model->BodyText = Terms::ERROR_NO_INTERNET_MESS();
  ShowPopupOverriding(_viewSources->GetTemplate(noInternetPopup), model, true, {});
}

UIViewController* UISystem::ShowFullScreen(const UIViewController* viewTemplate, Action<> onComplete) {
  return _fullscreenLayer->GetDisplayer<UIStackDisplayer>()->ShowView(viewTemplate, nullptr, nullptr,
                                                                      std::move(onComplete));
}

UIViewController* UISystem::ShowFullScreen(const UIViewController* viewTemplate, const ViewModelRef& model,
                                           UIViewController* parentView) {
  return _fullscreenLayer->GetDisplayer<UIStackDisplayer>()->ShowView(viewTemplate, model, parentView);
}

void UISystem::ShowNotification(const ViewModelRef& model, bool forced) {
  GetNotificationDisplayer()->ShowNotification(ModelAs<NotificationViewModel>(model), forced);
}

UIViewController* UISystem::ShowCustomNotification(const UIViewController* viewTemplate, const ViewModelRef& model,
                                                   bool forced) {
  return GetNotificationDisplayer()->ShowView(viewTemplate, model, forced);
}

void UISystem::HideCustomNotification(UIViewController* view, Action<> onComplete) {
  GetNotificationDisplayer()->HideView(view, std::move(onComplete));
}

void UISystem::RemovePermanentNotification() { GetNotificationDisplayer()->RemovePermanentNotification(); }

UIViewController* UISystem::GoToTag(std::string_view tag) {
  // The layers above are emptied first, so the chosen page isn't shown beneath a popup or screen.
  CloseAllAbovePages();
  return _defaultLayer->GetDisplayer<UIPageDisplayer>()->ShowTag(tag);
}

void UISystem::GoHome() {
  CloseAllAbovePages();
  _defaultLayer->GetDisplayer<UIPageDisplayer>()->ShowIndex(0);
}

void UISystem::CloseAllAbovePages() {
  for (const auto& layer : {_popupLayer, _fullscreenLayer}) {
    UIViewDisplayer& displayer = *layer->GetDisplayer();
    while (displayer.HasActiveViews()) {
      // A displayer can count as active with an empty stack while views only wait in its queue.
      // Dropping the queue keeps them from opening one after another as the loop navigates back.
      // The loop ends only once HasActiveViews turns false.
      if (displayer.Stack().IsEmpty()) displayer.DropQueue();
      displayer.NavigateBack();
    }
  }
}

// ---- what shows

const UISystemLayer& UISystem::TopLayer() const {
  // Notices are left out, so GetCurrentView and GetCurrentTag answer the view beneath a notice.
  for (const auto& layer : {_popupLayer, _fullscreenLayer})
    if (layer->IsActive()) return *layer;
  return *_defaultLayer;
}

UIViewController* UISystem::GetCurrentView() const { return TopLayer().GetDisplayer()->GetCurrentView(); }

UIViewController* UISystem::GetFrontView() const {
  if (Cover::IsHeld()) return nullptr;
  for (const UISystemLayer* layer : {_notificationLayer, _popupLayer, _fullscreenLayer, _defaultLayer}) {
    // Tested before IsActive, so a layer in the middle of a change hides everything below it, even
    // if it doesn't count as active. Layers beneath the first active one are not examined.
    if (layer->GetDisplayer()->IsChanging()) return nullptr;
    if (!layer->IsActive()) continue;
    UIViewController* const top = layer->GetDisplayer()->GetCurrentView();
    return top && top->Object().IsActiveInHierarchy() ? top : nullptr;  // another scene may stand in its place
  }
  return nullptr;
}

bool UISystem::IsInFront(const UIViewController& view) const {
  // Walks from the outer view inwards, so a page and the view inside it can both be in front.
  const UIViewController* shown = GetFrontView();
  while (shown && shown != &view) shown = shown->ViewInside();
  return shown;
}

std::string UISystem::GetCurrentTag() const {
  const UIViewController* current = GetCurrentView();
  return current ? current->GetTag() : "";
}

UIViewController* UISystem::HomePage() const {
  const auto* pages = _defaultLayer->GetDisplayer<UIPageDisplayer>();
  // The first page is read only after the empty check, as front() on an empty list is undefined.
  return pages->Pages().empty() ? nullptr : pages->Stack().GetPersistedView(*pages->Pages().front());
}

UIPopupDisplayer* UISystem::GetPopupDisplayer() const { return _popupLayer->GetDisplayer<UIPopupDisplayer>(); }
UINotificationDisplayer* UISystem::GetNotificationDisplayer() const {
  return _notificationLayer->GetDisplayer<UINotificationDisplayer>();
}

// ---- layers and scenes

UISystemLayer* UISystem::LayerBelow(const UISystemLayer& layer) const {
  // Must come before the subtraction, because size_t(0) - 1 would wrap round to a huge index.
  if (layer.Index == 0) return nullptr;
  // Skips inactive layers but stops at 0 whatever its state. With layer 1 inactive, the layer
  // below 2 is layer 0.
  size_t below = size_t(layer.Index) - 1;
  while (below > 0 && !_layers[below]->IsActive()) --below;
  return _layers[below]->Object().IsActive() ? _layers[below].Get() : nullptr;  // another scene may stand in its place
}

void UISystem::SetLayerBelowEnabled(const UISystemLayer& layer, bool enable) {
  UISystemLayer* const lower = LayerBelow(layer);
  if (!lower) return;
  lower->EnableLayer(enable);
  if (!enable) return;
  // Above this point both directions are alike; from here on something is being uncovered. The
  // popup layer announces that through its event, while other layers tell the uncovered view that
  // it will show.
  if (layer.GetDisplayer<UIPopupDisplayer>()) return OnPopupLayerClosed();
  if (UIViewController* uncovered = lower->GetDisplayer()->GetCurrentView()) uncovered->TriggerOnWillShow();
}

void UISystem::RefreshSafeAreaComponents(bool hasBannerAd, bool animate) {
  for (const auto& layer : _layers)
    if (layer) layer->RefreshSafeAreaComponents(hasBannerAd, animate);
}

void UISystem::SetAllLayersActive(bool active, bool makeSurePopupBlurDontEnableOtherLayers) {
  // The popup layer and its blur go off ahead of the loop, because a blur reported as off makes
  // OnPopupBlurEnabled switch the layer below on again.
  if (!active && makeSurePopupBlurDontEnableOtherLayers) {
    _popupLayer->Object().SetActive(false);
    GetPopupDisplayer()->GetBlur()->Object().SetActive(false);
  }
  for (const auto& layer : _layers) layer->Object().SetActive(active);
}

void UISystem::LoadSceneAdditive(const std::string& scene, bool setMainCameraActive) {
  // The scene name is captured by value, since the call may run long after the caller's string is
  // gone.
  BehindClouds([this, scene, setMainCameraActive] {
    Scenes::LoadAdditively(scene);
    _mainCamera->Object().SetActive(setMainCameraActive);
    SetAllLayersActive(false, true);
  });
}

void UISystem::UnloadSceneAndGoBackToMainScene(const std::string& scene, bool setMainCameraActive) {
  BehindClouds([this, scene, setMainCameraActive] {
    Scenes::Unload(scene);
    // Layers come back before the views are looked at, since LayerBelow answers none for a layer
    // whose object is inactive.
    SetAllLayersActive(true, false);
    // A link may have closed the screens meanwhile, and then nothing covers the pages any more.
    if (!_fullscreenLayer->GetDisplayer()->HasActiveViews()) {
      SetLayerBelowEnabled(*_fullscreenLayer, true);
      if (UIViewController* page = _defaultLayer->GetDisplayer()->GetCurrentView()) page->TriggerOnShown();
    }
    _mainCamera->Object().SetActive(setMainCameraActive);
  });
}

void UISystem::BehindClouds(std::function<void()> call) {
  FullscreenTransition* const transition = FullscreenTransition::Instance();
  // Without a transition the exchange happens at once, before this returns; otherwise it waits
  // until the clouds have closed.
  if (!transition) return call();
  transition->StartFullscreenTransition(FullscreenTransitionType::Clouds, {this, std::move(call)});
}

}  // namespace vexmo::ui
