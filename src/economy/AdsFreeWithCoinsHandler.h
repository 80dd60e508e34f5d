#pragma once

#include <optional>
#include <string>

#include "engine/core/Function.h"
#include "engine/data/Fields.h"

namespace vexmo::duel {
struct IGameViewModel;
}

namespace vexmo::economy {

struct AdsFreeWithCoinsConfig {
  static constexpr std::string_view key = "AdsFreeWithCoinsConfig";

  bool EnabledAndroid = false;  // the desktop goes by this one
  bool EnabledIos = false;
  int Price = 0;

  static constexpr auto Fields() {
    using C = AdsFreeWithCoinsConfig;
    return FieldTable(Field("EnabledAndroid", &C::EnabledAndroid), Field("EnabledIos", &C::EnabledIos),
                      Field("Price", &C::Price));
  }
};

// Sells a round of a duel or quiz without the interstitial after it. What was bought lasts until the program ends.
class AdsFreeWithCoinsHandler {
 public:
  using Game = const duel::IGameViewModel*;

  static const std::optional<AdsFreeWithCoinsConfig>& GetConfig();  // the first one that was read
  static bool ConfigExistsAndIsEnabled();
  static bool IsEnabled();  // and the player would see an interstitial
  static int GetCost();
  static bool CanAfford();

  // Short of coins it opens the shop.
  static void TryBuyAdsFree(Game model, int roundIndex, const Action<>& onSuccess = {});
  static bool IsRoundAdsFree(Game model, int roundIndex);
  static void RemoveAdsFree(Game model, int roundIndex);

 private:
  static std::string GetIdFromModel(Game model);
  static bool AdsFreeDataExists(const std::string& id, int roundIndex);
};

}  // namespace vexmo::economy
