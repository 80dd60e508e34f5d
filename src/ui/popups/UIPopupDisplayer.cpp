/*
 * Runs the layer of popups. ShowPopup picks a background, keeps it in _backgroundType and hands
 * the view to the base class's queue; OnInit ties the base's signals to the blur, and
 * ShowBackground reads the kept type to decide what to draw. LateUpdate tells the screen reader
 * what can be used now and closes a popup whose model no longer holds.
 */
#include "ui/popups/UIPopupDisplayer.h"

#include "engine/input/Input.h"
#include "engine/objects/Template.h"
#include "platform/ScreenReader.h"
#include "services/audio/GameSounds.h"
#include "ui/blur/FullScreenAnimatedBlur.h"
#include "ui/seams/ConsentCentre.h"

namespace vexmo::ui {

void UIPopupDisplayer::OnInit() {
  OnShowBackground.Add({this, &UIPopupDisplayer::ShowBackground});
  OnHideBackground.Add({this, &UIPopupDisplayer::DisableBlurAnimated});
  OnLastViewHidden.Add({this, &UIPopupDisplayer::DisableBlurInstantly});
}

UIViewController* UIPopupDisplayer::ShowPopup(const UIViewController* viewTemplate, const ViewModelRef& model,
                                              bool forced, Action<> overrideCloseAction) {
  _overrideCloseAction = std::move(overrideCloseAction);
  if (const auto data = ModelAs<GenericPopupData>(model)) {
    // Below an open popup nothing is drawn any more, so a new picture of the screen would be black.
    if (forced && !Stack().IsEmpty() && data->Background == GenericPopupData::BackgroundType::Blur)
      data->Background = GenericPopupData::BackgroundType::DarkOverlay;
    // The model is shared, so a background changed above is also seen by whoever else holds the
    // data.
    _backgroundType = data->Background;
  } else {
    using enum GenericPopupData::BackgroundType;
    _backgroundType = Stack().IsEmpty() ? Blur : DarkOverlayGeneric;
    // Not done for GenericPopupData: those popups can share one template and still say different
    // things, so each is queued.
    if (viewTemplate && Stack().IsCurrentView(*viewTemplate)) return GetCurrentView();
  }
  if (Stack().IsEmpty() || forced) Input::DropFocus();  // what is typed now isn't meant for a field below
  // Comes after the choice of background, because ShowBackground reads _backgroundType.
  UIViewController* const popup = ShowQueued(viewTemplate, _showAnimation, model, nullptr, forced);
  if (popup) services::GameSounds::PlayShowPopup();
  return popup;
}

// Without an override the base class closes the view. With one, the current view is brought to the
// front and hidden here, and the override is passed along as the closing action.
void UIPopupDisplayer::NavigateBack() {
  if (!_overrideCloseAction) return UIViewDisplayer::NavigateBack(_hideAnimation, false);
  UIViewController* const current = GetCurrentView();
  if (!current) return;
  current->Object().MoveToFront();
  HideView(current, _hideAnimation, true, _overrideCloseAction);
}

void UIPopupDisplayer::LateUpdate() {
  UIViewController* const popup = GetCurrentView();
  const bool isInFront = popup && popup->IsInFront();
  // What lies below can't be pressed.
  const auto* centre = services::Seam<ConsentCentre>::Get();
  // A page of the consent centre goes before any popup; with neither, the screen reader gets null.
  GameObject* const page = centre ? centre->Page() : nullptr;
  platform::ScreenReader::Get().SetPage(page ? page : isInFront ? &popup->Object() : nullptr);
  // Not under a video, which may just be paying for what the popup offers.
  if (isInFront && !popup->IsStillTrue()) popup->Navigateback();
}

// Goes straight to the base class, past any override.
void UIPopupDisplayer::NavigateBackAndKeepBlur() { UIViewDisplayer::NavigateBack(_hideAnimation, true); }

void UIPopupDisplayer::ShowBackground(UIViewController* view) {
  // Blur and DarkOverlayGeneric exclude each other, so at most one of the two calls draws
  // something; for other types this layer draws nothing.
  if (_backgroundType == GenericPopupData::BackgroundType::DarkOverlayGeneric) EnableDarkOverlay(view);
  EnableBlur();
}

void UIPopupDisplayer::EnableBlur() {
  if (_backgroundType == GenericPopupData::BackgroundType::Blur) _blur->Enable();
}

void UIPopupDisplayer::EnableDarkOverlay(UIViewController* view) {
  // A child of the popup, moved to the back so that it lies behind the popup's own content.
  Instantiate(*_darkOverlayBackground, &view->Object(), true).MoveToBack();
}

void UIPopupDisplayer::DisableBlurAnimated(UIViewController*) { _blur->DisableAnimated(); }
void UIPopupDisplayer::DisableBlurInstantly() { _blur->DisableInstantly(); }

const Register<UIPopupDisplayer> registered;

}  // namespace vexmo::ui
