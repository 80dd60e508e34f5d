#pragma once

#include "ads/assets/AssetManagerConfig.h"
#include "engine/objects/DataAsset.h"

namespace vexmo::ads {

// Where the promotions' pictures are kept, and how many.
struct CrossPromoConfig : DataAsset {
  ads::AssetManagerConfig AssetManagerConfig{"CrossPromo"};

  static const CrossPromoConfig& GetOrCreateInstance();  // the shipped one, else one with the defaults

  static constexpr auto Fields() {
    return FieldTable(Field("assetManagerConfig", &CrossPromoConfig::AssetManagerConfig));
  }
};

}  // namespace vexmo::ads
