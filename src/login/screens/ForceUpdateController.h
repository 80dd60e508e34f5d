#pragma once

#include "services/singletons/PersistentSingleton.h"
#include "shell/rating/AppStore.h"
#include "ui/popups/GenericPopupData.h"
#include "ui/views/UIViewController.h"

namespace vexmo::login {

// Once the server wants a newer game, nothing can be done in this one but to fetch it.
class ForceUpdateController : public services::PersistentSingleton<ForceUpdateController> {
 public:
  void Init();
  // False when the player has to stay: the popup shows.
  bool Pause();

  static constexpr auto Fields() {
    return FieldTable(Field("popup", &ForceUpdateController::_popup), Field("store", &ForceUpdateController::_store));
  }

 private:
  void Listen(const std::string&) { Init(); }
  void ShowPopup();
  bool LeaveForUpgrade(ui::GenericPopupData::PopupResult);

  Ref<ui::UIViewController> _popup;
  Ref<shell::AppStore> _store;
  bool _shown = false;
};

}  // namespace vexmo::login
