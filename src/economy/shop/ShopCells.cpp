/*
 * Builds the list of cells that the shop shows, from the store layout and the Catalogue. A group
 * becomes product rows in RowsOf, and OfGroup adds the space around them; an offer becomes a
 * single cell in OfOffer. An empty result means there is nothing to show, and the callers rely on
 * it to leave out titles and spaces as well.
 */
#include "economy/shop/ShopCells.h"

#include <set>

#include "ads/handlers/RewardedVideoUnitHandler.h"
#include "economy/shop/FreeTicket.h"
#include "economy/shop/cells/ShopCellData.h"
#include "engine/canvas/Sprite.h"

namespace vexmo::economy {

namespace {

using Cells = ShopCells::Cells;
using Items = std::vector<ShopBaseItemCellData>;

constexpr float OfferSpacing = 75;

ui::CellDataRef Space(float height) { return std::make_shared<ui::EmptyCellData>(height); }

void Append(Cells& cells, const Cells& more) { cells.insert(cells.end(), more.begin(), more.end()); }

// Keeps the layout's order and skips a product that is unknown, has no readable config or names an
// icon that doesn't exist. A layout without any icon is accepted.
Items ItemsOf(const StoreLayoutGroup& group) {
  Items items;
  for (const ProductLayoutData& layout : group.ProductLayouts) {
    const backend::ProductData* product = Catalogue::GetProduct(layout.Id);
    const auto config = product ? Catalogue::ConfigOf(*product) : std::nullopt;
    if (config && (layout.Icon.empty() || Sprite::Exists(layout.Icon)))
      items.push_back({*product, layout, config->StoreProductType});
  }
  return items;
}

// Makes one row at most: of 4 items for 3 places the last is dropped, not wrapped. No items give
// no row, so that an empty one never reaches the list.
template <class Row>
Cells RowOf(Items items, size_t places) {
  if (items.empty()) return {};
  const auto row = std::make_shared<Row>();
  row->CellData = std::move(items);
  if (row->CellData.size() > places) row->CellData.resize(places);
  return {row};
}

// Each item gets a row of its own. Types other than these two are left out, and so is the free
// ticket while its videos are not enabled.
Cells RowEach(const Items& items) {
  Cells cells;
  for (const ShopBaseItemCellData& item : items) {
    if (item.ProductType == StoreProductType::Standard) {
      Append(cells, RowOf<ShopLargeItemCellData>({item}, 1));
    } else if (item.ProductType == StoreProductType::TicketRewarded && FreeTicket::Videos().IsEnabled()) {
      const auto ticket = std::make_shared<ShopFreeTicketItemCellData>();
      ticket->Layout = item.Layout;
      cells.push_back(ticket);
    }
  }
  return cells;
}

Cells RowsOf(const StoreLayoutGroup& group) {
  switch (group.SectionLayoutType) {
    case GroupLayoutType::Single:
    case GroupLayoutType::Dynamic:
      return RowEach(ItemsOf(group));
    case GroupLayoutType::Double:
      return RowOf<ShopMediumItemCellData>(ItemsOf(group), 2);
    case GroupLayoutType::Triple:
      return RowOf<ShopBaseItemRowCellData>(ItemsOf(group), 3);
  }
  // Reached by a layout type without a case above; such a group is left out.
  return {};
}

// No title for a group without a section name or with one that the layout doesn't list.
Cells TitleOf(const StoreLayout& layout, const std::string& sectionId) {
  const auto section = std::ranges::find(layout.Sections, sectionId, &SectionData::Id);
  if (sectionId.empty() || section == layout.Sections.end()) return {};
  const auto title = std::make_shared<ShopTitleItemCellData>();
  title->HeaderLocaKey = section->CurrencyLoca;
  return {title};
}

}  // namespace

Cells ShopCells::OfShop(const StoreLayout& layout) {
  Cells cells;
  // The space goes before each offer and once after the last: two offers give space, offer, space,
  // offer, space. Without offers a single space remains on top.
  for (const backend::OfferData& offer : Catalogue::GetOffers())
    if (const auto offerLayout = Catalogue::LayoutIfRunning(offer))
      if (const auto cell = OfOffer(offer, *offerLayout)) Append(cells, {Space(OfferSpacing), cell});
  cells.push_back(Space(OfferSpacing));

  std::set<std::string> titled;
  for (const StoreLayoutGroup& group : layout.LayoutGroups) {
    const Cells rows = OfGroup(group);
    // The order of the two tests matters: a group without rows must not enter its section in the
    // set, or the next group of that section would appear without a title. The title stands above
    // the group's own top space.
    if (!rows.empty() && titled.insert(group.SectionName).second) Append(cells, TitleOf(layout, group.SectionName));
    Append(cells, rows);
  }
  return cells;
}

Cells ShopCells::OfSection(const StoreLayout& layout, const std::string& sectionId) {
  Cells cells;
  for (const StoreLayoutGroup& group : layout.LayoutGroups)
    if (group.SectionName == sectionId) Append(cells, OfGroup(group));
  return cells;
}

Cells ShopCells::OfHighlight(const std::string& campaignKey) {
  const backend::OfferData* offer = Catalogue::FindOffer(campaignKey);
  // Asks less than OfShop: a sold out offer, or one for another locale, is still shown here. If
  // its layout can't be made, a default one takes its place.
  if (!offer || Catalogue::HasEnded(*offer)) return {};
  const auto cell = OfOffer(*offer, OfferLayoutData::CreateOfferLayoutData(offer->Config).value_or(OfferLayoutData()));
  return cell ? Cells{cell} : Cells{};
}

Cells ShopCells::OfGroup(const StoreLayoutGroup& group) {
  Cells cells = RowsOf(group);
  // Returns before the spaces are added, as OfShop takes any cell as a sign that the group has
  // something to show.
  if (cells.empty()) return cells;
  if (group.AddedSpaceTop > 0) cells.insert(cells.begin(), Space(float(group.AddedSpaceTop)));
  if (group.AddedSpaceBottom > 0) cells.push_back(Space(float(group.AddedSpaceBottom)));
  return cells;
}

ui::CellDataRef ShopCells::OfOffer(const backend::OfferData& offer, const OfferLayoutData& layout) {
  auto contents = Catalogue::ContentsOf(offer);
  // Only a named local icon that doesn't exist rules the offer out. With an IconURL, or with no
  // icon named at all, the cell is built.
  const bool lacksPicture = layout.IconURL.empty() && !layout.Icon.empty() && !Sprite::Exists(layout.Icon);
  if (!contents || lacksPicture) return nullptr;
  const auto cell = std::make_shared<ShopOfferLargeItemCellData>();
  cell->UniqueId = layout.LayoutId;
  cell->OfferData = offer;
  cell->OfferLayoutData = layout;
  cell->Contents = std::move(*contents);
  return cell;
}

}  // namespace vexmo::economy
