#include "solo/FreeTriesController.h"

#include "account/state/PersistedState.h"
#include "engine/core/Numbers.h"
#include "services/time/CommonHelper.h"

namespace vexmo::solo {

using services::CommonHelper;

void FreeTriesController::UpdateFreeTries() {
  const auto [tries, next] = _findStock(*_userState);
  const DateTime now = CommonHelper::GetCurrentServerTime();
  const int before = tries;
  for (; tries < _config.freeTriesCap && DateTime(next) <= now; ++tries)
    next = DateTime(next).AddMinutes(_config.freeTryCooldownInMinutes).Ticks();
  if (tries != before) _userState->Save(true);
}

void FreeTriesController::RegisterFreeTryUse() {
  const auto [tries, next] = _findStock(*_userState);
  if (tries == _config.freeTriesCap)
    next = CommonHelper::GetCurrentServerTime().AddMinutes(_config.freeTryCooldownInMinutes).Ticks();
  --tries;
  _userState->Save(true);
}

void FreeTriesController::ReimburseFreeTry() {
  ++_findStock(*_userState).tries;
  _userState->Save(true);
}

int FreeTriesController::GetTimeUntilFullReplenish() {
  UpdateFreeTries();
  if (!IsReplenishing()) return 0;
  const auto [tries, next] = _findStock(*_userState);
  const TimeSpan further = TimeSpan::FromMinutes(_config.freeTryCooldownInMinutes) * (_config.freeTriesCap - tries - 1);
  return ToInt((DateTime(next) - CommonHelper::GetCurrentServerTime() + further).TotalSeconds());
}

}  // namespace vexmo::solo
