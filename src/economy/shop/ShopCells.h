#pragma once

#include <vector>

#include "ui/lists/CellData.h"

namespace vexmo::backend {
struct OfferData;
}

namespace vexmo::economy {

struct OfferLayoutData;
struct StoreLayout;
struct StoreLayoutGroup;

// The rows of the shop's page and popup. What the catalogue or the art lacks is left out.
class ShopCells {
 public:
  using Cells = std::vector<ui::CellDataRef>;

  static Cells OfShop(const StoreLayout& layout);  // the running offers, then every group under its section's title
  static Cells OfSection(const StoreLayout& layout, const std::string& sectionId);
  static Cells OfHighlight(const std::string& campaignKey);

 private:
  static Cells OfGroup(const StoreLayoutGroup& group);
  static ui::CellDataRef OfOffer(const backend::OfferData& offer, const OfferLayoutData& layout);
};

}  // namespace vexmo::economy
