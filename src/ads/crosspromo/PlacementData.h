#pragma once

#include <cstdint>
#include <string>

namespace vexmo::ads {

enum class UnitType { Interstitial, Banner, Grid };  // campaigns have only the first

const char* NameOf(UnitType unitType);

enum class CappingTimeUnit { Hour, Day };

struct CappingData {
  bool IsActive = false;
  uint16_t Impressions = 0;
  CappingTimeUnit TimeUnit = CappingTimeUnit::Hour;

  std::string ToString() const;
};

struct PacingData {
  bool IsActive = false;
  uint16_t Minutes = 0;  // between two shows

  std::string ToString() const;
};

// A place in the game where a promotion may come, and how often.
struct PlacementData {
  ads::UnitType UnitType = UnitType::Interstitial;
  std::string PlacementId;
  bool IsActive = false;
  CappingData Capping;
  PacingData Pacing;

  std::string ToString() const;
};

}  // namespace vexmo::ads
