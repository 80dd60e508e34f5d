/*
 * Turns an action and its parameter into a listener that opens an address or goes to a view once
 * it is called.
 */
#include "ui/actions/GameActions.h"

#include "engine/core/Log.h"
#include "platform/AddressOpener.h"
#include "services/extensions/StringExtensions.h"
#include "ui/system/UISystem.h"

namespace vexmo::ui {

std::string GameActionModel::ToString() const {
  return fmt::format("[GameActionData] action: {} parameter: {}", action, parameter);
}

Action<> GameActions::Execute(const GameActionModel& model) {
  // Holds its own copy of the model, so the listener doesn't depend on how long the caller's
  // lives.
  return [model] {
    Log::Information("[GameAction] Executing: {}", model.ToString());
    if (model.action == OpenUrl) {
      if (services::IsValidUri(model.parameter)) platform::AddressOpener::Get().Open(model.parameter);
    } else if (model.action == OpenView) {
      if (auto* views = UISystem::Instance()) views->GoToTag(model.parameter);
    } else if (model.action != OpenStore) {
      // "open_store" ends without effect or error; other verbs are logged.
      Log::Error("[GameAction] Failed to execute: {}", model.ToString());
    }
  };
}

}  // namespace vexmo::ui
