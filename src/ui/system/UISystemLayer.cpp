/*
 * Ties a layer's visibility to the views its displayer shows. Start subscribes to the displayer's
 * first and last view events: they switch the layer's own view on and off and, with automatic
 * handling, ask UISystem to do the same for the layer beneath. UISystem in turn calls EnableLayer
 * on that lower layer.
 */
#include "ui/system/UISystemLayer.h"

#include "engine/core/Log.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

void UISystemLayer::CompleteTemplate() {
  // Only fills what the template left unset, so an explicit reference wins.
  if (!_displayer) _displayer = GetComponent<UIViewDisplayer>();
  if (!_view) _view = GetComponent<UIViewController>();
  if (!_view) Log::Error("View is null on layer {}", Name());
}

void UISystemLayer::Start() {
  _displayer->OnFirstViewWillShow.Add({this, [this] { SwitchOwnView(true); }});
  // The lower layer goes off only once the first view is fully shown, and returns as the last one
  // starts to hide, so it is there during both animations.
  _displayer->OnFirstViewShown.Add({this, [this] { SwitchLayerBelow(false); }});
  _displayer->OnLastViewWillHide.Add({this, [this] { SwitchLayerBelow(true); }});
  _displayer->OnLastViewHidden.Add({this, [this] { SwitchOwnView(false); }});
  if (_automaticLowerLayerHandling) _displayer->OnLastViewHidden.Add({this, &UISystemLayer::OnUncovered});
}

void UISystemLayer::OnUncovered() {
  const UISystem* const system = UISystem::Instance();
  const UISystemLayer* const lower = system ? system->LayerBelow(*this) : nullptr;
  // Completes the uncovering: this follows once the last view is hidden, while the layer itself
  // was switched on when hiding began.
  if (UIViewController* view = lower ? lower->GetDisplayer()->GetCurrentView() : nullptr) view->TriggerOnShown();
}

void UISystemLayer::SwitchOwnView(bool enable) {
  if (_view) _view->EnableView(enable);
}

void UISystemLayer::SwitchLayerBelow(bool enable) {
  if (UISystem* system = UISystem::Instance(); system && _automaticLowerLayerHandling)
    system->SetLayerBelowEnabled(*this, enable);
}

bool UISystemLayer::IsVisible() const {
  const auto* canvas = GetComponent<Canvas>();
  // Without a canvas the object's active state alone decides.
  return Object().IsActiveInHierarchy() && (!canvas || (canvas->IsEnabled() && canvas->IsVisible));
}

void UISystemLayer::EnableLayer(bool enable) {
  // The show callbacks run before the view is enabled; disabling triggers none here.
  if (enable && _view) _view->TriggerShowCallbacks();
  SwitchOwnView(enable);
}

void UISystemLayer::RefreshSafeAreaComponents(bool hasBannerAd, bool animate) {
  for (const auto& area : _safeAreaComponents)
    if (area) area->Refresh(hasBannerAd, animate);
}

const Register<UISystemLayer> registered;

}  // namespace vexmo::ui
