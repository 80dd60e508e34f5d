#pragma once

#include "engine/core/DateTime.h"
#include "engine/data/Fields.h"

namespace vexmo::account {
class VexmoPersistedUserState;
}

namespace vexmo::solo {

struct FreeTriesConfig {
  int freeTriesCap = 0;
  int freeTryCooldownInMinutes = 0;

  static constexpr auto Fields() {
    return FieldTable(Field("freeTriesCap", &FreeTriesConfig::freeTriesCap),
                      Field("freeTryCooldownInMinutes", &FreeTriesConfig::freeTryCooldownInMinutes));
  }
};

// A stock of attempts that grows back by one a cooldown, on the server's clock: the tries of the single mode and of
// the daily quiz, and Blaster's energy. What has grown back is worked out, and written only with what the player does,
// or a device that wakes up would write over what another has bought. It keeps the configuration that it was made with.
class FreeTriesController {
 public:
  struct Stock {
    int& tries;
    int64_t& nextReplenish;  // in ticks
    int& extra;              // counted apart, for they must not get lost
  };
  using FindStock = Stock (*)(account::VexmoPersistedUserState&);  // asked each time: a merge replaces the document

  FreeTriesController(FreeTriesConfig config, account::VexmoPersistedUserState& userState, FindStock findStock)
      : _config(config), _userState(&userState), _findStock(findStock) {}

  int GetFreeTries() const { return Now().tries; }
  DateTime GetNextReplenish() const { return Now().next; }
  bool IsReplenishing() const { return GetFreeTries() < _config.freeTriesCap; }
  int GetTimeUntilFullReplenish() const;  // in seconds

  void RegisterFreeTryUse();
  void Add(int tries);  // even beyond the cap

 private:
  struct State {
    int tries = 0;
    DateTime next;
  };
  State Now() const;
  Stock Settle() const;

  FreeTriesConfig _config;
  account::VexmoPersistedUserState* _userState;
  FindStock _findStock;
};

}  // namespace vexmo::solo
