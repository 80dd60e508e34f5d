#pragma once

#include <string_view>

#include "engine/core/Function.h"
#include "services/bus/CurrencyType.h"

namespace vexmo::economy {

struct SectionData;

// The way into the shop from any screen.
class ShopHelper {
 public:
  // Nothing while the shop isn't loaded, or has no section of that currency.
  static void OpenShopPopup(services::CurrencyType type, bool forced = false, Action<> overrideCloseAction = {});
  static bool IsCoinsAvailable();

  static std::string_view GetSectionName(services::CurrencyType type);
  // The section holds until the next settings.
  static const SectionData* FindSection(std::string_view id);
  static const SectionData* FindSection(services::CurrencyType type) { return FindSection(GetSectionName(type)); }
};

}  // namespace vexmo::economy
