/*
 * Gives access to another player's public document and to what is shown of a user. The document
 * arrives as text and is parsed when first needed; the getters of PublicUserState all go through
 * GetUserState and share the one parsed object. VexmoUser builds its cosmetics in the same late
 * manner and keeps them.
 */
#include "account/VexmoUser.h"

#include <numeric>

namespace vexmo::account {

// Never returns null: a missing, empty or unreadable document gives a state with default values.
// That state is kept too, so a broken text is parsed and logged only once.
const std::shared_ptr<VexmoPublicUserState>& PublicUserState::GetUserState() {
  if (_userState) return _userState;
  _userState = std::make_shared<VexmoPublicUserState>();
  try {
    if (_readWriteState && !_readWriteState->empty()) *_userState = FromText<VexmoPublicUserState>(*_readWriteState);
  } catch (const JsonError& error) {
    Log::Warning("A player's public document is left out: {}", error.what());
  }
  return _userState;
}

const std::vector<PartyProgressionData>& PublicUserState::GetPartyProgressionData() {
  return GetUserState()->partyCategoryProgressions;
}

const PartyProgressionDataMain& PublicUserState::GetPartyMainProgressionData() {
  return GetUserState()->partyMainProgression;
}

// Null means that the player has no entry for this event. The pointer leads into the map, so it
// mustn't be kept once the entry or the state is gone.
const LeagueProgress* PublicUserState::GetLeagueProgress(const std::string& eventKey) {
  const auto& leagues = GetUserState()->LeagueProgresses;
  const auto found = leagues.find(eventKey);
  return found == leagues.end() ? nullptr : &found->second;
}

void PublicUserState::SetLeagueProgress(const std::string& eventKey, const std::string& league) {
  // Changes the parsed state only; the text in _readWriteState stays as it was. An entry for the
  // same event is replaced.
  GetUserState()->LeagueProgresses[eventKey] = {league};
}

int PublicUserState::GetTotalMedalsCount() {
  const auto& progressions = GetPartyProgressionData();
  // Starts at 0, so no progressions give 0, and two with 3 and 4 medals give 7.
  return std::accumulate(progressions.begin(), progressions.end(), 0,
                         [](int sum, const PartyProgressionData& each) { return sum + each.NumMedals(); });
}

int PublicUserState::CurrentWinStreak() {
  const VexmoPublicUserState& state = *GetUserState();
  // Documents older than the current version have the streak in the daily quiz progress, newer
  // ones in the stars of Progress.
  return state.dataVersion < VexmoPublicUserState::CurrentDataVersion ? state.DailyQuizPublicProgress.streak
                                                                      : state.Progress->stars;
}

VexmoUser::VexmoUser(int64_t userId, OptionalText username, CosmeticsData cosmeticsData, int rating,
                     std::optional<PublicUserState> publicUserState)
    : userId(userId),
      username(std::move(username)),
      rating(rating),
      publicUserState(std::move(publicUserState)),
      _cosmeticsData(std::move(cosmeticsData)) {}

const CosmeticsData& VexmoUser::GetCosmeticsData() {
  // Built at the first call only, so a later change of avatarCode doesn't show here. The user
  // state is shared, not copied, so changes made to it do show. Cosmetics given to the constructor
  // are returned as they are.
  if (!_cosmeticsData)
    _cosmeticsData = CosmeticsData{avatarCode, publicUserState ? publicUserState->GetUserState() : nullptr};
  return *_cosmeticsData;
}

std::string VexmoUser::ToString() const {
  return fmt::format("[VexmoUser] userId:{} username:{} avatarCode:{} email:{} rating:{} locale:{}", userId,
                     username.value_or(""), avatarCode.value_or(""), email.value_or(""), rating, locale.value_or(""));
}

std::string VexmoSessionUser::ToString() const {
  return fmt::format("[VexmoSessionUser] userId:{} username:{} avatarCode:{} email:{}", userId, username.value_or(""),
                     avatarCode.value_or(""), email.value_or(""));
}

}  // namespace vexmo::account
