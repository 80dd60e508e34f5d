/*
 * Closes the app off with a popup once the backend's queue has been told that an upgrade is
 * needed. Init listens to the queue itself, while Pause lets go of it and waits for the next
 * loaded scene, which leads back to Init through Listen. Both look at Queue().Stop first, so a
 * demand raised while nobody listened still counts.
 */
#include "login/screens/ForceUpdateController.h"

#include "backend/Vantor.h"
#include "engine/core/Log.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/World.h"
#include "engine/screen/Screen.h"
#include "platform/AddressOpener.h"
#include "services/texts/Localisation.h"
#include "services/texts/ScriptLocalization.h"
#include "ui/overlays/LoadingIndicatorFullscreen.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::login {

namespace {
connector::QueueExecutor& Queue() { return backend::Vantor::Instance()->QueueExecutor(); }
}  // namespace

void ForceUpdateController::Init() {
  const Action<> show(this, &ForceUpdateController::ShowPopup);
  // Both listeners are taken away before one is added, so repeated calls don't pile up
  // subscriptions.
  Scenes::Loaded().Remove({this, &ForceUpdateController::Listen});
  Queue().ForceUpgradeReceivedEvent.Remove(show);
  if (Queue().Stop) return ShowPopup();
  Queue().ForceUpgradeReceivedEvent.Add(show);
}

bool ForceUpdateController::Pause() {
  if (Queue().Stop) {
    ShowPopup();
    return false;
  }
  Queue().ForceUpgradeReceivedEvent.Remove({this, &ForceUpdateController::ShowPopup});
  Scenes::Loaded().Add({this, &ForceUpdateController::Listen});
  return true;
}

void ForceUpdateController::ShowPopup() {
  if (_shown) return;
  Log::Warning("Update of the app is required!");
  auto* const displayer = World::Get().Find<ui::UIPopupDisplayer>();
  // _shown is still false here, so a later call can try again in a scene that has a displayer.
  if (!displayer) return;
  ui::LoadingIndicatorFullscreen::Hide();
  displayer->PopAll();
  // The label follows the same test as LeaveForUpgrade: without an address the button quits, so it
  // says exit.
  const std::string button =
      _store->Address.empty() ? Terms::GENERAL_EXIT() : services::Localisation::Text("update_popup_button");
  const auto demand =
      std::make_shared<ui::GenericPopupData>()->SetForced(Terms::update_popup_header(), Terms::update_popup_body(),
                                                          {this, &ForceUpdateController::LeaveForUpgrade}, {}, button);
  if (auto* popup = displayer->ShowPopup(_popup, demand)) popup->DisableAndroidBackNavigation = true;
  _shown = true;
}

// Without a store all that this version can do is to make way for the next. The popup stays either way.
bool ForceUpdateController::LeaveForUpgrade(ui::GenericPopupData::PopupResult) {
  if (_store->Address.empty())
    Screen::Quit();
  else
    platform::AddressOpener::Get().Open(_store->Address);
  return false;
}

const Register<ForceUpdateController, shell::AppStore> registered;

}  // namespace vexmo::login
