#pragma once

#include <string>

#include "engine/core/Function.h"

namespace vexmo::solo {
struct QuestionFailedOffer;
}

namespace vexmo::events {

struct GlobalGameModeConfig;

bool IsEventStillActive();

// False as well once another device has won all that the chosen game could bring.
bool IsStillWorthPlaying();

struct ContinueOffer {
  std::string Reason;          // for the coins
  std::string VideoPlacement;  // unless the event names one
  Action<int> OnPaid;          // the price
  Action<> OnWatched, OnGivenUp;
};

// What a run offers after a wrong answer, as the event is configured.
solo::QuestionFailedOffer OfferContinue(const GlobalGameModeConfig& config, const ContinueOffer& run);

}  // namespace vexmo::events
