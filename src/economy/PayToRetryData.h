#pragma once

#include "engine/data/Fields.h"

namespace vexmo::duel {
enum class GameBehaviourType;
}

namespace vexmo::economy {

struct PayToRetryEnabledGameModes {
  bool SpecialQuizzes = false;

  static constexpr auto Fields() {
    return FieldTable(Field("SpecialQuizzes", &PayToRetryEnabledGameModes::SpecialQuizzes));
  }
};

// Where coins buy another try at a question, and how many.
struct PayToRetryData {
  std::vector<int> Price;
  PayToRetryEnabledGameModes EnabledGameModes;

  bool GetEnabledByGameBehaviourType(duel::GameBehaviourType type) const;
  int GetPriceOfAttempt(int attempt) const;  // the last price repeats; 0 without any

  static constexpr auto Fields() {
    using D = PayToRetryData;
    return FieldTable(Field("Price", &D::Price), Field("EnabledGameModes", &D::EnabledGameModes));
  }
};

}  // namespace vexmo::economy
