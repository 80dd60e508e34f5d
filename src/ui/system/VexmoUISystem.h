#pragma once

#include "ui/popups/GenericPopupData.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

// The view system of the game's own scene.
class VexmoUISystem : public UISystem {
 public:
  // The balances slide in; the callback comes when they are in place.
  void ShowCurrencyAnimationTarget(Action<> onShown);

  void OnDestroy() override;

 protected:
  void OnInit() override;
  void OnQuit() override;

 private:
  void OnViewWillShow(UIViewController*) {}
  void OnViewShown(UIViewController* view);
  bool OnQuitAnswered(GenericPopupData::PopupResult result);
};

}  // namespace vexmo::ui
