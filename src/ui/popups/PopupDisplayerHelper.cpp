/*
 * Passes popups on to the scene's UIPopupDisplayer, which is looked up in the World on first need
 * and then kept. Both Show overloads end in one call of ShowPopup; without a displayer they give
 * null, and PopAll does nothing.
 */
#include "ui/popups/PopupDisplayerHelper.h"

#include "engine/objects/World.h"
#include "ui/blur/FullScreenAnimatedBlur.h"

namespace vexmo::ui {

UIViewController* PopupDisplayerHelper::Show(const std::shared_ptr<GenericPopupData>& genericPopupData, bool forced) {
  return Show(_genericPopupViewTemplate, genericPopupData, forced);
}

UIViewController* PopupDisplayerHelper::Show(const UIViewController* popupTemplate, const ViewModelRef& popupModel,
                                             bool forced) {
  UIPopupDisplayer* const layer = GetPopupDisplayer();
  return layer ? layer->ShowPopup(popupTemplate, popupModel, forced) : nullptr;
}

void PopupDisplayerHelper::PopAll() {
  UIPopupDisplayer* const layer = GetPopupDisplayer();
  if (!layer) return;
  if (layer->GetBlur()) layer->GetBlur()->AnimateOut({});
  layer->PopAll();
}

UIPopupDisplayer* PopupDisplayerHelper::GetPopupDisplayer() {
  // An empty reference is looked up again on each call, so a layer that turns up later is still
  // found.
  if (!_popupDisplayer) _popupDisplayer = World::Get().Find<UIPopupDisplayer>();
  return _popupDisplayer;
}

const Register<PopupDisplayerHelper> registered;

}  // namespace vexmo::ui
