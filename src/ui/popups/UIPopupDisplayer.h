#pragma once

#include "ui/displayers/UIViewDisplayer.h"
#include "ui/popups/GenericPopupData.h"

namespace vexmo::ui {

class FullScreenAnimatedBlur;

// The layer of popups. Each is a new copy of its template: shown at once when none shows or when it is forced, else
// after those before it. One whose model is no longer true closes by itself. The first stands on a soft picture of the
// screen, one above it on a dark ground.
class UIPopupDisplayer : public UIViewDisplayer {
 public:
  // The popup, which may wait; the present one when the same view shows already; none without a template. The override
  // replaces what follows the closing of a popup until the next call.
  UIViewController* ShowPopup(const UIViewController* viewTemplate, const ViewModelRef& model = {}, bool forced = false,
                              Action<> overrideCloseAction = {});
  void NavigateBack() override;
  void NavigateBackAndKeepBlur();  // for another popup that follows at once

  void ShowBackground(UIViewController* view);
  void EnableBlur();
  void EnableDarkOverlay(UIViewController* view);
  void DisableBlurAnimated(UIViewController* view);
  void DisableBlurInstantly();
  FullScreenAnimatedBlur* GetBlur() const { return _blur; }

  void LateUpdate() override;

  static constexpr auto Fields() {
    using D = UIPopupDisplayer;
    return ExtendFields<UIViewDisplayer>(Field("blur", &D::_blur), Field("showAnimation", &D::_showAnimation),
                                         Field("hideAnimation", &D::_hideAnimation),
                                         Field("darkOverlay", &D::_darkOverlayBackground));
  }

 protected:
  void OnInit() override;

 private:
  Ref<FullScreenAnimatedBlur> _blur;
  ClipRef _showAnimation, _hideAnimation;
  Ref<GameObject> _darkOverlayBackground;
  GenericPopupData::BackgroundType _backgroundType = GenericPopupData::BackgroundType::Blur;  // of the last call
  Action<> _overrideCloseAction;
};

}  // namespace vexmo::ui
