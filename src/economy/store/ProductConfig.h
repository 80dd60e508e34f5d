#pragma once

#include <string>

#include "engine/data/Fields.h"

namespace vexmo::economy {

enum class StoreProductType { Standard = 0, TicketRewarded = 1, Consumable = 4 };

// The config text of a product in the shop.
struct CommerceProductConfig {
  economy::StoreProductType StoreProductType = economy::StoreProductType::Standard;

  static constexpr auto Fields() {
    return FieldTable(Field("StoreProductType", &CommerceProductConfig::StoreProductType));
  }
};

// That of a product inside a bundle.
struct BundleProductConfig {
  std::string Icon;
  float IconScale = 0;
  bool UseShineEffect = false;

  static constexpr auto Fields() {
    using B = BundleProductConfig;
    return FieldTable(Field("Icon", &B::Icon), Field("IconScale", &B::IconScale),
                      Field("UseShineEffect", &B::UseShineEffect));
  }
};

}  // namespace vexmo::economy
