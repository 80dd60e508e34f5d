/*
 * Fills the back of the local player's card in two steps. Init shows the party level and medals,
 * which are known at once. ShowStatistics adds the duels and categories once they have loaded and
 * the side is active, and ends with ShowRanking, which can also be called alone when the ranking
 * comes later.
 */
#include "social/profile/ProfileStatsSide.h"

#include "engine/canvas/ScrollView.h"
#include "engine/objects/Template.h"
#include "party/progress/PartyXPDisplay.h"
#include "social/profile/ProfileViewModel.h"
#include "social/profile/cells/CellProfileCategoriesStats.h"
#include "social/profile/cells/CellProfileCountryStats.h"
#include "social/profile/cells/CellProfileMedalStats.h"
#include "social/widgets/ProfileClassicStatsController.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

void ProfileStatsSide::Awake() {
  _monthlyQuizButton->OnClick.Add([] {
    ui::UISystem::Instance()->ShowPopup(Templates::Named("SpecialQuizzesView").GetComponent<ui::UIViewController>(), {},
                                        true);
  });
}

void ProfileStatsSide::Init(const ProfileViewModel& model, const account::PartyProgressionDataMain& party) {
  _partyXpDisplay->SetProgress(party.Level, party.LevelProgress);
  _medals->Init({model.PartyProgression, model.UserData}, true);
}

void ProfileStatsSide::ShowStatistics(const ProfileViewModel& model) {
  // The exchange stands last so that a call that comes too early does not use up the one showing.
  if (!Object().IsActive() || !model.HasLoaded || std::exchange(_showsStatistics, true)) return;
  _classicStats->Init(model);
  _categories->Object().SetActive(model.UserStatistics.GetPlayedCategoriesAmount() > 0);
  _categories->Init(model);
  // The height is read after Init has given the cell its categories.
  _categories->Transform().SetHeight(_categories->GetHeight());
  _scroll->SetPosition({});
  ShowRanking(model.UserStatistics);
}

void ProfileStatsSide::ShowRanking(const VexmoUserStatisticsClassic& statistics) {
  _classicStats->SetRating(statistics.rating);
  // A rank of 0 means there is none to show, so the country cell is left alone. A ranking that
  // came before the statistics appears when ShowStatistics calls this.
  if (_showsStatistics && statistics.rank != 0) _country->InitWithData({statistics.rank, statistics.numberOfUsers});
}

const Register<ProfileStatsSide> registered;

}  // namespace vexmo::social
