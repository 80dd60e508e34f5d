/*
 * Lays out the played categories in rows. The top row belongs to the view and is reused, while
 * each further row is instantiated from a template and destroyed on the next Init. CalculateHeight
 * must count rows just as Init builds them.
 */
#include "social/profile/cells/CellProfileCategoriesStats.h"

#include "engine/objects/Template.h"
#include "social/profile/ProfileViewModel.h"

namespace vexmo::social {

float ProfileViewCategoriesStatsCellData::CalculateHeight() const {
  constexpr float topRowHeight = 474;
  const int categories = UserStatistics.GetPlayedCategoriesAmount();
  if (categories == 0) return 0;
  // With three to a row, 3 categories need (3 - 1) / 3 = 0 further rows, 4 need 1 and 7 need 2.
  const int furtherRows = (categories - 1) / int(StatRowData::Length);
  return topRowHeight + float(furtherRows) * StatsRowController::Height;
}

void CellProfileCategoriesStats::Init(const ProfileViewModel& model) {
  const auto data = std::make_shared<ProfileViewCategoriesStatsCellData>();
  data->UserStatistics = model.UserStatistics;
  SetData(data);
}

void CellProfileCategoriesStats::Init() {
  // The list is emptied before its rows are destroyed, so it holds none of them afterwards, even
  // when there is no data.
  for (const auto& row : std::exchange(_statsRowList, {})) row->Object().DestroyAtOnce();
  if (!_data) return;

  const auto sorted = _data->UserStatistics.GetSortedCategoriesStatistics();
  for (size_t start = 0; start < sorted.size(); start += StatRowData::Length) {
    StatRowData group{.StartIndex = int(start)};
    // The last group may be short. Of 7 categories the groups start at 0, 3 and 6, and the last
    // copies just one.
    std::copy_n(&sorted[start], std::min(StatRowData::Length, sorted.size() - start), group.Ratios.begin());
    if (start > 0) _statsRowList.push_back(Instantiate(*_statsRowTemplate, _categoriesContainer));
    (start == 0 ? _statsRowTop : _statsRowList.back())->Init(group);
  }
  if (_themableRuntimeComponents) _themableRuntimeComponents->OnComponentsInstatiated();
}

const Register<CellProfileCategoriesStats> registered;

}  // namespace vexmo::social
