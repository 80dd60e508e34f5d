#include "economy/store/ShopHelper.h"

#include "economy/currency/CurrencyMethods.h"
#include "ui/seams/Shop.h"

namespace vexmo::economy {

using services::CurrencyType;

void ShopHelper::OpenShopPopup(CurrencyType type, bool, Action<>) {
  if (auto* shop = services::Seam<ui::Shop>::Get(); shop && FindSection(type)) shop->OpenShopPopup(type);
}

bool ShopHelper::IsCoinsAvailable() { return FindSection(CurrencyType::Coins) != nullptr; }

std::string_view ShopHelper::GetSectionName(CurrencyType type) {
  return type == CurrencyType::Tickets ? "Tickets" : type == CurrencyType::Coins ? "Glints" : "";
}

const SectionData* ShopHelper::FindSection(CurrencyType type) {
  const auto& layout = CurrencyMethods::Instance().StoreLayout();
  if (!layout) return nullptr;
  const auto found = std::ranges::find(layout->Sections, GetSectionName(type), &SectionData::Id);
  return found == layout->Sections.end() ? nullptr : &*found;
}

}  // namespace vexmo::economy
