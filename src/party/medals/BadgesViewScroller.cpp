/*
 * Builds the rows of the medal list and scrolls to its sections. AddCells passes the model's
 * progressions through Merge, splits them into classic and special, and has AddSection turn each
 * group into a header and rows. The live section is built from the running parties instead.
 * AddSection notes the cell at which a section starts, and OnSectionSelected later jumps by that
 * note.
 */
#include "party/medals/BadgesViewScroller.h"

#include "party/entry/PartyModeEventViewController.h"
#include "party/home/PartyHomeViewController.h"
#include "party/home/cells/PartyEventCellData.h"
#include "party/model/VexmoPartyMethods.h"
#include "questions/categories/CategorySpriteMapper.h"
#include "ui/popups/UIPopupDisplayer.h"

namespace vexmo::party {

namespace {

constexpr float SectionGap = 100;

// Opened from a player's card the medals are a popup, which would hide the party.
void OpenLiveEvent(const std::shared_ptr<PartyEventData>& event) {
  ui::UISystem& system = *ui::UISystem::Instance();
  if (system.GetPopupDisplayer()->HasActiveViews()) system.GoToTag(PartyHomeViewController::Tag);
  PartyModeEventViewController::OpenEvent(event);
}

// Always with the local player's medals, whoever's the list shows.
std::vector<PartyBadgeData> LiveCategories() {
  std::vector<PartyBadgeData> badges;
  const auto& events = VexmoPartyMethods::Instance().GetEvents();
  if (!events) return badges;
  events->Refresh();
  for (const auto& event : events->activeEvents) {
    // A running party without progression is still listed, with zero medals.
    const auto* progression = event->GetProgressionData();
    // The action holds its own copy of the event pointer, so it does not depend on the list of
    // events staying as it is.
    badges.push_back({event->GetCategoryMap(), event->GetEventName(),
                      progression ? PartyBadgeData::CountsOf(*progression) : PartyBadgeData::Counts{},
                      event->HasCategoryTag(), [event] { OpenLiveEvent(event); }});
  }
  return badges;
}

}  // namespace

std::vector<PartyBadgeData> BadgesViewScroller::Merge(const PartyProgressions& progressions, bool withEmpty) {
  auto& mapper = questions::CategorySpriteMapper::Instance();
  const std::string iconsUrl = ArenaConfigCommon::Read().TagIconsURL;
  std::vector<PartyBadgeData> badges;
  for (const auto& progression : progressions) {
    const std::string key = progression.Key.value_or("");
    PartyBadgeData badge{mapper.GetMap(key, false), progression.Title.value_or(""),
                         PartyBadgeData::CountsOf(progression), mapper.IsSpecialCategory(key)};
    // Tested before the sprite map is settled, so a category that is left out creates no tagged
    // map.
    if (badge.MedalScore() == 0 && !withEmpty) continue;
    if (badge.CategorySpriteMap)
      badge.CategoryName = badge.CategorySpriteMap->GetName();  // the stored one is in the winner's language
    else
      badge.CategorySpriteMap = &mapper.GetOrCreateTaggedMap(key, badge.CategoryName, iconsUrl);
    badges.push_back(std::move(badge));
  }
  // Stable, so equal scores keep their stored order: 3, 5, 3 becomes 5, then the first 3, then the
  // second.
  std::ranges::stable_sort(badges, std::greater(), &PartyBadgeData::MedalScore);
  return badges;
}

// Without badges it adds nothing, notes no start and answers 0. Otherwise seven badges at a
// Row::Length of three would make rows of 3, 3 and 1.
template <class Row>
float BadgesViewScroller::AddSection(const std::vector<PartyBadgeData>& badges, std::string header, const char* id) {
  if (badges.empty()) return 0;
  // Taken before the header is added, so it is the index of the header itself.
  _sectionStarts[id] = int(CellDataList().size());
  AddCell<ArenaSubHeaderCellData>().HeaderText = std::move(header);
  float height = SectionGap;
  for (size_t first = 0; first < badges.size(); first += Row::Length) {
    Row& row = AddCell<Row>();
    row.Badges.assign(badges.begin() + first, badges.begin() + std::min(first + Row::Length, badges.size()));
    height += row.GetHeight(true);
  }
  AddSpaceCell(SectionGap);
  return height;
}

void BadgesViewScroller::AddCells() {
  _sectionStarts.clear();
  std::vector<PartyBadgeData> classic, special;
  for (PartyBadgeData& badge : Merge(GetModel()->Progression))
    (badge.SpecialCategory ? special : classic).push_back(std::move(badge));

  AddSection<ActiveListDataBadgeRow>(LiveCategories(), Terms::arena_live_categories(), LiveCategoriesUniqueId);
  // Looks at the won medals alone, so this cell can stand below a filled live section.
  if (classic.empty() && special.empty()) AddCell<NoBadgesCellData>();
  AddSection<ListDataBadgeRow>(classic, Terms::arena_classic_categories(), ClassicCategoriesUniqueId);
  const float last =
      AddSection<ListDataBadgeRow>(special, Terms::arena_special_categories(), SpecialCategoriesUniqueId);
  // A last section 400 high in a view of 1000 gets 600 of space; one taller than the view gets 0.
  if (last > 0) AddSpaceCell(std::max(0.f, Transform().Size().y - last));  // so that it can be scrolled to the top
}

// A section that was not built has no start, and the call then does nothing.
void BadgesViewScroller::OnSectionSelected(const std::string& section) {
  if (const auto start = _sectionStarts.find(section); start != _sectionStarts.end())
    Scroller().JumpTo(start->second, {.cellOffset = 1, .ease = Ease::OutQuad, .seconds = 0.5});
}

const Register<BadgesViewScroller> registered;

}  // namespace vexmo::party
