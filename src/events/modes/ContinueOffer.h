#pragma once

#include "economy/currency/Buy.h"

namespace vexmo::events {

bool IsEventStillActive();

// False as well once another device has won all that the chosen game could bring.
bool IsStillWorthPlaying();
economy::Offer OfferContinue(int price, const std::string& reason, Action<> go);

// The video with which a player who is about to leave a lost run can go on.
class ContinueOffer {
 public:
  float Chance = 0;  // percent
  int Cap = 0;

  // False when chance, a cap, the end of the event or a missing video is against it. Else exactly one of the two is
  // called later.
  bool TryShow(const std::string& defaultPlacement, Action<> watched, Action<> declined);
  static void TrackWatched(const std::string& reason);

 private:
  int _timesShown = 0;
};

}  // namespace vexmo::events
