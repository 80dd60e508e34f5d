/*
 * Holds the booster settings and the terms for extra moves as one data asset. Callers should ask
 * Of and ContinueCost for prices, because the plain members don't know the server's offer.
 */
#pragma once

#include "engine/objects/DataAsset.h"
#include "solo/blaster/puzzle/Boost.h"

namespace vexmo::solo {

struct BoostSettings {
  puzzle::Boost type = puzzle::Boost::None;
  int startingAmount = 0;
  int unlockLevel = 1;
  // These two aren't among the Fields below, so they keep these values until Of puts the server's
  // offer in their place.
  int cost = 15, amount = 1;  // where the server makes no offer

  static constexpr auto Fields() {
    using B = BoostSettings;
    return FieldTable(Field("type", &B::type), Field("startingAmount", &B::startingAmount),
                      Field("unlockLevel", &B::unlockLevel));
  }
};

class PuzzleSettings : public DataAsset {
 public:
  static const PuzzleSettings& Instance();

  std::vector<BoostSettings> Boosts;
  int ExtraMoves = 5;
  int ExtraMovesCost = 0;  // where the server names none

  BoostSettings Of(puzzle::Boost boost) const;  // with the server's offer
  int ContinueCost(int attempt) const;          // from 0

  static constexpr auto Fields() {
    using S = PuzzleSettings;
    return FieldTable(Field("boosts", &S::Boosts), Field("extraMoves", &S::ExtraMoves),
                      Field("extraMovesCost", &S::ExtraMovesCost));
  }
};

}  // namespace vexmo::solo
