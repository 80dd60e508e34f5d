#pragma once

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
// the daily quiz, and Blaster's energy. It keeps the configuration that it was made with.
class FreeTriesController {
 public:
  struct Stock {
    int& tries;
    int64_t& nextReplenish;  // in ticks
  };
  using FindStock = Stock (*)(account::VexmoPersistedUserState&);  // asked each time: a merge replaces the document

  FreeTriesController(FreeTriesConfig config, account::VexmoPersistedUserState& userState, FindStock findStock)
      : _config(config), _userState(&userState), _findStock(findStock) {}

  bool IsReplenishing() const { return _findStock(*_userState).tries < _config.freeTriesCap; }
  int GetTimeUntilFullReplenish();  // in seconds

  void UpdateFreeTries();
  void RegisterFreeTryUse();
  void ReimburseFreeTry();  // even beyond the cap

 private:
  FreeTriesConfig _config;
  account::VexmoPersistedUserState* _userState;
  FindStock _findStock;
};

}  // namespace vexmo::solo
