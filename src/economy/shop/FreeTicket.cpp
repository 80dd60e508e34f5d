/*
 * Gives one ticket for a watched video and then withholds the next until a cooldown has passed.
 * TryShowVideo starts the video, its callback GetReward hands a claim to RewardPayer, and that
 * claim's record, StartCooldown, stores the time from which CooldownLeft counts.
 */
#include "economy/shop/FreeTicket.h"

#include "account/LocalPlayer.h"
#include "ads/AdsService.h"
#include "economy/GameBalanceConfig.h"
#include "economy/currency/ChangeCurrencyBalanceData.h"
#include "economy/rewards/RewardPayer.h"
#include "engine/core/ProcessWide.h"
#include "platform/ScreenReader.h"
#include "services/caching/StateVersion.h"
#include "services/texts/Localisation.h"

namespace vexmo::economy {

namespace {

using services::Localisation;

constexpr const char* Placement = ads::PlacementName::RewardedVideoStoreTicket;
constexpr int MinutesWithoutSettings = 5;

// The timestamp must be set first, as CooldownLeft reads it for the delay. The extra second makes
// sure the cooldown is over when the version is raised: with 5 minutes that is after about 301
// seconds.
void StartCooldown() {
  account::PrivateState().UserDataState().SetTicketRewardedTimestamp();
  account::PrivateState().Save(true);
  DelayedCall::After(FreeTicket::CooldownLeft().TotalSeconds() + 1, &services::StateVersion::Raise);
}

// The balance config is consulted only once the settings are there; until then the fixed minutes
// apply.
int GetVideoRewardCooldown() {
  const bool hasSettings = Assets::Named<backend::CommonMethods>("CommonMethods").SettingsData().IsSet();
  return hasSettings ? GameBalanceConfig::Get().AdForTicketCooldownMinutes : MinutesWithoutSettings;
}

}  // namespace

FreeTicket& FreeTicket::Instance() { return ProcessWide<FreeTicket>(); }

ads::RewardedVideoUnitHandler& FreeTicket::Videos() { return ads::AdsService::Instance().RewardedVideo; }

// With 5 minutes and a ticket at 12:00, 12:03 gives 2 minutes and 12:06 gives minus 1, which
// IsOnCooldown takes as over.
TimeSpan FreeTicket::CooldownLeft() {
  const DateTime now = Clock::UtcNow(), last = account::PrivateState().UserDataState().GetTicketRewardedTimestamp();
  // A time ahead is that of a wrong clock, perhaps another device's, and would withhold the ticket until then.
  return last > now ? TimeSpan() : last.AddMinutes(GetVideoRewardCooldown()) - now;
}

bool FreeTicket::CanBeCollected() { return Videos().IsReady(Placement) && !IsOnCooldown(); }

void FreeTicket::TryShowVideo() {
  if (CanBeCollected()) Videos().TryShowWithCallback(Placement, {this, &FreeTicket::GetReward});
}

void FreeTicket::GetReward(const std::string&) {
  // The claim has no Id, so Claim makes up a new one for each video. A fixed name would count as
  // claimed before from the second ticket on.
  RewardPayer::Instance().Pay({.Items = {{PartyRewardItemType::Tickets, 1}},
                               .Reason = ChangeTicketBalanceData::ReasonShopWatchRV,
                               .Record = &StartCooldown,
                               .SpentUnit = "rv"});
  platform::ScreenReader::Get().Speak(Localisation::Text("shop_video_ticket") + ", " +
                                      Localisation::Text("GENERAL_DONE"));
}

}  // namespace vexmo::economy
