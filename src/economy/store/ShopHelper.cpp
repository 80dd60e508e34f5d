/*
 * Finds the shop section of a currency and opens the shop popup on it. The type leads to its
 * Currency, which names a section, and that name is looked up in the layout that CurrencyMethods
 * holds. Without a layout or a matching Id the section is null, and no popup opens.
 */
#include "economy/store/ShopHelper.h"

#include "economy/currency/Currency.h"
#include "economy/currency/CurrencyMethods.h"
#include "economy/shop/ShopPopup.h"
#include "economy/shop/ShopPopupToggledMessage.h"
#include "services/bus/Broadcaster.h"
#include "services/bus/Messages.h"
#include "ui/system/UISystem.h"

namespace vexmo::economy {

using services::CurrencyType;

void ShopHelper::OpenShopPopup(CurrencyType type, bool forced, Action<> overrideCloseAction) {
  const SectionData* section = FindSection(type);
  if (!section || !ui::UISystem::InstanceExists()) return;
  // An open one goes over to that currency, and keeps its close action.
  if (dynamic_cast<ShopPopup*>(ui::UISystem::Instance()->GetCurrentView()))
    return services::Broadcaster::Publish(services::OpenCoinShopPopupMessage{.Missing = type});
  const auto model = std::make_shared<ShopPopupModel>();
  // The model takes the section itself and not the pointer, which holds only until the next
  // settings while the popup may stay open longer.
  model->Section = *section;
  ui::UISystem::Instance()->ShowPopup<ShopPopup>(model, forced, std::move(overrideCloseAction));
  services::Broadcaster::Publish(ShopPopupToggledMessage{.isShopPopupOpen = true});
}

bool ShopHelper::IsCoinsAvailable() { return FindSection(CurrencyType::Coins) != nullptr; }

std::string_view ShopHelper::GetSectionName(CurrencyType type) {
  const Currency* currency = Currency::Find(type);
  return currency ? currency->ShopSection : "";
}

// The layout is held by reference because the result points into its Sections. Of two sections
// with the same id the first is found.
const SectionData* ShopHelper::FindSection(std::string_view id) {
  const auto& layout = CurrencyMethods::Instance().StoreLayout();
  if (!layout) return nullptr;
  const auto found = std::ranges::find(layout->Sections, id, &SectionData::Id);
  return found == layout->Sections.end() ? nullptr : &*found;
}

}  // namespace vexmo::economy
