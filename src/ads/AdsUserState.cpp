/*
 * Keeps limitations with an end time in the persisted user state and decides by them whether an ad
 * may be shown. CanShowAd() drops those that have ended, asks the rest and then counts the try; a
 * single one that blocks is enough for a no.
 */
#include "ads/AdsUserState.h"

#include "services/time/CommonHelper.h"

namespace vexmo::ads {

using account::AdsLimitation;
using services::CommonHelper;

namespace {
std::vector<AdsLimitation>& LimitationsOf(account::AdsUserState& ads) {
  return ads.limitations ? *ads.limitations : ads.limitations.emplace();
}

// With a skipAmount of 2, tries 0 and 3 are blocked and 1, 2, 4 and 5 pass, as only multiples of 3
// leave no remainder. ignoreSkips lets such a limitation pass, but not a full one. The cast keeps
// the + 1 from overflowing at the largest int.
bool Blocks(const AdsLimitation& limitation, int tryShowCount, bool ignoreSkips, int64_t now) {
  const bool isFull = limitation.skipAmount <= 0;
  if (!isFull && (ignoreSkips || tryShowCount % (int64_t(limitation.skipAmount) + 1) != 0)) return false;
  Log::Information("{}{}", isFull ? "Block ad. Full limit time left: " : "Skipping this ad, time left: ",
                   TimeSpan(limitation.endDate - now).ToString());
  return true;
}
}  // namespace

void AdsUserState::AddLimitation(account::VexmoPersistedUserState& state, double hours, int skipAmount,
                                 bool saveToServer) {
  LimitationsOf(state.AdsUserState())
      .push_back({skipAmount, CommonHelper::GetCurrentServerTime().AddHours(hours).Ticks()});
  state.Save(saveToServer);
}

bool AdsUserState::CanShowAd(account::VexmoPersistedUserState& state, bool ignoreSkips, bool increaseCount) {
  account::AdsUserState& ads = state.AdsUserState();
  std::vector<AdsLimitation>& limitations = LimitationsOf(ads);
  const int64_t now = CommonHelper::GetCurrentServerTime().Ticks();
  // A limitation whose endDate equals now still holds.
  const bool someEnded =
      std::erase_if(limitations, [now](const AdsLimitation& each) { return each.endDate < now; }) > 0;
  // Judged by the count before this try is added, so a count of 0 falls on a skipped try.
  const bool canShow = std::ranges::none_of(
      limitations, [&](const AdsLimitation& each) { return Blocks(each, ads.tryShowCount, ignoreSkips, now); });
  if (increaseCount) ++ads.tryShowCount;
  // A mere question that ended no limitation causes no save.
  if (increaseCount || someEnded) state.Save(true);
  return canShow;
}

}  // namespace vexmo::ads
