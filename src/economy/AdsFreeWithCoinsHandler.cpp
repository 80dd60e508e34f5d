/*
 * Keeps one process-wide record of the offer's configuration and of the rounds bought, each stored
 * as a game's id with a round index. A purchase goes through economy::Buy, whose delivery adds the
 * pair; IsRoundAdsFree looks it up and RemoveAdsFree erases it. Nothing here writes the record to
 * disk.
 */
#include "economy/AdsFreeWithCoinsHandler.h"

#include <set>

#include "account/LocalPlayer.h"
#include "ads/AdsUserState.h"
#include "backend/settings/CommonMethods.h"
#include "duel/view/GameViewModel.h"
#include "economy/currency/Buy.h"
#include "economy/currency/CurrencyManager.h"
#include "economy/store/ShopHelper.h"
#include "engine/core/ProcessWide.h"
#include "services/images/TextureDownloadUtils.h"
#include "ui/system/UISystem.h"

namespace vexmo::economy {

namespace {

constexpr int CostWithoutConfig = 1000;

struct AdsFreeData {
  std::string Id;  // of the room or quiz
  int RoundIndex;

  // The set sorts by this, Id before RoundIndex, so the same round of the same game can't be in it
  // twice.
  auto operator<=>(const AdsFreeData&) const = default;
};

struct Sales {
  std::optional<AdsFreeWithCoinsConfig> config;
  std::set<AdsFreeData> bought;
};

}  // namespace

const std::optional<AdsFreeWithCoinsConfig>& AdsFreeWithCoinsHandler::GetConfig() {
  auto& config = ProcessWide<Sales>().config;
  auto& settings = Assets::Named<backend::CommonMethods>("CommonMethods").SettingsData();
  // Reads only while nothing is stored and the settings have arrived. If the property is absent
  // the config stays empty and the next call tries again; once stored, it isn't replaced by later
  // settings.
  if (!config && settings.IsSet())
    config = settings.GetClientProperty<AdsFreeWithCoinsConfig>(AdsFreeWithCoinsConfig::key);
  return config;
}

bool AdsFreeWithCoinsHandler::ConfigExistsAndIsEnabled() {
  const auto& config = GetConfig();
  return config && config->EnabledAndroid && economy::ShopHelper::IsCoinsAvailable();
}

bool AdsFreeWithCoinsHandler::IsEnabled() {
  auto& state = account::PrivateState();
  return ads::AdsUserState::CanShowAd(state, false, false) && ConfigExistsAndIsEnabled();
}

int AdsFreeWithCoinsHandler::GetCost() { return GetConfig() ? GetConfig()->Price : CostWithoutConfig; }

bool AdsFreeWithCoinsHandler::CanAfford() {
  return ConfigExistsAndIsEnabled() &&
         economy::CurrencyManager::Instance()->CanAfford(economy::CurrencyType::Coins, GetCost());
}

void AdsFreeWithCoinsHandler::TryBuyAdsFree(Game model, int roundIndex, const Action<>& onSuccess) {
  if (!services::ConnectionUtils::HasInternetAccess()) return ui::UISystem::Instance()->ShowNoInternetConnectionPopup();
  if (!model) return;
  const std::string id = GetIdFromModel(model);
  // Works on copies, so it needs neither the model nor this call's arguments when Buy runs it. The
  // round is recorded before onSuccess, which can therefore already find it among those bought.
  const auto deliver = [id, roundIndex, onSuccess] {
    ProcessWide<Sales>().bought.insert({id, roundIndex});
    Log::Information("[CoinsAdsFree] Added adsFreeData: {0}, {1}", id, roundIndex);
    onSuccess();
  };
  const auto isOffered = [&] {
    return !id.empty() && ConfigExistsAndIsEnabled() && !AdsFreeDataExists(id, roundIndex);
  };
  economy::Buy({.Reason = economy::ChangeCoinBalanceData::ReasonAdsFreeRound,
                .Price = GetCost(),
                .Deliver = deliver,
                .IsStillOffered = isOffered});
}

bool AdsFreeWithCoinsHandler::IsRoundAdsFree(Game model, int roundIndex) {
  // While the offer is unavailable a bought round doesn't count as ad-free, though its entry stays
  // in the set.
  return AdsFreeDataExists(GetIdFromModel(model), roundIndex) && ConfigExistsAndIsEnabled();
}

void AdsFreeWithCoinsHandler::RemoveAdsFree(Game model, int roundIndex) {
  ProcessWide<Sales>().bought.erase({GetIdFromModel(model), roundIndex});
}

// Needs a model: TryBuyAdsFree turns null away before this, and callers of IsRoundAdsFree and
// RemoveAdsFree have to pass one.
std::string AdsFreeWithCoinsHandler::GetIdFromModel(Game model) { return model->Id(); }

bool AdsFreeWithCoinsHandler::AdsFreeDataExists(const std::string& id, int roundIndex) {
  return ProcessWide<Sales>().bought.contains({id, roundIndex});
}

}  // namespace vexmo::economy
