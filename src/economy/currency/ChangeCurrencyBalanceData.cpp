/*
 * Asks the UI system for the tag of the current view, if there is one.
 */
#include "economy/currency/ChangeCurrencyBalanceData.h"

#include "ui/system/UISystem.h"

namespace vexmo::economy {

std::string CurrentViewTag() {
  const ui::UISystem* views = ui::UISystem::Instance();
  return views ? views->GetCurrentTag() : "";
}

}  // namespace vexmo::economy
