/*
 * Joins the game's own booster settings with what the server offers, and falls back on its own
 * where the server says nothing.
 */
#include "solo/blaster/scene/PuzzleSettings.h"

#include "solo/Lists.h"
#include "solo/blaster/BlasterModeConfig.h"

namespace vexmo::solo {

const PuzzleSettings& PuzzleSettings::Instance() { return Assets::Named<PuzzleSettings>("PuzzleSettings"); }

BoostSettings PuzzleSettings::Of(puzzle::Boost boost) const {
  const auto own = std::ranges::find(Boosts, boost, &BoostSettings::type);
  // A booster that isn't listed gets the defaults of BoostSettings.
  BoostSettings settings = own == Boosts.end() ? BoostSettings() : *own;
  if (const auto config = BlasterModeConfigHelper::Config()) {
    const auto offer = std::ranges::find(config->BlasterShopItems, int(boost), &BlasterBoosterShopItem::boosterType);
    if (offer == config->BlasterShopItems.end()) return settings;
    // Only the price and the amount come from the server; the unlock level and the starting amount
    // stay as they are.
    settings.cost = offer->cost;
    settings.amount = offer->amount;
  }
  return settings;
}

int PuzzleSettings::ContinueCost(int attempt) const {
  const auto config = BlasterModeConfigHelper::Config();
  // An empty list counts like a missing config, so there is an entry to pick whenever the list is
  // used.
  return config && !config->continueCost.empty() ? AtOrLast(config->continueCost, attempt) : ExtraMovesCost;
}

const Register<PuzzleSettings> registered;

}  // namespace vexmo::solo
