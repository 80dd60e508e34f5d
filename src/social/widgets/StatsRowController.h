#pragma once

#include <array>

#include "social/statistics/VexmoUserStatisticsClassic.h"
#include "social/widgets/CategoryStatComponent.h"

namespace vexmo::social {

struct StatRowData {
  static constexpr size_t Length = 3;

  int StartIndex = 0;  // of its first category among all, the best being 0
  std::array<std::optional<CategorySuccessRatio>, Length> Ratios;
};

// Three categories side by side.
class StatsRowController : public Component {
 public:
  static constexpr float Height = 322;

  void Init(const StatRowData& data);
  void SetIcons();
  float GetHeight() const { return Height; }

  static constexpr auto Fields() { return FieldTable(Field("stats", &StatsRowController::_stats)); }

 private:
  std::vector<Ref<CategoryStatComponent>> _stats;
  StatRowData _data;
};

}  // namespace vexmo::social
