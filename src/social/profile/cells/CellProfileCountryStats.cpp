/*
 * Shows the country ranking on a graph and a loader until real numbers have come.
 */
#include "social/profile/cells/CellProfileCountryStats.h"

namespace vexmo::social {

void CellProfileCountryStats::OnEnable() {
  if (_loader && !_initialized) _loader->SetActive(true);
}

void CellProfileCountryStats::InitWithData(const ProfileViewCountryStatsCellData& data) {
  SetData(std::make_shared<ProfileViewCountryStatsCellData>(data));
}

void CellProfileCountryStats::Init() {
  if (!_data) return;
  _countryGraph->Object().SetActive(true);
  if (_loader) _loader->SetActive(false);
  _countryGraph->Show(_data->Ranking, _data->NumberOfPlayers, 1);
  // Data with 0 players doesn't count as loaded, so the loader returns the next time the cell is
  // enabled.
  _initialized = _initialized || _data->NumberOfPlayers > 0;
}

const Register<CellProfileCountryStats> registered;

}  // namespace vexmo::social
