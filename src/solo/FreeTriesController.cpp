/*
 * Works out how many tries have grown back by stepping the due time forward one cooldown at a
 * time. Reading goes through Now and changes nothing. Using or adding goes through Settle, which
 * writes the result into the user's state through references, and then saves.
 */
#include "solo/FreeTriesController.h"

#include "account/state/PersistedState.h"
#include "engine/core/Numbers.h"
#include "services/time/CommonHelper.h"

namespace vexmo::solo {

using services::CommonHelper;

FreeTriesController::State FreeTriesController::Now() const {
  const auto [grown, due, extra] = _findStock(*_userState);
  const DateTime now = CommonHelper::GetCurrentServerTime();
  const auto later = [this](DateTime time) { return time.AddMinutes(_config.freeTryCooldownInMinutes); };
  // A try that was used while the clock was wrong may be due far too late.
  State state{grown + std::max(extra, 0), std::min(DateTime(due), later(now))};
  // Cap 5, cooldown 30 minutes, 3 tries and the next due at 10:00: at 10:40 there are 5, with the
  // next at 11:00.
  for (; state.tries < _config.freeTriesCap && state.next <= now; ++state.tries) state.next = later(state.next);
  return state;
}

// Two devices may have used the same extra try.
FreeTriesController::Stock FreeTriesController::Settle() const {
  const State now = Now();
  const Stock stock = _findStock(*_userState);
  stock.extra = std::max(stock.extra, 0);
  stock.tries = now.tries - stock.extra;
  stock.nextReplenish = now.next.Ticks();
  return stock;
}

void FreeTriesController::RegisterFreeTryUse() {
  const bool isFull = GetFreeTries() == _config.freeTriesCap;
  const auto [tries, next, extra] = Settle();
  // A full stock has no cooldown running, so one starts with this use.
  if (isFull) next = CommonHelper::GetCurrentServerTime().AddMinutes(_config.freeTryCooldownInMinutes).Ticks();
  // Extra tries go last, since they don't grow back.
  --(tries > 0 ? tries : extra);
  _userState->Save(true);
}

void FreeTriesController::Add(int tries) {
  Settle().extra += tries;
  _userState->Save(true);
}

int FreeTriesController::GetTimeUntilFullReplenish() const {
  const auto [tries, next] = Now();
  if (tries >= _config.freeTriesCap) return 0;
  // With 3 of 5 and the next due in 10 minutes, one more cooldown of 30 follows: 2400 seconds.
  const TimeSpan further = TimeSpan::FromMinutes(_config.freeTryCooldownInMinutes) * (_config.freeTriesCap - tries - 1);
  return ToInt((next - CommonHelper::GetCurrentServerTime() + further).TotalSeconds());
}

}  // namespace vexmo::solo
