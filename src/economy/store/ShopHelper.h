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
  static const SectionData* FindSection(services::CurrencyType type);  // holds until the next settings
};

}  // namespace vexmo::economy
