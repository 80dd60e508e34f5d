#pragma once

#include "party/medals/BadgeCellData.h"
#include "party/medals/BadgesViewModel.h"
#include "ui/lists/BaseScroller.h"

namespace vexmo::party {

// The categories of the running parties, then those with a medal: classic before special, the most decorated first.
class BadgesViewScroller : public ui::BaseScroller<BadgesViewModel> {
 public:
  static constexpr const char* LiveCategoriesUniqueId = "Live Categories";
  static constexpr const char* ClassicCategoriesUniqueId = "Classic Categories";
  static constexpr const char* SpecialCategoriesUniqueId = "Special Categories";

  static std::vector<PartyBadgeData> Merge(const PartyProgressions& progressions,
                                           bool withEmpty = false);  // best first
  void OnSectionSelected(const std::string& section);

 protected:
  void AddCells() override;

 private:
  template <class Row>
  float AddSection(const std::vector<PartyBadgeData>& badges, std::string header,
                   const char* id);  // answers its height

  std::map<std::string, int> _sectionStarts;
};

}  // namespace vexmo::party
