/*
 * Fills the list of the profile with sections, each a heading followed by one data cell. AddCells
 * picks the sections and their order, and the helpers copy what their cell shows out of _model, so
 * the model must be set before the cells are added.
 */
#include "social/profile/ProfileViewScroller.h"

#include "services/texts/ScriptLocalization.h"
#include "social/profile/cells/CellProfileCategoriesStats.h"
#include "social/profile/cells/CellProfileCountryStats.h"
#include "social/profile/cells/CellProfileMedalStats.h"
#include "social/profile/cells/CellProfilePlayerStats.h"
#include "ui/widgets/looks/Colors.h"

namespace vexmo::social {

void ProfileViewScroller::AddCells() {
  if (ShowMedals()) AddArenaMedalsStats();
  AddPlayerStats();
  // Without a played category the cell's height would be 0 and its heading would stand over
  // nothing, so both are left out together.
  if (showCategories && _model->UserStatistics.GetPlayedCategoriesAmount() > 0) AddCategoryStats();
  // This flag alone decides, so a model whose numberOfUsers is 0 still gets the section.
  if (showCountryStats) AddCountryStats();
  AddSpaceCell(26);
}

void ProfileViewScroller::AddArenaMedalsStats() {
  AddSection(Terms::STATS_MEDALS());
  AddCell<ProfileMedalStatsCellData>(_model->PartyProgression, _model->UserData);
}

void ProfileViewScroller::AddPlayerStats() {
  AddSection(Terms::STATS_STATS());
  AddCell<ProfileViewPlayerStatsCellData>().UserStatistics = _model->UserStatistics;
}

void ProfileViewScroller::AddCategoryStats() {
  AddSection(Terms::STATS_CATEGORIES_PERCENT());
  AddCell<ProfileViewCategoriesStatsCellData>().UserStatistics = _model->UserStatistics;
}

void ProfileViewScroller::AddCountryStats() {
  AddSection(Terms::STATS_YOUR_RANKING_COUNTRY());
  AddCell<ProfileViewCountryStatsCellData>(_model->UserStatistics.rank, _model->UserStatistics.numberOfUsers);
}

void ProfileViewScroller::AddSection(const std::string& title) { AddSubHeader(title, ui::Colors::ClearBlueColor); }

const Register<ProfileViewScroller> registered;

}  // namespace vexmo::social
