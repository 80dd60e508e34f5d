/*
 * Finds a league's record by id or by index and gives a default one when there is none, so callers
 * needn't handle a failure.
 */
#include "events/views/leagues/LeagueDataSource.h"

#include "engine/objects/ComponentClass.h"

namespace vexmo::events {

LeagueData LeagueDataSource::LeagueOfId(std::string_view id) const {
  const auto found = std::ranges::find(_leagues, id, &LeagueData::Id);
  return found == _leagues.end() ? LeagueData() : *found;
}

LeagueData LeagueDataSource::LeagueOfIndex(int index) const {
  return index >= 0 && index < std::ssize(_leagues) ? _leagues[index] : LeagueData();
}

const Register<LeagueDataSource> registered;

}  // namespace vexmo::events
