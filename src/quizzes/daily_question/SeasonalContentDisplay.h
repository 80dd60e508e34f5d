/*
 * Maps a month to a season, whose number is also its index in _seasons.
 */
#pragma once

#include "engine/core/DateTime.h"
#include "engine/objects/ComponentClass.h"

namespace vexmo::quizzes {

// Shows the decorations of one season.
class SeasonalContentDisplay : public Component {
 public:
  enum class Season { Winter, Spring, Summer, Autumn };

  // December gives 12 % 12 / 3 = 0, Winter; March gives 1, Spring; November gives 3, Autumn.
  static Season GetSeason(int month) { return Season(month % 12 / 3); }
  void Init(DateTime date);

  static constexpr auto Fields() { return FieldTable(Field("seasons", &SeasonalContentDisplay::_seasons)); }

 private:
  std::vector<Ref<GameObject>> _seasons;  // winter first
};

}  // namespace vexmo::quizzes
