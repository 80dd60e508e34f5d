/*
 * Adds up a player's party medals over all categories, shows the three sums and gives the screen
 * reader one sentence with the same counts. The optional button opens the full list of badges from
 * the data that the cell holds.
 */
#include "social/profile/cells/CellProfileMedalStats.h"

#include "account/VexmoUserExtensions.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "party/medals/BadgesViewController.h"
#include "services/texts/Localisation.h"
#include "ui/system/UISystem.h"

namespace vexmo::social {

// Another player's counts are whatever their game wrote.
CellProfileMedalStats::Medals CellProfileMedalStats::GetMedalsFromProgression(
    const std::vector<account::PartyProgressionData>& progression) {
  Medals medals{};
  // The shorter length limits the loop. A category with two counts adds only gold and silver, and
  // one with five has its last two ignored. {1, 0, 2} and {0, 4, 1} give {1, 4, 3}.
  for (const auto& category : progression)
    for (size_t i = 0; i < std::min(medals.size(), category.Medals.size()); ++i) medals[i] += category.Medals[i];
  return medals;
}

void CellProfileMedalStats::Init() {
  if (_data) SetMedals(GetMedalsFromProgression(_data->PartyProgression));
}

void CellProfileMedalStats::Init(const ProfileMedalStatsCellData& data, bool seeMoreEnabled) {
  SetData(std::make_shared<ProfileMedalStatsCellData>(data));
  // Comes after SetData because the button's handler is built from _data.
  EnableSeeMoreMedalsButton(seeMoreEnabled && GetTotalMedalsCount(GetMedalsFromProgression(data.PartyProgression)) > 0);
}

void CellProfileMedalStats::SetMedals(const Medals& medals) {
  _goldMedalComponent->Init(ToInt(double(medals[0])));
  _silverMedalComponent->Init(ToInt(double(medals[1])));
  _bronzeMedalComponent->Init(ToInt(double(medals[2])));
  _spoken->SpokenText = FillIn(services::Localisation::Text("profile_medals_spoken"),
                               {std::to_string(medals[0]), std::to_string(medals[1]), std::to_string(medals[2])});
}

void CellProfileMedalStats::EnableSeeMoreMedalsButton(bool enable) {
  if (!_seeMoreButton) return;
  _seeMoreButton->Object().SetActive(enable);
  // The old handler goes first, since a second call would otherwise add another and one click
  // would open two popups.
  _seeMoreButton->OnClick.Clear();
  if (!_data) return;
  // Captures the data itself and not the cell, so the handler keeps the data alive and shows the
  // player it was enabled for.
  _seeMoreButton->OnClick.Add([data = _data] {
    const bool isLocalUser = account::VexmoUserExtensions::IsLocalUser(data->UserData.userId);
    ui::UISystem::Instance()->ShowPopup<party::BadgesViewController>(
        std::make_shared<party::BadgesViewModel>(data->PartyProgression, isLocalUser));
  });
}

const Register<CellProfileMedalStats> registered;

}  // namespace vexmo::social
